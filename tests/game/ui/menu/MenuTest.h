/*
 * Puts a whole game world on an emptied save folder and a clock set by hand, so that menu tests
 * start alike and play the real screens. The fixture sets folder and clock before it builds the
 * world, and runs some frames before it changes the save. A test then opens the menu scene, finds
 * elements by name and taps them. Time moves only as these helpers pass it, so whatever takes a
 * while needs enough seconds played before it is checked.
 */
#pragma once
// The main menu of a player who has just begun, and time to let it work.

#include <gtest/gtest.h>

#include <filesystem>
#include <optional>

#include "engine/base/Date.h"
#include "engine/files/DataFolder.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/app/ApplicationManager.h"
#include "game/core/Names.h"
#include "game/player/progress/StoryModeData.h"
#include "game/player/save/DataManager.h"
#include "game/player/save/PlayerData.h"
#include "game/ui/menu/MainMenuScreenController.h"

namespace game {

class MenuTest : public testing::Test {
  protected:
    MenuTest() {
        const std::string folder = testing::TempDir() + "menu";
        std::filesystem::remove_all(folder);
        DataFolder::Use(folder);
        Clock::Set(DateTime(2026, 6, 15, 16));
        world.emplace();
        ApplicationManager::Instance();
        Pass(0.1);
        Save().stepByStepTutorialStageV2 = StepByStepTutorialStageV2::None;  // nobody takes the player's hand
        Save().didHearOfSeason = true;
    }
    ~MenuTest() override {
        // The world goes while the clock is still held, so nothing in it sees the time jump as it
        // ends.
        world.reset();
        Clock::Release();
    }
    void Pass(double seconds) {
        // The end is reckoned once; then the clock moves by one frame's length before each frame,
        // until the world's own time gets there.
        for (double end = world->time.realNow + seconds; world->time.realNow < end; world->Frame(false))
            Clock::Pass(FrameTime::realFrame);
    }
    void Open(double seconds = 2) {
        Scenes::Current().Load(SceneName::mainMenu);
        Pass(seconds);
    }
    static DataManager& Save() { return DataManager::Instance(); }
    static PlayerData& Player() { return *Save().playerData; }
    static MainMenuScreenController& Menu() { return *MainMenuScreenController::Instance(); }
    static Object& Element(const char* name) { return *Menu().GetObject().FindDescendant(name); }
    static std::string Text(const Object& element, const char* label) {
        return element.FindDescendant(label)->FindBelow<Label>()->Text();
    }
    void Tap(const Object& button, double seconds = 1) {
        button.Get<Button>().Tap();
        Pass(seconds);
    }

    // Optional, so that it can be built after the folder and clock are set, and ended before the
    // clock is let go.
    std::optional<World> world;
};

}  // namespace game
