/*
 * Outside the menu a gun fires only while there is a run that has neither ended nor is between
 * stages, and while its own state allows it.
 */
#include "game/run/CheckLogicGamePlay.h"

#include "engine/scene/Scenes.h"
#include "game/core/Names.h"
#include "game/guns/base/IGunController.h"
#include "game/run/GamePlayManager.h"

namespace game {

bool CheckLogicGamePlay::CanAttack(const IGunController& gun) {
    if (Scenes::Current().Name() == SceneName::mainMenu) return true;
    const GamePlayManager* run = GamePlayManager::Current();
    return run && !run->IsEnding() && !run->isChangingStage && gun.state == IGunController::State::shot &&
           gun.canShot;
}

}  // namespace game
