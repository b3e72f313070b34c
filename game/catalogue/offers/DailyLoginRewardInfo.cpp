#include "game/catalogue/offers/DailyLoginRewardInfo.h"

static const game::TablesAt<game::DailyLoginRewardInfo> table("offers/dailyLogin");
