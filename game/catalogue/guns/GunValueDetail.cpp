/*
 * Unfolds a gun's settings into one row for each level, with the looks and numbers of that level.
 * Status effects are kept apart from the rows: they hold a level of their own, which SetLevel
 * moves, while ReachLevel only lengthens the rows.
 */
#include "game/catalogue/guns/GunValueDetail.h"

namespace game {

GunValueDetail::GunValueDetail(const GunInfo& gunInfo, int level)
    : element(gunInfo.element),
      atkSpeed(gunInfo.atkSpeed),
      criticalChance(gunInfo.criticalChance),
      freezeStatusEffect(gunInfo.freezeStatusEffect),
      poisonStatusEffect(gunInfo.poisonStatusEffect),
      burnStatusEffect(gunInfo.burnStatusEffect),
      knockBackInfo(gunInfo.knockBackInfo) {
    SetLevel(1, level);
    for (const BulletLevelDetailInfo& looks : gunInfo.bulletsInfo)
        for (int i = 0; i < looks.levels; ++i) {
            // Rows are numbered from 1 on across all looks: looks of 3 and 2 levels fill rows 1 to
            // 3 and 4 to 5, and growth goes on through the change of looks.
            const int row = static_cast<int>(gunsLevelDetail.size()) + 1;
            gunsLevelDetail.push_back({.bulletSprite = looks.bulletSprite,
                                       .bulletPrefab = looks.bulletPrefab,
                                       .damage = gunInfo.damage.At(row),
                                       .sizeOfBulletIncrease = gunInfo.sizeOfBulletIncrease.At(row),
                                       .armorPierceDamage = gunInfo.armorPierceDamage.At(row)});
        }
}

void GunValueDetail::ReachLevel(int level) {
    // Levels beyond the table repeat its last row: with 5 rows, level 8 adds three copies of the
    // fifth. Rows are never cut, and an empty list stays empty, as it has no row to copy.
    if (!gunsLevelDetail.empty() && level > static_cast<int>(gunsLevelDetail.size()))
        gunsLevelDetail.resize(static_cast<size_t>(level), GunLevelDetail(gunsLevelDetail.back()));
}

void GunValueDetail::SetLevel(int evolution, int level) {
    freezeStatusEffect.Init(evolution, level);
    poisonStatusEffect.Init(evolution, level);
    burnStatusEffect.Init(evolution, level);
}

}  // namespace game
