#pragma once
// The scene that a new player sees between the very first run and home: who has put out the lanterns, and why
// everybody is up in the sky. Its clip plays the cues of the sounds and says when it is over.

#include <string>

#include "engine/motion/Animator.h"
#include "engine/scene/Component.h"
#include "game/Game.h"

namespace game {

class CutsceneController final : public Component {
    COMPONENT(CutsceneController, Component)
  public:
    void PlayCue(const std::string& cue);
    void OnFinished() { closing = StartRoutine(Close()); }
    void Skip();

    void OnStarted() override { StartRoutine(Play()); }

  private:
    Routine Play();
    static Routine Close();

    Ref<Animator> story;
    Routine closing;
    bool isSkipped = false;
};

}  // namespace game
