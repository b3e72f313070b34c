/*
 * Pairs bullets from different muzzles and stretches lightning between them. A fired bullet waits
 * as a loose end until one from another muzzle comes; then a copy of the shot goes to the
 * lightning and both bullets are emptied. In the super level further strands join the gun's object
 * to its pets, and they are listed so that the end of that level can return them.
 */
#include "game/fight/guns/minipets/WebGun.h"

#include "engine/scene/Pool.h"
#include "game/core/Names.h"
#include "game/fight/guns/bullets/BulletController.h"
#include "game/fight/guns/minipets/MiniPet04Controller.h"
#include "game/fight/guns/minipets/MiniPet04GunLightning.h"

namespace game {

DESCRIBE(WebGun) { AUTHORED(lightningGameObject, lightningOfSuperLevel, superLightningRatio); }

MiniPet04GunLightning& WebGun::Stretch(TemplateRef lightning, const IBulletInfo& shot, Object& from,
                                       Object& to) {
    auto& made = Pool::Named(PoolName::bulletsOfPlayer).Take(lightning, {}).Get<MiniPet04GunLightning>();
    made.Install(shot, from, to);
    return made;
}

// Each joins one from the other mini pet. The two hand their strength over to what is between them: they hurt
// nobody, and can't miss either.
void WebGun::OnFired(BulletController& bullet, Object& muzzle) {
    // A bullet may be gone before it finds a partner. Its entry has to go first, since the partner
    // is dereferenced below.
    std::erase_if(looseEnds, [](const LooseEnd& one) { return !one.bullet; });
    const auto other =
        std::ranges::find_if(looseEnds, [&](const LooseEnd& one) { return one.muzzle != &muzzle; });
    if (other == looseEnds.end()) return looseEnds.push_back({&bullet, &muzzle});
    BulletController& partner = *other->bullet;
    looseEnds.erase(other);
    // Copied before the reset, which empties both bullets. The ratio of 2 stands for the pair.
    IBulletInfo shot = bullet.bulletInfo;
    shot.SetRatioDamage(2);
    for (BulletController* end : {&partner, &bullet}) end->bulletInfo.ResetData();
    Stretch(lightningGameObject, shot, partner.GetObject(), bullet.GetObject());
}

Routine WebGun::SetUpSuperLevel() {
    IBulletInfo shot = myBulletInfo;
    // A ratio of 1 at an attack speed of 4 gives 4.
    shot.SetRatioDamage(superLightningRatio * Current(GunValue::attackSpeed));
    for (const auto& pet : GetMiniPets())
        if (pet) listLight.emplace_back(&Stretch(lightningOfSuperLevel, shot, GetObject(), pet->GetObject()));
    co_await Mount04LavaGun::SetUpSuperLevel();
}

void WebGun::DoActionEndSupperLevel() {
    // The list is emptied before anything is returned, so a second call finds nothing.
    for (const auto& light : std::exchange(listLight, {}))
        if (light) light->GetObject().Return();
}

}  // namespace game
