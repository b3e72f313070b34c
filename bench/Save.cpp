// What a save costs the frame in which it happens: its text. The rest is done elsewhere.

#include "bench/Bench.h"
#include "engine/scene/World.h"
#include "tests/game/save/ManyThings.h"

namespace {

std::shared_ptr<game::DataManager> Owner() {
    const engine::World world;  // whose clock a new player starts by
    const auto save = std::make_shared<game::DataManager>();
    game::OwnManyThings(*save, 300);
    return save;
}

std::function<void()> StartSave(std::string& note) {
    const auto save = Owner();
    note = std::to_string(save->GenerateDataJsonString().size() / 1024) + " KB";
    return [save, json = std::string()]() mutable { save->WriteTo(json); };
}
BENCH(saveText, .name = "save 300 pets, 300 pieces", .start = StartSave, .frames = 200, .limit = 2);

std::function<void()> StartLoad(std::string& note) {
    const auto save = Owner();
    note = "once, at the start";
    return [json = save->GenerateDataJsonString()] { game::DataManager::Load(json); };
}
BENCH(loadText, .name = "save read again", .start = StartLoad, .frames = 50);

}  // namespace
