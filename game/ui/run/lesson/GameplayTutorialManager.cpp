/*
 * Leads a first run from its opening scene to the way home. ShowShip gives the fight to
 * tutorialController once loading is over. End waits for the run to reach its end state, lets the
 * light go out and calls GoHome, which settles the name before it pays out and loads the next
 * scene.
 */
#include "game/ui/run/lesson/GameplayTutorialManager.h"

#include "engine/motion/Tween.h"
#include "game/core/Names.h"
#include "game/fight/run/GamePlayManager.h"
#include "game/fight/run/end/VictoryPanel.h"
#include "game/player/account/NewPlayer.h"
#include "game/player/account/SocialSignIn.h"
#include "game/player/save/PlayerData.h"
#include "game/player/save/Wallet.h"
#include "game/shell/SceneLoader.h"
#include "game/shell/popups/PopupManager.h"
#include "game/ui/run/lesson/GamePlayTutorialController.h"

namespace game {

DESCRIBE(GameplayTutorialManager) { AUTHORED(tutorialController, newPlayer); }

RunPlan GameplayTutorialManager::Plan() { return RunPlan::Of(GamePlayMode::Tutorial); }

Routine GameplayTutorialManager::ShowShip() {
    ShowScene();
    co_await Until([] { return !SceneLoader::Instance().IsLoading(); });
    co_await tutorialController->StartPlay();
}

Routine GameplayTutorialManager::End() {
    co_await Until([this] { return Run().currentState == GamePlayManager::State::endgame; });
    // A victory panel that does not exist counts as closed, so a run without one goes straight on.
    co_await Until([this] { return !Run().panelVictory || !Run().panelVictory->IsActive(); });
    co_await tutorialController->TurnOffTheLight();
    co_await GoHome();
}

// Whoever could not be written down as a player tries again, for as long as it takes.
Routine GameplayTutorialManager::GoHome() {
    while (Player().name.empty()) {
        const bool isSettled = co_await newPlayer->Begin();
        // A true from Begin ends the loop even if the name is still empty; after a false, the next
        // try waits until no popup is open.
        if (isSettled) break;
        co_await Until([] { return PopupManager::Instance().PopupsActive().empty(); });
        co_await RealSeconds(0.5);
    }
    const CollectionInfo& earned = Run().collectionInfo;
    if (earned.Gold() > 0) ReceiveReward({{ItemID::gold, earned.Gold()}});
    // Three collected eggs still give one, whereas gold is paid in full.
    if (earned.numberOfEgg > 0) ReceiveReward({{ItemID::silverEgg, 1}});  // into the first nest
    SocialSignIn::Current().UpdateProfileAvatar();
    co_await SceneLoader::Instance().LoadLevel("Cutscene");
}

}  // namespace game
