#pragma once
// The guns that an enemy carries, wherever they hang on it: they shoot as fast as its level, and whatever
// slows it, let them. When to shoot is up to the enemy, or to its script.

#include <vector>

#include "engine/scene/Component.h"
#include "game/Game.h"

namespace game {

class IEnemyController;
class IGunController;

class EnemyGuns {
  public:
    void Find(Object& carrier, bool canTakeBack = false);
    void Install(IEnemyController& carrier, float speedInShot = 1);
    void SetPace(float pace);  // 0 holds them
    void Stop();
    void TakeBack();  // also what they have fired

  private:
    std::vector<Ref<IGunController>> guns;
};

}  // namespace game
