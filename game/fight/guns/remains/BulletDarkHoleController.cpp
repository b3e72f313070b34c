// A hole in the sky: where it ends it bursts, and closes.

#include "engine/draw/Sprite.h"
#include "engine/motion/Looks.h"
#include "game/fight/guns/bullets/BulletController.h"

namespace game {

class BulletDarkHoleController : public BulletController {
    COMPONENT(BulletDarkHoleController, BulletController)
  public:
    // Whoever still runs into it while it closes sets off another burst.
    void SelfDestruction() override {
        if (!IsActive()) return;
        AddEffectExplode(bulletInfo, nullptr, Position());
        Halt();
        if (std::exchange(isClosing, true)) return;
        constexpr float seconds = 0.2f;
        ScaleTo(*this, 0, seconds).Ease(Ease::InSine);
        FadeTo(*bodySpriteRenderer, 0, seconds).Ease(Ease::InSine).Then(this, [this] {
            BulletController::SelfDestruction();
        });
    }
    void OnReturned() override {
        isClosing = false;
        bodySpriteRenderer->color.a = 1;
        BulletController::OnReturned();
    }

  private:
    Ref<Sprite> bodySpriteRenderer;
    bool isClosing = false;
};
DESCRIBE(BulletDarkHoleController) { AUTHORED(bodySpriteRenderer); }

}  // namespace game
