#pragma once
// The scene of a new player's first run in which two friends join: the ship is called to the middle, they
// drop out of the sky, and fly beside it from then on.

#include "engine/scene/Component.h"
#include "engine/scene/Template.h"
#include "game/core/Kinds.h"
#include "game/core/Table.h"
#include "game/shell/dialogues/DialogueList.h"

namespace game {

class IPetController;

class CompanionLesson final : public Component {
    COMPONENT(CompanionLesson, Component)
  public:
    Routine Join();

  private:
    Routine ShowWhoComes();
    IPetController& Make(PetType kind);

    TableRef<DialogueList> dialogueSummonPet;
    PetType petOnLeft = PetType::None, petOnRight = PetType::None;
    TemplateRef transformFxSummonPet;  // around the ship while it waits for them
    TemplateRef effectSummonPet;       // where each of them appears
    Ref<Object> panelSummonPet;        // says who they are
};

}  // namespace game
