#pragma once
// The player's first team at home: the ship and both pets, each wandering about in a pen of its own; a stone
// lies where nobody lives. Whoever shows it refreshes it when the team has changed, and hears of taps. Its
// template is waiting/home/farm.

#include <vector>

#include "engine/base/Event.h"
#include "engine/scene/Component.h"
#include "game/Game.h"

namespace engine {
class Box;
class Button;
}  // namespace engine

namespace game {

class ModelLook;
struct ModelInfo;

class MonsterFarmControllerHolder final : public Component {
    COMPONENT(MonsterFarmControllerHolder, Component)

  public:
    void Show(const ModelInfo* who, float size);  // null for nobody
    Button& GetButton() const { return *pen; }

    void OnEnabled() override;

  private:
    Routine Wander();

    Ref<Button> pen;
    Ref<Object> stone;
    Ref<Box> figure;
    Ref<ModelLook> look;
    Routine wandering;
};

class MonsterFarmController final : public Component {
    COMPONENT(MonsterFarmController, Component)

  public:
    Event<> onClickMount, onClickPet;

    void Refresh();
    void OnCreated() override;
    void OnReturned() override { onClickMount.EndLife(), onClickPet.EndLife(); }

  private:
    Ref<MonsterFarmControllerHolder> mount, petOnLeft, petOnRight;
};

}  // namespace game
