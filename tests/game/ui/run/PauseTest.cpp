// The pause screen, its settings, and what it shows of the way so far.

#include "game/core/AudioManager.h"
#include "game/shell/PressBackKeyController.h"
#include "game/ui/run/ToggleSquad.h"
#include "game/ui/run/pause/PanelPauseManager.h"
#include "tests/game/ui/run/PanelsInFlight.h"

namespace game {

// Takes the pause screen through its pages and checks what each step does to the run, the saved
// settings and the panels behind it. The inherited fixture supplies a run with its panels, and the
// screen is created next to them. The tests about pausing begin a fight, open the screen by the
// pause button or through the run, and then press buttons with helpers that let real frames go by,
// since the time scale is 0 meanwhile. The last two tests load a wave bar and a squad list of
// their own instead.
class PauseTest : public PanelsInFlight {
  protected:
    Object& screen = Template::Load("ui/run/pause")->Create();

    // The end is fixed once, on realNow, before the first frame runs. That clock goes on while the
    // time scale is 0.
    void PassReal(double seconds) {
        for (const double end = world.time.realNow + seconds; world.time.realNow < end;) world.Frame(false);
    }
    // The button is looked for below the named object, so the name may be that of a whole row,
    // such as "slider music volume".
    void Tap(const char* name) {
        screen.FindDescendant(name)->FindBelow<Button>()->Tap();
        PassReal(0.4);
    }
    // The buttons are asked about first, so they win if both pages are active.
    std::string Page() const {
        const auto isOn = [this](const char* name) { return screen.FindDescendant(name)->IsActive(); };
        return isOn("panel pause") ? "buttons" : isOn("panel setting") ? "settings" : "none";
    }
    void PressBack() {
        PressBackKeyController::Instance().Press();
        PassReal(0.4);
    }
};

TEST_F(PauseTest, TheBackKeyLeadsFromTheSettingsBackIntoTheFight) {
    Begin();
    EXPECT_EQ(Page(), "none");
    panels.btnPause->GetObject().Get<Button>().Tap();
    PassReal(0.4);
    EXPECT_EQ(TimeScaleManager::TimeScale(), 0);
    EXPECT_FALSE(panels.btnPause->IsShown());
    EXPECT_EQ(Page(), "buttons");
    Tap("btn setting");
    EXPECT_EQ(Page(), "settings");
    PressBack();
    EXPECT_EQ(Page(), "buttons");
    PressBack();
    EXPECT_EQ(Page(), "none");
    // A bound and not 1, so the check also holds while the scale is still on its way up.
    EXPECT_GT(TimeScaleManager::TimeScale(), 0.3f);
    EXPECT_TRUE(panels.btnPause->IsShown());
}

TEST_F(PauseTest, GivingUpEndsTheRunForGood) {
    Begin(3);
    run.OpenPauseScreen();
    PassReal(0.3);
    Tap("btn quit");
    EXPECT_TRUE(run.didQuitByUser);
    EXPECT_FALSE(panels.btnPause->IsShown()) << "there is nothing left to hold up";
    PassReal(5);
    EXPECT_EQ(run.currentState, GamePlayManager::State::endgame);
    EXPECT_EQ(Page(), "none");
}

TEST_F(PauseTest, SettingsHoldAtOnce) {
    Begin();
    // The button has to start on the left, or the comparison of x further down would prove
    // nothing.
    DataManager::Instance().positionOfButtonSkillInGame =
        DataManager::PositionOfButtonSkillInGame::MiddleLeft;
    AudioManager::Instance().SetMusicVolume(0.8f);
    run.OpenPauseScreen();
    PassReal(0.3);
    Tap("btn setting");
    Object& music = *screen.FindDescendant("slider music volume");
    const auto text = [&] { return music.FindDescendant("text value")->Get<Label>().Text(); };
    EXPECT_EQ(text(), "80%");
    music.FindBelow<Slider>()->Set(0.5f);
    EXPECT_FLOAT_EQ(AudioManager::Instance().MusicVolume(), 0.5f);
    EXPECT_EQ(text(), "50%");
    // The first tap on the row silences the music. The second brings back the 0.5 set by the
    // slider, not the 0.8 from the start.
    Tap("slider music volume");
    EXPECT_EQ(AudioManager::Instance().MusicVolume(), 0);
    Tap("slider music volume");
    EXPECT_FLOAT_EQ(AudioManager::Instance().MusicVolume(), 0.5f) << "as loud as before";

    screen.FindDescendant("slider touch sensitivity")->FindBelow<Slider>()->Set(2);
    EXPECT_EQ(DataManager::Instance().sensitivity, 2);

    const float left = panels.btnSkill->Position().x;
    Tap("middle right");
    EXPECT_GT(panels.btnSkill->Position().x, left);
    EXPECT_FALSE(screen.FindDescendant("middle left")->Get<Toggle>().IsOn());
}

TEST_F(PauseTest, TheWayThroughAMapMovesWhileTheGameStands) {
    Object& bar = Template::Load("ui/run/waves")->Create();
    const auto& value = *bar.FindBelow<Slider>();
    const auto text = [&] { return bar.FindDescendant("progress text")->Get<Label>().Text(); };
    TimeScaleManager::SetTimeScale(0);
    // The first of nine waves counts as the start, which leaves eight steps. Wave 5 then gives 5 -
    // 1 = 4 of 8, a fraction of 0.5.
    bar.Get<WaveProgressBar>().Show(1, 9, nullptr);
    PassReal(1);
    EXPECT_EQ(text(), "0/8");
    EXPECT_EQ(value.Value(), 0);
    bar.Get<WaveProgressBar>().Show(5, 9, nullptr);
    // The filling has not begun 0.15 seconds after the call, but is done by 0.85.
    PassReal(0.15);
    EXPECT_EQ(value.Value(), 0);
    PassReal(0.7);
    EXPECT_EQ(text(), "4/8");
    EXPECT_FLOAT_EQ(value.Fraction(), 0.5f);
}

TEST_F(PauseTest, OneShipOfTheSquadIsAlwaysChosen) {
    Install(3);
    Object& list = Template::Load("ui/run/squad")->Create();
    ToggleSquad& squad = list.Get<ToggleSquad>();
    squad.Show();
    EXPECT_EQ(squad.Index(), 0);
    list.FindDescendant("holder")->Child(2).FindBelow<Toggle>()->Tap();
    EXPECT_EQ(squad.Index(), 2);
    squad.Show();
    EXPECT_EQ(squad.Index(), 2) << "opened again";
    // Index 2 was the last of three ships. With two left it points past the end, so the choice
    // falls back to 0.
    team.formation.pop_back();
    squad.Show();
    EXPECT_EQ(squad.Index(), 0) << "that one is gone";
}

}  // namespace game
