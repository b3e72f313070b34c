// What a phone has to hold, in one program that wanders through the game like its player: home, every page
// that leads on from there, a long fight and a boss. "bench memory" prints it.

#include <cstdio>
#include <filesystem>

#include "bench/Bench.h"
#include "bench/ScoreEvents.h"
#include "bench/Team.h"
#include "engine/draw/pictures/Texture.h"
#include "engine/input/Hand.h"
#include "engine/input/Input.h"
#include "game/catalogue/remote/RemoteConfig.h"
#include "game/core/Names.h"
#include "game/developer/RegularPlayer.h"
#include "game/pilot/Trial.h"
#include "game/progress/events/WrittenEvents.h"
#include "game/run/GamePlayManager.h"
#include "game/shell/PressBackKeyController.h"
#include "game/shell/SceneLoader.h"
#include "game/team/IMountController.h"
#include "game/ui/menu/MainMenuScreenController.h"
#include "game/ui/menu/frame/MenuPanel.h"
#include "game/ui/menu/scoreevents/UIDungeonEvent_Controller.h"
#include "platform/Device.h"

namespace bench {

using namespace game;

namespace {

constexpr double mostTextures = 100, mostInAll = 350, mostShipped = 90;  // megabytes; the program has ten
bool isSmall = true;

void Tell(const std::string& where) {
    const Texture::Memory textures = Texture::Held();
    const double phone = static_cast<double>(textures.phone) * 1e-6,
                 here = static_cast<double>(textures.here) * 1e-6, all = platform::MemoryInUse();
    const bool isTooMuch = phone > mostTextures || all > mostInAll;
    isSmall = isSmall && !isTooMuch;
    std::printf("%-34s %8.1f %8.1f %8.0f%s\n", where.c_str(), phone, here, all,
                isTooMuch ? "  TOO MUCH" : "");
    std::fflush(stdout);
}

void TellWhatShips() {
    double all = 0;
    for (const auto& entry : std::filesystem::recursive_directory_iterator("out/assets"))
        if (entry.is_regular_file()) all += static_cast<double>(entry.file_size()) * 1e-6;
    isSmall = isSmall && all <= mostShipped;
    std::printf("%-34s %26.0f%s\n", "what ships beside the program", all,
                all > mostShipped ? "  TOO MUCH" : "");
}

// Draws some of the pictures only: what is seen at all is seen in one of them.
void Wait(Trial& trial, double seconds) {
    const double end = World::Current().time.realNow + seconds;
    for (int frame = 0; World::Current().time.realNow < end; ++frame) trial.Frame(frame % 6 == 0);
}

void VisitPages(Trial& trial) {
    for (const EnumNames::Entry& screen : NamesOf(ScreenID{}).entries) {
        const auto id = static_cast<ScreenID>(screen.value);
        auto* menu = MainMenuScreenController::Instance();
        if (!menu || !menu->CanGoToScreen(id)) continue;
        menu->GoToScreen(id);
        Wait(trial, 3);
        Tell(screen.name);
        PressBackKeyController::Instance().NavigateToHomeScreen();
        Wait(trial, 1);
    }
    for (const MenuPanel::Name panel :
         {MenuPanel::Missions, MenuPanel::Letters, MenuPanel::DailyGifts, MenuPanel::Offers,
          MenuPanel::ChapterPacks, MenuPanel::PremiumCards, MenuPanel::Events, MenuPanel::LuckyWheel,
          MenuPanel::PiggyBanks, MenuPanel::StoryBook}) {
        MainMenuScreenController::Instance()->StartRoutine(MenuPanel::Show(panel));
        Wait(trial, 3);
        Tell(NamesOf(panel).NameOf(panel));
        PressBackKeyController::Instance().NavigateToHomeScreen();
        Wait(trial, 1);
    }
    BringScoreEvents();
    for (const auto& [visit, name] :
         {std::pair(&UIDungeonEvent_Controller::Visit, "special lands"), {&VisitEvent, "a score event"}}) {
        MainMenuScreenController::Instance()->StartRoutine(visit());
        Wait(trial, 3);
        Tell(name);
        PressBackKeyController::Instance().NavigateToHomeScreen();
        Wait(trial, 1);
    }
}

// With more companions than anybody may have, each as long as its shots take to fly.
void Fight(Trial& trial) {
    SceneLoader::Instance().LoadLevel(SceneName::gamePlay);
    trial.GoTo(SceneName::gamePlay, 30);
    const Ref<GamePlayManager> run = GamePlayManager::Current();
    run->keepCharactorAlive = true;
    World::Current().Get<Input>().Follow(NamedHand::Make("perfect"));
    for (int minute = 1; minute <= 5 && run; ++minute) {
        Wait(trial, 60);
        Tell("fight, minute " + std::to_string(minute));
        if (minute != 3 || !run || !run->Ship()) continue;
        for (const int pet : {3, 8, 28, 57, 69, 70}) AddPet(pet, *run->Ship(), pet % 2 == 0);
    }
    World::Current().Get<Input>().Follow(nullptr);
}

}  // namespace

bool TellMemory() {
    const std::string data = (std::filesystem::temp_directory_path() / "vantaril-memory").string();
    std::filesystem::remove_all(data);
    Trial trial({.data = data,
                 .scene = SceneName::mainMenu,
                 .screen = "720x1280",
                 .save =
                     [](DataManager&) {
                         MakeRegularPlayer();
                         for (const auto& [key, value] : WrittenEvents(Clock::Local(), 7))
                             RemoteConfig::Current().Set(key, value);
                     },
                 .isDrawn = true});
    std::printf("%-34s %8s %8s %8s\n", "megabytes", "textures", "here", "in all");
    trial.GoTo(SceneName::mainMenu, 30);
    Wait(trial, 5);
    Tell("home");
    VisitPages(trial);
    Fight(trial);
    SceneLoader::Instance().LoadLevel("boss");
    trial.GoTo("boss", 30);
    Wait(trial, 20);
    Tell("boss");
    SceneLoader::Instance().LoadLevel(SceneName::mainMenu);
    trial.GoTo(SceneName::mainMenu, 30);
    Wait(trial, 5);
    Tell("home again");
    TellWhatShips();
    return isSmall;
}

}  // namespace bench
