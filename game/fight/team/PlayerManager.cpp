/*
 * Builds the player's side and hands it over to the run. Install makes the lent weapons, copies
 * the formation from the run's plan and lets the squad build its ships through CreateMount, which
 * gives them skills and pets as far as the run's rules allow. TakeField then names one of them the
 * ship in play and makes its pets the current ones. InstallGuns, LevelUpPets and SayGoodbye work
 * on what it set, so it has to come before them. The rest looks up auras and weapons, swings the
 * shared angle and shows notices.
 */
#include "game/fight/team/PlayerManager.h"

#include "engine/draw/Sprite.h"
#include "game/catalogue/Terms.h"
#include "game/catalogue/items/ItemInfo.h"
#include "game/catalogue/modes/GamePlayModeInfo.h"
#include "game/catalogue/pets/IPetInfo.h"
#include "game/catalogue/ships/IMountInfo.h"
#include "game/fight/combat/BattleArea.h"
#include "game/fight/combat/effects/EffectManager.h"
#include "game/fight/pets/IPetController.h"
#include "game/fight/run/GamePlayManager.h"
#include "game/fight/team/IMountController.h"
#include "game/fight/team/MountGuns.h"
#include "game/fight/team/SquadController.h"
#include "game/fight/team/TeamBonuses.h"
#include "game/fight/team/skills/UtilitiesForHost.h"
#include "game/fight/weapons/WeaponXController.h"
#include "game/player/save/inventory/InventoryData.h"
#include "game/player/save/pets/PetDetail.h"
#include "game/player/save/ships/MountDetail.h"

