// Wipes away the shots of enemies that it meets: one of them, or every one on its way if it penetrates.

#include "game/fight/combat/effects/EffectManager.h"
#include "game/fight/guns/bullets/cancelling/MeetsBullets.h"
#include "game/fight/run/GamePlayManager.h"

namespace game {

class BulletDestroyBulletController : public MeetsBullets {
    COMPONENT(BulletDestroyBulletController, MeetsBullets)
  protected:
    void OnMeet(IBulletInfo& shot, Vec2 at) override {
        if (shot.style != BulletKind::BulletStyle::Unknown) {
            EffectManager::CreateEffect(puff, at);
            shot.SelfDestruction();
            if (GamePlayManager* run = GamePlayManager::Current()) ++run->collectionInfo.numBulletsDestroyed;
        }
        if (bulletInfo.canPenetrated) return;
        EffectManager::CreateEffect(puff, Position());
        SelfDestruction();
    }

  private:
    TemplateRef puff;  // in place of each that is gone
};
DESCRIBE(BulletDestroyBulletController) { AUTHORED(puff); }

}  // namespace game
