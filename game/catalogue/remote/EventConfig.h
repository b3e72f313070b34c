#pragma once
// Live events: each value is the JSON of one that is on, or is to come; empty where there is none.

#include <string>

#include "engine/base/Type.h"
#include "game/Game.h"

namespace game {

struct EventConfig {
    std::string eventInGame04;
    std::string metaEvent04, metaEvent05, metaEvent06, metaEvent18, metaEvent19, metaEvent20, metaEvent21,
        metaEvent22;
    std::string piggyBankStage1, piggyBankStage2, piggyBankStage3;
    std::string doubleFirstBuyDiamond;

    FIELDS(EventConfig, Key(eventInGame04, "ValueEventInGame04"), Key(metaEvent04, "ValueMetaEvent04"),
           Key(metaEvent05, "ValueMetaEvent05"), Key(metaEvent06, "ValueMetaEvent06"),
           Key(metaEvent18, "ValueMetaEvent18"), Key(metaEvent19, "ValueMetaEvent19"),
           Key(metaEvent20, "ValueMetaEvent20_PiggyBank_Reworks"), Key(metaEvent21, "ValueMetaEvent21"),
           Key(metaEvent22, "ValueMetaEvent22"), Key(piggyBankStage1, "ValueMetaEvent_PiggyBank_Welcome_lv1"),
           Key(piggyBankStage2, "ValueMetaEvent_PiggyBank_Welcome_lv2"),
           Key(piggyBankStage3, "ValueMetaEvent_PiggyBank_Welcome_lv3"),
           Key(doubleFirstBuyDiamond, "ValueMetaEvent_DoubleFirstBuyDiamond"))
};

}  // namespace game
