#pragma once
// The chooser of battles, over the home page: from here every run begins. The road of the story is always
// there below the others: it leads on to the endless sky, the tower and the ship's dungeons, and each of
// those leads back to it.
//
//     co_await home->Battle(BattleController::Tab::Trial);

#include <optional>
#include <utility>
#include <vector>

#include "engine/base/Hold.h"
#include "engine/scene/Component.h"
#include "engine/ui/Group.h"
#include "game/core/Table.h"
#include "game/player/progress/StoryModeData.h"
#include "game/player/save/DataManager.h"
#include "game/shell/dialogues/DialogueList.h"
#include "game/ui/menu/frame/Place.h"

namespace engine {
class Animator;
class Button;
}  // namespace engine

namespace game {

class BattleButtonController;

class BattleController final : public Component {
    COMPONENT(BattleController, Component)

  public:
    using Tab = BattleTab;

    // What somebody comes for who knows where to go: the card of a map, or to be off at once.
    struct Errand {
        StoryModeData::Flight flight;  // of the story
        bool flies = false;
    };
    void Do(Errand errand);  // once the page that is shown has come to rest

    // None: how the player has flown last. One that is open already turns to that page. A way that is locked
    // says what opens it, and the story is shown.
    void Show(Tab tab);
    static std::string WhatOpens(Tab tab);  // for the player; empty for a way that is open
    bool IsShown() const { return GetObject().IsSwitchedOn(); }
    bool IsOpen() const { return isOpen; }  // pages turn in place from then on
    bool IsLeavingForHome() const { return doing && isLeaving && !wanted; }
    Tab CurrentTab() const { return current; }

    void OnCloseClick();  // back to the story, and from there home
    // Closes it, since there is something to do first: more room, or a better ship.
    // Who goes to the ships comes back to it afterwards.
    void LeaveFor(const std::string& place, bool comesBack = false);
    std::optional<std::string> WantedPanel() { return std::exchange(wanted, {}); }
    bool WillComeBack() const { return willComeBack; }

    void OnCreated() override;
    void OnDisabled() override;

  private:
    void KeepPage(Tab of);
    void Turn(Tab to);
    Routine Cross(Ref<Object> before, Ref<Object> next);
    void RefreshButtons();
    Routine IntroduceArcade(bool comesFromElsewhere);
    Routine Arrive();
    Routine DoOnceThere(Errand errand);
    Routine Leave();

    Ref<Animator> anim;
    std::vector<Ref<Object>> pages;                    // in the order of the tabs
    std::vector<Ref<BattleButtonController>> buttons;  // below the pages, and beside the road
    Ref<Object> ways;                                  // those below the pages
    Ref<Button> close;
    TableRef<DialogueList> introduction;  // to the endless sky
    Tab current = Tab::Adventure;
    std::optional<std::string> wanted;
    bool isOpen = false, isLeaving = false, willComeBack = false;
    Routine doing, crossing;
    Hold backKey;
    // Until it has come to rest no button answers: a double tap on what opened it would fly at once.
    Holds moving{[this](bool held) { GetObject().Get<Group>().usable = !held; }};
};

}  // namespace game
