#pragma once
// All enemies that are in the run now, in the order in which they came. It can also tell when they become
// many, for guns that grow stronger then.

#include <vector>

#include "engine/base/Ref.h"
#include "game/Game.h"

namespace game {

class IEnemyController;

class EnemyContainerController {
  public:
    static constexpr size_t many = 6, few = 4;

    std::vector<Ref<IEnemyController>> listEnemies;

    EnemyContainerController() { listEnemies.reserve(200); }
    void AddEnemy(IEnemyController& enemy);
    void RemoveEnemy(const IEnemyController& enemy);

    // Until the end of the run.
    void RegisterActionCheckQuantityEnemiesInScreen();
    void UnRegisterActionCheckQuantityEnemiesInScreen() { checkQuantityEnemiesInScreen = false; }

  private:
    bool checkQuantityEnemiesInScreen = false, beingSurrounded = false;
};

}  // namespace game
