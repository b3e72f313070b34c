#pragma once
// An item that makes the ship that takes it stronger for a while, or for the rest of the run.

#include "game/fight/combat/items/ItemController.h"

namespace game {

class PowerUpController : public ItemController {
    COMPONENT(PowerUpController, ItemController)
  public:
    enum class TypePowerUp : int32_t {
        Unknown,  // a gun of the ship's own
        DualGun,
        DoubleScore,
        TambletSpecialSkill,
        TeamLevelUp,
        ThunderBall,
        IceBall,
        IcePierce,
        HomingLeaf,
        Thorn,
        FireStorm,
        FireAir,
        FlyingLeaf,
        SuperShot,  // the weapon of the ship that takes it
        HpBonus = 100,
    };
    MEMBER_ENUM_NAMES(TypePowerUp, Unknown, DualGun, DoubleScore, TambletSpecialSkill, TeamLevelUp,
                      ThunderBall, IceBall, IcePierce, HomingLeaf, Thorn, FireStorm, FireAir, FlyingLeaf,
                      SuperShot, HpBonus)

    PowerUpController() { sound = "collectPowerUp"; }

    TypePowerUp typePowerUp = TypePowerUp::Unknown;
    int gunIndex = 0;  // that one of an unknown type brings; of the ship's own

    void OnFrame() override;

  protected:
    ItemContainerController& Container(GamePlayManager& run) const override;
    void Give(GamePlayManager& run, IMountController& ship) override;

  private:
    float hpBonus = 0;
};

}  // namespace game
