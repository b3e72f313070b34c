#pragma once
// Characters talk to the player: it plays a list of lines in four boxes, at the top or the bottom, on the
// left or the right. One conversation at a time; whoever starts it waits for the routine. A button and
// the back key skip what is left of it. What is told only once counts as told when nobody has cut it short:
//
//     co_await DialogueManager::StartShowDialogueList(*greeting);
//     if (DialogueManager::IsToldToTheEnd()) save.didGreet = true;

#include <functional>
#include <string>

#include "engine/scene/Component.h"
#include "game/shell/dialogues/DialogueList.h"

namespace engine {
class Button;
}

namespace game {

class DialogueController;

class DialogueManager final : public Component {
    COMPONENT(DialogueManager, Component)

  public:
    static DialogueManager& Instance();

    // The lines from one to another, the last one for less than 0. When time stops, every line waits for a
    // tap.
    static Routine StartShowDialogueList(DialogueList list, bool stopTime = false, int fromIndex = 0,
                                         int toIndex = -1);
    static void HideDialogueList();
    static bool IsToldToTheEnd() { return Instance().isToldToTheEnd; }  // the last one; skipped ones, too
    bool IsSkipped() const { return isSkipped; }                        // nobody reads on
    bool IsShowing() const { return static_cast<bool>(talk); }

    // Texts call the player Jack. Who has no name yet isn't called by any.
    std::string WithPlayerName(std::string text) const;

    std::function<std::string()> playerName;
    std::function<Routine(std::vector<DialogueReward>)> giveRewards;  // ends when the player has seen them

    void OnCreated() override;

  private:
    Routine ShowDialogueList(DialogueList list, bool stopTime, int fromIndex, int toIndex);
    Routine ShowOneDialogue(Dialogue dialogue, float duration);
    DialogueController& BoxOf(Dialogue::DialogPosition height, Dialogue::AvatarPosition side) const;
    void Hide();

    Ref<Object> backdrop;
    Ref<Button> skip;  // not while time stands still: such words teach
    Ref<DialogueController> topLeft, topRight, bottomLeft, bottomRight;
    Routine talk;
    bool isToldToTheEnd = false, isSkipped = false;
};

}  // namespace game
