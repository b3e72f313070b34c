/*
 * Registers the table of login rewards and hands it out through Instance.
 */
#include "game/catalogue/offers/DailyLoginRewardInfo.h"

namespace game {

static const TablesAt<DailyLoginRewardInfo> table("offers/dailyLogin");
const DailyLoginRewardInfo& DailyLoginRewardInfo::Instance() {
    return Table<DailyLoginRewardInfo>("offers/dailyLogin");
}

}  // namespace game
