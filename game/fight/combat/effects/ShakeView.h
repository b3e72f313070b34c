#pragma once
// Lets the whole picture of the fight tremble; where nobody fights, nothing does.

#include "game/fight/run/GamePlayManager.h"

namespace game {

inline void ShakeView(float seconds, float intensity) {
    if (const GamePlayManager* run = GamePlayManager::Current(); run && run->shakeController)
        run->shakeController->SetUpShakeWorldPoint(seconds, intensity);
}

}  // namespace game
