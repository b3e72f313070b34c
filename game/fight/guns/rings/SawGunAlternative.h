#pragma once
// Saws circle the ship, in one ring or several: it has to go where it hurts. Whom they touch is cut and
// slowed down for a moment. The faster the ship shoots, the faster they turn.

#include "game/fight/guns/rings/RingGun.h"

namespace game {

// One ring.
struct DOSawGunAlternativeElement {
    float damageRatio = 1;  // of the ship's damage, each time that a saw touches somebody
    int bulletCount = 1;
    float radius = 1.5f;
    float size = 1;          // times that of the template
    float bulletSpeed = 36;  // degrees, for each shot that the ship could have fired meanwhile
    FIELDS(DOSawGunAlternativeElement, damageRatio, bulletCount, radius, size, bulletSpeed)
};
struct DOSawGunAlternativeLevel {
    std::vector<DOSawGunAlternativeElement> listGunInLevel;
    FIELDS(DOSawGunAlternativeLevel, Key(listGunInLevel, "rings"))
};

class SawGunAlternative : public RingGun {
    COMPONENT(SawGunAlternative, RingGun)
  public:
    int TotalNormalLevel() const override { return static_cast<int>(listLevel.size()); }
    void SetUpStopShot() override;
    void PauseShot() override;
    void ResumeShot() override;
    void OnDisabled() override;

  protected:
    Routine Shoot() override;
    void SetUpGunLevel() override;
    Routine SetUpSuperLevel() override;
    void PlaceRings() override;

  private:
    void Show(bool on);

    std::vector<DOSawGunAlternativeLevel> listLevel;
    DOSawGunAlternativeLevel superLevel;
    bool hasSuperSaws = false;
};

}  // namespace game
