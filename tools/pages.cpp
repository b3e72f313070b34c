// Draws every place of the menu as a player sees it after a month, to look at them side by side:
//
//     build/pages [size] [language] [folder]        build/pages 768x1024 vi out/pages
//     montage out/pages/*.png -resize 400x out/pages.png

#include <filesystem>

#include "engine/app/App.h"
#include "engine/app/ScreenPictures.h"
#include "engine/scene/Scenes.h"
#include "game/app/developer/RegularPlayer.h"
#include "game/catalogue/remote/RemoteConfig.h"
#include "game/core/Names.h"
#include "game/player/account/NewPlayer.h"
#include "game/player/progress/events/WrittenEvents.h"
#include "game/player/save/DataManager.h"
#include "game/shell/PressBackKeyController.h"
#include "game/shell/popups/PopupManager.h"
#include "game/ui/menu/MainMenuScreenController.h"
#include "game/ui/menu/frame/MenuScreen.h"

using namespace game;

// Sets up a player in an emptied data folder, opens the main menu and goes through the names of
// its places, saving a PNG of those that have something to show. Pass lets frames run until the
// world's real time has moved on by the given seconds, so that a place can settle before its
// picture is taken. The App comes first, and the player and events are ready before the menu scene
// loads.
static void Pass(App& app, double seconds) {
    for (const double end = World::Current().time.realNow + seconds; World::Current().time.realNow < end;)
        app.Frame();
}

static void BeginAfterAMonth() {
    DataManager::Init();
    NewPlayer::WriteDown("Mirabelle");
    DataManager::Instance().stepByStepTutorialStageV2 = StepByStepTutorialStageV2::None;
    MakeRegularPlayer();
    for (const auto& [key, value] : WrittenEvents(Clock::Local(), 7)) RemoteConfig::Current().Set(key, value);
}

int main(int count, char** words) {
    const auto word = [&](int at, const char* otherwise) { return count > at ? words[at] : otherwise; };
    const std::filesystem::path folder = word(3, "out/pages"),
                                data = std::filesystem::temp_directory_path() / "vantaril-pages";
    // Only the player's data is wiped. Pictures already in the output folder stay, also those of
    // places that are skipped this time.
    std::filesystem::remove_all(data);
    std::filesystem::create_directories(folder);
    App app({.screen = word(1, "450x800"),
             .data = data.string(),
             .date = DateTime(2026, 12, 24, 12),
             .language = word(2, "en"),
             .seed = 6,
             .offscreen = true,
             .fast = true});
    BeginAfterAMonth();
    Scenes::Current().Load(SceneName::mainMenu);
    Pass(app, 6);
    auto& popups = PopupManager::Instance();
    for (const std::string& place : Place::Names()) {
        MainMenuScreenController::Instance()->GoTo(place);
        Pass(app, 2.5);
        // Others only greet when they are due.
        if (!MenuScreen::Uppermost() && popups.PopupsActive().empty() && Place::Of(place).number < 0)
            continue;
        // The callback refers to place and folder, so the frame below has to deliver the picture
        // before the loop moves on and before the popups are closed.
        ScreenPictures::Current().Ask(
            nullptr, [&](const Image& picture) { picture.SavePng((folder / (place + ".png")).string()); });
        app.Frame();
        // Back to a bare home screen, or a popup left open would make the next place look as if it
        // had something to show.
        popups.UnActiveAllPopups();
        PressBackKeyController::Instance().NavigateToHomeScreen();
        Pass(app, 1.5);
    }
}
