// The main menu: home at rest, and battles that are opened and closed again. The worst frame is the one that
// answers the finger.

#include <array>
#include <filesystem>
#include <memory>
#include <optional>

#include "bench/Bench.h"
#include "engine/draw/Renderer.h"
#include "engine/draw/pictures/Pictures.h"
#include "engine/files/DataFolder.h"
#include "engine/input/Window.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/Button.h"
#include "engine/ui/ScrollView.h"
#include "game/app/ApplicationManager.h"
#include "game/app/developer/RegularPlayer.h"
#include "game/catalogue/items/EquipmentInfo.h"
#include "game/catalogue/remote/RemoteConfig.h"
#include "game/core/Names.h"
#include "game/player/progress/events/LiveEvents.h"
#include "game/player/progress/events/WrittenEvents.h"
#include "game/player/save/DataManager.h"
#include "game/player/save/PlayerData.h"
#include "game/player/save/inventory/InventoryData.h"
#include "game/player/save/ships/MountData.h"
#include "game/shell/PressBackKeyController.h"
#include "game/ui/menu/MainMenuScreenController.h"
#include "game/ui/menu/frame/MenuScreen.h"
#include "game/ui/menu/frame/Place.h"
#include "game/ui/menu/home/HomePanelController.h"
#include "game/ui/menu/story/UIStoryMode_WorldMap_Controller.h"

