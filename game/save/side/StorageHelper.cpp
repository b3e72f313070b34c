/*
 * Treats the separately stored parts of the progress as one list, for saving and for the new day.
 */
#include "game/save/side/StorageHelper.h"

#include "engine/base/Log.h"
#include "game/progress/dungeon/ShipDungeonV2Storage.h"
#include "game/services/CountAdjustStorage.h"

namespace game {

std::array<BaseUserStorage*, 2> StorageHelper::ListAllStorage() {
    return {&CountAdjustStorage::Current(), &ShipDungeonV2Storage::Current()};
}

void StorageHelper::SaveData() {
    for (BaseUserStorage* storage : ListAllStorage()) storage->Save();
}

void StorageHelper::ResetOnNewDay() {
    // Each storage has its own guard, so trouble in one need not stop the next.
    for (BaseUserStorage* storage : ListAllStorage())
        Guarded("beginning a new day", [&] { storage->ResetOnNewDay(); });
}

}  // namespace game
