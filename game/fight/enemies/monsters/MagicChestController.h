#pragma once
// The magic chest: it flutters by and must be shot down for what it holds. The run decides about eggs,
// rewards and guns; otherwise it holds power-ups by their weights.

#include "game/fight/enemies/movement/MonsterWithCustomPathController.h"

namespace game {

class GamePlayManager;

class MagicChestController : public MonsterWithCustomPathController {
    COMPONENT(MagicChestController, MonsterWithCustomPathController)
  public:
    bool IsNormalEnemy() const override { return false; }
    void Install(int hpLevel, int atkLevel, int index) override;
    void Escape() override;

    void OnCreated() override;

  protected:
    bool EnableHPBar() const override { return true; }
    void DropItemWhenDie() override;

  private:
    TemplateRef TakeContents();  // none: what its own list says

    // As the map, live events and the ship's equipment have them.
    static std::vector<ItemTypeDrop> PowerUps(const GamePlayManager& run, std::vector<ItemTypeDrop> usual);

    int myIndex = 0;  // among the chests of this run
    std::vector<ItemTypeDrop> ownItems;
};

}  // namespace game