namespace bench {

using namespace engine;

// For a new player a hand shows the way into the first flight.
static std::shared_ptr<World> OpenMenu(bool isNew = false) {
    // Set before the world and the managers are made, so that what they read and write lies in the
    // temporary directory and not with a player's own save.
    DataFolder::Use((std::filesystem::temp_directory_path() / "vantaril-bench").string());
    auto world = std::make_shared<World>();
    game::ApplicationManager::Instance();
    for (int i = 0; i < 10; ++i) world->Frame();
    using Stage = game::StepByStepTutorialStageV2;
    // Written for both kinds of player, because the cases share one folder and nothing here
    // empties it. It has to stand before the menu is loaded, which comes next.
    game::DataManager::Instance().stepByStepTutorialStageV2 = isNew ? Stage::GoToBattle1 : Stage::None;
    Scenes::Current().Load(game::SceneName::mainMenu);
    // The opening of the menu runs off here, outside the measured frames.
    for (int i = 0; i < 120; ++i) world->Frame();
    return world;
}

// The menu is opened while the capture is made, so once per case and not in a frame. The capture
// also keeps the world alive.
BENCH(home, "home", [](std::string&) { return [world = OpenMenu()] { world->Frame(); }; });

BENCH(guide, "home, where a hand shows the way",
      [](std::string&) { return [world = OpenMenu(true)] { world->Frame(); }; });

BENCH(homeTapped, "home, battles opened and closed", [](std::string&) {
    return [world = OpenMenu(), frame = 0]() mutable {
        // Opened at frame 0, closed at 60, opened again at 120: with the usual 1,200 frames that
        // makes ten rounds.
        if (frame % 120 == 0) game::HomePanelController::Instance()->OnButtonStoryModeClicked();
        if (frame % 120 == 60) game::PressBackKeyController::Instance().Press();
        ++frame;
        world->Frame();
    };
});

BENCH(place, "a place, entered and left", [](std::string&) {
    // Static, so it is made once, before the menu opens, and is still there whenever the routine
    // looks for its name.
    static const game::Place sample("Events", {.opens = "playground/place"});
    return [world = OpenMenu(), frame = 0]() mutable {
        auto& menu = *game::MainMenuScreenController::Instance();
        if (frame % 120 == 0) menu.StartRoutine(game::Go("Events"));
        if (frame % 120 == 60) game::PressBackKeyController::Instance().Press();
        ++frame;
        world->Frame();
    };
});

// The one that is opened first reads its drawings; a finger then holds the golden button, and turns the quay.
BENCH(harbour, "harbour of the ships, entered and left", [](std::string&) {
    return [world = OpenMenu(), frame = 0]() mutable {
        auto& menu = *game::MainMenuScreenController::Instance();
        // The routine is only started here; it goes on in the frames that follow, so the cost of
        // opening is spread over them.
        if (frame % 120 == 0) menu.StartRoutine(game::Go("Ships"));
        if (frame % 120 == 60) game::PressBackKeyController::Instance().Press();
        ++frame;
        world->Frame();
    };
});

BENCH(season, "season, its road and its missions by turns", [](std::string&) {
    return [world = OpenMenu(), frame = 0]() mutable {
        // Done within the first frame and before the page is asked for, so the page finds the
        // richer save. Its cost falls into that frame.
        if (frame == 0) game::MakeRegularPlayer();
        auto& menu = *game::MainMenuScreenController::Instance();
        // Rounds of 180 frames: 90 with the rewards, 60 with the missions and 30 at home, so the
        // page is entered anew each time.
        if (frame % 180 == 0) menu.GoTo("Season", {.tab = "rewards"});
        if (frame % 180 == 90) menu.GoTo("Season", {.tab = "missions"});
        if (frame % 180 == 150) menu.GoTo("Home");
        ++frame;
        world->Frame();
    };
});

// Opened, scrolled from end to end, and left again.
BENCH(shop, "shop, opened and scrolled to its end", [](std::string&) {
    return [world = OpenMenu(), frame = 0]() mutable {
        if (frame == 0) game::MakeRegularPlayer();
        auto& menu = *game::MainMenuScreenController::Instance();
        // Rounds of 300 frames: the shop opens at 0, rests until 90, is scrolled until 240 and
        // left at 270.
        const int at = frame++ % 300;
        if (at == 0) menu.GoTo("DailyShop");
        if (at == 270) menu.GoTo("Home");
        // The page has 90 frames to open before its list is looked up, and the lookup is repeated
        // in each of these frames, so no pointer outlives a visit. At 165 the list stands at
        // 75/150, the middle.
        if (at >= 90 && at < 240)
            menu.Page("Shop")->GetObject().FindDescendant("market")->Get<ScrollView>().SetNormalised(
                {0, static_cast<float>(at - 90) / 150});
        world->Frame();
    };
});

BENCH(expeditions, "expeditions, teams chosen by turns", [](std::string&) {
    return [world = OpenMenu(), frame = 0]() mutable {
        if (frame == 0) game::MakeRegularPlayer();
        auto& menu = *game::MainMenuScreenController::Instance();
        if (frame % 180 == 0) menu.GoTo("TreasureHunt");
        if (frame % 180 == 90)
            menu.GetObject().FindDescendant("near")->FindDescendant("go")->Get<Button>().Tap();
        if (frame % 180 == 150) menu.GoTo("Home");
        ++frame;
        world->Frame();
    };
});

static std::function<void()> VisitBattles(const char* page) {
    return [page, world = OpenMenu(), frame = 0]() mutable {
        if (frame == 0) game::MakeRegularPlayer();
        if (frame % 120 == 0) game::MainMenuScreenController::Instance()->GoTo(page);
        // Goes back twice, 20 frames apart, where Visit does so once; 20 frames are then left
        // before the next round.
        if (frame % 120 == 80 || frame % 120 == 100) game::PressBackKeyController::Instance().Press();
        ++frame;
        world->Frame();
    };
}
BENCH(tower, "tower, entered and left", [](std::string&) { return VisitBattles("Tower"); });
BENCH(dungeon, "dungeons, entered and left", [](std::string&) { return VisitBattles("ShipDungeon"); });
BENCH(league, "league, entered and left", [](std::string&) { return VisitBattles("League"); });

// What most of the cases below share: the save is filled in the first frame, then the place is
// entered and left by turns of 60 frames. The name is kept as a pointer, so it has to outlive the
// case, as a literal does.
static std::function<void()> Visit(const char* place) {
    return [place, world = OpenMenu(), frame = 0]() mutable {
        if (frame == 0) game::MakeRegularPlayer();
        auto& menu = *game::MainMenuScreenController::Instance();
        if (frame % 120 == 0) menu.StartRoutine(game::Go(place));
        if (frame % 120 == 60) game::PressBackKeyController::Instance().Press();
        ++frame;
        world->Frame();
    };
}
BENCH(signpost, "signpost, entered and left", [](std::string&) { return Visit("Missions"); });
BENCH(letters, "letter tree, entered and left", [](std::string&) { return Visit("Letters"); });
BENCH(pond, "moon pond, entered and left", [](std::string&) { return Visit("DailyGifts"); });
BENCH(offers, "offers, entered and left", [](std::string&) { return Visit("Offers"); });
BENCH(chapterPacks, "packs of chapters, entered and left",
      [](std::string&) { return Visit("ChapterPacks"); });
BENCH(vip, "guests of honour, entered and left", [](std::string&) { return Visit("Vip"); });
BENCH(petEggs, "eggs of pets, entered and left", [](std::string&) { return Visit("PetEggs"); });
BENCH(newShip, "a new ship, entered and left", [](std::string&) { return Visit("NewShip"); });
BENCH(cards, "premium cards, entered and left", [](std::string&) { return Visit("PremiumCards"); });

// The live events that are ready begin once the player is there.
static std::function<void()> VisitEvents(const char* place) {
    // Wraps Visit and keeps a count of its own. Both counts rise once per frame, so at 1 here the
    // inner one has finished its frame 0, in which the save was filled.
    return [visit = Visit(place), frame = 0]() mutable {
        if (frame++ == 1) {
            // The written events go into the remote configuration first, since InitEventData is
            // then given what is read back from there.
            for (const auto& [key, value] : game::WrittenEvents(Clock::Local(), 7))
                game::RemoteConfig::Current().Set(key, value);
            game::LiveEvents::InitEventData(game::LiveEvents::InRemoteConfig());
        }
        visit();
    };
}
BENCH(events, "live events, entered and left", [](std::string&) { return VisitEvents("Events"); });
BENCH(wheel, "wheel of luck, entered and left", [](std::string&) { return Visit("LuckyWheel"); });
BENCH(piggyBank, "piggy bank, entered and left", [](std::string&) { return VisitEvents("PiggyBanks"); });

BENCH(wardrobe, "wardrobe, entered and left", [](std::string&) { return Visit("Equipment"); });

// Up and down through everything that hangs there.
BENCH(washing, "washing lines with 300 pieces, scrolled", [](std::string&) {
    const auto world = OpenMenu();
    game::MakeRegularPlayer();
    // The ids alternate between three hundreds and two numbers within each: 100, 201, 300, 101,
    // 200, 301, then again. With five rarities that gives 30 different pieces before one repeats.
    for (int i = 0; i < 274; ++i)
        game::DataManager::Instance().inventoryData->AddEquipment(game::CreateNewEquipmentDetail(
            static_cast<game::ItemID>(i % 3 * 100 + 100 + i % 2), static_cast<game::Rarity>(i % 5)));
    game::MainMenuScreenController::Instance()->StartRoutine(game::Go("Equipment"));
    // The page needs these frames to open; before that, the uppermost screen would not be the one
    // whose list is wanted.
    for (int i = 0; i < 120; ++i) world->Frame();
    auto* lines = game::MenuScreen::Uppermost()->View().FindBelow<ScrollView>();
    return [world, lines, frame = 0]() mutable {
        constexpr int wholeWay = 600;
        // Counts to 1,200 and is folded in the middle: frame 300 gives 0.5, frame 600 gives 1,
        // frame 900 gives 0.5 again, and 1,200 is back at 0. So the list turns round at either end
        // without a jump.
        const int at = frame++ % (2 * wholeWay);
        lines->SetNormalised({0, static_cast<float>(at < wholeWay ? at : 2 * wholeWay - at) / wholeWay});
        world->Frame();
    };
});

BENCH(harbourGrows, "harbour, a level every 0.4 s", [](std::string&) {
    const auto world = OpenMenu();
    game::MountDetail& ship = *game::DataManager::Instance().mountData->CurrentMountDetail();
    // Set before the harbour is opened, so that it shows this ship from the start.
    ship.levelEvolution = 5;
    ship.level = 1;
    game::MainMenuScreenController::Instance()->StartRoutine(game::Go("Ships"));
    for (int i = 0; i < 120; ++i) world->Frame();
    const Object& harbour = game::MenuScreen::Uppermost()->View();
    // The view is given as const, but pressing changes the button, hence the cast. Button and ship
    // are held by reference and rely on the page staying open throughout.
    auto& grow = const_cast<Button&>(harbour.FindDescendant("go")->Get<Button>());
    return [world, &grow, &ship, frame = 0]() mutable {
        // Filled up in every frame, so that growing does not stop for want of gold.
        game::DataManager::Instance().playerData->gold = 1'000'000;
        // A level above 60 is brought back to 60, so the ship can go on rising however long the
        // case runs.
        ship.level = std::min(ship.level, 60);
        // Pressed once and not let go, so it is the held button that brings level after level.
        if (frame++ == 0) grow.OnPress({});
        world->Frame();
    };
});

// A menu that may be drawn or not, so the same frames can be measured with and without the
// picture. The window is declared before the renderer, which refers to it, and so is destroyed
// after it; the world is destroyed before both.
struct Stage {
    std::optional<Window> window;
    std::optional<Renderer> renderer;
    std::shared_ptr<World> world;
    Ref<ScrollView> road;
    int frame = 0;

