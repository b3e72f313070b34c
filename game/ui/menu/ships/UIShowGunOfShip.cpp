/*
 * Fires a summoned ship's gun over and over, built from the first gun kind in its model's prefab.
 * Show stops the routine before it destroys the old gun, because Fire uses the gun without
 * checking that there is one.
 */
#include "game/ui/menu/ships/UIShowGunOfShip.h"

#include <algorithm>

#include "game/catalogue/ships/IMountInfo.h"
#include "game/guns/base/IGunController.h"
#include "game/save/ships/MountDetail.h"
#include "game/team/MountGuns.h"

namespace game {

DESCRIBE(UIShowGunOfShip) { AUTHORED(firing, resting); }

void UIShowGunOfShip::Show(const MountDetail& ship) {
    const IMountInfo* info = ship.Info();
    const ModelInfo* model = info && ship.hasSummoned ? info->Model(ship.levelEvolution) : nullptr;
    if (gun && model == shown) return;
    Cease();
    if (gun) gun->GetObject().Destroy();
    gun = nullptr;
    shown = model;
    const MountGuns* guns = model && model->prefab ? model->prefab->Find<MountGuns>() : nullptr;
    if (!guns || guns->Kinds().empty()) return;
    Object& made = guns->Kinds().front()->Create(&GetObject());
    made.SetLocalPosition({});
    gun = &made.Get<IGunController>();
    gun->SetElementOfBullet(info->element);
    gun->sfxShot.clear();
    gun->Install(nullptr, 1, &info->gunInfo);
    // The inner max keeps the upper bound from falling below 1, which std::clamp requires. A ship
    // at 5 whose gun has 3 levels gets 3.
    gun->SetGunLevel(std::clamp(ship.levelEvolution, 1, std::max(gun->TotalNormalLevel(), 1)));
    volleys = StartRoutine(Fire());
}

void UIShowGunOfShip::Cease() {
    volleys.Stop();
    if (gun) gun->SetUpStopShot();
}

Routine UIShowGunOfShip::Fire() {
    for (;;) {
        // The rest comes first, so a new gun waits before its first volley.
        co_await Seconds(resting);
        gun->SetUpShot();
        co_await Seconds(firing);
        gun->SetUpStopShot();
    }
}

}  // namespace game
