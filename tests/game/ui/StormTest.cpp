// The menus in the hands of somebody with no patience at all.

#include <gtest/gtest.h>

#include <filesystem>

#include "engine/base/Log.h"
#include "engine/files/DataFolder.h"
#include "engine/input/Input.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/Interface.h"
#include "engine/ui/PageView.h"
#include "game/core/Names.h"
#include "game/player/save/DataManager.h"
#include "game/player/save/PlayerData.h"
#include "game/player/save/inventory/InventoryData.h"
#include "game/shell/LoadingCanvas.h"
#include "game/shell/PressBackKeyController.h"
#include "game/shell/ScreenOverlayCanvasManager.h"
#include "game/shell/panels/TabbarPanelController.h"
#include "game/shell/popups/PopupManager.h"
#include "game/ui/menu/home/HomePanelController.h"

namespace game {
namespace {

// Throws seeded random touches and back presses at a loaded scene, then checks that whatever they
// opened can be closed again and that no error was logged. The constructor empties a data folder,
// loads the scene and lets it settle; Storm makes the touches, and Survive runs Storm, waits,
// closes popups and presses back until the expected count is reached. The tests call Survive
// first, because their checks are about the screen that is left. The draws come from one generator
// seeded by the test parameter.
class StormTest : public testing::TestWithParam<uint64_t> {
  protected:
    World world;
    Input& input = world.Get<Input>();
    // Shared by Anywhere, AnyButton and Storm, so one more draw in any of them shifts whatever the
    // same seed does afterwards.
    Random chance{GetParam()};

    // The members, and with them the world, are made before this body runs. The folder is emptied
    // and chosen before the scene loads, so that no save of an earlier run is found there.
    explicit StormTest(const char* scene = "furniture") {
        const std::string folder = testing::TempDir() + "storm";
        std::filesystem::remove_all(folder);
        DataFolder::Use(folder);
        Scenes::Current().Load(scene);
        Play(2);
    }
    void Play(double seconds) {
        // The end is worked out once, on the world's own clock, and whole frames run until it is
        // reached, so a little more than the asked time may pass.
        for (double end = world.time.realNow + seconds; world.time.realNow < end;) world.Frame(false);
    }
    static TabbarPanelController& Tabs() {
        return *World::Current().Scene().FindBelow<TabbarPanelController>();
    }

