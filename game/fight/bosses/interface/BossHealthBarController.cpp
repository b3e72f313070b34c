/*
 * Drives two bars for one boss: a change of health goes through SetProgress, which moves the red
 * bar at once or within a tenth of a second and leaves the yellow one to sink after it in OnFrame.
 * Install has to come first, since changes and fades are ignored until then, and ResetData has to
 * come before the next boss.
 */
#include "game/fight/bosses/interface/BossHealthBarController.h"

#include "engine/motion/Looks.h"
#include "engine/motion/Smooth.h"
#include "game/catalogue/Emblem.h"
#include "game/fight/run/GamePlayManager.h"

namespace game {

DESCRIBE(BossHealthBarController) {
    AUTHORED(myCanvasGroup, aura, sliderRed, sliderYellow, bossName, emblem, chipSpeed);
}

void BossHealthBarController::OnCreated() {
    ResetData();
    if (GamePlayManager* run = GamePlayManager::Current()) run->bossHealthBar = this;
}

void BossHealthBarController::ResetData() {
    isInstalled = false;
    currentHp = maxHp = 0;
    Fill(1);
}

void BossHealthBarController::Install(float hp) {
    // A second boss finds the bar taken until ResetData frees it; disableForever outlasts even
    // that.
    if (disableForever || isInstalled) return;
    isInstalled = true;
    currentHp = maxHp = hp;
    Fill(1);
}

void BossHealthBarController::Fill(float percent) {
    redTween.Kill();
    aura->SetActive(false);
    sliderRed->Set(percent);
    sliderYellow->Set(percent);
    fillB = percent;
}

void BossHealthBarController::SetDisableForever() {
    disableForever = true;
    // Hidden first, because Fade does nothing once the object is inactive.
    Hide(true);
    GetObject().SetActive(false);
}

void BossHealthBarController::ShowWho(const std::string& name, Element element) {
    if (bossName) bossName->SetText(name);
    if (emblem) emblem->Show(EmblemOf(element));
}

void BossHealthBarController::Fade(float alpha, bool setNow) {
    if (!IsInUse()) return;
    fade.Kill();
    if (setNow)
        myCanvasGroup->opacity = alpha;
    else
        fade = FadeTo(*myCanvasGroup, alpha, 0.2f);
}

void BossHealthBarController::SetCurrentHp(float hp, bool setNow) {
    if (!IsInUse()) return;
    currentHp = std::clamp(hp, 0.0f, maxHp);
    // With 30 left of 120 the bars head for 0.25; a maximum of zero counts as empty instead of
    // dividing by it.
    SetProgress(maxHp > 0 ? currentHp / maxHp : 0, setNow);
}

void BossHealthBarController::MinusHp(float hp) {
    if (currentHp > 0) SetCurrentHp(currentHp - hp, false);
}

void BossHealthBarController::SetProgress(float percent, bool setNow) {
    redTween.Kill();
    // A new hit makes the yellow bar start slowly again.
    lerpTimer = 0;
    fillB = percent;
    if (!setNow) {
        redTween = Count(this, sliderRed->Value(), percent, 0.1f, [this](double value) {
            sliderRed->Set(static_cast<float>(value));
            CheckAlert();
        });
        return;
    }
    sliderRed->Set(percent);
    CheckAlert();
}

void BossHealthBarController::CheckAlert() {
    constexpr float alarming = 0.2f;
    // Only switches the alarm on; it stays on until Fill clears it.
    if (IsInUse() && sliderRed->Value() < alarming) aura->SetActive(true);
}

void BossHealthBarController::OnFrame() {
    const float yellow = sliderYellow->Value();
    if (yellow <= fillB) return;
    lerpTimer += FrameDelta();
    // The share grows with the timer: at a chipSpeed of 2, half a second after a hit a frame
    // closes a quarter of what is left, and after two seconds all of it.
    sliderYellow->Set(Lerp(yellow, fillB, Clamp01(lerpTimer / chipSpeed)));
}

}  // namespace game
