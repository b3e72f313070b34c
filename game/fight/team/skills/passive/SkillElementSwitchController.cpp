/*
 * Steps the ship's element through a ring when a touch allows it. OnFingerDown starts the
 * SwitchElement routine, which pauses the ship's guns, gives their bullets the new element, waits
 * a second, fires this skill's gun of that element and lets the ship's guns go on. The skill's
 * three guns are installed with the ship and take a share of its damage, renewed with each
 * power-up.
 */
#include "game/fight/team/skills/passive/SkillElementSwitchController.h"

#include "engine/scene/World.h"
#include "game/catalogue/guns/InElement.h"
#include "game/core/AudioManager.h"
#include "game/fight/guns/base/IGunController.h"
#include "game/fight/run/GamePlayManager.h"
#include "game/fight/team/IMountController.h"
#include "game/fight/team/MountGuns.h"
#include "game/player/save/ships/MountDetail.h"

namespace game {

DESCRIBE(SkillElementSwitchController) { AUTHORED(gunFireElement, gunWaterElement, gunWoodElement, aura); }

// Water gives wood, wood gives fire, and fire, like whatever else may come in, gives water.
Element SkillElementSwitchController::NextElement(Element element) {
    switch (element) {
        case Element::water:
            return Element::wood;
        case Element::wood:
            return Element::fire;
        default:
            return Element::water;
    }
}

// An element that is neither water nor wood gets the fire gun.
IGunController& SkillElementSwitchController::GunOf(Element element) const {
    return element == Element::water  ? *gunWaterElement
           : element == Element::wood ? *gunWoodElement
                                      : *gunFireElement;
}

void SkillElementSwitchController::Install() {
    for (const auto& gun : {gunFireElement, gunWaterElement, gunWoodElement}) gun->Install(host.Get(), 1);
    SetUpHostGetPowerUp();
}

void SkillElementSwitchController::SetUpHostGetPowerUp() {
    for (const auto& gun : {gunFireElement, gunWaterElement, gunWoodElement}) {
        gun->SetPartOfDamage(DamageFromHost());
        gun->SetInfoAgain();
    }
}

void SkillElementSwitchController::OnFingerDown(const Finger&) {
    if (!firstTouch) {
        // The flag is not lowered again in this class, so just one touch is spent on it.
        firstTouch = true;
    } else if (!host->IsSilent() && !actionSwitchElement) {
        actionSwitchElement = SwitchElement();
        StartRoutine(actionSwitchElement);
    }
}

Routine SkillElementSwitchController::SwitchElement() {
    constexpr float secondsToBurst = 1;
    host->guns->Pause(true);
    // The element changes before the loop and the ring, because both read it back from the ship.
    host->element = NextElement(host->element);
    for (const auto& gun : host->guns->All()) {
        gun->SetElementOfBullet(host->element);
        gun->RefreshCurrentBullet();
    }
    ShowInElement(aura->GetObject(), host->element);
    aura->Play("Switch");
    AudioManager::PlaySound("usingSkillSwitchElement");
    // Waiting step by step, rather than in one go, lets a silence end the switch at once, without
    // a burst. The new element stays.
    for (float time = 0; time < secondsToBurst; time += FrameTime::step) {
        co_await NextStep();
        if (host->IsSilent()) co_return;  // its guns go on when that is over
    }
    // A second has passed since the touch, so whether the ship still flies is asked here and not
    // at the start.
    if (HostFlies()) GunOf(host->element).SetUpShot();
    co_await NextFrame();
    host->guns->Pause(false);
    // Reached only by a switch that ran to its end; one cut off by a silence isn't counted.
    if (host->mountDetail->mountType == MountType::Tamblet_09 && !host->isPartner)
        ++GamePlayManager::Current()->collectionInfo.kamelionSwitchElementCount;
}

void SkillElementSwitchController::SetUpStopShot() {
    actionSwitchElement.Stop();
    aura->Play("Away");
}

}  // namespace game
