#pragma once
// A part of a wave in which somebody speaks while the fight stands open: patterns send it like a monster, and
// it is gone when the last line was read.

#include "engine/scene/Component.h"
#include "game/core/Table.h"
#include "game/fight/run/IWaveController.h"
#include "game/shell/dialogues/DialogueList.h"

namespace game {

class DialogDisplayerController : public Component, public IWaveController {
    COMPONENT(DialogDisplayerController, Component)
  public:
    void Install(int /*hpLevel*/, int /*atkLevel*/, int /*index*/) override {}
    void Run() override { StartRoutine(Speak()); }
    void Retreat() override;

    void OnReturned() override { onFinished.Clear(); }

  private:
    Routine Speak();

    TableRef<DialogueList> dialogue;
};

}  // namespace game
