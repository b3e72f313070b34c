#include "game/weapons/LentGunController.h"

#include "engine/scene/World.h"

#include "game/guns/base/IGunController.h"
#include "game/team/IMountController.h"
#include "game/team/MountGuns.h"

namespace game {

DESCRIBE(LentGunController) {}

template <class Call>
void LentGunController::ForEachGun(Call&& call) {
    GetObject().ForEachBelow<IGunController>(call);
}

void LentGunController::Install(IMountController& ship, float percent, float seconds,
                                std::function<void()> onFinished) {
    timeLeft = seconds;
    finished = std::move(onFinished);
    if (isActive) return;
    host = &ship;
    percentDamage = percent;
    SetPosition(ship.Position());
    ForEachGun([&](IGunController& gun) {
        gun.SetElementOfBullet(ship.element);
        gun.parameterBonusFromHost = ship.parameterBonus;
        gun.Install(&ship, 1);
    });
    TakeStrength();
}

void LentGunController::TakeStrength() {
    const IGunController* own = host->guns->Active();
    const float damage = own ? own->Basic(GunValue::damage) : 0;
    ForEachGun([&](IGunController& gun) {
        gun.SetBasic(GunValue::damage, damage * percentDamage / 100);
        gun.SetInfoAgain();
    });
}

void LentGunController::SetUpShot() {
    if (isActive || !host) return;
    isActive = true;
    ForEachGun([this](IGunController& gun) {
        gun.SetUpShot();
        if (host->IsSilent()) gun.PauseShot();
    });
    IMountCallbackManager& ship = host->myCallbackManager;
    ship.onCollectItemLevelUp.Add(this, [this] { TakeStrength(); });
    ship.onBeginSilent.Add(this, [this] { ForEachGun([](IGunController& gun) { gun.PauseShot(); }); });
    ship.onFinishSilent.Add(this, [this] { ForEachGun([](IGunController& gun) { gun.ResumeShot(); }); });
}

void LentGunController::SetUpStopShot() {
    if (!isActive) return;
    isActive = false;
    ForEachGun([](IGunController& gun) {
        gun.SetUpStopShot();
        gun.ResetData();
    });
    if (host) {
        IMountCallbackManager& ship = host->myCallbackManager;
        for (Event<>* event : {&ship.onCollectItemLevelUp, &ship.onBeginSilent, &ship.onFinishSilent})
            event->Remove(this);
    }
    if (finished) std::exchange(finished, {})();
}

void LentGunController::OnFrame() {
    if (isActive && host) SetPosition(host->Position());
}

void LentGunController::OnStep() {
    if (isActive && (timeLeft -= FrameTime::step) <= 0) SetUpStopShot();
}

}  // namespace game
