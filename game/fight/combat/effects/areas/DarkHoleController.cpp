// A hole in the sky: for a moment it draws in whoever is near, and then it bursts.

#include "game/core/AudioManager.h"
#include "game/fight/combat/GravityInfo.h"
#include "game/fight/combat/effects/ExplosionController.h"

namespace game {

class DarkHoleController : public ExplosionController {
    COMPONENT(DarkHoleController, ExplosionController)
  public:
    DarkHoleController() { autoDestroy = false; }
    void SetUpExplode() override { StartRoutine(DrawInAndBurst()); }
    void OnReturned() override {
        Close();
        ExplosionController::OnReturned();
    }

  private:
    Routine DrawInAndBurst() {
        gravityInfo->canMagnet = true;
        gravityInfo->GetObject().SetActive(true);
        AudioManager::PlaySound("darkHole");
        co_await Seconds(timeMagnet + 0.1f);
        gravityInfo->canMagnet = false;  // they are free again, just in time for what comes
        explosion->SetActive(true);
        AudioManager::PlaySound(soundSfx);
        co_await Seconds(0.38f);
        SelfDestruction();
    }
    void Close() {
        gravityInfo->canMagnet = false;
        gravityInfo->GetObject().SetActive(false);
        explosion->SetActive(false);
    }

    Ref<GravityInfo> gravityInfo;  // with all that is seen and felt of the hole; switched off until then
    Ref<Object> explosion;         // the same for what bursts
    float timeMagnet = 0.2f;       // seconds
};
DESCRIBE(DarkHoleController) { AUTHORED(gravityInfo, explosion, timeMagnet); }

}  // namespace game
