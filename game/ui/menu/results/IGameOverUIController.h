#pragma once
// Tells how the last run ended, before the menu opens: the base of a screen for each kind of run. A screen
// says what its panels show and in which order they come; ways out, the chest that a video opens and the pace
// are the same for all. What the run brought home was given when it ended, so nothing depends on how much of
// this is watched.
//
//     Routine ControlUIGameOver_EndLessMode::DoActionShow() {
//         co_await panelResult->Show();
//         co_await panelCharacter->Show();
//         co_await panelReward->Show();
//     }

#include <memory>
#include <string>

#include "engine/scene/Component.h"
#include "game/Game.h"
#include "game/ui/menu/results/WhatHelps.h"

namespace engine {
class Box;
class Button;
class Group;
class ParticleEmitter;
}  // namespace engine

namespace game {

class PanelItemCollectedController;
enum class Next;
struct DataSubmitScore;

class IGameOverUIController : public Component {
    COMPONENT(IGameOverUIController, Component)

  public:
    // Ends when the player has left it; the record then says where to.
    Routine Show(std::shared_ptr<DataSubmitScore> ofRun);
    bool IsLeft() const { return hasLeft; }  // though what follows from it may still be told

    // ---- the pace, which all panels of the screen keep: a tap anywhere, and the rest is there at once
    static const IGameOverUIController& Of(const Component& panel);
    bool IsHurried() const { return isHurried; }
    Wait Beat(double seconds) const;  // that long, or until the player has seen enough

    void Celebrate() const;  // confetti, behind all that must be read

    // ---- its buttons
    // Off again at once, or back to where the run was begun.
    void OnButtonNextClicked();
    virtual void ButtonHomeOnClick();
    // To what would help now, otherwise to the ships, which grow with what the run has brought.
    virtual void OnButtonUpgradeClicked();

    void OnCreated() override;

  protected:
    virtual Routine SpeakFirst() { co_return; }  // before there is anything to read
    virtual void Install() = 0;                  // fills the panels, before anybody sees them
    virtual Routine DoActionShow() = 0;
    virtual void Hide();  // the back key's way out
    virtual bool BringsAds() const { return true; }
    virtual bool HasWon() const { return true; }       // or flown as far as anybody can
    virtual bool FliesAgain() const { return false; }  // what the great button offers
    virtual Routine AfterLeaving() { co_return; }      // what comes between the result and the menu

    // A chest that the run brought home is offered once more to who leaves without opening it.
    void LeaveFor(Next next);
    void OnAdditionChestClicked();

    std::shared_ptr<DataSubmitScore> record;
    Ref<PanelItemCollectedController> panelReward;

  private:
    Routine Leave(Next where);
    Routine WatchAndOpenChest();
    Routine PlayMusic();
    static void PlayMusicOfMenu();
    Routine CheckAndShowVideoAds();  // before the result, or after it
    void Do(Routine routine);
    void TakeTheMiddle();
    void OfferHelp();
    void OnBackKey();

    Ref<Group> view;
    Ref<Box> buttons;
    Ref<Box> stage, panel;  // who flew and what came of it; the window of that
    Ref<ParticleEmitter> confetti;
    Ref<Button> next, home, upgrade;
    Ref<Object> canGrow, pointer;                      // on that last one
    Help growth;                                       // where it leads
    Ref<Button> skip;                                  // over all of it, until everything was told
    std::string chestPlacement = "additional_reward";  // of the video, for those who make the game
    Routine doing;                                     // one thing at a time
    bool isHurried = false, wasChestOffered = false, hasLeft = false;
};

}  // namespace game
