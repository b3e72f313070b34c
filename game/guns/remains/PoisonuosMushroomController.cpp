// A spore that lands somewhere near its place. A mushroom grows there, which hurts whoever touches it until
// it withers.

#include "game/core/Chance.h"
#include "game/guns/bullets/BulletController.h"

namespace game {

class PoisonuosMushroomController : public BulletController {
    COMPONENT(PoisonuosMushroomController, BulletController)
  public:
    void SetUpMove(Ease easing) override {
        if (!isInstalled || GetState() == State::move) return;
        animator->Play("Seed");
        reach->SetActive(false);
        destination.x += Chance().Between(-1, 1);
        BulletController::SetUpMove(easing);
    }

  protected:
    void OnDestination() override {
        Halt();
        StartRoutine(GrowAndWither());
    }

  private:
    Routine GrowAndWither() {
        constexpr float withering = 0.3f;
        reach->SetActive(true);
        animator->Play("Grow");
        co_await Seconds(selfDestructionTime - withering);
        animator->Play("Destroy");
        co_await Seconds(withering);
        SelfDestruction();
    }

    Ref<Animator> animator;         // has the clips Seed, Grow and Destroy
    Ref<Object> reach;              // has its collider
    float selfDestructionTime = 3;  // seconds from its landing
};
DESCRIBE(PoisonuosMushroomController) { AUTHORED(animator, reach, selfDestructionTime); }

}  // namespace game