    Vec2 Anywhere() {
        const Rect screen = Interface::Current().Screen();
        return Vec2(chance.Between(screen.min.x, screen.max.x), chance.Between(screen.min.y, screen.max.y)) *
               Canvas::pixel;
    }
    // Looks below the scene and below the lasting objects. Covered buttons are not left out, so a
    // tap may land on what lies over them. With no active button it falls back to Anywhere, as
    // there would be nothing to index.
    Vec2 AnyButton() {
        std::vector<Vec2> places;
        for (const Object* tree : {&world.Scene(), &world.Lasting()})
            tree->ForEachBelow<Button>([&](const Button& button) {
                if (button.IsActive()) places.push_back(button.Position());
            });
        return places.empty() ? Anywhere() : places[chance.Below(static_cast<int>(places.size()))];
    }
    // Taps, drags and throws with three fingers, and presses back in between.
    void Storm(int frames) {
        struct {
            bool isDown = false;
            Vec2 place, speed;
        } fingers[3];
        for (int frame = 0; frame < frames; ++frame) {
            for (int64_t i = 0; i < 3; ++i) {
                auto& finger = fingers[i];
                if (finger.isDown) {
                    input.Move(i, finger.place += finger.speed);
                    // A finger stays down for about eight frames on average. On the last frame
                    // each finger still down is lifted without regard to the draw.
                    if (chance.Below(8) == 0 || frame == frames - 1)
                        input.Up(i, finger.place), finger.isDown = false;
                } else if (chance.Below(6) == 0 && frame < frames - 20) {
                    // Nothing new is touched in the last 20 frames: of 4000, frame 3979 is the
                    // last that can start a touch. Half the touches are taps, with no speed, so
                    // the finger stays on its button until it lifts.
                    const bool isTap = chance.Below(2) == 0;
                    finger = {true, isTap ? AnyButton() : Anywhere(), isTap ? Vec2() : Anywhere() * 0.1f};
                    input.Down(i, finger.place);
                }
            }
            // About 160 times in 4000 frames, and also while fingers are down.
            if (chance.Below(25) == 0) input.back();
            world.Frame(false);
        }
        for (int64_t i = 0; i < 3; ++i)
            if (fingers[i].isDown) input.Up(i, fingers[i].place);
    }
    // The position is asked for again on lifting, so an element that moves meanwhile is followed.
    void Tap(const Object& element) {
        input.Down(0, element.Position());
        Play(0.05);
        input.Up(0, element.Position());
    }
    // What was left open can be closed, until the back key has nothing else to close.
    void Survive(size_t backStack) {
        // Begins here, so what was logged while the scene loaded does not count.
        LogCapture log;
        Storm(4000);
        Play(12);  // whatever still waits has had its time
        for (const LogCapture::Line& line : log.lines) EXPECT_NE(line.level, LogLevel::Error) << line.message;
        auto& popups = PopupManager::Instance();
        // The newest goes first, and one that opens while another closes gets its turn too. The
        // limit of 60 ends the loop if a popup refuses to close.
        for (int i = 0; i < 60 && !popups.PopupsActive().empty(); ++i) {
            popups.PopupsActive().back()->Close();
            Play(0.3);
        }
        auto& back = PressBackKeyController::Instance();
        // Stops as soon as the count fits, so the entries that belong to the scene itself are not
        // pressed away.
        for (int i = 0; i < 100 && back.Count() != backStack; ++i) {
            input.back();
            Play(0.5);
        }
        Play(1);  // the last of them may still be on its way out
        EXPECT_EQ(back.Count(), backStack);
        EXPECT_FALSE(ScreenOverlayCanvasManager::Instance().IsVisible());
        EXPECT_FALSE(LoadingCanvas::Instance().IsShowing());
    }
};

TEST_P(StormTest, LeavesNoShadeAndNoDeadButton) {
    Survive(0);
    TabbarPanelController& tabs = Tabs();
    for (size_t tab = 0; tab < tabs.tabButtons.size(); ++tab) {
        Tap(tabs.tabButtons[tab]->GetObject());
        Play(1.5);
        // Stops the test here, because the checks below would otherwise look at the wrong page.
        ASSERT_EQ(tabs.CurrentTab(), static_cast<int>(tab)) << "something lies over the tabs";
        EXPECT_EQ(tabs.GetObject().FindBelow<PageView>()->Passing(), static_cast<float>(tab));
        int alive = 0;
        tabs.tabItems[tab]->GetObject().ForEachBelow<Button>([&](Button& button) {
            // Only buttons that a touch at their position would reach are judged; disabled and
            // covered ones are passed over.
            const Object* met = Interface::Current().Under(button.Position());
            if (!button.IsEnabled() || !met || !met->IsWithin(button.GetObject())) return;
            ++alive;
            // A button whose own flag says usable must also report so, or something around it
            // still holds it back.
            EXPECT_EQ(button.IsUsable(), button.usable) << button.GetObject().name;
        });
        // The other tabs may have no button within reach; the first must have one, or the check
        // above proved nothing.
        if (tab == 0) EXPECT_GT(alive, 0);
    }
}
INSTANTIATE_TEST_SUITE_P(Seeds, StormTest, testing::Values(1, 2, 3));

// Somebody with eggs in all nests, and no stamina to fly, and no diamonds for more.
class MainMenuStormTest : public StormTest {
  protected:
    // The scene has already been loaded and played for two seconds when the save is changed, so
    // the menu meets these values while it runs.
    MainMenuStormTest() : StormTest(SceneName::mainMenu) {
        DataManager& save = DataManager::Instance();
        save.playerData->staminaInfo.stamina = 0;
        EggStoreData& nests = save.inventoryData->eggStoreData;
        while (nests.CanAddEgg()) nests.AddEgg(ItemID::silverEgg, MountType::Tamblet_00);
    }
};

TEST_P(MainMenuStormTest, LeadsHomeAgain) {
    // The menu itself keeps one entry for the back key, unlike the scene of the test above.
    Survive(1);
    // The storm may have pressed its way into another scene; without the menu there is no home
    // panel to go on with.
    ASSERT_EQ(Scenes::Current().Name(), SceneName::mainMenu);
    auto& home = *HomePanelController::Instance();
    Tabs().SelectPage(home);
    Play(1);
    EXPECT_TRUE(home.IsVisible());
    Tap(*home.GetObject().FindDescendant("btn-story-mode"));
    Play(1);
    EXPECT_TRUE(home.battleController->IsShown());
}
INSTANTIATE_TEST_SUITE_P(Seeds, MainMenuStormTest, testing::Values(1, 2, 3, 4, 5));

}  // namespace
}  // namespace game
