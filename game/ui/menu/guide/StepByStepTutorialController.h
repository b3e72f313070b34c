#pragma once
// Leads a new player through the menu between the first flights, one thing at a time, each when it is of use:
// into the first flight, a stronger ship, a friend for an empty seat, the signpost of missions, the season.
// The menu asks for the step that is due with "Lesson". What a step points at is the real button,
// and the player may get there in any other way; whatever doesn't come, nobody is held for it.

#include <functional>

#include "engine/base/Hold.h"
#include "engine/scene/Component.h"
#include "game/core/Kinds.h"
#include "game/core/Table.h"
#include "game/shell/dialogues/DialogueList.h"
#include "game/ui/menu/guide/ForcedTutorialController.h"

namespace game {

class StepByStepTutorialController final : public Component {
    COMPONENT(StepByStepTutorialController, Component)

  public:
    static bool IsPlaying();
    // Ends when the player is free again; none when nothing is due.
    static Routine Begin();
    // Points at one button until it was tapped, for whoever introduces it.
    static Routine ShowFocusOn(Ref<Button> target);

  private:
    using Words = TableRef<DialogueList>;
    using Target = std::function<Button*()>;  // null while it isn't there
    using Condition = std::function<bool()>;
    struct Step;
    static const Step* StepDue();

    Routine Show();
    Routine Teach(const Step* step);
    void Finish();  // this step: it doesn't come again
    void TakeHand(bool on);
    Routine PointAt(Ref<Button> target);
    Routine WithPatience(Routine step);
    Routine Patience() const;  // ends when nothing comes of it

    // ---- the steps
    Routine GoToBattle1();
    Routine FeedTamblet2();
    Routine EquipPet3();
    Routine StarterMission();
    Routine UnlockBattlePass();

    // ---- what they are made of
    // Points at a button, as often as it takes, until the player has come to where it leads.
    Routine Lead(Target target, Condition isThere, std::function<void()> act = {},
                 ForcedTutorialController::Look look = {});
    static Routine Speak(Words words);
    // The player reads how the last flight went, takes what there is, and leaves it in whichever way.
    Routine ResultIsLeft(bool pointsHome = false);
    Routine ComeHome(Words words);
    Routine LeaveRoad();
    Routine LeavePlace();
    Routine IntroduceMissionAndFinalizeTutorial();

    Words growing, newFriend, freeSeat, signpost;
    PetType companion{};  // who is to fly; another one, when it isn't there
    Ref<Object> blockInteractionMask;
    Ref<ForcedTutorialController> forcedClickController;
    Routine visit;  // to the place that the step has led to
    Hold noWayBack;
    bool isLed = false, isFinished = false;
};

}  // namespace game
