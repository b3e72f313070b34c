#pragma once
// What a gun is worth at each bullet level. Ships keep a GunInfo for each of their guns, from which the table
// is made when the gun is installed; guns of pets and enemies have theirs written in their template.

#include <string>
#include <vector>

#include "engine/draw/pictures/Picture.h"
#include "engine/scene/Template.h"
#include "game/catalogue/Element.h"
#include "game/catalogue/StatusEffectInfo.h"
#include "game/catalogue/guns/BulletValueDetail.h"

namespace game {

// The looks of a bullet level, or of several that follow each other. Pictures and templates are read when
// they are first used.
struct BulletLevelDetailInfo {
    const Picture* bulletSprite = nullptr;
    TemplateRef bulletPrefab;
    int levels = 1;
    FIELDS(BulletLevelDetailInfo, bulletSprite, bulletPrefab, levels)
};

// A gun of a ship, as designers wrote it.
struct GunInfo {
    std::string myName, description;
    Element element = Element::unknown;
    float atkSpeed = 0;  // shots a second
    float criticalChance = 0;
    std::vector<BulletLevelDetailInfo> bulletsInfo;  // for all its bullet levels
    int maxLevel = 0;
    GrowingValue damage, sizeOfBulletIncrease, armorPierceDamage{1, 0};
    FreezeStatusEffectInfo freezeStatusEffect;
    PoisonStatusEffectInfo poisonStatusEffect;
    BurnStatusEffectInfo burnStatusEffect;
    KnockBackInfo knockBackInfo;
    FIELDS(GunInfo, myName, description, element, atkSpeed, criticalChance, bulletsInfo, maxLevel, damage,
           sizeOfBulletIncrease, armorPierceDamage, freezeStatusEffect, poisonStatusEffect, burnStatusEffect,
           knockBackInfo)
};

struct GunLevelDetail {
    const Picture* bulletSprite = nullptr;
    TemplateRef bulletPrefab;
    TemplateRef bulletChargePrefab;  // grows before each bullet
    float damage = 0;
    float sizeOfBulletIncrease = 0;
    float armorPierceDamage = 1;
    FIELDS(GunLevelDetail, bulletSprite, bulletPrefab, bulletChargePrefab, damage, sizeOfBulletIncrease,
           armorPierceDamage)
};

struct GunValueDetail {
    Element element = Element::unknown;
    std::vector<GunLevelDetail> gunsLevelDetail;  // the first is bullet level 1
    float atkSpeed = 0;
    float criticalChance = 0;
    FreezeStatusEffectInfo freezeStatusEffect;
    PoisonStatusEffectInfo poisonStatusEffect;
    BurnStatusEffectInfo burnStatusEffect;
    KnockBackInfo knockBackInfo;
    bool canParalyzed = false;  // each hit holds the enemy for a moment

    GunValueDetail() = default;
    GunValueDetail(const GunInfo& gunInfo, int level);

    const GunLevelDetail* Row(int level) const {  // null outside the table
        return level >= 1 && level <= static_cast<int>(gunsLevelDetail.size()) ? &gunsLevelDetail[level - 1]
                                                                               : nullptr;
    }
    GunLevelDetail* Row(int level) { return const_cast<GunLevelDetail*>(std::as_const(*this).Row(level)); }
    void ReachLevel(int level);               // what was written last holds for all levels that follow
    void SetLevel(int evolution, int level);  // of its status effects

    FIELDS(GunValueDetail, element, gunsLevelDetail, atkSpeed, criticalChance, freezeStatusEffect,
           poisonStatusEffect, burnStatusEffect, knockBackInfo, canParalyzed)
};

}  // namespace game
