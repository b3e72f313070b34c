/*
 * Hands what was picked up to the ship and keeps the run's statistics of it. Give first counts,
 * then takes exactly one of three ways: health, a gun of the ship by index, or a power-up by type.
 * The frame hook only adds a stop for the tutorial to the movement of ItemController.
 */
#include "game/fight/combat/items/PowerUpController.h"

#include "game/fight/run/GamePlayManager.h"
#include "game/fight/team/IMountController.h"

namespace game {

DESCRIBE(PowerUpController) { AUTHORED(typePowerUp, hpBonus, gunIndex); }

ItemContainerController& PowerUpController::Container(GamePlayManager& run) const {
    return run.powerUpContainer;
}

void PowerUpController::OnFrame() {
    ItemController::OnFrame();
    // The first ones that a new player sees wait for them.
    const bool waits = GamePlayManager::Plays(GamePlayMode::Tutorial) &&
                       (typePowerUp == TypePowerUp::TeamLevelUp || typePowerUp == TypePowerUp::Unknown);
    // Falling ends at -3, while the ship and its magnet are still looked for.
    if (waits && Position().y <= -3) StopFalling();
}

void PowerUpController::Give(GamePlayManager& run, IMountController& ship) {
    struct Count {
        int CollectionInfo::* collected;
        bool isDualGun;  // they are counted in a row, too
    };
    static const std::map<TypePowerUp, Count> counts{
        {TypePowerUp::DualGun, {&CollectionInfo::dualShotCollectedCount, true}},
        {TypePowerUp::SuperShot, {&CollectionInfo::dualShotCollectedCount, true}},
        {TypePowerUp::Unknown, {&CollectionInfo::doubleScoreCollectedCount, false}},
        {TypePowerUp::DoubleScore, {&CollectionInfo::doubleScoreCollectedCount, false}},
        {TypePowerUp::TambletSpecialSkill, {&CollectionInfo::specialSkillCollectedCount, false}},
        {TypePowerUp::TeamLevelUp, {&CollectionInfo::teamPowerUpCollectedCount, false}}};

    CollectionInfo& info = run.collectionInfo;
    // Types outside the table leave the row as it is, listed ones other than the two guns end it:
    // DualGun, IceBall, SuperShot makes 2, but DualGun, DoubleScore, SuperShot ends at 1.
    if (const auto count = counts.find(typePowerUp); count != counts.end()) {
        ++(info.*count->second.collected);
        int& inARow = info.dualShotContinuouslyCollectedCount;
        inARow = count->second.isDualGun ? inARow + 1 : 0;
        info.maxDualShotContinuouslyCollectedCount =
            std::max(info.maxDualShotContinuouslyCollectedCount, inARow);
    }
    if (typePowerUp == TypePowerUp::HpBonus) return ship.GetItemHpBonus(hpBonus);
    if (typePowerUp != TypePowerUp::Unknown) return ship.GetItemPowerUp(typePowerUp);
    ship.GetItemGun(gunIndex, true);
    ship.PlayLevelUpEffect();
}

}  // namespace game
