#pragma once
// The base of everybody who fights: the ship, pets and enemies. It has an element, a body and hit points, and
// takes what hit tests and status effects do to any fighter, whatever its kind.

#include <vector>

#include "engine/scene/Component.h"
#include "game/catalogue/Element.h"
#include "game/fight/combat/PrefabNeedToCreateInPool.h"
#include "game/fight/combat/effects/ShakeCameraInfo.h"
#include "game/fight/team/BodyCharInfo.h"

namespace game {

class IBulletInfo;
struct ParticleSystemCollider;

class ICharacterController : public Component {
    COMPONENT(ICharacterController, Component)
  public:
    Element element = Element::unknown;
    BodyCharInfo bodyCharInfo;
    float baseHp = 0;
    std::vector<PrefabNeedToCreateInPool> listPrefabNeedToCreateInPool;
    ShakeCameraInfo shakeCameraInfo;
    bool isInstalled = false;

    Vec2 BodyCentre() const { return Position() + bodyCharInfo.centerPos; }
    // How large effects are that sit on it: the longer side of its body, unless the template says otherwise.
    float SizeEffectDependOnBodySize() const;

    virtual void TakeDamage(IBulletInfo* /*from*/, float /*hpLost*/) {}
    virtual void SetUpEffectStatusBerserk() {}
    virtual void SetUpFinishEffectStatusBerserk() {}
    virtual void RemoveAllCallback() {}
    // A particle bullet touched it.
    virtual void OnParticleTriggerEnter2D(ParticleSystemCollider&) {}

  private:
    mutable float sizeEffectDependOnBodySize = 0;  // 0 until it was asked for
};

}  // namespace game
