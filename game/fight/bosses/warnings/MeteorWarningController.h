#pragma once
// A line down the column in which a meteor is about to fall. It stands still or slides after the ship until
// its time is over; then it says where the meteor begins, and fades.

#include <functional>

#include "engine/base/Random.h"
#include "engine/draw/Line.h"
#include "game/fight/combat/effects/EffectController.h"

namespace game {

class MeteorWarningController : public EffectController {
    COMPONENT(MeteorWarningController, EffectController)
  public:
    enum class TypeMeteor { Custom, Random, Orientate, Pursue, OrientateAndPursue };
    MEMBER_ENUM_NAMES(TypeMeteor, Custom, Random, Orientate, Pursue, OrientateAndPursue)

    void Install(TypeMeteor type, float timeDelayToSpawn, int index, Vec2 spawnPos,
                 std::function<void(MeteorWarningController&)> onFinished);
    Routine Move();                             // once; none if it has begun already
    void StopAllCoroutineAndSelfDestruction();  // no meteor will come

    Vec2 MeteorHolder() const { return Position() + Vec2(0, 1.5f); }

    void OnCreated() override { OnReturned(); }
    void OnReturned() override;

  private:
    Routine DoActionMove();
    void Place(float x);
    void FadeOut();

    Ref<Line> myLine;
    Range limX{-2.4f, 2.4f};

    TypeMeteor myTypeMeteor = TypeMeteor::Custom;
    float timeDelayToSpawn = 3;
    Vec2 spawnPos;
    std::function<void(MeteorWarningController&)> onFinished;
    bool hasBegun = false;
};

}  // namespace game
