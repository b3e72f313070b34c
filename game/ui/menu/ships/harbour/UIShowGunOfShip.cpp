/*
 * Builds the guns of a ship's model and fires them in turn. Show rebuilds them only when the model
 * changes; Cease silences them but keeps them, and the next Show of the same model starts Fire
 * again.
 */
#include "game/ui/menu/ships/harbour/UIShowGunOfShip.h"

#include <algorithm>

#include "game/catalogue/ships/IMountInfo.h"
#include "game/fight/guns/base/IGunController.h"
#include "game/fight/team/MountGuns.h"
#include "game/player/save/ships/MountDetail.h"

namespace game {

DESCRIBE(UIShowGunOfShip) { AUTHORED(firing, resting, needsEnemies); }

void UIShowGunOfShip::Show(const MountDetail& ship) {
    const IMountInfo* info = ship.Info();
    const ModelInfo* model = info && ship.hasSummoned ? info->Model(ship.levelEvolution) : nullptr;
    if (model == shown) {
        if (!volleys && !guns.empty()) volleys = StartRoutine(Fire());
        return;
    }
    // Fire indexes into guns, so it must stop before they are destroyed.
    Cease();
    for (const auto& gun : guns) gun->GetObject().Destroy();
    guns.clear();
    shown = model;
    const MountGuns* kinds = model && model->prefab ? model->prefab->Find<MountGuns>() : nullptr;
    if (!kinds) return;
    for (const TemplateRef kind : kinds->Kinds()) {
        if (std::ranges::count(needsEnemies, kind)) continue;
        Object& made = kind->Create(&GetObject());
        made.SetLocalPosition({});
        auto& gun = made.Get<IGunController>();
        gun.SetElementOfBullet(info->element);
        gun.sfxShot.clear();
        gun.Install(nullptr, 1, &info->gunInfo);
        // Evolution 0 becomes level 1, and 5 on a gun with 3 levels becomes 3. The inner max keeps
        // the upper bound from falling below 1, which std::clamp doesn't allow.
        gun.SetGunLevel(std::clamp(ship.levelEvolution, 1, std::max(gun.TotalNormalLevel(), 1)));
        guns.emplace_back(&gun);
    }
    if (!guns.empty()) volleys = StartRoutine(Fire());
}

void UIShowGunOfShip::Cease() {
    volleys.Stop();
    for (const auto& gun : guns) gun->SetUpStopShot();
}

Routine UIShowGunOfShip::Fire() {
    // Needs at least one gun. By default each turn takes 4 seconds, so two guns repeat every 8.
    for (size_t i = 0;; i = (i + 1) % guns.size()) {
        co_await Seconds(resting);
        guns[i]->SetUpShot();
        co_await Seconds(firing);
        guns[i]->SetUpStopShot();
    }
}

}  // namespace game
