/*
 * Runs a pet that follows a slot near its ship and fires guns whose values come from the pet's
 * level and evolution. Install stores the pet's details and hooks it to the ship's callbacks,
 * which then hide, revive or end it. InstallGun comes after that: it shares the bonuses, aims the
 * gun and loads it through ArmAgain, which a level-up runs again. Flying and silence are kept
 * apart in currentState and isSilent, so that either can change first. isInstalled guards these
 * steps, and ResetData clears it.
 */
#include "game/fight/pets/IPetController.h"

#include "engine/contact/Collider.h"
#include "engine/draw/Trail.h"
#include "engine/scene/Pool.h"
#include "engine/scene/World.h"
#include "game/catalogue/pets/IPetInfo.h"
#include "game/core/Names.h"
#include "game/fight/combat/CreatePrefabInPoolFirst.h"
#include "game/fight/guns/bullets/BulletController.h"
#include "game/fight/guns/contact/ButtController.h"
#include "game/fight/guns/patterns/GunFallingBoomerangController.h"
#include "game/fight/team/AuraController.h"
#include "game/fight/team/IMountController.h"
#include "game/player/save/pets/PetDetail.h"

namespace game {

DESCRIBE(IPetController) {
    AUTHORED(speedFollow, aimsAhead, easingAtTakeOff, gunWithBigBullet, bigGunDamageMultiplier, animator);
}

// ---- its life with a ship

void IPetController::Install(std::shared_ptr<PetDetail> detail, IMountController& ofShip) {
    // A second call does nothing until ResetData has run.
    if (isInstalled) return;
    Know(std::move(detail));
    InstallAgainForNewMountInterChange(ofShip);
    CreatePrefabInPoolFirst(listPrefabNeedToCreateInPool, ofShip);  // it is switched off until its turn
}

void IPetController::Know(std::shared_ptr<PetDetail> detail) {
    petDetail = std::move(detail);
    const IPetInfo* info = petDetail ? petDetail->Info() : nullptr;
    // Without info the limit is 10; without any detail both levels start at 1.
    maxPowerUpCanCollect = info ? info->maxItemLevelUpCanCollect : 10;
    powerUpCollected = 0;
    currentLevel = petDetail ? petDetail->level : 1;
    currentLevelEvolution = petDetail ? petDetail->levelEvolution : 1;
}

void IPetController::InstallAgainForNewMountInterChange(IMountController& ofShip) {
    // Leaves the former ship first, or its end would still take this pet with it. The three
    // callbacks removed here match those added below, so a new one belongs in both places.
    if (host) {
        host->myCallbackManager.onHideAndWaitToRevive.Remove(this);
        host->myCallbackManager.onRevive.Remove(this);
        host->myCallbackManager.onDestroy.Remove(this);
    }
    ResetData();
    host = &ofShip;
    ofShip.myCallbackManager.onHideAndWaitToRevive.Add(this, [this] { HideAndWaitToRevive(); });
    ofShip.myCallbackManager.onRevive.Add(this, [this] { SetUpRevive(); });
    ofShip.myCallbackManager.onDestroy.Add(this, [this] { SelfDestruction(); });
    // Set after ResetData, which clears it.
    isInstalled = true;
}

void IPetController::ResetData() {
    Forget();
    for (IGunController* own : Guns())
        if (own) {
            own->RemoveAllBulletFromSaveList();
            own->ResetData();
        }
    StopRoutines();
    *parameterBonus = {};  // its skills are installed anew
    currentState = State::none;
    isSilent = false;
    silentGases = 0;
    canFollow = true;
    isInstalled = false;
}

void IPetController::SelfDestruction() {
    // Has to come before ResetData: once isInstalled is false, this call does nothing and the aura
    // and the animator's speed would stay as they are.
    SetUpFinishEffectStatusBerserk();
    ResetData();
    JumpToSlot();
    GetObject().SetActive(false);
}

void IPetController::JumpToSlot() {
    if (!objFollow) return;
    GetObject().JumpTo(objFollow->Position());
    GetObject().ForEachBelow<Trail>([](Trail& trail) { trail.Clear(); });  // or it would cross the whole sky
}

void IPetController::OnFrame() {
    if (!objFollow || !canFollow) return;
    // Limited to 1 so that a long frame can't carry the pet past its slot: a speed of 5 gives a
    // share of 0.1 in 0.02 s, but would give 2.5 in half a second.
    const float share = std::min(speedFollow * World::Current().time.delta, 1.0f);
    SetPosition(Lerp(Position(), objFollow->Position(), share));
}

// ---- its guns

IGunController* IPetController::Gun() const { return GetObject().FindBelow<IGunController>(); }

float IPetController::Damage() const {
    const IPetInfo* info = petDetail ? petDetail->Info() : nullptr;
    return info ? info->mainStat.GetValue(currentLevelEvolution, currentLevel) : 0;
}

// So that its first shots don't have to be made in the middle of a fight.
static void PreloadBullets(const IGunController& gun) {
    const auto* fires = dynamic_cast<const GunController*>(&gun);
    const TemplateRef bullet = fires ? fires->CurrentBulletPrefab() : TemplateRef();
    Pool& pool = Pool::Named(PoolName::bulletsOfPlayer);
    // Fills the pool only when it has none of this bullet; an attack speed of 2.5 makes 3.
    if (bullet && bullet->Find<BulletController>() && pool.Count(bullet) == 0)
        pool.FillNow(bullet, static_cast<size_t>(std::ceil(gun.Current(GunValue::attackSpeed))));
}

void IPetController::InstallGun() {
    if (!isInstalled) return;
    for (IGunController* own : Guns())
        if (own) {
            own->ResetData();
            // The gun gets the pointer, and ResetData empties the bonuses in place, so both go on
            // using the same object.
            own->parameterBonusFromHost = parameterBonus;
        }
    // Aims at a point aimsAhead above the ship and ends the range there. A gun 1 unit to the right
    // of the ship, with aimsAhead 8, looks along (-1, 8) and reaches about 8.06 units. Guns to the
    // left and right of the ship thus meet at the same point.
    if (IGunController* gun = Gun(); gun && aimsAhead > 0) {
        const Vec2 way = host->Position() + Vec2(0, aimsAhead) - gun->Position();
        gun->GetObject().SetAngle(AngleOf(way));
        gun->SetRangeShot(way.Length());
    }
    ArmAgain();
    // Follows ArmAgain, because the choice of bullet and the number to make depend on the loaded
    // level and attack speed.
    if (Gun()) PreloadBullets(*Gun());
}

void IPetController::ArmAgain() {
    if (IGunController* gun = Gun()) Load(*gun, 1);
    if (gunWithBigBullet) Load(*gunWithBigBullet, bigGunDamageMultiplier);
    Arm();
}

void IPetController::Load(IGunController& own, float damageMultiplier) {
    // Comes first, since the values of the pet are written over the gun's row below. Without info
    // or a row for this level, the gun keeps its own values.
    own.InstallAgain(this, currentLevel);
    GunLevelDetail* row = own.gunValueDetail.Row(currentLevel);
    if (const IPetInfo* info = petDetail ? petDetail->Info() : nullptr; info && row) {
        // The status effects stop at evolution 5, while Damage goes on with the full evolution.
        own.InitStatusEffectInfoAgain(std::min(currentLevelEvolution, 5), currentLevel);
        row->damage = Damage() * damageMultiplier;
        row->armorPierceDamage = info->mainStat.basicArmorPierceDamage;
        own.gunValueDetail.atkSpeed = info->mainStat.basicAtkSpeed;
    }
    // Called once the row is complete, so that the gun works with the new values.
    own.SetInfoAgain();
    own.ApplyAttackSpeedMultiplier();
}

void IPetController::GetItemLevelUp() {
    // Items beyond the limit are ignored: a pet of level 3 with a limit of 10 gets to level 13 at
    // most. The gain stays in currentLevel; petDetail isn't changed.
    if (!isInstalled || powerUpCollected >= maxPowerUpCanCollect) return;
    ++powerUpCollected;
    ++currentLevel;
    ArmAgain();
}

// ---- in the fight

void IPetController::SetUpFly() { TakeOff(easingAtTakeOff); }

void IPetController::TakeOff(Ease ofShots) {
    if (!isInstalled || currentState == State::fly) return;
    currentState = State::fly;
    // A pet whose easingAtTakeOff is Linear leaves the gun's own easing alone, on revival too. For
    // others, the revival sets the gun to Linear.
    if (auto* gun = dynamic_cast<GunController*>(Gun()); gun && easingAtTakeOff != Ease::Linear)
        gun->easing = ofShots;
    StartAttack();
    // Silence that began before the flight takes effect here: the shots are started and paused at
    // once, for ResumeAttack to take up later.
    if (isSilent) PauseAttack();
}

void IPetController::SetUpSilent() {
    if (!isInstalled || isSilent) return;
    isSilent = true;
    // On the ground only the flag is kept, and TakeOff heeds it.
    if (IsFlying()) PauseAttack();
}
void IPetController::SetUpFinishSilent() {
    if (!isInstalled || !isSilent) return;
    isSilent = false;
    if (IsFlying()) ResumeAttack();
}

void IPetController::HideAndWaitToRevive() {
    if (!isInstalled) return;
    // TakeOff refuses a pet that already flies, so without this it wouldn't start again on
    // revival.
    currentState = State::none;
    isSilent = false;
    StopRoutines();
    StopAttack();
    // SetUpRevive switches this on again.
    if (IGunController* gun = Gun()) gun->SetCanAddParameterBonus(false);
    canFollow = true;
    JumpToSlot();
    SetUpFinishEffectStatusBerserk();
}

void IPetController::SetUpRevive() {
    if (!isInstalled) return;
    if (IGunController* gun = Gun()) gun->SetCanAddParameterBonus(true);
    // Revival uses Linear in place of the easing that SetUpFly gives the shots.
    TakeOff(Ease::Linear);
    if (auto* boomerang = dynamic_cast<GunFallingBoomerangController*>(Gun())) boomerang->SetUpLoadBullet();
}

void IPetController::StartAttack() {
    if (IGunController* gun = Gun()) gun->SetUpShot();
}
void IPetController::PauseAttack() {
    if (IGunController* gun = Gun()) gun->PauseShot();
}
void IPetController::ResumeAttack() {
    if (IGunController* gun = Gun()) gun->ResumeShot();
}
void IPetController::StopAttack() {
    IGunController* gun = Gun();
    if (!gun) return;
    gun->SetUpStopShot();
    if (auto* ram = dynamic_cast<ButtController*>(gun)) ram->SetUpStopShotNow();  // it leaves with its ship
    gun->RemoveAllBulletFromSaveList();
}

void IPetController::OnContactEnter(Collider&, Collider& other) {
    static const Symbol silentGas = Tag::silentGas;
    if (other.Tag() != silentGas) return;
    // Counts the clouds that overlap the pet: with two of them, leaving one brings the count to 1
    // and the silence stays until the second is left. An immune ship's pet is counted as well, so
    // that entering and leaving stay in balance.
    ++silentGases;
    if (!host || !host->isImmune) SetUpSilent();
}
void IPetController::OnContactExit(Collider&, Collider& other) {
    static const Symbol silentGas = Tag::silentGas;
    // ResetData may have cleared the count while the pet was still inside a cloud; the check for
    // more than 0 keeps a late exit from taking it below zero.
    if (other.Tag() == silentGas && silentGases > 0 && --silentGases == 0) SetUpFinishSilent();
}

void IPetController::SetUpEffectStatusBerserk() {
    if (!isInstalled) return;
    if (animator) animator->speed = 2;
    if (auraBerserk) auraBerserk->SetVisible();
}
void IPetController::SetUpFinishEffectStatusBerserk() {
    // SelfDestruction and HideAndWaitToRevive call this whether or not the pet is berserk, so it
    // has to do no harm when nothing was begun.
    if (!isInstalled) return;
    if (animator) animator->speed = 1;
    if (auraBerserk) auraBerserk->Hide();
}

}  // namespace game
