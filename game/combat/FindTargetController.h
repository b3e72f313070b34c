#pragma once
// Tells guns, bullets, pets and monsters what to aim at: the nearest of its kind that is seen. It can also
// keep one locked until that is gone.

#include <span>

#include "engine/scene/Component.h"
#include "game/Game.h"

namespace game {

class FindTargetController : public Component {
    COMPONENT(FindTargetController, Component)
  public:
    enum class TargetType { player, enemy };
    MEMBER_ENUM_NAMES(TargetType, player, enemy)

    Object* FindTarget() const;  // null for none

    void SetUpAutoLockTarget();
    void StopAutoLockTarget() { locking.Stop(); }
    bool HasLockedTarget() const { return static_cast<bool>(locking); }  // whether or not there is one now
    Object* TargetLocked() const { return targetLocked.Get(); }

    // The nearest enemy within the radius that is none of these; null for none.
    static Object* FindEnemyInArea(Vec2 position, float radius, std::span<const Spawned<Object>> except = {});

    void OnEnabled() override;

  private:
    Routine KeepLocked();

    TargetType targetType = TargetType::player;
    bool lockTargetOnAwake = false;
    Spawned<Object> targetLocked;
    Routine locking;
};

}  // namespace game
