/*
 * Moves a ring of striking bodies that lie below this object. OnCreated gathers and hides them,
 * and Install gives them element and damage. SetUpShot sends them from the middle to the near
 * ring, and after a second in Intro the state becomes Shot, in which touches change the ring and
 * OnStep turns it. PutAway brings everything back to None, from where SetUpShot can begin again.
 */
#include "game/fight/team/skills/passive/WanderingSoulsController.h"

#include "engine/input/Input.h"
#include "engine/motion/Smooth.h"
#include "engine/motion/Tween.h"
#include "game/catalogue/guns/InElement.h"
#include "game/core/AudioManager.h"
#include "game/fight/guns/contact/ButtBody.h"
#include "game/fight/team/IMountController.h"

namespace game {

DESCRIBE(WanderingSoulsController) { AUTHORED(near, far); }

void WanderingSoulsController::OnCreated() {
    GetObject().ForEachBelow<ButtBody>([this](ButtBody& soul) { souls.emplace_back(&soul); });
    PutAway();
}

void WanderingSoulsController::PutAway() {
    currentState = State::None;
    StopRoutines();
    for (const auto& soul : souls) {
        // A move still under way has to end before the position is reset, or it would carry the
        // soul out again.
        KillTweens(soul->GetObject());
        soul->GetObject().SetLocalPosition({});
        soul->GetObject().SetActive(false);
    }
}

void WanderingSoulsController::Install() {
    for (const auto& soul : souls) {
        soul->canMakeDamage = true;
        ShowInElement(soul->GetObject(), host->element);
    }
    SetUpHostGetPowerUp();
}

void WanderingSoulsController::SetUpHostGetPowerUp() {
    const IBulletInfo touch = TouchOfHost(DamageFromHost("percentDamageBaseOnHost"));
    for (const auto& soul : souls) soul->bulletInfo.Init(touch, soul.Get());
}

// ---- out, around, and back

void WanderingSoulsController::SetUpShot() {
    // A repeated call while the souls are out must not throw them back to the middle.
    if (currentState != State::None) return;
    currentState = State::Intro;
    isFar = false;
    velocity = {};
    GetObject().SetAngle(0);
    // While put away the souls don't follow, so they would otherwise start from where the ship was
    // last time; the old velocity is cleared for the same reason.
    GetObject().JumpTo(host->Position());
    for (const auto& soul : souls) soul->GetObject().SetActive(true);
    AudioManager::PlaySound("soulsAppear");
    Spread(near, 1);
    After(1, [this] { currentState = State::Shot; });
}

void WanderingSoulsController::Spread(const Ring& ring, float seconds) {
    for (size_t i = 0; i < souls.size(); ++i) {
        // Four souls stand at 0, 90, 180 and 270 degrees. The places are local, so the ring can
        // turn as a whole during the move. The new turning speed is set on arrival; until then the
        // old one holds.
        const float angle = 360 * static_cast<float>(i) / static_cast<float>(souls.size());
        LocalMoveTo(*souls[i], Direction(angle) * ring.radius, seconds)
            .Ease(Ease::OutSine)
            .Then(this, [this, speed = ring.rotSpeed] { rotSpeed = speed; });
    }
}

void WanderingSoulsController::OnFingerDown(const Finger& finger) {
    // Touches during the way out are ignored, and so are fingers other than the one with index 0.
    if (currentState != State::Shot || finger.index != 0) return;
    isFar = !isFar;
    Spread(isFar ? far : near, 0.5f);
}

void WanderingSoulsController::SetUpStopShot() {
    if (currentState != State::None) PutAway();
}

void WanderingSoulsController::OnFrame() {
    // The base call looks for new touches; without it OnFingerDown would not be reached.
    TouchedSkillController::OnFrame();
    if (currentState != State::None && host)
        SetPosition(Smoothed(Position(), host->Position(), velocity, 0.1f));
}

void WanderingSoulsController::OnStep() {
    if (currentState != State::Shot) return;
    // The parent turns and takes the souls along; at 180 degrees a second a round lasts two
    // seconds.
    GetObject().SetLocalAngle(GetObject().LocalAngle() - rotSpeed * FrameTime::step);
    for (const auto& soul : souls) soul->GetObject().SetAngle(0);  // nobody stands on their head
}

}  // namespace game
