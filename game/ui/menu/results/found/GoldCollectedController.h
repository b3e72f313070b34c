#pragma once
// A cell with gold: what was earned and, in green, what team and perks added.

#include "engine/scene/Component.h"
#include "game/Game.h"

namespace engine {
class Label;
}

namespace game {

class GoldCollectedController final : public Component {
    COMPONENT(GoldCollectedController, Component)

  public:
    void Set(int quantity, int bonus);
    Routine SetWithAnim(int newQuantity, float seconds);  // counts there from what it shows

  private:
    void ShowQuantity(int shown);

    Ref<Label> txtQuantity, txtBonus;
    int quantity = 0;
};

}  // namespace game
