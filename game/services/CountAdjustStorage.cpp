#include "game/services/CountAdjustStorage.h"

#include "game/core/GameSetting.h"
#include "game/services/TokenAdjust.h"

namespace game {

CountAdjustStorage::CountAdjustStorage(World&)
    : UserStorage("CountAdjustEventData", "CountAdjustEventData3") {}

void CountAdjustStorage::Count(int CountAdjustEventData::*what, std::string_view milestone) {
    if (GameSetting::Current().isTestRun) return;
    const int count = ++(data.*what);
    Save();
    TokenAdjust::Current().Reach(milestone, count);
}

}  // namespace game
