/*
 * Builds a gun of a chosen type from a template text and installs it, ready for SetUpShot. Its
 * bullets fly at speed 2, do 10 damage and leave once a second; places and times in the tests are
 * worked out from these.
 */
#pragma once
// Guns that fire bullet objects of half a unit's width.

#include "game/fight/guns/bullets/BulletController.h"
#include "tests/game/fight/guns/GunRange.h"

namespace game {

class BulletGuns : public GunRange {
  protected:
    BulletGuns() {
        Template::Define("test bullet", R"(
            <object name="bullet"><BulletController autoDestroyWhenOutOfCamera="true">
                <bodyInfo bodySize="0.5,0.8" sizeOnCamera="0.5,0.8"/></BulletController></object>)");
    }
    // The tag is T's own type name; attributes are added to it as written.
    template <class T>
    static T& Gun(std::string attributes) {
        T& gun = Make<T>(
            "<object name='gun'><" + std::string(T::StaticType().name) + " speedOfBullet='2' " + attributes +
            "><values atkSpeed='1'><gunsLevelDetail damage='10' bulletPrefab='test bullet'/></values></" +
            T::StaticType().name + "></object>");
        gun.Install(nullptr, 1);
        return gun;
    }
    std::vector<BulletController*> Bullets() { return All<BulletController>(); }
};

}  // namespace game
