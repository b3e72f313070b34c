#pragma once
// The gun of a ship. Each of its levels is a volley: which shots leave at once, from where and which way. The
// emitters below it are the kinds of shots that it has. A volley has one strength, which its shots share by
// their weights, so that a gun looks as its designer likes and still hurts as much as its level says.

#include "game/guns/particles/BaseNewGunController.h"

namespace game {

class VolleyGunController : public BaseNewGunController {
    COMPONENT(VolleyGunController, BaseNewGunController)
  public:
    int TotalNormalLevel() const override { return static_cast<int>(levels.size()); }
    void SetUpDualGun(bool on) override { isDual = on; }
    const IBulletInfo& GetBulletInFoByIndex(int kind) const override {
        return shotOfKind[static_cast<size_t>(kind)];
    }

  protected:
    void SetUpGunLevel() override { SetInfoAgain(); }
    float SetUpSuperLevel() override;
    Routine CoroutineShotWithGun() override { return GunParticleController::Shoot(); }
    void Fire() override;
    float SecondsBetweenShots() const override;
    void SetBulletInfo() override;
    void RefreshCurrentBullet() override;

  private:
    struct Shot {
        Vec2 at;          // of the gun
        float angle = 0;  // degrees from straight on
        int kind = 0;     // the emitter that it comes from
        bool mirrored = false;
        FIELDS(Shot, at, angle, kind, mirrored)
    };
    struct Volley {
        float power = 1;  // of all its shots, times the attack power of the ship
        std::vector<Shot> shots;
        FIELDS(Volley, power, shots)
    };
    const Volley& Present() const;
    float WeightOf(const Shot& shot) const;

    std::vector<Volley> levels;
    Volley superVolley;
    float secondsOfSuperLevel = 8;
    std::vector<float> weights;  // of each kind; 1 for those that are not written
    float volleysPerSecond = 0;  // its own rhythm; the slower, the stronger each of them. 0: the ship's
    float dualGap = 0.2f;        // between the two shots that a dual gun has in place of each
    bool isDual = false;
    std::vector<IBulletInfo> shotOfKind;
};

}  // namespace game
