#pragma once
// The lamps round the skill button. Each better gun lights one; when all of them are lit they go out, and the
// ship has won a charge.

#include <functional>
#include <vector>

#include "engine/scene/Component.h"
#include "engine/scene/Template.h"
#include "game/Game.h"

namespace game {

class StackSkillHolder : public Component {
    COMPONENT(StackSkillHolder, Component)
  public:
    void Intialize(int lamps, std::function<void()> onCompleted);
    void IncreaseStack();

  private:
    void ClearStack();  // of those that are not lit now

    TemplateRef lamp;   // its child "light" is on while it is lit
    float radius = 82;  // design pixels
    float spread = 24;  // degrees from one to the next
    float middle = 0;   // of them; 0 is above, counter-clockwise

    std::vector<Ref<Object>> lights;
    int countStack = 0;
    std::function<void()> onStackSkillCompleted;
};

}  // namespace game
