/*
 * Holds the present sky and passes it on to the rolling tiles, the optional banners and the fog.
 * Install sets the first style, and until then speed changes, sideways shifts and
 * SetUpChangeBackground do nothing. Later styles come in through Change, a routine that closes the
 * clouds, swaps the pictures behind them and opens them again. The run's callbacks drive the speed
 * around boss fights, while the dim mask and the bubbles work apart from the style.
 */
#include "game/fight/combat/sky/BackgroundManager.h"

#include "engine/motion/Looks.h"
#include "game/core/AudioManager.h"
#include "game/core/Chance.h"
#include "game/fight/combat/BattleArea.h"
#include "game/fight/run/GamePlayManager.h"

namespace game {

DESCRIBE(BackgroundManager) {
    AUTHORED(styles, ratioToSpeedOfWaveAtHorizontalOfBg, tiles, banners, clouds, dimMask, bubble, fog);
}

void BackgroundManager::OnCreated() {
    if (GamePlayManager* run = GamePlayManager::Current()) {
        run->backgroundManager = this;
        run->callbackManager.callbackFightBoss.Add(this, [this] { SetSpeedWhenFightBoss(1); });
        run->callbackManager.callbackChangeStage.Add(this, [this] { SetSpeedWhenAfterFightBoss(1.5f); });
        if (fog) run->callbackManager.onTakeOff.Add(fog.Get(), [this](auto&) { fog->Stop(); });
    }
    if (dimMask) dimMask->SetEnabled(false);
}

// ---- which sky

BackgroundManager::Style BackgroundManager::Draw(TypeBackground type) const {
    std::vector<Style> fitting;
    for (const StyleOfType& row : styles)
        if (row.type == type && row.style) fitting.push_back(row.style);
    if (fitting.empty() && type != TypeBackground::Begin) return Draw(TypeBackground::Begin);
    // The present sky is left out only when several rows fit, so a type with a single style can
    // give the same one again. If all the fitting rows name the present one, the result is empty,
    // which Change takes as keeping the sky.
    if (fitting.size() > 1) std::erase(fitting, current);
    return fitting.empty() ? Style() : PickOne(fitting);
}

void BackgroundManager::Install(const Style& style) {
    if (current || !style) return;
    current = style;
    tiles->ChangeSpriteBg(*style, true);
    if (banners) banners->ChangeSpriteBg(*style, true);
    // Where the near clouds are rocks or trees, the mist has clouds of its own.
    for (const char* layer : {"near clouds", "mist"})
        if (const auto found = style->layers.find(layer); fog && found != style->layers.end())
            fog->ChangeSprites(found->second);
}

// ---- the next one

Routine BackgroundManager::SetUpChangeBackground(Style style, Then onShowFinished, Then onHideFinished) {
    // Before Install there is nothing to change: the routine returned is empty and neither
    // callback runs.
    if (!current) return {};
    changing.Stop();
    return changing =
               StartRoutine(Change(std::move(style), std::move(onShowFinished), std::move(onHideFinished)));
}

Routine BackgroundManager::Change(Style style, Then onShowFinished, Then onHideFinished) {
    // Show ends with the fog opaque, so the tiles can halt and change their pictures unseen. A
    // style that is empty or already present still goes through the clouds and both callbacks.
    co_await clouds->Show();
    tiles->canroll = false;
    if (style && !(style == current)) {
        current = style;
        tiles->ChangeSpriteBg(*style, false);
        if (banners) banners->ChangeSpriteBg(*style, false);
    }
    co_await NextFrame();
    if (onShowFinished) co_await onShowFinished();
    tiles->canroll = true;
    AudioManager::FadeMusic(1, 0);
    SetSpeedNormal(0);
    co_await clouds->Hide();
    if (onHideFinished) co_await onHideFinished();
    // Switched off only after onHideFinished is over, so the clouds' object stays active while
    // that runs.
    clouds->GetObject().SetActive(false);
}

// ---- how it moves

void BackgroundManager::SetSpeed(BackgroundController::Pace pace, float seconds, float bannersLonger) {
    if (!current) return;
    tiles->SetSpeed(pace, seconds);
    // The banners take longer to reach the new speed: with 1.5 seconds after a boss and a factor
    // of 4, the tiles need 1.5 and the banners 6.
    if (banners && banners->IsActive()) banners->SetSpeed(pace, seconds * bannersLonger);
}

void BackgroundManager::SetSpeedAtHorizontalAgain(float shipMoved) {
    // The sky moves against the ship: at a ratio of 0.05, a ship that went 2 to the right shifts
    // the tiles by -0.1.
    if (current) tiles->ShiftAside(-shipMoved * ratioToSpeedOfWaveAtHorizontalOfBg);
}

// ---- light

// From as dark as it is: a spell and a skill may both have asked for it.
void BackgroundManager::Dim(float to) {
    if (!dimMask) return;
    // A mask that was off may still hold an old alpha, so it starts from clear. It is switched off
    // again only when a fade to 0 is done.
    if (!dimMask->IsEnabled()) dimMask->color.a = 0;
    dimMask->SetEnabled(true);
    FadeTo(*dimMask, to, 0.2f).Ease(Ease::Linear).Then(this, [this, to] { dimMask->SetEnabled(to > 0); });
}

void BackgroundManager::OnEnabled() {
    if (bubble) StartRoutine(ShowBubbles());
}

Routine BackgroundManager::ShowBubbles() {
    for (;;) {
        co_await Seconds(Chance().Between(6, 12));
        const Rect view = BattleArea();
        // Cleared before the jump, so that nothing of the last burst is seen at the new place.
        bubble->Clear();
        bubble->GetObject().JumpTo(
            {Chance().Between(view.min.x, view.max.x), Chance().Between(view.min.y, view.max.y)});
        bubble->Play();
    }
}

}  // namespace game
