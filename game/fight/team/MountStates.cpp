#include "game/fight/team/MountStates.h"

#include "game/core/AudioManager.h"
#include "game/fight/run/CheckLogicGamePlay.h"
#include "game/fight/run/GamePlayManager.h"
#include "game/fight/team/IMountController.h"
#include "game/fight/team/MountGuns.h"
#include "game/fight/team/PlayerManager.h"
#include "game/player/save/ships/MountDetail.h"

namespace game {

DESCRIBE(MountStates) {}
DESCRIBE(WeaponTemporaryController) {}

namespace {

using Durations = TimeDurationOfMountState;
struct WeaponRow {
    MountAura aura;
    float percentDamage;  // of the ship's own gun
    float Durations::* basicTime;
    const char* sound = nullptr;
};
const std::map<TemporaryWeapon, WeaponRow> weaponRows{
    {TemporaryWeapon::ThunderBall, {MountAura::Blue, 291, &Durations::basicTimeUseThunderBall}},
    {TemporaryWeapon::IceBall, {MountAura::Blue, 78, &Durations::basicTimeUseIceBall}},
    {TemporaryWeapon::IcePierce, {MountAura::Blue, 36, &Durations::basicTimeUseIcePierce}},
    {TemporaryWeapon::HomingLeaf, {MountAura::Green, 53, &Durations::basicTimeUseHomingLeaf}},
    {TemporaryWeapon::Thorn, {MountAura::Purple, 50, &Durations::basicTimeUseThorn}},
    {TemporaryWeapon::FireStorm, {MountAura::Yellow, 62, &Durations::basicTimeUseFireStorm}},
    {TemporaryWeapon::SchoolFish, {MountAura::Yellow, 62, &Durations::basicTimeUseFireStorm}},
    {TemporaryWeapon::FireAir,
     {MountAura::Yellow, 100, &Durations::basicTimeUseFireAir, "usingPowerUpFireAir"}},
    {TemporaryWeapon::FlyingLeaf, {MountAura::Green, 75, &Durations::basicTimeUseFlyingLeaf}},
    {TemporaryWeapon::Shark, {MountAura::Blue, 100, &Durations::basicTimeUseFireAir, "usingPowerUpFireAir"}},
    {TemporaryWeapon::Tanuki, {MountAura::Green, 75, &Durations::basicTimeUseFlyingLeaf}}};

float Lengthened(float seconds, float percent) { return seconds + seconds * percent / 100; }

}  // namespace

IMountController& MountStates::Ship() const { return GetObject().Get<IMountController>(); }

void MountStates::UsePowerUp(PowerUpController::TypePowerUp type) {
    using Type = PowerUpController::TypePowerUp;
    using Weapon = TemporaryWeapon;
    static const std::map<Type, Weapon> weapons{{Type::ThunderBall, Weapon::ThunderBall},
                                                {Type::IceBall, Weapon::IceBall},
                                                {Type::IcePierce, Weapon::IcePierce},
                                                {Type::HomingLeaf, Weapon::HomingLeaf},
                                                {Type::Thorn, Weapon::Thorn},
                                                {Type::FireStorm, Weapon::FireStorm},
                                                {Type::FireAir, Weapon::FireAir},
                                                {Type::FlyingLeaf, Weapon::FlyingLeaf}};
    static const std::map<MountType, Weapon> ofShips{
        {MountType::Tamblet_00, Weapon::FireStorm},  {MountType::Tamblet_01, Weapon::Shark},
        {MountType::Tamblet_02, Weapon::IcePierce},  {MountType::Tamblet_03, Weapon::HomingLeaf},
        {MountType::Tamblet_04, Weapon::SchoolFish}, {MountType::Tamblet_05, Weapon::Tanuki},
        {MountType::Tamblet_06, Weapon::IceBall},    {MountType::Tamblet_07, Weapon::ThunderBall},
        {MountType::Tamblet_08, Weapon::FireAir},    {MountType::Tamblet_09, Weapon::Thorn},
        {MountType::Ship_Bluetooth, Weapon::Shark},  {MountType::TambletLegendary_06, Weapon::FlyingLeaf}};

    if (type == Type::DualGun) return DoubleGun(Ship().Team().timeDurationOfState.basicTimeUseDualGun);
    if (type == Type::DoubleScore) return UseDoubleScore();
    if (type == Type::SuperShot) {
        const auto own = ofShips.find(Ship().mountDetail->mountType);
        if (own != ofShips.end()) UseWeapon(own->second);
    } else if (const auto lent = weapons.find(type); lent != weapons.end()) {
        UseWeapon(lent->second);
    }
}

// ---- auras

AuraController* MountStates::Aura(MountAura aura) {
    Ref<AuraController>& made = auras[static_cast<size_t>(aura)];
    const AuraInfo* info = Ship().Team().AuraOf(aura);
    if (!made && info && info->auraPrefab) {
        Object& object = info->auraPrefab->Create(&GetObject());
        object.SetLocalPosition(info->positionLocal);
        made = &object.Get<AuraController>();
    }
    return made.Get();
}

void MountStates::ShowAttackAura(std::optional<MountAura> aura) {
    if (attackAura) attackAura->Hide();
    attackAura = aura ? Aura(*aura) : nullptr;
    if (attackAura) attackAura->SetVisible();
}

// ---- dual gun and lent weapons

void MountStates::StopOther() { RaiseOnce(Ship().myCallbackManager.onStopUseOtherTempoGun); }

void MountStates::DoubleGun(float seconds) {
    IMountController& ship = Ship();
    if (!ship.isInstalled || !CheckLogicGamePlay::CheckCanGetItemPowerUpAttack(ship)) return;
    const bool runs = dualGun > 0;
    dualGun = std::max(dualGun, Lengthened(seconds, ship.parameterBonus->percentTimeUseAtkPowerUpBonus));
    if (runs) return;
    StopOther();
    ShowAttackAura(MountAura::Yellow);
    ship.myCallbackManager.onStopUseOtherTempoGun.Add(this, [this] { EndDualGun(); });
    ship.guns->SetDual(true);
    ship.myCallbackManager.onBeginUseDualGun();
}

void MountStates::EndDualGun() {
    if (dualGun <= 0) return;
    dualGun = 0;
    ShowAttackAura({});
    Ship().guns->SetDual(false);
    Ship().myCallbackManager.onFinishUseDualGun();
}

void MountStates::UseWeapon(TemporaryWeapon kind) {
    IMountController& ship = Ship();
    if (!ship.isInstalled || !CheckLogicGamePlay::CheckCanGetItemPowerUpAttack(ship)) return;
    WeaponTemporaryController* weapon = ship.Team().Weapon(kind);
    if (!weapon) return;
    const WeaponRow& row = weaponRows.at(kind);
    if (!weapon->IsActive()) {
        StopOther();
        ShowAttackAura(row.aura);
        ship.myCallbackManager.onStopUseOtherTempoGun.Add(this, [weapon = Ref(weapon)] {
            if (weapon) weapon->SetUpStopShot();
        });
    }
    float percentDamage = row.percentDamage;
    float seconds = Lengthened(ship.Team().timeDurationOfState.*row.basicTime,
                               ship.parameterBonus->percentTimeUseAtkPowerUpBonus);
    if (kind == TemporaryWeapon::FireStorm && GamePlayManager::Plays(GamePlayMode::Tutorial)) {
        percentDamage = 46.5f;
        seconds = 10;
    }
    weapon->Install(ship, percentDamage, seconds, [self = Ref(this), aura = attackAura] {
        if (self && self->attackAura == aura) self->ShowAttackAura({});
    });
    if (row.sound) AudioManager::PlaySound(row.sound);
    weapon->SetUpShot();
}

// ---- double score

void MountStates::UseDoubleScore() {
    IMountController& ship = Ship();
    if (!ship.isInstalled) return;
    const bool runs = doubleScore > 0;
    doubleScore = Lengthened(ship.Team().timeDurationOfState.basicTimeUseDoubleScore,
                             ship.parameterBonus->percentTimeUseDoubleScoreBonus);
    if (runs) return;
    if (AuraController* aura = Aura(MountAura::DoubleScore)) aura->SetVisible();
}

// ---- slowed shots

void MountStates::ShootSlowly() {
    IMountController& ship = Ship();
    const bool runs = slowShot > 0;
    slowShot = ship.Team().timeDurationOfState.timeShotSlowly;
    if (runs || slowShot <= 0) return;
    if (AuraController* aura = Aura(MountAura::ShotSlowly)) aura->SetVisible();
    ship.guns->SetSlow(true);
    ship.myCallbackManager.onBeginShotSlowly();
}

void MountStates::StopShootingSlowly() {
    if (slowShot <= 0) return;
    slowShot = 0;
    if (AuraController* aura = Aura(MountAura::ShotSlowly)) aura->Hide();
    Ship().guns->SetSlow(false);
    Ship().myCallbackManager.onFinishShotSlowly();
}

// ---- time

static bool TimeIsUp(float& left) {
    if (left <= FrameTime::step) return left > 0;
    left -= FrameTime::step;
    return false;
}

void MountStates::OnStep() {
    if (TimeIsUp(dualGun)) StopOther();
    if (TimeIsUp(slowShot)) StopShootingSlowly();
    if (TimeIsUp(doubleScore)) {
        doubleScore = 0;
        if (AuraController* aura = Aura(MountAura::DoubleScore)) aura->Hide();
    }
}

void MountStates::EndAll() {
    StopOther();
    EndDualGun();
    StopShootingSlowly();
    doubleScore = 0;
    ShowAttackAura({});
    for (const auto& aura : auras)
        if (aura) aura->SetDisable();
}

}  // namespace game
