// A spore or seed, which hurts nobody on its way. Something grows where it lands, a mushroom say, and hurts
// whoever touches it until it withers.

#include "engine/draw/Sprite.h"
#include "game/core/Chance.h"
#include "game/fight/guns/bullets/BulletController.h"

namespace game {

class PoisonuosMushroomController : public BulletController {
    COMPONENT(PoisonuosMushroomController, BulletController)
  public:
    void SetUpMove(Ease easing) override {
        if (!isInstalled || GetState() == State::move) return;
        animator->Play("Seed");
        reach->SetActive(false);
        if (sprite && !variations.empty())
            sprite->picture = variations[Chance().Below(static_cast<uint32_t>(variations.size()))];
        destination.x += Chance().Between(-drift, drift);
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
    float drift = 1;                // it lands at most so far beside its place
    Ref<Sprite> sprite;
    std::vector<const Picture*> variations;  // it shows one of them; none: always the same
};
DESCRIBE(PoisonuosMushroomController) {
    AUTHORED(animator, reach, selfDestructionTime, drift, sprite, variations);
}

}  // namespace game
