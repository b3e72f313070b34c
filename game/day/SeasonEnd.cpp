/*
 * Settles the season pass of the current save. An outdated season is reset, with
 * AddUnclaimedRewards handed to Reset as the step that mails what the player reached but did not
 * claim. In a season that still runs, a player who paid for neither pass has all perks reset.
 */
#include "game/day/SeasonEnd.h"

#include "engine/base/Log.h"
#include "game/core/Names.h"
#include "game/progress/MailBoxData.h"
#include "game/save/DataManager.h"
#include "game/save/PlayerData.h"

namespace game {

void ValidatePreSeasonPassData() {
    PlayerData& player = *DataManager::Instance().playerData;
    SeasonPassData& season = player.seasonPassData;
    if (season.IsOutDate())
        season.Reset(&AddUnclaimedRewards, [] {});
    else if (!season.paid && !season.paidSuperPremium)
        player.ResetAllPerks();
}

void AddUnclaimedRewards() {
    SeasonPassData& season = DataManager::Instance().playerData->seasonPassData;
    const auto send = [](std::optional<RewardInfo>& reward) {
        // The exchange marks the reward as claimed before its kind is looked at, so a second pass
        // mails nothing twice, and one that is not collectible ends up claimed without a mail.
        if (!reward || std::exchange(reward->claim, true) || !IsItemACollectibleReward(reward->reward))
            return;
        SendSeasonPassRewardToMail(reward->reward, reward->quantity);
    };
    // With currentStep at 3 the levels 0, 1 and 2 are paid; the second bound matters when the step
    // is beyond the end of the list.
    for (int level = 0; level < season.currentStep && level < static_cast<int>(season.rewards.size());
         ++level) {
        SeasonPassReward& rewards = season.rewards[static_cast<size_t>(level)];
        send(rewards.freeReward);
        if (season.paid) send(rewards.premiumReward);
        if (season.paidSuperPremium) send(rewards.superPremiumReward);
    }
}

void SendSeasonPassRewardToMail(ItemID reward, int quantity) {
    constexpr int sevenDays = 7 * 24 * 60 * 60;
    const auto food = [](PetType type) {
        return WSRewardData(WSPetDetail{.level = 10, .levelEvolution = 1, .petType = type});
    };
    DataManager::Instance().mailBoxData->CreateAndAddNewMail(
        std::string(appName), MailDetail::MailType::SeasonPassReward,
        reward == ItemID::Sorvick  ? food(PetType::PetFoodExp)
        : reward == ItemID::Velloc ? food(PetType::PetFoodSkill)
                                   : WSRewardData(reward, quantity),
        sevenDays);
}

}  // namespace game
