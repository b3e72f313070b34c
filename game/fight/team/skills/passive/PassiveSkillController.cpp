/*
 * Ties a passive skill to the events of its ship. InitFirst subscribes once; the ship's
 * gun-install event then runs Install and raises isInstalled, and the later events reach the
 * skill's virtual methods only while that flag is up. A kind that lowers the flag when its ship
 * dies is installed anew by the next gun-install event. TouchedSkillController adds a look at the
 * fingers in each frame.
 */
#include "game/fight/team/skills/passive/PassiveSkillController.h"

#include "engine/input/Input.h"
#include "game/catalogue/skills/IPassiveSkillInfo.h"
#include "game/fight/run/CheckLogicGamePlay.h"
#include "game/fight/run/GamePlayManager.h"
#include "game/fight/team/IMountController.h"
#include "game/fight/team/MountGuns.h"

namespace game {

DESCRIBE(PassiveSkillController) {}

void PassiveSkillController::InitFirst(const IPassiveSkillInfo& skill, IMountController& ship, int atLevel) {
    // A second call is ignored, so no handler is added twice.
    if (host) return;
    skillInfo = &skill;
    host = &ship;
    level = atLevel;

    IMountCallbackManager& events = ship.myCallbackManager;
    // The ship may install guns repeatedly, and the flag keeps that from installing the skill
    // again.
    events.onInstallGun.Add(this, [this] {
        if (isInstalled) return;
        Install();
        isInstalled = true;
        CreatePrefabInPoolFirst();
    });
    // The handler calls through a member pointer, which still picks the override of the actual
    // kind.
    const auto when = [this](Event<>& event, auto act) {
        event.Add(this, [this, act] {
            if (isInstalled) (this->*act)();
        });
    };
    when(events.onShot, &PassiveSkillController::SetUpShot);
    when(events.onCollectItemLevelUp, &PassiveSkillController::SetUpHostGetPowerUp);
    when(events.onBeginSilent, &PassiveSkillController::SetUpPauseShot);
    when(events.onFinishSilent, &PassiveSkillController::SetUpResumeShot);
    when(events.onHideAndWaitToRevive, &PassiveSkillController::SetUpStopShot);
    when(events.onDestroy, &PassiveSkillController::SetUpWhenHostDie);
}

float PassiveSkillController::Value(std::string_view name) const { return skillInfo->Value(name, level); }

float PassiveSkillController::DamageFromHost(std::string_view percent) const {
    return host->guns->PartOfDamage(Value(percent));
}

IBulletInfo PassiveSkillController::TouchOfHost(float damage) const {
    IBulletInfo touch;
    touch.canPenetrated = true;
    touch.whoShot = host.Get();
    touch.valueDetail.element = host->element;
    touch.valueDetail.damageBasic = damage;
    touch.valueDetail.armorPierceDamage = 1;
    return touch;
}

bool PassiveSkillController::HostFlies() const { return host && host->IsFlying(); }

// ---- touches

DESCRIBE(TouchedSkillController) {}

void TouchedSkillController::OnFrame() {
    const GamePlayManager* run = GamePlayManager::Current();
    // Checked before any finger is read: without a run, an installed skill and a flying ship,
    // OnFingerDown isn't called.
    if (!run || !isInstalled || !HostFlies()) return;
    for (const Finger& finger : World::Current().Get<Input>().Fingers())
        if (finger.isNew && CheckLogicGamePlay::CheckCanLetTouchDownInGame(*run, finger))
            OnFingerDown(finger);
}

}  // namespace game
