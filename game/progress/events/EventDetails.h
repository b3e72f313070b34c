#pragma once
// The single number of events that change a price or a gain, as the service sends it. What events do besides
// stands in records of their own, beside this file.

#include "game/progress/events/IEventData.h"

namespace game {

struct WSEventMeta_00_Data : WSEventMetaDataBase {
    float percentVipPointBonus = 0;
    MORE_FIELDS(WSEventMeta_00_Data, WSEventMetaDataBase, percentVipPointBonus)
};

struct WSEventMeta_03_Data : WSEventMetaDataBase {
    float percentDiamondDecrease = 0;
    MORE_FIELDS(WSEventMeta_03_Data, WSEventMetaDataBase, percentDiamondDecrease)
};

struct WSEventMeta_09_Data : WSEventMetaDataBase {
    float percentEXPReceivedInLevelingIncrease = 0;
    MORE_FIELDS(WSEventMeta_09_Data, WSEventMetaDataBase, percentEXPReceivedInLevelingIncrease)
};

struct WSEventMeta_13_Data : WSEventMetaDataBase {
    float percentDiscount = 0;  // of opening an egg early
    MORE_FIELDS(WSEventMeta_13_Data, WSEventMetaDataBase, percentDiscount)
};

}  // namespace game
