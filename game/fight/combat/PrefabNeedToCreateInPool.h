#pragma once
// Something that a fighter, skill or weapon will need soon, made ahead in the pool of its kind.

#include "engine/scene/Template.h"
#include "game/core/Names.h"

namespace game {

struct PrefabNeedToCreateInPool {
    enum class Type { Enemy, Bullet, Effect, Explosion };
    MEMBER_ENUM_NAMES(Type, Enemy, Bullet, Effect, Explosion)

    Type myType = Type::Enemy;
    TemplateRef prefab;
    int quantity = 0;

    // Of those who fight for the player; null for an enemy.
    const char* PoolOfPlayer() const {
        return myType == Type::Bullet      ? PoolName::bulletsOfPlayer
               : myType == Type::Effect    ? PoolName::effect
               : myType == Type::Explosion ? PoolName::explosion
                                           : nullptr;
    }
    FIELDS(PrefabNeedToCreateInPool, myType, prefab, quantity)
};

}  // namespace game
