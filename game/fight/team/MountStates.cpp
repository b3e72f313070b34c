/*
 * Starts, prolongs and ends the effects that a ship has for a limited time. UsePowerUp chooses
 * between dual gun, double score and a lent weapon; the ship's guns or the team's weapons then do
 * the firing. Dual gun, double score and slowed shots are countdowns that OnStep runs down, while
 * a lent weapon is given its seconds and reports its own end. The stronger guns exclude each other
 * through onStopUseOtherTempoGun: whoever starts raises it first and only then adds its own way to
 * stop.
 */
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

using Times = TimeDurationOfMountState;
using Gun = TemporaryWeapon;
using Item = PowerUpController::TypePowerUp;
struct WeaponRow {
    Gun weapon;
    std::optional<Item> powerUp;     // that lends it to any ship
    std::vector<MountType> ofShips;  // whose own it is: a super shot lends it to them
    MountAura aura;
    float percentDamage;  // of the ship's own gun
    float Times::* basicTime;
    const char* sound = nullptr;
};
using enum MountAura;
using enum MountType;
constexpr auto jet = "usingPowerUpFireAir";
// UseWeapon takes the row of a kind without checking that there is one, so a new kind of weapon
// needs a row here. Rows without a power-up can be reached only by a super shot, and they borrow
// the duration of another weapon.
const WeaponRow weaponRows[] = {
    {Gun::ThunderBall, Item::ThunderBall, {Tamblet_07}, Blue, 291, &Times::basicTimeUseThunderBall},
    {Gun::IceBall, Item::IceBall, {Tamblet_06}, Blue, 78, &Times::basicTimeUseIceBall},
    {Gun::IcePierce, Item::IcePierce, {Tamblet_02}, Blue, 36, &Times::basicTimeUseIcePierce},
    {Gun::HomingLeaf, Item::HomingLeaf, {Tamblet_03}, Green, 53, &Times::basicTimeUseHomingLeaf},
    {Gun::Thorn, Item::Thorn, {Tamblet_09}, Purple, 50, &Times::basicTimeUseThorn},
    {Gun::FireStorm, Item::FireStorm, {Tamblet_00}, Yellow, 62, &Times::basicTimeUseFireStorm},
    {Gun::FireAir, Item::FireAir, {Tamblet_08}, Yellow, 100, &Times::basicTimeUseFireAir, jet},
    {Gun::FlyingLeaf, Item::FlyingLeaf, {TambletLegendary_06}, Green, 75, &Times::basicTimeUseFlyingLeaf},
    {Gun::SchoolFish, {}, {Tamblet_04}, Yellow, 62, &Times::basicTimeUseFireStorm},
    {Gun::Shark, {}, {Tamblet_01, Ship_Bluetooth}, Blue, 100, &Times::basicTimeUseFireAir, jet},
    {Gun::Tanuki, {}, {Tamblet_05}, Green, 75, &Times::basicTimeUseFlyingLeaf}};

// 8 seconds and 25 percent give 10.
float Lengthened(float seconds, float percent) { return seconds + seconds * percent / 100; }

}  // namespace

IMountController& MountStates::Ship() const { return GetObject().Get<IMountController>(); }

void MountStates::UsePowerUp(Item type) {
    if (type == Item::DualGun) return DoubleGun(Ship().Team().timeDurationOfState.basicTimeUseDualGun);
    if (type == Item::DoubleScore) return UseDoubleScore();
    const MountType ship = Ship().mountDetail->mountType;
    // A super shot goes by the type of the ship, so Tamblet_01 gets the Shark; any other type goes
    // by the power-up, which an empty one doesn't match. If no row fits, nothing happens.
    for (const WeaponRow& row : weaponRows)
        if (type == Item::SuperShot ? std::ranges::count(row.ofShips, ship) > 0 : row.powerUp == type)
            return UseWeapon(row.weapon);
}

// ---- auras

AuraController* MountStates::Aura(MountAura aura) {
    // The value of the aura is the index, so a new MountAura needs a larger array. The result is
    // null when the team has no template for it, and callers have to check.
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
    // The old one is hidden first, because the new one may be the same object.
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
    // Keeps the longer time: with 8 seconds left, an item worth 6 changes nothing, one worth 10
    // makes it 10.
    dualGun = std::max(dualGun, Lengthened(seconds, ship.parameterBonus->percentTimeUseAtkPowerUpBonus));
    if (runs) return;
    // Must come before this gun adds its own callback, or it would end itself, and before the aura
    // is shown, since whatever stops here hides its own.
    StopOther();
    ShowAttackAura(MountAura::Yellow);
    ship.myCallbackManager.onStopUseOtherTempoGun.Add(this, [this] { EndDualGun(); });
    ship.guns->SetDual(true);
    ship.myCallbackManager.onBeginUseDualGun();
}

void MountStates::EndDualGun() {
    // EndAll may get here when the event has already ended the dual gun; the finish callback must
    // not run twice.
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
    const WeaponRow& row = *std::ranges::find(weaponRows, kind, &WeaponRow::weapon);
    // A weapon that already fires is only installed again with new time. Raising the event here
    // would stop the very weapon that is being prolonged.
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
    // The tutorial has fixed values, so bonuses of the ship change neither strength nor time.
    if (kind == TemporaryWeapon::FireStorm && GamePlayManager::Plays(GamePlayMode::Tutorial)) {
        percentDamage = 46.5f;
        seconds = 10;
    }
    // By the time the weapon ends, the ship may be gone or another gun may show its aura; only the
    // aura that belonged to this weapon is hidden.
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
    // Set without comparing, unlike the dual gun: the full time begins again.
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
    // A time of 0 in the team's template turns slowing off. If it already runs, only the time is
    // renewed and the guns aren't told again.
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
    // Reports the end while some time is still left, because the methods that end an effect do
    // nothing at 0. With steps of 0.02, 0.05 goes to 0.03, then 0.01, then the end is reported. An
    // effect that doesn't run gives false.
    if (left <= FrameTime::step) return left > 0;
    left -= FrameTime::step;
    return false;
}

void MountStates::OnStep() {
    // Ends the dual gun by the callback that it added when it began, the same way as when a weapon
    // replaces it.
    if (TimeIsUp(dualGun)) StopOther();
    if (TimeIsUp(slowShot)) StopShootingSlowly();
    if (TimeIsUp(doubleScore)) {
        doubleScore = 0;
        if (AuraController* aura = Aura(MountAura::DoubleScore)) aura->Hide();
    }
}

void MountStates::EndAll() {
    // Also stops a lent weapon, which has no countdown here. The calls after it do nothing for
    // effects that are already over.
    StopOther();
    EndDualGun();
    StopShootingSlowly();
    doubleScore = 0;
    ShowAttackAura({});
    for (const auto& aura : auras)
        if (aura) aura->SetDisable();
}

}  // namespace game
