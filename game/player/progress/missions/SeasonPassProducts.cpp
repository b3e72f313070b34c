// The premium and the super premium season pass, which open two more rows of rewards.

#include "game/core/LogEvent.h"
#include "game/player/progress/missions/SeasonPassRewardList.h"
#include "game/player/progress/shop/offers/DiamondPacks.h"
#include "game/player/save/DataManager.h"
#include "game/player/save/PlayerData.h"
#include "game/player/services/Product.h"

namespace game {

// Who has it by then was slower than another payment: that one buys what it would have bought in the shop.
static Parcel OpenPass(bool SeasonPassData::* paid, const char* told, int vipPoints) {
    DataManager& save = DataManager::Instance();
    SeasonPassData& season = Season();
    if (season.*paid)
        return {.rewards = {{ItemID::diamond, DiamondsForTheSame(vipPoints)}, {ItemID::vipPoint, vipPoints}}};
    LogEvent(told, {{"battle_pass_season_id", season.GetID()},
                    {"player_pay_type", save.isPayingUser},
                    {"battle_pass_lv", season.currentStep},
                    {"player_lv", Player().level}});
    season.*paid = true;
    return {.rewards = {{ItemID::vipPoint, vipPoints}}};
}

static const Product premium(
    {"seasonpass"},
    [](const std::string&) {
        return OpenPass(&SeasonPassData::paid, "battle_pass_purchased",
                        SeasonPassRewardList::Instance().vipPointSeasonPass);
    },
    [](const std::string&) { return Season().paid; });
static const Product superPremium(
    {"seasonpass2"},
    [](const std::string&) {
        return OpenPass(&SeasonPassData::paidSuperPremium, "battle_pass_super_purchased",
                        SeasonPassRewardList::Instance().vipPointSeasonPassSuper);
    },
    [](const std::string&) { return Season().paidSuperPremium; });

}  // namespace game
