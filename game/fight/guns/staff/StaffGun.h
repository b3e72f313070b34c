#pragma once
// Doesn't shoot: at each level it has more staffs around the ship, which thrust by themselves.

#include "game/fight/guns/rings/RingGun.h"
#include "game/fight/guns/staff/StaffBullet.h"

namespace game {

struct DOStaffGunLevel {
    float damageRatio = 1;  // of each staff while it thrusts, times the ship's own strength
    int bulletCount = 1;
    float radius = 1;
    DOStaffSetting staffSetting;
    FIELDS(DOStaffGunLevel, damageRatio, bulletCount, radius, staffSetting)
};

class StaffGun : public RingGun {
    COMPONENT(StaffGun, RingGun)
  public:
    int TotalNormalLevel() const override { return static_cast<int>(listLevel.size()); }
    bool HasSuperLevel() const override { return false; }
    void IncreaseLevel() override;  // the last one stays
    bool IsMovingForward() const { return isMovingForward; }

    void SetInfoAgain() override;  // the last ring hears of it; those before give way to another soon

    void OnFrame() override;
    void OnEnabled() override { lastPosition = Position(); }

  protected:
    void PlaceRings() override;

  private:
    IBulletInfo ShotOfStaffs();

    std::vector<DOStaffGunLevel> listLevel;

    bool isMovingForward = false;
    Vec2 lastPosition;
};

}  // namespace game
