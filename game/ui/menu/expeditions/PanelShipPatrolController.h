#pragma once
// The quay: jars that ships on patrol fill while the player sleeps, and what can be done with them. A sign
// says how good the patrol is, and opens what better ones bring. It is part of ui/menu/expeditions/page.

#include <vector>

#include "engine/scene/Component.h"
#include "game/Game.h"

namespace engine {
class Button;
class Label;
}  // namespace engine

namespace game {

class ClockTicker;
class ModelLook;
class PanelShipPatrolRewardItemController;

class PanelShipPatrolController final : public Component {
    COMPONENT(PanelShipPatrolController, Component)

  public:
    void Refresh();
    void Seen();         // the player has come here: what is new is said now
    static int Waits();  // for the badge of the page

    void OnCreated() override;
    void OnFrame() override;

  private:
    void ShowJars();
    void ShowShips();
    void Collect();
    Routine Hurry();

    Ref<Object> open, closed;
    Ref<Label> textClosed, textLevel, textStars, textHurry;
    Ref<Button> sign, claim, hurry;
    Ref<Object> film, gift;  // what hours at once cost
    Ref<ClockTicker> tomorrow;
    std::vector<Ref<PanelShipPatrolRewardItemController>> jars;
    std::vector<Ref<ModelLook>> ships;
    float untilNext = 0;
    Routine hurrying;
};

}  // namespace game
