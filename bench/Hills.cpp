// The hills with three hundred pets: opened, scrolled from end to end, searched; and the book beside them.

#include <memory>

#include "bench/Bench.h"
#include "bench/Home.h"
#include "engine/ui/InputField.h"
#include "engine/ui/ScrollView.h"
#include "game/player/save/DataManager.h"
#include "game/player/save/pets/PetData.h"
#include "game/shell/PressBackKeyController.h"
#include "game/ui/menu/MainMenuScreenController.h"
#include "game/ui/menu/frame/MenuScreen.h"
#include "game/ui/menu/frame/Place.h"
#include "game/ui/menu/pets/hills/UIPetScrollViewController.h"

namespace bench {

using namespace engine;

// Puts 300 pets into the save of the home menu before any page shows them, then measures in two
// ways. EnterAndLeave opens and closes a page within the measured frames, so building it counts.
// OnHills opens the page beforehand and measures just what is done on it, scrolling or searching.
static std::shared_ptr<World> OpenMenu() {
    auto world = OpenHome();
    game::PetData& pets = *game::DataManager::Instance().petData;
    pets.listPetDetail.clear();
    for (int i = 0; i < 300; ++i) {
        // Types repeat after 100, and the other two numbers after 5 and 10, so each pet comes
        // three times alike: pets 23, 123 and 223 are all of type 24 and level 4.
        const auto pet = pets.AddNewPet(static_cast<game::PetType>(1 + i % 100), 1 + i % 5);
        pet->level = 1 + i % 10;
        pet->isNew = false;
    }
    return world;
}

static std::function<void()> EnterAndLeave(const char* panel) {
    return [world = OpenMenu(), panel, frame = 0]() mutable {
        auto& menu = *game::MainMenuScreenController::Instance();
        if (frame % 120 == 0) menu.StartRoutine(game::Go(panel));
        if (frame % 120 == 60) game::PressBackKeyController::Instance().Press();
        ++frame;
        world->Frame();
    };
}
BENCH(hills, "300 pets, entered and left", [](std::string&) { return EnterAndLeave("Pets"); });
BENCH(book, "book of pets, entered and left", [](std::string&) { return EnterAndLeave("Kinnadex"); });

static std::function<void()> OnHills(std::function<void(Object& hills, int frame)> act) {
    const auto world = OpenMenu();
    game::MainMenuScreenController::Instance()->StartRoutine(game::Go("Pets"));
    for (int i = 0; i < 120; ++i) world->Frame();
    // The page is opened by a routine over several frames, so it can be asked for only after these
    // have run.
    const Ref<Object> hills = &game::MenuScreen::Uppermost()->GetObject();
    return [world, hills, act = std::move(act), frame = 0]() mutable {
        act(*hills, frame++);
        world->Frame();
    };
}
BENCH(hillsScrolled, "300 pets, scrolled", [](std::string&) {
    return OnHills([](Object& hills, int frame) {
        // Runs from 0 to 2 over 1,200 frames, and the position from 1 down to 0 and back: frame
        // 300 gives 0.5, frame 600 gives 0, frame 900 gives 0.5 again.
        const float at = static_cast<float>(frame % 1200) / 600;
        const auto* list = hills.FindBelow<game::UIPetScrollViewController>();
        list->GetObject().Get<ScrollView>().SetNormalised({0, at < 1 ? 1 - at : at - 1});
    });
});
BENCH(hillsSearched, "300 pets, searched by a name", [](std::string&) {
    return OnHills([](Object& hills, int frame) {
        Object* panel = hills.FindDescendant("search");
        if (frame == 0) panel->SetActive(true);
        constexpr const char* typed[] = {"f", "fo", "fox", ""};
        // A new text every ten frames: "f" at frame 5, "fo" at 15, "fox" at 25, and after the
        // fourth it starts over at 45.
        if (frame % 10 == 5) panel->FindBelow<InputField>()->Set(typed[frame / 10 % 4]);
    });
});

}  // namespace bench
