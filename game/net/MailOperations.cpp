// What the service answers about mails.

#include "engine/base/Log.h"
#include "game/catalogue/pets/IPetInfo.h"
#include "game/net/WebserviceHelper.h"
#include "game/progress/MailBoxData.h"
#include "game/progress/rewards/CreateReward.h"
#include "game/save/DataManager.h"

namespace game {

// None when nothing can be made of it; then the mail stays as it is.
static std::optional<WSRewardData> Open(const MailDetail& mail) {
    // A mail of kind Message yields nothing here, even if it carries a reward.
    if (!mail.reward || mail.kind == MailDetail::MailType::Message) return std::nullopt;
    const WSRewardData found = GetRewardFromMailDetail(*mail.reward);
    // Premium is asked only of items; other kinds of reward are never held back by this.
    const bool isStillClosed = found.Kind() == WSRewardData::RewardType::item && IsPremiumReward(found);
    // A reward of kind none is unknown, and so is a pet whose type DOListPet has no info about.
    // The kind is compared first, so found.pet is read only for a pet.
    const bool isUnknown =
        found.Kind() == WSRewardData::RewardType::none ||
        (found.Kind() == WSRewardData::RewardType::pet && !DOListPet::GetPetInfo(found.pet->petType));
    if (!isStillClosed && !isUnknown) return found;
    LogError("what is in mail " + mail.id + " can't be made; it stays in the box");
    return std::nullopt;
}

// The mail itself is left as it was: the reply only carries what is in it. An id without a mail
// and a mail that can't be opened end in the same serverError.
Request<WSReply<WSClaimRewardMailBoxResponse>> WebserviceHelper::ClaimMailBoxReward(
    const std::string& mailId) {
    const auto mail = DataManager::Instance().mailBoxData->GetMailDetail(mailId);
    auto reward = mail ? Open(*mail) : std::nullopt;
    if (!reward) return WSError{ErrorCode::serverError};
    WSClaimRewardMailBoxResponse reply;
    reply.reward = std::move(*reward);
    return WSReply(std::move(reply));
}

// A mail that can't be opened is passed over and doesn't stop the others. With nothing to claim,
// the reply is still a success with two empty lists.
Request<WSReply<WSClaimAllRewardsMailBoxResponse>> WebserviceHelper::ClaimAllMailBoxRewards() {
    WSClaimAllRewardsMailBoxResponse reply;
    for (const auto& mail : DataManager::Instance().mailBoxData->listMails)
        if (MailBoxData::IsClaimedWithOthers(*mail))
            if (auto reward = Open(*mail)) {
                // Both lists grow together, so the reward and the id at the same index belong to
                // the same mail.
                reply.rewards.push_back(std::move(*reward));
                reply.claimed.push_back(mail->id);
            }
    return WSReply(std::move(reply));
}

}  // namespace game
