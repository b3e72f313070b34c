/*
 * Hands over the waiting rewards of a level and then shows them in a popup. Show runs the whole
 * course: it receives the rewards, waits for other popups, opens the panel and ends when that
 * closes. Within the panel isAnimating decides what the button and the back key do: hurry the
 * animation, or close.
 */
#include "game/ui/menu/levels/LevelUpPanelController.h"

#include "engine/motion/Animator.h"
#include "engine/motion/Tween.h"
#include "engine/particles/ParticleEmitter.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/catalogue/progress/MissionInfomation.h"
#include "game/core/AudioManager.h"
#include "game/core/EventSystemServiceStatic.h"
#include "game/player/save/DataManager.h"
#include "game/player/save/PlayerData.h"
#include "game/player/save/Wallet.h"
#include "game/shell/popups/PopupManager.h"
#include "game/ui/cards/rewards/RewardCellController.h"
#include "game/ui/menu/MainMenuScreenController.h"
#include "game/ui/menu/frame/Place.h"

namespace game {

DESCRIBE(LevelUpPanelController) {
    AUTHORED(anim, txtIconNewLevel, txtCurrentLevel, txtNewLevel, effectStars, rewardContainer, submit,
             rewardCellPrefab);
    OPERATIONS(DidFinishShowAnim);
}

// Levels that were reached elsewhere, such as in the run that has just ended.
static Routine ShowWaiting() {
    if (!DataManager::Instance().tmpLevelUpRewards.empty())
        co_await MainMenuScreenController::Instance()->ShowLevelUp();
}
static const Place waiting("LevelUp", {.opens = ShowWaiting});

// ---- what a level brings

static std::vector<WSRewardData> ReceiveRewards() {
    DataManager& save = DataManager::Instance();
    // Built as a list of its own, so clearing the waiting one in the callback below takes nothing
    // from what is handed over.
    std::vector<MissionRewardInfo> rewards;
    for (const StackableItemData& reward : save.tmpLevelUpRewards)
        rewards.push_back({reward.infoId, reward.quantity});
    return ReceiveReward(GenerateRewards(rewards), [&save] {
        save.tmpLevelUpRewards.clear();
        return true;
    });
}

Routine LevelUpPanelController::Show() {
    PlayerData& player = Player();
    // Stamina at or above the maximum is left as it is.
    if (player.staminaInfo.stamina < player.MaxStamina()) player.ResetStaminaInfo();
    // Received and marked as changed before the first co_await, so the player has them however
    // long the panel must wait for its turn.
    const auto rewards = ReceiveRewards();
    DataManager::MarkChanged();
    co_await PopupManager::Instance().UntilCalm();
    AudioManager::PlaySound("levelUp");
    auto& panel =
        PopupManager::Instance().Open<LevelUpPanelController>("ui/menu/level-up", player.level, rewards);
    // Taken before the events go out, so the panel itself isn't touched again after their handlers
    // have run.
    const Wait untilClosed = panel.UntilClosed();
    EventSystemServiceStatic::DispatchAll(GameEvent::OnBalanceChanged);
    EventSystemServiceStatic::DispatchAll(GameEvent::OnPlayerLevelUp);
    co_await untilClosed;
}

// ---- the panel

void LevelUpPanelController::OnCreated() {
    submit->tapped.Add(this, &LevelUpPanelController::OnButtonCloseClicked);
}

void LevelUpPanelController::Init(int newLevel, const std::vector<WSRewardData>& levelUpRewards) {
    txtIconNewLevel->SetText(std::to_string(newLevel));
    txtNewLevel->SetText(std::to_string(newLevel));
    txtCurrentLevel->SetText(std::to_string(newLevel - 1));
    // Cells are only added here, so the container has to be empty when Init runs.
    for (const WSRewardData& reward : levelUpRewards)
        rewardCellPrefab->Create(rewardContainer.Get()).Get<RewardCellController>().SetData(reward);
    // A panel used before may still have the doubled speed.
    anim->speed = 1;
    isAnimating = true;
}

void LevelUpPanelController::OnReturned() {
    IPopupController::OnReturned();
    for (size_t i = 0; i < rewardContainer->ChildCount(); ++i) rewardContainer->Child(i).Destroy();
}

void LevelUpPanelController::DidFinishShowAnim() {
    // From here on a tap closes the panel instead of hurrying it.
    isAnimating = false;
    anim->speed = 1;
}

void LevelUpPanelController::OnButtonCloseClicked() {
    if (isAnimating) {
        // Set, not multiplied: further taps during the animation change nothing.
        anim->speed = 2;
        return;
    }
    effectStars->Stop();
    Close();
}

}  // namespace game