namespace game {

DESCRIBE(PlayerManager) {
    AUTHORED(startPos, timeDurationOfState, squad, auras, lentWeapons, sideWeapons, wornWeapon, notiOverclock,
             overclockOffset, notiFarewell);
}

static GamePlayManager& Run() { return *GamePlayManager::Current(); }

void PlayerManager::OnCreated() {
    Run().playerManager = this;
    // The lower one wins: a start of -7 stays when the area ends at -5, as -6 is higher, and
    // becomes -10 when it ends at -9.
    startPos.y = std::min(startPos.y, BattleArea().min.y - 1);  // long screens show more
}

// ---- who flies

Routine PlayerManager::Install() { return isInstalled ? Routine() : StartRoutine(DoInstall()); }

Routine PlayerManager::DoInstall() {
    for (const LentWeapon& lent : lentWeapons) {
        Object& made = lent.prefab->Create(&GetObject());
        made.SetLocalPosition(lent.localPos);
        weapons[lent.weapon] = &made.Get<WeaponTemporaryController>();
    }
    // The squad reads the formation in its Install and puts the first ship into play there. So the
    // plan is copied before it, and the guns, which need that ship, come after.
    formation = Run().plan.formation;
    squad->Install();
    if (Run().Rules().canAttack && Run().Ship()) {
        InstallGuns(true);
        Run().Ship()->InstallActiveSkill();
    }
    TeamBonuses::Install(*this);
    // Until this is set, SetUpIntro does nothing; from then on Install gives an empty routine.
    isInstalled = true;
    co_await NextFrame();
}

// Throws for a ship without a prefab for its level of evolution, before anything is made.
IMountController& PlayerManager::CreateMount(const SquadData& who, Installing install) {
    const IMountInfo* info = DOListShip::GetMountInfo(who.mountDetail->mountType);
    const ModelInfo* model = info ? info->Model(who.mountDetail->levelEvolution) : nullptr;
    if (!model || !model->prefab)
        throw std::runtime_error("there is no ship " + NameOf(who.mountDetail->mountType));
    auto& ship = model->Create(&GetObject(), startPos).Get<IMountController>();
    (ship.*install)(who.mountDetail);
    if (Run().Rules().canAttack) {
        ship.InstallSkills(who.equipment);
        ShowWeapon(ship);
    }
    if (Run().Rules().canSummonMyPets) {
        AddPet(who.leftPet, ship, ship.slotPetOnLeft);
        AddPet(who.rightPet, ship, ship.slotPetOnRight);
    }
    // TakeField switches the pets on again but not the ship, so whoever calls it sees to that.
    ship.GetObject().SetActive(false);
    return ship;
}

// A missing pet, prefab or slot just leaves the place empty, unlike a missing ship.
void PlayerManager::AddPet(const SquadData::Pet& pet, IMountController& ship, const Ref<Object>& slot) {
    if (!pet.model || !pet.model->prefab || !slot) return;
    auto& made = pet.model->Create(&GetObject(), slot->Position()).Get<IPetController>();
    Join(made, pet.detail, ship, *slot);
    made.GetObject().SetActive(false);
}

void PlayerManager::Join(IPetController& pet, std::shared_ptr<PetDetail> detail, IMountController& ship,
                         Object& slot) {
    pet.Install(std::move(detail), ship);
    pet.SetUpFollow(slot);
    // TakeField takes the pets from this list, so a pet has to be in it to come into play with its
    // ship.
    ship.myPets.push_back(&pet);
    // What the pet does for the ship is given here; its own skills follow when it comes into play.
    if (Run().Rules().canAttack) UtilitiesForHost::InstallPassiveSkillsForShip(pet);
}

// Needs a ship in play and a first place in the formation. Both pets must already have a detail,
// since their type is read from it.
void PlayerManager::AddPetInTutorial(IPetController& left, IPetController& right) {
    using Skill = PassiveSkillType;
    constexpr int level = 30, evolutionOnLeft = 1, evolutionOnRight = 5;
    IMountController& ship = *Run().Ship();
    petControllers.clear();
    const auto bring = [&](IPetController& pet, SquadData::Pet& place, int evolution, Object& slot) {
        // The new detail goes to the formation as well as to the pet. The formation gets it even
        // where the rules let no pets come along.
        auto detail = place.detail = std::make_shared<PetDetail>();
        detail->petType = pet.petDetail->petType;  // it is as strong as any of its kind
        detail->level = level;
        detail->levelEvolution = evolution;
        for (const Skill skill : {Skill::SwiftHands, Skill::GreatAmmunition, Skill::Sharpshooter,
                                  Skill::SteadyAim, Skill::CloseCombat})
            detail->AddNewPassiveSkill(skill);
        if (!Run().Rules().canSummonMyPets) return;
        pet.GetObject().SetParent(GetObject());
        pet.GetObject().SetAngle(0);
        // The ship in play stays the same, so TakeField isn't called; its steps for a pet are done
        // here instead.
        pet.GetObject().SetActive(true);
        Join(pet, std::move(detail), ship, slot);
        if (Run().Rules().canAttack) UtilitiesForHost::InstallPassiveSkills(pet);
        pet.JumpToSlot();
        petControllers.push_back(&pet);
    };
    bring(left, formation[0].leftPet, evolutionOnLeft, *ship.slotPetOnLeft);
    bring(right, formation[0].rightPet, evolutionOnRight, *ship.slotPetOnRight);
}

void PlayerManager::TakeField(IMountController& ship) {
    Run().ship = &ship;
    Run().shipBonus = ship.parameterBonus;
    // Off before on: when the same ship comes back, its pets are in the old list and the new one,
    // and must end up switched on.
    for (const auto& pet : petControllers) pet->GetObject().SetActive(false);
    petControllers = ship.myPets;
    for (const auto& pet : petControllers) {
        pet->GetObject().SetActive(true);
        pet->InstallAgainForNewMountInterChange(ship);
        if (Run().Rules().canAttack) UtilitiesForHost::InstallPassiveSkills(*pet);
        pet->JumpToSlot();
    }
}

// Pets go home with a lost ship: they float away, and one of them says so.
void PlayerManager::SayGoodbye() const {
    const char* words = "Run/PetsLeave";
    for (const auto& pet : petControllers) {
        const IPetInfo* info = pet->petDetail ? pet->petDetail->Info() : nullptr;
        const ModelInfo* model = info ? info->Model(pet->petDetail->levelEvolution) : nullptr;
        if (!model || !pet->IsActive()) continue;
        // The words go to the first pet that really leaves, and exchange blanks them for the next.
        // One skipped above doesn't use them up.
        const EffectController* leaving =
            EffectManager::CreateNotice(notiFarewell, pet->Position(), {std::exchange(words, "")});
        if (leaving) leaving->GetObject().FindBelow<Sprite>()->picture = model->modelSprite;
    }
}

void PlayerManager::InstallGuns(bool increaseGunLevel) {
    IMountController& ship = *Run().Ship();
    ship.InstallGun(increaseGunLevel);
    // All pets have the ship's bonus before the first of their guns is installed.
    for (const auto& pet : petControllers) pet->parameterBonus->Add(ship.petParameterBonus);
    for (const auto& pet : petControllers) pet->InstallGun();
}

void PlayerManager::LevelUpPets() {
    for (const auto& pet : petControllers) pet->GetItemLevelUp();
}

Event<float>& PlayerManager::AsyncCompass() {
    // The first who asks starts it. A second routine on the same event would send two angles in
    // each step.
    if (!compass) compass = StartRoutine(SwingCompass());
    return onUpdateAsyncCompass;
}

Routine PlayerManager::SwingCompass() {
    constexpr int mostToOneSide = 15;
    for (int angle = 0, step = 1;;) {
        co_await NextStep();
        angle += step;
        onUpdateAsyncCompass(static_cast<float>(angle));
        // The turn comes after the angle is sent, so 15 goes out once and 14 follows. Steps of one
        // from 0 hit 15 exactly; a step that jumped over it would never turn. From 0 to 15, down
        // to -15 and back to 0 takes 60 steps.
        if (std::abs(angle) == mostToOneSide) step = -step;
    }
}

// ---- in the fight

void PlayerManager::SetUpIntro(std::function<void()> onFinished) {
    // Without an installed ship onFinished is dropped and never called.
    if (isInstalled && Run().Ship()) Run().Ship()->SetUpIntro(std::move(onFinished));
}

Object* PlayerManager::GetMount() const {
    const IMountController* ship = Run().Ship();
    // A ship that is switched off counts as none, even while Run() still holds it.
    return ship && ship->IsActive() ? &ship->GetObject() : nullptr;
}

const AuraInfo* PlayerManager::AuraOf(MountAura aura) const {
    const auto found = std::ranges::find(auras, aura, &AuraInfo::aura);
    return found == auras.end() ? nullptr : &*found;
}

WeaponTemporaryController* PlayerManager::Weapon(TemporaryWeapon weapon) const {
    const auto found = weapons.find(weapon);
    return found == weapons.end() ? nullptr : found->second.Get();
}

void PlayerManager::AddSideWeapon(IMountController& ship, const EquipmentItemStatData& stat) const {
    const auto found = std::ranges::find(sideWeapons, stat.id, &SideWeapon::stat);
    if (found == sideWeapons.end()) return;
    bool isWorn = false;
    // Weapons are compared by the name of the prefab's original, so a made one has to keep it.
    // When two pieces have the same stat, the second finds the weapon of the first and its value
    // isn't used.
    ship.GetObject().ForEachBelow<WeaponXController>(
        [&](WeaponXController& worn) { isWorn |= worn.GetObject().name == found->prefab->Original().name; });
    if (isWorn) return;
    Object& weapon = found->prefab->Create(&ship.GetObject());
    weapon.SetLocalPosition(found->localPos);
    weapon.Get<WeaponXController>().InitFirst(ship, stat.value);
}

// One that doesn't shoot by itself hovers there all the same.
void PlayerManager::ShowWeapon(IMountController& ship) const {
    const auto worn = Inventory().GetEquipmentData(ship.mountDetail->weaponId);
    const ItemInfo* info = worn ? DOListItem::GetItemInfo(worn->infoId) : nullptr;
    // Stats with a side weapon are left out here, as AddSideWeapon is what makes those.
    if (!info || !wornWeapon || std::ranges::count(sideWeapons, worn->primaryStat.id, &SideWeapon::stat))
        return;
    Object& shown = wornWeapon->Create(&ship.GetObject());
    shown.SetLocalPosition(sideWeapons.front().localPos);
    shown.FindBelow<Sprite>()->picture = info->icon;
}

void PlayerManager::ShowOverclock(Vec2 at) const {
    EffectManager::CreateNotice(notiOverclock, at + overclockOffset, {"Run/FullPower"});
}

}  // namespace game
