#pragma once
// A bullet that is an object of its own. A gun takes it from a pool, installs it, which fills its shot, and
// sends it on its way: straight to a place, after a target, or first to a point from where it goes on. It
// ends there, out of view, or in whom it strikes. Kinds of bullets derive from it.

#include <optional>

#include "engine/motion/Ease.h"
#include "game/fight/combat/FindTargetController.h"
#include "game/fight/combat/effects/HitEffects.h"
#include "game/fight/guns/bullets/IBulletController.h"
#include "game/fight/team/BodyCharInfo.h"

namespace game {

class BulletController : public IBulletController {
    COMPONENT(BulletController, IBulletController)
  public:
    enum class State { none, move, moveToFirstPointAndShot };

    BodyCharInfo bodyInfo;
    float speed = 0;        // units a second
    float rotSpeed = -1;    // degrees a second, towards its target; -1: turns at once
    float curve = 0;        // degrees a second that it turns by itself
    int indexOfBullet = 1;  // in its gun's volley
    Vec2 destination;
    Spawned<Object> targetLocked;
    bool isInstalled = false;

    // Once in each life. From a gun, from another bullet, or with a shot that it did not get from either.
    void Install(IGunController& gun, Vec2 destination);
    void Install(const BulletController& from, Vec2 destination);
    void Install(const IBulletInfo& shot, Vec2 destination);

    virtual void SetUpMove(Ease easing = Ease::Linear);
    // Steers towards the target while there is one. Without a heading it begins with the one that it has.
    virtual void SetUpFollow(Object* target, std::optional<float> heading = {});
    void SetupChangeTarget(Object* newTarget);

    struct Launch {
        Vec2 firstPoint;
        float timeDelayToShot = 0;  // there
        float rangeShot = 0;
        bool orientate = false;  // turns to its target meanwhile
        bool isPursue = false;   // follows it then
        Ease toFirstPoint = Ease::OutQuad, toShot = Ease::Linear;
    };
    virtual void SetUpMoveToFirstPointAndShot(Launch launch, Object* target);

    State GetState() const { return state; }
    // What carries its heading: a part of its own, or all of it.
    Object& Compass() const { return compass ? *compass : GetObject(); }

    void SelfDestruction() override;
    void AddEffectHit(IBulletInfo&, Object* target, Vec2 posOfHit) override { effects.Hit(target, posOfHit); }
    void AddEffectCritical(IBulletInfo&, Object* target, Vec2 at) override { effects.Critical(target, at); }
    void AddEffectExplode(IBulletInfo& shot, Object* target, Vec2 at) override {
        effects.Explode(shot, target, at);
    }
    void OnParticleTriggerEnter2D(ParticleSystemCollider&) override { SelfDestruction(); }

    void OnCreated() override { baseRotSpeed = rotSpeed, baseCurve = curve, baseKind = bulletInfo; }
    void OnReturned() override;
    void OnStep() override;
    void OnContactEnter(Collider& own, Collider& other) override;

  protected:
    virtual void OnInstalled() {}
    virtual void OnDestination() { SelfDestruction(); }
    void FlyTowards(float heading, float range = 12);  // from here, whatever it did until now
    void Halt() { state = State::none; }
    void StayOutOfView() { watchesView = false; }  // until something else ends it
    void TurnCompass(float heading, float most);   // by at most so many degrees

    HitEffects effects;

  private:
    void Begin(Vec2 to);
    void Fly(float seconds);
    void Follow(float seconds);
    Routine FlyToFirstPointAndShoot(Launch launch);

    Ref<Object> compass;
    Ref<FindTargetController> findTargetController;
    bool autoReTargeting = false;  // looks for a new target when it has none
    bool autoDestroyWhenOutOfCamera = false;
    float timeFollowTarget = -1;  // seconds, then it flies straight on; -1: always

    State state = State::none;
    bool follows = false, watchesView = false;
    float baseRotSpeed = 0, baseCurve = 0;  // as the template has them
    BulletKind baseKind;
    float heading = 0;    // where it turns to
    float steersFor = 0;  // seconds
    Vec2 start;
    float timeToMove = 0, timeMoved = 0;
    Ease easing = Ease::Linear;
};

}  // namespace game
