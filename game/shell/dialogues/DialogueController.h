#pragma once
// One box of a conversation: the speaker's figure, name and words, typed letter by letter. A tap shows
// the whole line, the next one ends it; while time stands still, so does a finger that steers on.

#include <string>

#include "engine/scene/Component.h"
#include "game/shell/dialogues/DialogueList.h"

namespace engine {
class Label;
}

namespace game {

class DialogueController final : public Component {
    COMPONENT(DialogueController, Component)

  public:
    // With a duration it also ends by itself, so many seconds of game time after the last letter.
    Routine ShowDialogue(Dialogue dialogue, float duration);
    void Fade(bool dark);  // while somebody else speaks

  private:
    Routine Type();
    void ShowAvatar(const std::string& figure, bool isOnLeft);
    static bool IsTouched();
    static bool IsSteered();

    std::string figureShown;
    Ref<Object> avatar, cursor;
    Ref<Label> speaker, message;
};

}  // namespace game
