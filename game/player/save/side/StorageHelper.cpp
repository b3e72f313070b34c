/*
 * Handles the separately stored records as one group: saving them, beginning a new day, and
 * copying or replacing what belongs to the player. The list of all storages is the base of
 * everything here, and the owner of each decides whether it takes part in copies and in a change
 * of player. Records of the device are saved and reset daily with the others, but never copied or
 * replaced.
 */
#include "game/player/save/side/StorageHelper.h"

#include "engine/base/Log.h"
#include "game/player/progress/dungeon/ShipDungeonV2Storage.h"
#include "game/player/progress/patrol/ShipPatrolStorage.h"
#include "game/player/services/CountAdjustStorage.h"

namespace game {

std::array<BaseUserStorage*, 3> StorageHelper::ListAllStorage() {
    return {&CountAdjustStorage::Current(), &ShipPatrolStorage::Current(), &ShipDungeonV2Storage::Current()};
}

std::vector<BaseUserStorage*> StorageHelper::ThoseOfPlayer() {
    std::vector<BaseUserStorage*> some;
    for (BaseUserStorage* storage : ListAllStorage())
        if (storage->owner == BaseUserStorage::Owner::Player) some.push_back(storage);
    return some;
}

void StorageHelper::SaveData() {
    for (BaseUserStorage* storage : ListAllStorage()) storage->Save();
}

void StorageHelper::ResetOnNewDay() {
    for (BaseUserStorage* storage : ListAllStorage())
        Guarded("beginning a new day", [&] { storage->ResetOnNewDay(); });
}

StorageHelper::Copies StorageHelper::CopyThoseOfPlayer() {
    Copies copies;
    for (const BaseUserStorage* storage : ThoseOfPlayer()) copies[storage->fileName3] = storage->ToText();
    return copies;
}

// A record without a copy stays as it is.
void StorageHelper::Take(const Copies& copies) {
    for (BaseUserStorage* storage : ThoseOfPlayer())
        if (const auto copy = copies.find(storage->fileName3); copy != copies.end())
            Guarded(std::string("taking the copy of ") + storage->fileName3,
                    [&] { storage->OnLoadDataJson(copy->second); });
}

void StorageHelper::ChangeHands(const Copies& copies) {
    // Comes before Take, so that nothing of the previous player remains where a copy is absent;
    // saving comes last, to write the final state.
    for (BaseUserStorage* storage : ThoseOfPlayer()) storage->ResetToDefaultValue();
    Take(copies);
    for (BaseUserStorage* storage : ThoseOfPlayer()) storage->Save();
}

}  // namespace game
