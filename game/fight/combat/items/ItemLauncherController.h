#pragma once
// Throws items again and again, from wherever it stands.

#include "game/fight/combat/items/ItemManager.h"

namespace game {

class ItemLauncherController : public Component {
    COMPONENT(ItemLauncherController, Component)
  public:
    bool canThrow = true;

    void SetUpThrowItem();  // unless it does
    void OnStarted() override {
        if (startOnAwake) SetUpThrowItem();
    }

  private:
    Routine Throw();

    std::vector<ItemTypeDrop> listItemCanDrop;
    Range numItemCanDrop{1};  // each time: up to the higher, which itself is left out
    float timeDelay = 0;
    int countThrow = 0;  // how often; -1: for ever
    bool startOnAwake = false;

    Routine actionThrowItem;
};

}  // namespace game
