#pragma once
// Tells guns, bullets, pets, monsters and bosses what to aim at: the nearest of its kind that is seen. It can
// also keep one locked until that is gone.

#include <span>
#include <vector>

#include "engine/scene/Component.h"
#include "game/Game.h"

namespace game {

class FindTargetController : public Component {
    COMPONENT(FindTargetController, Component)
  public:
    enum class TargetType { player, enemy, gold, powerUp };
    MEMBER_ENUM_NAMES(TargetType, player, enemy, gold, powerUp)

    Object* FindTarget() const;  // null for none

    void SetUpAutoLockTarget();
    bool HasLockedTarget() const { return static_cast<bool>(locking); }  // whether or not there is one now
    Object* TargetLocked() const { return targetLocked.Get(); }

    // The ship, wherever that is; null for none.
    static Object* FindPlayer();
    // Whom enemies aim at from there: the nearest decoy that is seen, else the ship.
    static Object* FindPlayerOrDecoy(Vec2 from);
    // The nearest enemy within the radius that is none of these; null for none.
    static Object* FindEnemyInArea(Vec2 position, float radius, std::span<const Spawned<Object>> except = {});
    // One after the other, each the nearest to the one before: a chain of at most so many. They join the
    // exceptions.
    static std::vector<Object*> FindListEnemiesInArea(Vec2 start, int num, float radius,
                                                      std::vector<Spawned<Object>>& except);

    void OnEnabled() override;

  private:
    Routine KeepLocked();

    TargetType targetType = TargetType::player;
    bool lockTargetOnAwake = false;
    Spawned<Object> targetLocked;
    Routine locking;
};

}  // namespace game