    explicit Stage(bool isDrawn) {
        // The inner emplace makes the window and gives a reference to it, from which the renderer
        // is made. Both exist before the menu opens. Not waiting for the display keeps its rhythm
        // out of the figures.
        if (isDrawn) renderer.emplace(window.emplace(Window::Options{.waitsForDisplay = false}));
        world = OpenMenu();
    }
    void Frame() {
        world->Frame();
        // Without a renderer there is no window either, so the frame ends with the world.
        if (!renderer) return;
        renderer->Finish();
        window->Show();
    }
};

// Whose pictures all have to be read. The first round warms up the software renderer, which compiles for each
// new mix of textures.
BENCH(
    firstSight, "places whose pictures are to be read",
    [](std::string&) {
        return [stage = std::make_shared<Stage>(true)] {
            constexpr const char* places[] = {"Ships", "Letters", "Missions", "Offers", "Equipment"};
            // Kept unsigned, as it is also used for the index: frame 240 is the third round and
            // opens "Missions". The 600 frames are enough for each of the five places once.
            const auto at = static_cast<size_t>(stage->frame++);
            if (at % 120 == 0) {
                // Freed before the page is asked for, so that opening it has to read its pictures
                // again.
                Pictures::Get().Free(stage->renderer->Number() - 1);
                game::MainMenuScreenController::Instance()->StartRoutine(
                    game::Go(places[at / 120 % std::size(places)]));
            }
            if (at % 120 == 60) game::PressBackKeyController::Instance().Press();
            stage->Frame();
        };
    },
    600);

// Up and down again, through all chapters.
static std::function<void()> ScrollRoad(bool isDrawn) {
    const auto stage = std::make_shared<Stage>(isDrawn);
    game::HomePanelController::Instance()->OnButtonStoryModeClicked();
    // Goes past Stage::Frame, so the frame count stays at 0 and the scrolling starts at the
    // beginning of its way. The controller below can be looked up once the map has opened.
    for (int i = 0; i < 120; ++i) stage->world->Frame();
    const auto* road = World::Current().Scene().FindBelow<game::UIStoryMode_WorldMap_Controller>();
    stage->road = road->GetObject().Find<ScrollView>();
    return [stage] {
        constexpr int wholeWay = 600;
        const int at = stage->frame++ % (2 * wholeWay);
        stage->road->SetNormalised(
            {0, static_cast<float>(at < wholeWay ? at : 2 * wholeWay - at) / wholeWay});
        stage->Frame();
    };
}
// This and the next case do the same work except for the drawing, so the difference between their
// figures is what the picture costs on this thread.
BENCH(road, "road of the story, scrolled", [](std::string&) { return ScrollRoad(false); });
BENCH(roadDrawn, "road of the story, drawn", [](std::string&) { return ScrollRoad(true); });

}  // namespace bench
