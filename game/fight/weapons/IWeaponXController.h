#pragma once
// A weapon that flies with a ship and shoots beside its own gun. Its guns are objects below it; each of their
// shots is as strong as a part of the ship's, and they rest while the ship is silenced.

#include "engine/scene/Component.h"
#include "game/fight/combat/PrefabNeedToCreateInPool.h"

namespace game {

class IGunController;
class IMountController;

class IWeaponXController : public Component {
    COMPONENT(IWeaponXController, Component)
  public:
    void OnCreated() override;

  protected:
    void InstallGuns(IMountController& ship, float percentDamage);
    void SetUpShotOfGuns();
    void SetUpHostGetPowerUp();  // the ship has become stronger, and so do they
    void Pause(bool on);

    template <class Call>
    void ForEachGun(Call&& call) {
        GetObject().template ForEachBelow<IGunController>(call);
    }

    Ref<IMountController> host;
    float percentDamageFromHost = 0;

  private:
    std::vector<PrefabNeedToCreateInPool> listPrefabNeedToCreateInPool;
};

}  // namespace game
