#pragma once
// A pet that flies beside its ship, at one of the two slots that the ship has for it, and fires a gun of its
// own. The team makes pets, gives them to the ship whose turn it is and tells them when to take off.

#include <memory>

#include "game/team/CharactorParameterBonus.h"
#include "game/team/ICharacterController.h"

namespace game {

class IGunController;
class IMountController;
struct PetDetail;

class IPetController : public ICharacterController {
    COMPONENT(IPetController, ICharacterController)
  public:
    Ref<IMountController> host;
    std::shared_ptr<PetDetail> petDetail;
    const std::shared_ptr<CharactorParameterBonus> parameterBonus =
        std::make_shared<CharactorParameterBonus>();

    void Install(std::shared_ptr<PetDetail> detail, IMountController& ofShip);
    virtual void InstallAgainForNewMountInterChange(IMountController& ofShip);
    virtual void InstallGun();
    void SetUpFollow(Object& slot) { objFollow = &slot; }
    Object* Slot() const { return objFollow.Get(); }
    bool canFollow = true;  // otherwise something else moves it
    void JumpToSlot();      // it appears there with its ship
    virtual void SetUpFly();
    virtual void SetUpSilent();
    virtual void SetUpFinishSilent();
    virtual void HideAndWaitToRevive();
    virtual void GetItemLevelUp() {}

    void OnFrame() override;

  protected:
    IGunController* Gun() const;

    float speedFollow = 20;
    Ref<Object> objFollow;
};

}  // namespace game
