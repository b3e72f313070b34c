#pragma once
// Doesn't shoot: at each level it has more staffs around the ship, which thrust by themselves.

#include "game/guns/base/IGunController.h"
#include "game/guns/staff/StaffBullet.h"

namespace game {

struct DOStaffGunLevel {
    float damageRatio = 1;  // of each staff while it thrusts, times the ship's own strength
    int bulletCount = 1;
    float radius = 1;
    DOStaffSetting staffSetting;
    FIELDS(DOStaffGunLevel, damageRatio, bulletCount, radius, staffSetting)
};

class StaffGun : public IGunController {
    COMPONENT(StaffGun, IGunController)
  public:
    int TotalNormalLevel() const override { return static_cast<int>(listLevel.size()); }
    void IncreaseLevel() override;  // the last one stays
    void SetUpDualGun(bool on) override;  // twice as many staffs
    bool IsMovingForward() const { return isMovingForward; }

    void OnFrame() override;
    void OnEnabled() override { lastPosition = Position(); }
    void OnDisabled() override;

  protected:
    Routine Shoot() override;
    void SetUpGunLevel() override { hasCreatedBullets = false; }

  private:
    void DestroyAllBullets();
    void PlaceRing();

    TemplateRef prefabBullet;
    std::vector<DOStaffGunLevel> listLevel;

    std::vector<Spawned<StaffBullet>> listBullet;
    bool hasCreatedBullets = false;  // of this level
    bool isDual = false;
    bool isMovingForward = false;
    Vec2 lastPosition;
};

}  // namespace game
