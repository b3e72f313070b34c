/*
 * Adds up the damage per second of the player's first ship and of the pets in the run. The ship is
 * judged from saved data by ShipPowerCalculator, while pets are judged by their live guns, or by
 * their plain stats when they have none. A gun's worth is its hits, raised by criticals, plus what
 * its status effects are worth.
 */
#include "game/fight/run/TeamPower.h"

#include <cmath>

#include "game/catalogue/modes/GamePlayModeInfo.h"
#include "game/catalogue/pets/IPetInfo.h"
#include "game/fight/guns/base/IGunController.h"
#include "game/fight/pets/IPetController.h"
#include "game/fight/run/GamePlayManager.h"
#include "game/fight/run/ShipPowerCalculator.h"
#include "game/fight/team/PlayerManager.h"
#include "game/player/save/pets/PetDetail.h"
#include "game/player/save/ships/MountData.h"

namespace game {

// What it is worth that an enemy moves slower, or not at all, for a second.
static float PowerOfStatus(const IGunController& gun, float shots) {
    const auto value = [&](GunValue what) { return gun.Current(what); };
    const auto chance = [&](GunValue what) { return gun.Current(what) / 100; };
    const bool slows = value(GunValue::timeSlow) > 0;
    const float slow = chance(GunValue::slowChance) * value(GunValue::timeSlow) *
                       value(GunValue::percentSpeedSlow) / 100 * 250;
    // On a gun that slows, only a slowed enemy can freeze, so the chances multiply: slow 50 and
    // freezing 20 give 0.1, against 0.2 on a gun without slow time.
    const float freeze = (slows ? chance(GunValue::slowChance) : 1) * chance(GunValue::freezingChance) *
                         value(GunValue::timeFreezing) * 350;
    const float burn = chance(GunValue::burnChance) * value(GunValue::percentDamageBonusWhenBurn) / 100 *
                       150 * value(GunValue::timeBurn);
    const float poison =
        chance(GunValue::poisonChance) * value(GunValue::damagePoison) * value(GunValue::timePoison) * 0.8f;
    const KnockBackInfo& knock = gun.gunValueDetail.knockBackInfo;
    const float knockBack = knock.knockBackChance / 100 * knock.knockBackRange * knock.timeKnockBack * 250;
    return shots * (slow + freeze + burn + poison + knockBack);
}

float TeamPower::Of(const IGunController& gun, int bulletsEachShot) {
    const float bullets = static_cast<float>(bulletsEachShot);
    // The average gain from criticals: a ratio of 50 and a chance of 20 give 1.5 * 0.2 = 0.3, so a
    // hit counts 1.3 times.
    const float critical =
        (1 + gun.CurrentCriticalDamageRatio() / 100) * gun.Estimated(GunValue::criticalChance) / 100;
    return PowerOfStatus(gun, gun.Current(GunValue::attackSpeed) * bullets) +
           gun.Estimated(GunValue::damage) * gun.Estimated(GunValue::attackSpeed) * bullets * (1 + critical);
}

float TeamPower::Of(const IPetController& pet) {
    const IPetInfo* info = pet.petDetail ? DOListPet::GetPetInfo(pet.petDetail->petType) : nullptr;
    if (!info) return 0;
    const PetStat& stat = info->mainStat;
    // The bullet count is rounded to a whole number, and the result is divided by
    // controlDifficulty: at 2, the gun counts half.
    if (const auto* gun = pet.GetObject().FindBelow<IGunController>())
        return Of(*gun, static_cast<int>(std::nearbyint(stat.numerOfBulletEachShot))) /
               info->controlDifficulty;
    // It fights in another way.
    return stat.basicAtkSpeed * stat.numerOfBulletEachShot *
           stat.GetValue(pet.petDetail->levelEvolution, pet.petDetail->level);
}

float TeamPower::Total(const GamePlayManager& run) {
    // Rules that set a fixed power replace the whole estimate.
    if (run.Rules().teamPower) return *run.Rules().teamPower;
    float total = 0;
    // Only the first ship of the formation counts; an empty formation adds nothing.
    if (const auto& formation = run.plan.formation; !formation.empty())
        total = ShipPowerCalculator(formation[0], Ships()).CalculatorAllDamage();
    // Without a player manager the total is the ship alone, and empty pet slots are skipped.
    if (run.playerManager)
        for (const auto& pet : run.playerManager->petControllers)
            if (pet) total += Of(*pet);
    return total;
}

}  // namespace game
