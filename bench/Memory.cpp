// What a phone has to hold, in one program that wanders through the game like its player: home, every page
// that leads on from there, a long fight and a boss. "bench memory" prints it.

#include <cstdio>
#include <filesystem>
#include <functional>
#include <string>
#include <utility>
#include <vector>

#include "bench/Bench.h"
#include "bench/ScoreEvents.h"
#include "bench/Team.h"
#include "engine/draw/pictures/Texture.h"
#include "engine/input/Hand.h"
#include "engine/input/Input.h"
#include "engine/sound/WorldSound.h"
#include "game/app/developer/RegularPlayer.h"
#include "game/app/pilot/Trial.h"
#include "game/catalogue/remote/RemoteConfig.h"
#include "game/core/Names.h"
#include "game/fight/run/GamePlayManager.h"
#include "game/fight/team/IMountController.h"
#include "game/fight/team/PlayerManager.h"
#include "game/player/progress/events/WrittenEvents.h"
#include "game/shell/PressBackKeyController.h"
#include "game/shell/SceneLoader.h"
#include "game/ui/menu/MainMenuScreenController.h"
#include "game/ui/menu/frame/MenuScreen.h"
#include "game/ui/menu/frame/Place.h"
#include "game/ui/menu/scoreevents/UIDungeonEvent_Controller.h"
#include "platform/Device.h"

namespace bench {

using namespace game;

namespace {

// Megabytes. The program has another 14 without what a debugger needs, and all that ships has 100.
constexpr double mostTextures = 100, mostInAll = 350, mostShipped = 86;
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
    for (int frame = 0; World::Current().time.realNow < end; ++frame) trial.Frame(frame % 10 == 0);
}

void StayAt(Trial& trial, const std::string& page) {
    Wait(trial, 3);
    for (int i = 0; i < 20; ++i) trial.Frame();  // each brings one of those that were read ahead
    Tell(page);
    PressBackKeyController::Instance().NavigateToHomeScreen();
    Wait(trial, 1);
}

void VisitPages(Trial& trial) {
    const auto visit = [&trial](Routine routine, const std::string& page) {
        MainMenuScreenController::Instance()->StartRoutine(std::move(routine));
        Wait(trial, 0.5);
        // Others only greet when they are due.
        if (MenuScreen::Uppermost() || Place::Of(page).number >= 0) StayAt(trial, page);
    };
    for (const std::string& place : Place::Names()) visit(Go(place), place);
    BringScoreEvents();
    visit(UIDungeonEvent_Controller::Visit(), "special lands");
    visit(VisitEvent(), "a score event");
}

// Ships take turns in the game; here they all fly at once, with more pets than anybody may have. Gives their
// number.
int BringAll(const IMountController& first) {
    std::vector<IMountController*> ships;
    first.Team().GetObject().ForEachBelow<IMountController>(
        [&](IMountController& ship) { ships.push_back(&ship); });
    float side = -1.6f;
    int pet = 3;
    for (IMountController* ship : ships) {
        if (ship != &first) {
            ship->GetObject().SetActive(true);
            ship->GetObject().JumpTo({std::exchange(side, -side), -3});
            ship->InstallGun(true);
            ship->Shoot();
        }
        for (int i = 0; i < 3; ++i, pet += 9) AddPet(pet, *ship, i % 2 == 0);
    }
    return static_cast<int>(ships.size());
}

void Fight(Trial& trial) {
    SceneLoader::Instance().LoadLevel(SceneName::gamePlay);
    trial.GoTo(SceneName::gamePlay, 30);
    const Ref<GamePlayManager> run = GamePlayManager::Current();
    run->keepCharactorAlive = true;
    World::Current().Get<Input>().Follow(NamedHand::Make("perfect"));
    int ships = 1;
    for (int minute = 1; minute <= 5 && run; ++minute) {
        Wait(trial, 60);
        Tell("fight, minute " + std::to_string(minute) + ", ships: " + std::to_string(ships));
        if (minute == 2 && run && run->Ship()) ships = BringAll(*run->Ship());
    }
    World::Current().Get<Input>().Follow(nullptr);
}

// Whoever plays all evening: from page to page, and off to a flight after each ten. What is held may not grow
// once everything was seen.
void VisitAHundredTimes(Trial& trial) {
    constexpr double mostGrowth = 15;
    double third = 0;
    size_t next = 0;
    for (int visit = 1; visit <= 100; ++visit) {
        const std::vector<std::string> places = Place::Names();
        MainMenuScreenController::Instance()->GoTo(places[next++ % places.size()]);
        Wait(trial, 1.5);
        PressBackKeyController::Instance().NavigateToHomeScreen();
        Wait(trial, 0.5);
        if (visit % 10 != 0) continue;
        for (const char* scene : {SceneName::gamePlay, SceneName::mainMenu}) {
            SceneLoader::Instance().LoadLevel(scene);
            trial.GoTo(scene, 30);
            Wait(trial, scene == SceneName::gamePlay ? 15 : 3);
        }
        Tell("home, visits: " + std::to_string(visit));
        if (visit == 30) third = platform::MemoryInUse();
    }
    const double grown = platform::MemoryInUse() - third;
    isSmall = isSmall && grown <= mostGrowth;
    std::printf("%-34s %26.0f%s\n", "more than after thirty", grown, grown > mostGrowth ? "  TOO MUCH" : "");
}

}  // namespace

bool TellMemory(std::string_view part) {
    const auto isWanted = [part](std::string_view one) { return part.empty() || part == one; };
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
    World::Current().Get<WorldSound>().OpenSpeakers();  // silent ones, which hold as much
    std::printf("%-34s %8s %8s %8s\n", "megabytes", "textures", "here", "in all");
    trial.GoTo(SceneName::mainMenu, 30);
    Wait(trial, 5);
    Tell("home");
    if (isWanted("pages"))
        for (int visit = 1; visit <= 2; ++visit) VisitPages(trial);
    if (part == "visits") VisitAHundredTimes(trial);  // which takes some minutes
    if (isWanted("fight")) {
        Fight(trial);
        SceneLoader::Instance().LoadLevel("boss");
        trial.GoTo("boss", 30);
        Wait(trial, 20);
        Tell("boss");
    }
    SceneLoader::Instance().LoadLevel(SceneName::mainMenu);
    trial.GoTo(SceneName::mainMenu, 30);
    Wait(trial, 5);
    Tell("home again");
    TellWhatShips();
    return isSmall;
}

}  // namespace bench
