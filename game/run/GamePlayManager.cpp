#include "game/run/GamePlayManager.h"

namespace game {

DESCRIBE(GamePlayManager) {}

static Ref<GamePlayManager> current;

GamePlayManager* GamePlayManager::Current() { return current.Get(); }

void GamePlayManager::OnCreated() {
    current = this;
    enemyRules.ReadRemoteValues();
}

}  // namespace game
