#pragma once
// A gun that fires bullet objects. It keeps the rhythm of shots, each of one or more waves of bullets; kinds
// of guns say where the bullets of a wave start and how they fly. Ships, pets, monsters and bosses carry the
// same guns.

#include "engine/base/Random.h"
#include "engine/motion/Ease.h"
#include "game/fight/combat/BattleArea.h"
#include "game/fight/combat/FindTargetController.h"
#include "game/fight/guns/base/IGunController.h"

namespace game {

class BulletController;

class GunController : public IGunController {
    COMPONENT(GunController, IGunController)
  public:
    TemplateRef effShot;      // at the start of each wave
    float speedOfBullet = 5;  // units a second
    float speedOfBulletMultiplierByLevel = 1;
    Range rangeShot = beyondBattle;  // units; drawn for each bullet
    int numberOfShot = -1;           // then it stops; -1: never
    int numWavePerShot = 1;
    int numerOfBulletPerWave = 1;
    float timeDelayForEachWave = 0;
    float speedInShot = 1;                 // divides that delay
    bool orientate = false;                // turns to its target first
    bool hasArrangeBySizeOfBullet = true;  // bullets side by side: they touch, or are `dxPos` apart
    float dxPos = 0;
    Ease easing = Ease::Linear;  // of its bullets' flight
    Ref<Object> parentOfBullet;  // none: the scene
    Spawned<Object> targetLocked;

    float CurrentRangeShot() const override;
    void SetRangeShot(float range) override { rangeShot = range; }
    float CurrentSpeedOfBullet() const override { return speedOfBullet * speedOfBulletMultiplierByLevel; }
    void SetSpeedOfBullet(float speed) override { speedOfBullet = speed; }
    TemplateRef CurrentBulletPrefab() const;

    void ResetData() override;

    // Turns to the target of its finder, or to the one that it was given.
    void SetUpOrientate();

    // One bullet, ready to be sent on its way.
    BulletController& CreateBullet(TemplateRef prefab, int index, Vec2 position, float heading);
    BulletController& CreateBullet(int index, Vec2 position, float heading) {
        return CreateBullet(CurrentBulletPrefab(), index, position, heading);
    }

  protected:
    // ---- what a kind of gun is
    virtual void BeginShooting() {}
    virtual void TellOfShot() { callbackStartWaveShot(); }
    virtual bool IsReady() { return true; }  // asked before each shot; until then it waits
    virtual void BeginShot() {}
    virtual Routine FireShot();  // sounds, waves and the pauses between them
    virtual Routine FireWave(int wave);
    virtual void FireBullet(int wave, int index);

    // ---- for them
    Vec2 PlaceAbreast(int index) const;  // of a bullet in its wave, half a bullet ahead of the gun
    virtual void ShowShot();
    void FindTarget();
    // A frame, and so many seconds; it counts as a part of the time between two shots.
    Routine PauseInShot(float seconds);
    bool IsLastShot() const { return numberOfShot >= 0 && countTimeShot >= numberOfShot; }

    Ref<FindTargetController> findTargetController;

  private:
    Routine Shoot() override;

    int countTimeShot = 0;
    float pausedInShot = 0;
};

}  // namespace game
