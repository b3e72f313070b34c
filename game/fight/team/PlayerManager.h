#pragma once
// The player's side in a run: makes the ships of the formation with their pets and lent weapons, and has what
// all of them share. The squad beside it says whose turn it is.

#include <functional>
#include <map>
#include <memory>
#include <vector>

#include "engine/base/Event.h"
#include "game/fight/team/MountStates.h"
#include "game/fight/team/SquadData.h"

namespace game {

class IMountController;
class IPetController;
class PuppetController;
class SquadController;

class PlayerManager : public Component {
    COMPONENT(PlayerManager, Component)
  public:
    Vec2 startPos{0, -7};  // below the view
    TimeDurationOfMountState timeDurationOfState;
    Ref<SquadController> squad;

    std::vector<SquadData> formation;                 // who flies, as the run's plan says
    std::vector<Ref<IPetController>> petControllers;  // in play
    std::vector<Spawned<PuppetController>> listPuppet;

    Routine Install();
    void SetUpIntro(std::function<void()> onFinished);
    Object* GetMount() const;  // the ship in play; null while there is none

    // A ship with its pets, switched off, where ships begin.
    using Installing = void (IMountController::*)(std::shared_ptr<MountDetail>);
    IMountController& CreateMount(const SquadData& who, Installing install);
    void TakeField(IMountController& ship);   // from now on it is the one in play
    void InstallGuns(bool increaseGunLevel);  // of the ship in play and its pets
    void LevelUpPets();
    void SayGoodbye() const;  // they leave with the ship, which is still where it was lost
    // Two strong pets for a new player, who has none. They are in the scene already.
    void AddPetInTutorial(IPetController& left, IPetController& right);
    // An angle that swings between 15 degrees to both sides, one degree in each physics step. All who follow
    // it swing together.
    Event<float>& AsyncCompass();

    const AuraInfo* AuraOf(MountAura aura) const;
    WeaponTemporaryController* Weapon(TemporaryWeapon weapon) const;  // null for one that nobody has made
    // Of its equipment; once, however many pieces have it.
    void AddSideWeapon(IMountController& ship, const EquipmentItemStatData& stat) const;
    void ShowOverclock(Vec2 at) const;  // the guns can't get better than this

    void OnCreated() override;

  private:
    struct LentWeapon {
        TemporaryWeapon weapon = TemporaryWeapon::ThunderBall;
        TemplateRef prefab;
        Vec2 localPos;
        FIELDS(LentWeapon, weapon, prefab, localPos)
    };
    struct SideWeapon {
        EquipmentItemStatId stat{};
        TemplateRef prefab;
        Vec2 localPos;  // on the ship
        FIELDS(SideWeapon, stat, prefab, localPos)
    };
    Routine DoInstall();
    void AddPet(const SquadData::Pet& pet, IMountController& ship, const Ref<Object>& slot);
    static void Join(IPetController& pet, std::shared_ptr<PetDetail> detail, IMountController& ship,
                     Object& slot);
    void ShowWeapon(IMountController& ship) const;
    Routine SwingCompass();

    std::vector<AuraInfo> auras;
    std::vector<LentWeapon> lentWeapons;
    std::vector<SideWeapon> sideWeapons;
    TemplateRef wornWeapon;  // shows any other
    TemplateRef notiOverclock;
    Vec2 overclockOffset{0, 0.8f};
    TemplateRef notiFarewell;

    std::map<TemporaryWeapon, Ref<WeaponTemporaryController>> weapons;
    Event<float> onUpdateAsyncCompass;
    Routine compass;
    bool isInstalled = false;
};

}  // namespace game
