// What a save costs the frame in which it happens: its text. The rest is done elsewhere.

#include "bench/Bench.h"
#include "engine/files/DataFolder.h"
#include "engine/scene/World.h"
#include "game/player/progress/dungeon/ShipDungeonV2Storage.h"
#include "game/player/save/side/StorageHelper.h"
#include "tests/game/player/save/ManyThings.h"

namespace {

using namespace game;

// The world is a member, so it exists before the body of the constructor runs. The data folder is
// chosen before the profile is reset and filled.
struct Owner {
    const engine::World world;
    Owner() {
        engine::DataFolder::Use("out/bench");
        DataManager::ResetToDefault();
        OwnManyThings(DataManager::Instance(), 300);
        ShipDungeonV2Storage::Current().data.CheckForRefreshDungeonOnNewDay();
    }
};

std::function<void()> StartSave(std::string& note) {
    const auto owner = std::make_shared<Owner>();
    const DataManager& save = DataManager::Instance();
    const auto parts = StorageHelper::ListAllStorage();  // which have files of their own
    // The note's size adds the main text and that of each part with its own file, in whole KB.
    size_t size = save.GenerateDataJsonString().size();
    for (const BaseUserStorage* part : parts) size += part->ToText().size();
    note = std::to_string(size / 1024) + " KB";
    // `owner` is held only to keep its world alive. `json` stays from frame to frame, so its
    // memory can be used again, while the parts make new strings each time.
    return [owner, &save, parts, json = std::string()]() mutable {
        save.WriteTo(json);
        for (const BaseUserStorage* part : parts) part->ToText();
    };
}
BENCH(saveText, .name = "save 300 pets, 300 pieces", .start = StartSave, .frames = 200, .limit = 2);

std::function<void()> StartLoad(std::string& note) {
    // The owner is needed only until the text is made. It ends when this function returns, and the
    // text lives on in the lambda.
    const Owner owner;
    note = "once, at the start";
    return [json = DataManager::Instance().GenerateDataJsonString()] { DataManager::Load(json); };
}
BENCH(loadText, .name = "save read again", .start = StartLoad, .frames = 50);

}  // namespace
