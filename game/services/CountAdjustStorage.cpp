#include "game/services/CountAdjustStorage.h"

#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/files/Background.h"
#include "engine/files/DataFolder.h"
#include "engine/files/Gzip.h"
#include "game/core/GameSetting.h"
#include "game/services/TokenAdjust.h"

namespace game {

constexpr const char* file = "urst/CountAdjustEventData3.dat";

CountAdjustStorage::CountAdjustStorage(World&) {
    const auto bytes = DataFolder::Read(file);
    if (!bytes) return;
    Guarded("reading what was counted for milestones", [&] {
        constexpr size_t longest = 1 << 16;
        saveObject = FromJson<CountAdjustEventData>(Gunzip(*bytes, longest).value_or(""));
    });
}

void CountAdjustStorage::Count(int CountAdjustEventData::*what, std::string_view milestone) {
    if (GameSetting::Current().isTestRun) return;
    const int count = ++(saveObject.*what);
    Background::Current().Run([json = ToJson(saveObject)] { DataFolder::Write(file, Gzip(json)); });
    TokenAdjust::Current().Reach(milestone, count);
}

}  // namespace game
