#pragma once
// Its mini pets fire in pairs, and lightning stretches between the two shots of each: they pass an enemy on
// both sides, and it is struck. In its super level lightning joins the ship to them as well.

#include "game/fight/guns/minipets/Mount04LavaGun.h"

namespace game {

class MiniPet04GunLightning;

class WebGun : public Mount04LavaGun {
    COMPONENT(WebGun, Mount04LavaGun)
  protected:
    void OnFired(BulletController& bullet, Object& muzzle) override;
    Routine SetUpSuperLevel() override;
    void DoActionEndSupperLevel() override;

  private:
    MiniPet04GunLightning& Stretch(TemplateRef lightning, const IBulletInfo& shot, Object& from, Object& to);

    TemplateRef lightningGameObject, lightningOfSuperLevel;
    float superLightningRatio = 1;  // each of its strikes, times the ship's attack power
    struct LooseEnd {
        Spawned<BulletController> bullet;
        const Object* muzzle;  // only to be compared
    };
    std::vector<LooseEnd> looseEnds;
    std::vector<Spawned<MiniPet04GunLightning>> listLight;  // of the super level
};

}  // namespace game
