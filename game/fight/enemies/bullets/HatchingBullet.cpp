// A bullet with others in it. Where its flight ends it opens, and they fly on: in a fan, or all around.

#include "engine/scene/Pool.h"
#include "game/core/AudioManager.h"
#include "game/core/Names.h"
#include "game/fight/combat/effects/EffectManager.h"
#include "game/fight/guns/bullets/BulletController.h"

namespace game {

class HatchingBullet : public BulletController {
    COMPONENT(HatchingBullet, BulletController)
  protected:
    void OnDestination() override {
        AudioManager::PlaySound(sfxOpen);
        EffectManager::CreateEffect(effOpen, Position());
        const float first = Compass().Angle() - apart * static_cast<float>(count - 1) / 2;
        for (int i = 0; i < count; ++i) Release(first + apart * static_cast<float>(i));
        SelfDestruction();
    }

  private:
    void Release(float heading) {
        auto& one =
            Pool::Named(PoolName::bulletsOfEnemy).Take(inside, Position(), heading).Get<BulletController>();
        one.Install(*this, Position());
        one.speed *= faster;
        one.SetUpFollow(nullptr, heading);
    }

    TemplateRef inside, effOpen;
    std::string sfxOpen;
    int count = 8;
    float apart = 45;  // degrees, from one to the next
    float faster = 1;  // than it was itself
};
DESCRIBE(HatchingBullet) { AUTHORED(inside, effOpen, sfxOpen, count, apart, faster); }

}  // namespace game
