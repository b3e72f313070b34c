// Every word of the menu has room where it stands, in every language.

#include <set>

#include "engine/base/Texts.h"
#include "engine/ui/Box.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/app/developer/RegularPlayer.h"
#include "game/app/pilot/Trial.h"
#include "game/catalogue/remote/RemoteConfig.h"
#include "game/core/Names.h"
#include "game/player/progress/events/WrittenEvents.h"
#include "game/player/save/DataManager.h"
#include "game/shell/PressBackKeyController.h"
#include "game/shell/SceneLoader.h"
#include "game/ui/menu/MainMenuScreenController.h"
#include "game/ui/menu/frame/MenuScreen.h"
#include "game/ui/menu/frame/Place.h"
#include "tests/runs/RunsTest.h"

namespace game {

// Walks through the pages of the main menu in seven languages and reports labels whose text is
// larger than their box. For each page the test goes there, lets time pass, and calls Measure,
// which searches both the current scene and the lasting objects; then it returns home. Pages that
// open only through buttons come from the table below and are reached by Tap, which finds a button
// by the name of its object. The set of known misfits lives as long as the test, so the same one
// is told once and not again for every page that shows it.
class WordsTest : public RunsTest {
  protected:
    // RunsTest::TearDown is not called, so lines in the log with a level other than Info do not
    // fail this test.
    void TearDown() override { std::filesystem::remove_all(data); }  // some of it finds nobody on the net

    // Plays whole frames until the real time has moved on far enough, so it may overshoot by part
    // of a frame.
    static void Pass(Trial& trial, double seconds) {
        for (const double end = World::Current().time.realNow + seconds; World::Current().time.realNow < end;)
            trial.Frame();
    }

    // Design pixels that a label lacks; below that nobody sees it.
    static Vec2 Missing(const Label& label) {
        // Width counts only in boxes wider than 30, height only in boxes higher than 20 whose
        // label breaks lines. A text 110 wide in a box of 100 lacks 110 - 100 - 4 = 6, one of 103
        // lacks nothing.
        constexpr Vec2 unseen{4, 6}, pointLike{30, 20};
        const Vec2 room = label.GetObject().Get<Box>().Size(), text = label.Layout().size;
        return {room.x > pointLike.x ? std::max(text.x - room.x - unseen.x, 0.0f) : 0,
                room.y > pointLike.y && label.breaksLines ? std::max(text.y - room.y - unseen.y, 0.0f) : 0};
    }

    void Measure(const std::string& page) {
        const auto measure = [&](const Label& label) {
            if (!label.IsActive() || label.Text().empty()) return;
            const Vec2 missing = Missing(label);
            if (missing == Vec2()) return;
            std::string where = label.GetObject().name;
            // Parents are put in front until the path has 60 characters or there is no parent
            // left.
            for (const Object* o = label.GetObject().Parent(); o && where.size() < 60; o = o->Parent())
                where = o->name + "/" + where;
            // The key is path and text together, so the same label in another language, with other
            // words, is told again.
            if (known.insert(where + label.Text()).second)
                ADD_FAILURE() << page << " (" << Texts::Language() << "): \"" << label.Text() << "\" is "
                              << std::ceil(missing.x) << " too wide and " << std::ceil(missing.y)
                              << " too high for " << where;
        };
        World::Current().Scene().ForEachBelow<Label>(measure);
        World::Current().Lasting().ForEachBelow<Label>(measure);
    }

    static bool Tap(std::string_view name) {
        Ref<Button> found;
        World::Current().Scene().ForEachBelow<Button>([&](Button& button) {
            if (!found && button.GetObject().name == name && button.IsActive()) found = &button;
        });
        // Tapped only after the walk, since a button may change the very objects that are being
        // walked through.
        if (found) found->Tap();
        return found != nullptr;
    }

    std::set<std::string> known;
};

// What a page leads on to.
static const struct {
    const char* page;
    // Tapped in this order, each on what the one before it has opened.
    std::vector<const char*> buttons;
} further[] = {{"Home", {"level-bar"}},
               {"Home", {"nest 1"}},
               {"Home", {"nest 2"}},
               {"Home", {"nest 3"}},
               {"Ships", {"skills"}},
               {"Ships", {"bonus"}},
               {"Ships", {"growth"}},
               {"Pets", {"shards"}},
               {"Pets", {"find"}},
               {"Pets", {"1"}},
               {"Pets", {"1", "go"}},
               {"TreasureHunt", {"far-land"}},
               {"TreasureHunt", {"far-land", "go"}},
               {"TreasureHunt", {"sign"}},
               {"League", {"row"}},
               {"Tower", {"storey"}},
               {"ShipDungeon", {"question"}},
               {"ShipDungeon", {"gate-1"}},
               {"Story", {"chapter-reward-indicator"}},
               {"Season", {"missions"}}};

TEST_F(WordsTest, HaveRoomOnEveryPageInEveryLanguage) {
    // Set before the Trial, whose save callback hands this date to WrittenEvents; the day on which
    // the test runs does not matter.
    Clock::Set(DateTime(2026, 12, 24, 12));
    Trial trial({.data = data, .scene = SceneName::mainMenu, .save = [](DataManager&) {
                     MakeRegularPlayer();
                     for (const auto& [key, value] : WrittenEvents(Clock::Local(), 7))
                         RemoteConfig::Current().Set(key, value);
                 }});
    for (const char* language : {"en", "vi", "ja", "ko", "zh", "pt", "es"}) {
        Texts::SetLanguage(language);
        // Loaded after the language was set, so that the menu is built with the new words.
        SceneLoader::Instance().LoadLevel(SceneName::mainMenu);
        ASSERT_TRUE(trial.GoTo(SceneName::mainMenu, 30));
        Pass(trial, 5);
        const auto stay = [&](const std::string& page) {
            Pass(trial, 1.5);
            Measure(page);
            PressBackKeyController::Instance().NavigateToHomeScreen();
            Pass(trial, 1.5);
        };
        stay("home");
        MainMenuScreenController& menu = *MainMenuScreenController::Instance();
        for (const std::string& place : Place::Names()) {
            menu.GoTo(place);
            stay(place);
        }
        for (const auto& [page, buttons] : further) {
            menu.GoTo(page);
            for (const char* button : buttons) {
                // A button may only be there once the page, or the tap before, has had time to
                // open.
                Pass(trial, 1.5);
                EXPECT_TRUE(Tap(button)) << button;
            }
            // Told under the name of the last button, so Pets, 1, go appears as go.
            stay(buttons.back());
        }
    }
    // The language is set for the whole process and would otherwise stay Spanish for the tests
    // that follow.
    Texts::SetLanguage("en");
}

}  // namespace game
