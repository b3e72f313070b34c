// What the service answers about mails.

#include "engine/base/Log.h"
#include "game/player/net/WebserviceHelper.h"
#include "game/player/net/replies/ShopReplies.h"
#include "game/player/progress/MailBoxData.h"
#include "game/player/progress/rewards/CreateReward.h"
#include "game/player/progress/rewards/OpenReward.h"

namespace game {

// A mail with something that nobody can be given stays as it is.
static bool CanBeClaimed(const MailDetail& mail) {
    // A mere message is never claimable, even with a reward attached. The test for a missing
    // reward has to come first, as the reward is dereferenced below.
    if (!mail.reward || mail.kind == MailDetail::MailType::Message) return false;
    if (CanBeGiven(*mail.reward)) return true;
    LogError("what is in mail " + mail.id + " can't be given; it stays in the box");
    return false;
}

Request<WSReply<WSClaimRewardMailBoxResponse>> WebserviceHelper::ClaimMailBoxReward(
    const std::string& mailId) {
    const auto mail = MailBox().GetMailDetail(mailId);
    // An unknown id and a mail that can't be claimed get the same error.
    if (!mail || !CanBeClaimed(*mail)) return WSError{ErrorCode::serverError};
    WSClaimRewardMailBoxResponse reply;
    reply.reward = *mail->reward;
    return WSReply(std::move(reply));
}

Request<WSReply<WSClaimAllRewardsMailBoxResponse>> WebserviceHelper::ClaimAllMailBoxRewards() {
    // Mails that can't be claimed are passed over and don't spoil the rest; if none is left, the
    // reply is a success with two empty lists.
    WSClaimAllRewardsMailBoxResponse reply;
    for (const auto& mail : MailBox().listMails)
        if (MailBoxData::IsClaimedWithOthers(*mail) && CanBeClaimed(*mail)) {
            // Both lists grow together, so the reward at a place belongs to the mail id at the
            // same place.
            reply.rewards.push_back(*mail->reward);
            reply.claimed.push_back(mail->id);
        }
    return WSReply(std::move(reply));
}

Request<WSReply<WSSubmitGiftCodeResponse>> WebserviceHelper::SubmitGiftCode(const std::string& code) {
    // The handler for codes may be unset, and calling it then would fail; the answer is
    // serverError instead.
    if (!Current().submitGiftCode) return WSError{ErrorCode::serverError};
    return Current().submitGiftCode(code);
}

}  // namespace game
