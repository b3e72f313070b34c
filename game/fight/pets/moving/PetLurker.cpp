// Its lightning needs a quiet pet: the faster it moves, the thinner and weaker, until it holds its fire. Once
// it keeps still, all of it comes back.

#include "game/fight/guns/lightning/GunLightningController.h"
#include "game/fight/pets/IPetController.h"

namespace game {

class PetLurker : public IPetController {
    COMPONENT(PetLurker, IPetController)
  protected:
    void Arm() override {
        if (wholeWidth < 0) wholeWidth = Lightning().widthLightning;
        wholeDamage = Lightning().Basic(GunValue::damage);
        Lightning().SetBasic(GunValue::damage, wholeDamage * power);
    }
    void StartAttack() override {
        IPetController::StartAttack();
        if (!watching) watching = StartRoutine(FeelMovement());
    }
    void Forget() override {
        power = 1;
        if (wholeWidth >= 0) Lightning().widthLightning = wholeWidth;
    }

  private:
    GunLightningController& Lightning() const { return static_cast<GunLightningController&>(*Gun()); }

    Routine FeelMovement() {
        constexpr float secondsBetween = 0.1f;
        for (Vec2 rest = Position();;) {
            co_await Seconds(secondsBetween);
            const float way = (Position() - rest).LengthSquared();
            const float lost = std::floor(way / deltaDistanceToChangePower);
            const float change = deltaPower * (lost < 1 ? 1 : -lost);
            if (lost >= 1) rest = Position();  // otherwise a slow drift adds up until it counts
            power = Clamp01(power + change);
            float& width = Lightning().widthLightning;
            width = std::clamp(width + change, 0.0f, wholeWidth);
            Lightning().SetBasic(GunValue::damage, wholeDamage * power);
        }
    }

    float deltaPower = 0.2f;                   // of its damage, and units of the beam's width
    float deltaDistanceToChangePower = 0.05f;  // squared units that cost so much

    Routine watching;
    float wholeDamage = 0, wholeWidth = -1;
    float power = 1;  // how much of its damage is left
};
DESCRIBE(PetLurker) { AUTHORED(deltaPower, deltaDistanceToChangePower); }

}  // namespace game
