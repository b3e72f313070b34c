#pragma once
// The guns of a ship. One of them fires; what the ship takes makes all of them better, or gives another its
// turn.

#include <vector>

#include "engine/scene/Component.h"
#include "engine/scene/Template.h"
#include "game/catalogue/guns/GunValueDetail.h"

namespace game {

class IGunController;
class IMountController;

class MountGuns : public Component {
    COMPONENT(MountGuns, Component)
  public:
    IGunController* Active() const;
    const std::vector<Ref<IGunController>>& All() const { return listGunController; }
    const std::vector<TemplateRef>& Kinds() const { return listGunPrefab; }  // the first is its own
    int ActiveIndex() const;
    int ActiveLevel() const;  // from 1; 0 for a gun that has no levels

    void Install(const GunInfo& ofKind, bool increaseGunLevel);
    void InstallAgain();  // the ship has another level
    void ResetData();
    // Makes a gun that is none of them as strong as they are now, with the same element and bonuses.
    void Equip(IGunController& gun) const;
    // All that fights beside the ship is as strong as a part of it: so many percent of what a shot does now,
    // with the bonuses of the ship and what the place gives to its element. Nothing is added to that: their
    // guns have no bonuses of the ship, and what they hit doesn't count for those either.
    float PartOfDamage(float percent) const;
    // The active one again makes all of them better, another one takes over.
    void GetItemGun(int index);

    void SetUpShot();
    void SetUpStopShot();
    void Pause(bool on);
    void SetDual(bool on);
    void SetSlow(bool on);

    void OnCreated() override;

  private:
    IMountController& Ship() const;
    GunInfo InfoOf(const IGunController& gun) const;
    void TakeStrength(IGunController& gun) const;
    void ApplyStatusEffects(IGunController& gun) const;

    std::vector<TemplateRef> listGunPrefab;

    std::vector<Ref<IGunController>> listGunController;
    Ref<IGunController> active;
    GunInfo gunInfo;  // its own copy: it grows with this ship
};

}  // namespace game
