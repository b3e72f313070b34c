/*
 * Keeps the list of enemies and, once asked to, reports to the run when their number crosses a
 * threshold. The two thresholds lie apart so that the reports don't flicker.
 */
#include "game/fight/enemies/base/EnemyContainerController.h"

#include "game/fight/enemies/base/IEnemyController.h"
#include "game/fight/run/GamePlayManager.h"

namespace game {

void EnemyContainerController::AddEnemy(IEnemyController& enemy) {
    listEnemies.push_back(&enemy);
    // The sixth enemy raises the report. With five the last state holds, and only a fall to four
    // ends it in RemoveEnemy, so one enemy coming and going causes no stream of callbacks.
    if (!checkQuantityEnemiesInScreen || beingSurrounded || listEnemies.size() < many) return;
    beingSurrounded = true;
    if (GamePlayManager* run = GamePlayManager::Current())
        run->callbackManager.callbackWhenHaveManyEnemiesInScreen();
}

void EnemyContainerController::RemoveEnemy(const IEnemyController& enemy) {
    const auto found = std::ranges::find(listEnemies, &enemy, &Ref<IEnemyController>::Get);
    if (found != listEnemies.end()) listEnemies.erase(found);
    if (!checkQuantityEnemiesInScreen || !beingSurrounded || listEnemies.size() > few) return;
    beingSurrounded = false;
    if (GamePlayManager* run = GamePlayManager::Current())
        run->callbackManager.callbackWhenHaveNotMuchEnemiesInScreen();
}

void EnemyContainerController::RegisterActionCheckQuantityEnemiesInScreen() {
    checkQuantityEnemiesInScreen = true;
    // Starts as not surrounded, so a crowd that is already there is reported when the next enemy
    // is added.
    beingSurrounded = false;
    if (GamePlayManager* run = GamePlayManager::Current())
        run->callbackManager.callbackEndGame.Add(run,
                                                 [this] { UnRegisterActionCheckQuantityEnemiesInScreen(); });
}

}  // namespace game
