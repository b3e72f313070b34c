#pragma once
// All enemies that are in the run now, in the order in which they came.

#include <vector>

#include "game/enemies/base/IEnemyController.h"

namespace game {

class EnemyContainerController {
  public:
    std::vector<Ref<IEnemyController>> listEnemies;

    void AddEnemy(IEnemyController& enemy) { listEnemies.push_back(&enemy); }
    void RemoveEnemy(const IEnemyController& enemy) { std::erase(listEnemies, &enemy); }
};

}  // namespace game
