// Its shots spread out when it climbs, and come together when it sinks, which goes faster. It shows how wide
// they are: the wider, the more it ducks.

#include "game/fight/combat/BattleArea.h"
#include "game/fight/guns/patterns/GunSpreadController.h"
#include "game/fight/pets/IPetController.h"

namespace game {

class PetClimber : public IPetController {
    COMPONENT(PetClimber, IPetController)
  protected:
    void StartAttack() override {
        IPetController::StartAttack();
        Spread(1);
        StartRoutine(FollowClimb());
    }
    void StopAttack() override {
        IPetController::StopAttack();
        Spread(1);
    }

  private:
    Routine FollowClimb() {
        constexpr float fasterDown = 1.5f;
        const float wholeClimb = BattleArea().Size().y / 5;
        float climb = wholeClimb;
        for (float last = Position().y;;) {
            co_await NextStep();
            const float up = Position().y - last;
            last = Position().y;
            climb = std::clamp(climb + (up < 0 ? fasterDown * up : up), 0.0f, wholeClimb);
            Spread(climb / wholeClimb);
        }
    }

    void Spread(float share) {
        constexpr float least = 1, most = 40;  // degrees between two shots
        if (auto* gun = dynamic_cast<GunSpreadController*>(Gun())) gun->dDegree = Lerp(least, most, share);
        posture->SetLocalScale({Lerp(0.88f, 1.12f, share), Lerp(1.14f, 0.92f, share)});
    }

    Ref<Object> posture;  // what is seen of it
};
DESCRIBE(PetClimber) { AUTHORED(posture); }

}  // namespace game
