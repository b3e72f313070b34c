// Flies to its place through whoever is in its way, and bursts there into a fan of rays, or a wheel of them.

#include "game/core/AudioManager.h"
#include "game/fight/guns/bullets/bursting/Pieces.h"

namespace game {

class FrozenOrbController : public BulletController {
    COMPONENT(FrozenOrbController, BulletController)
  public:
    // Sent with an easing of its own it arrives without a burst.
    void SetUpMove(Ease easing) override {
        if (GetState() != State::move) bursts = easing == Ease::Linear;
        BulletController::SetUpMove(bursts ? Ease::OutCubic : easing);
    }

  protected:
    void OnDestination() override {
        if (bursts) ShotFrozenRay();
        SelfDestruction();
    }

  private:
    void ShotFrozenRay() {
        AudioManager::PlaySound(sfxBurst);
        const float first =
            isWheel ? 0 : Compass().Angle() + dDegree * static_cast<float>(numFrozenRay - 1) / 2;
        for (int i = 0; i < numFrozenRay; ++i) {
            BulletController& ray = MakePiece(*this, bulletInfo, frozenRayPrefab,
                                              first - dDegree * static_cast<float>(i), rangeShot);
            ray.speed = speedOfFrozenRay;
            ray.SetUpMove();
        }
    }

    TemplateRef frozenRayPrefab;
    int numFrozenRay = 3;
    float dDegree = 30;    // from one to the next
    bool isWheel = false;  // counted from straight up; otherwise a fan around its own heading
    float speedOfFrozenRay = 7, rangeShot = beyondBattle;
    std::string sfxBurst = "frozenOrb";

    bool bursts = false;
};
DESCRIBE(FrozenOrbController) {
    AUTHORED(frozenRayPrefab, numFrozenRay, dDegree, isWheel, speedOfFrozenRay, rangeShot, sfxBurst);
}

}  // namespace game
