// Two weeks of starts, as several kinds of players have them: what home greets them with. GREETING_DIARY=1
// tells each day.

#include <cstdlib>
#include <iostream>

#include "engine/base/Strings.h"
#include "game/app/developer/RegularPlayer.h"
#include "game/core/DateTimeHelper.h"
#include "game/player/progress/runs/DataSubmitScore.h"
#include "game/player/progress/shop/ShopData.h"
#include "game/player/save/Session.h"
#include "game/shell/PressBackKeyController.h"
#include "game/shell/popups/PopupManager.h"
#include "game/ui/menu/frame/MenuScreen.h"
#include "tests/game/ui/menu/MenuTest.h"

namespace game {
namespace {

// One sort of player to walk through the days with. The defaults describe somebody who comes
// daily, wins two maps and does nothing special, so a kind names only what sets it apart.
struct Kind {
    const char* name;
    // Added once for each start, not for each day that went by: "seldom" gains 4 maps on every
    // third day.
    int maps = 2;       // won in a day
    int comesEach = 1;  // so many days
    bool pays = false, loses = false, isProud = false, isOld = false;
};
// GoogleTest finds this by its name in the namespace of Kind, and shows it for a failed case
// instead of the bytes of the struct.
void PrintTo(const Kind& kind, std::ostream* out) { *out << kind.name; }

class GreetingWalk : public MenuTest, public testing::WithParamInterface<Kind> {
  protected:
    void Restart() {
        // Saved before the world is torn down, so that the next one can begin with the player as
        // this one left him.
        DataManager::SaveNow();
        world.reset();
        world.emplace();
        ApplicationManager::Instance();
        Pass(0.1);
    }
    // Looks at each window for a moment, and leaves it.
    std::vector<std::string> Start() {
        std::vector<std::string> met;
        Open(0.5);
        // Sixteen looks, 0.3 seconds apart, cover almost five seconds. An empty look does not end
        // the loop, as a window may still come later. One that fails to close is met and counted
        // again, and so soon breaks the limit of three.
        for (int i = 0; i < 16; ++i) {
            Pass(0.3);
            auto& popups = PopupManager::Instance();
            if (MenuScreen* screen = MenuScreen::Uppermost()) {
                met.push_back(screen->GetObject().name);
                MenuScreen::CloseAll();
            } else if (!popups.PopupsActive().empty()) {
                met.push_back(popups.PopupsActive().back()->GetObject().name);
                PressBackKeyController::Instance().Press();
            }
        }
        return met;
    }
};

TEST_P(GreetingWalk, NobodyIsHeldUp) {
    const Kind& kind = GetParam();
    if (kind.isOld) MakeRegularPlayer();
    Save().stepByStepTutorialStageV2 = StepByStepTutorialStageV2::None;
    Save().isPayingUser = kind.pays;
    Player().firstLoginTime = DateTimeHelper::GetTimeNow();
    // Being set is enough, whatever the value, even 0 or nothing.
    const bool tells = std::getenv("GREETING_DIARY");
    const int days = tells ? 14 : 6;
    std::string diary;
    for (int day = 0; day < days; day += kind.comesEach) {
        if (day > 0) {
            // The clock moves before the restart, so that the new world wakes on the new day. For
            // "seldom" that is 3 * 86400 = 259200 seconds at once.
            Clock::Pass(24 * 60 * 60 * kind.comesEach);
            Restart();
        }
        ++Save().loginCount;
        Save().storyModeData->SetCurrentMap(Save().storyModeData->currentMap + kind.maps);
        if (kind.isProud) Save().remindRatingData.AddTimeGetHighScoreInEndLessMode();
        if (kind.loses) {
            --Save().shopData->loseBattleCountToShowChapterPack;
            Session::Current().dataSubmitScore = std::make_shared<DataSubmitScore>();
            Session::Current().dataSubmitScore->mode = GamePlayMode::StoryMode;
            // Marked as shown, so that the result of the lost run does not count among the windows
            // that greet.
            Session::Current().dataSubmitScore->isShown = true;
        }
        const std::vector<std::string> met = Start();
        const auto sold = std::ranges::count_if(met, [](const std::string& window) {
            return window == "offers" || window == "chapter-packs" || window == "ship-offer" ||
                   window.find("piggy") != std::string::npos;
        });
        EXPECT_LE(met.size(), 3u) << "on day " << day + 1 << ": " << Join(met, ", ");
        // On the first day nothing may be sold, and later one such window at a start is the most.
        // Windows that sell are known by their names, so a new one has to be added to the list
        // above to be counted.
        EXPECT_LE(sold, day == 0 ? 0 : 1) << "on day " << day + 1 << ": " << Join(met, ", ");
        diary += " | " + (met.empty() ? "-" : Join(met, ", "));
    }
    if (tells) std::cout << kind.name << diary << std::endl;
}

// A kind that comes every third day starts twice in the six days, on days 0 and 3, and five times
// in the fourteen of the diary.
INSTANTIATE_TEST_SUITE_P(Players, GreetingWalk,
                         testing::Values(Kind{"new"}, Kind{"fast", 9}, Kind{"slow", 1},
                                         Kind{.name = "pays", .pays = true},
                                         Kind{.name = "loses", .maps = 3, .loses = true},
                                         Kind{.name = "proud", .maps = 5, .isProud = true},
                                         Kind{.name = "seldom", .maps = 4, .comesEach = 3},
                                         Kind{.name = "old", .maps = 1, .isOld = true}));

}  // namespace
}  // namespace game
