/*
 * Works out how many objects of each template the pools must hold, and fills them. Stages and
 * patterns are counted first; AddCompanions then walks over the enemies found so far and adds
 * their health bars, shots, effects and treasure. Everything gathers in one list keyed by pool and
 * template, which FillNow works off at once and Fill over several frames, after trimming idle
 * objects that are too many.
 */
#include "game/fight/run/waves/PoolNeeds.h"

#include <algorithm>

#include "engine/draw/pictures/Pictures.h"
#include "engine/scene/Pool.h"
#include "game/core/Names.h"
#include "game/fight/combat/items/ItemController.h"
#include "game/fight/enemies/base/IEnemyController.h"
#include "game/fight/guns/patterns/GunController.h"
#include "game/fight/run/waves/Formation.h"

namespace game {

int PoolNeeds::Count(std::string_view pool, TemplateRef what) const {
    for (const Need& need : needs)
        if (need.what == what && need.pool == pool) return need.count;
    return 0;
}

// Adds an entry with 0 if there is none yet. The reference points into the vector, so it holds
// only until the next call that adds an entry.
int& PoolNeeds::CountOf(std::string_view pool, TemplateRef what) {
    for (Need& need : needs)
        if (need.what == what && need.pool == pool) return need.count;
    return needs.emplace_back(std::string(pool), what).count;
}

void PoolNeeds::AddPattern(const WavePattern& pattern, int times) {
    ForEachMonster(pattern, [&](TemplateRef monster, int count) {
        const auto* enemy = monster->Find<IEnemyController>();
        CountOf(enemy && enemy->IsBoss() ? PoolName::boss : PoolName::monster, monster) += times * count;
    });
}

// Patterns within a wave add up, but between waves the larger number counts: with 3 of a kind in
// one wave and 5 in another, 5 are needed, not 8. Each wave is therefore counted in a list of its
// own first.
void PoolNeeds::AddStage(const std::vector<WaveMonsterInfo>& waves) {
    for (const WaveMonsterInfo& wave : waves) {
        PoolNeeds ofWave;
        for (const WavePatternInfo* pattern : wave.listWaveMonster) ofWave.AddPattern(*pattern);
        for (const Need& need : ofWave.needs) {
            int& count = CountOf(need.pool, need.what);
            count = std::max(count, need.count);
        }
    }
}

// A boss drops all of it at once, and a magnet takes it at once.
void PoolNeeds::AddTreasure(const IEnemyController& boss) {
    // Each kind gets the full upper bound, not a share of it. The number is a maximum and not a
    // sum, so two bosses with the same item do not double it.
    const auto most = static_cast<int>(boss.numItemCanDrop.max);
    for (const ItemTypeDrop& drop : boss.listItemCanDrop) {
        const auto* item = drop.item ? drop.item->Find<ItemController>() : nullptr;
        if (!item || !item->CanAddForce()) continue;  // of other things there is only one
        for (const auto& [pool, what] :
             {std::pair(PoolName::item, drop.item), std::pair(PoolName::effect, item->EffectCollected())})
            if (what) CountOf(pool, what) = std::max(Count(pool, what), most);
    }
}

void PoolNeeds::AddCompanions() {
    using Type = PrefabNeedToCreateInPool::Type;
    // A copy, because CountOf may add to needs during the loop. Companions added here are not
    // searched for companions of their own. Numbers are added on top, so a second call would count
    // the same companions again.
    const std::vector<Need> enemies = needs;
    for (const Need& need : enemies) {
        const auto* enemy = need.what->Find<IEnemyController>();
        if (!enemy) continue;
        if (enemy->hpBarPrefab) CountOf(PoolName::monster, enemy->hpBarPrefab) += need.count;
        if (enemy->IsBoss()) AddTreasure(*enemy);
        need.what->Original().ForEachBelow<GunController>([&](const GunController& gun) {
            constexpr int shotsInTheAir = 2;
            // Counted with the values of row 1, whatever level the enemy will have.
            const GunLevelDetail* row = gun.gunValueDetail.Row(1);
            // A gun with 3 waves of 4 bullets on 2 enemies asks for 2 * 3 * 4 * 2 = 48.
            if (row && row->bulletPrefab)
                CountOf(PoolName::bulletsOfEnemy, row->bulletPrefab) +=
                    shotsInTheAir * gun.numWavePerShot * gun.numerOfBulletPerWave * need.count;
        });
        for (const PrefabNeedToCreateInPool& companion : enemy->listPrefabNeedToCreateInPool) {
            // Explosions are left out; what is neither bullet nor effect goes to the pool of the
            // enemy itself.
            if (!companion.prefab || companion.myType == Type::Explosion) continue;
            CountOf(companion.myType == Type::Bullet   ? PoolName::bulletsOfEnemy
                    : companion.myType == Type::Effect ? PoolName::effectOfEnemy
                                                       : need.pool,
                    companion.prefab) += companion.quantity * need.count;
        }
    }
    // The limit holds for each template by itself, after all enemies have added their share.
    // Monsters, bosses and treasure are not capped.
    constexpr int mostOfOneKind = 50;
    for (Need& need : needs)
        if (need.pool == PoolName::bulletsOfEnemy || need.pool == PoolName::effectOfEnemy)
            need.count = std::min(need.count, mostOfOneKind);
}

void PoolNeeds::FillNow() const {
    ExpectPictures();
    for (const Need& need : needs) Pool::Named(need.pool).FillNow(need.what, need.count);
}

// The pools for items and collected effects are not in this list, so neither Clear nor Fill trims
// them.
static constexpr const char* poolsOfEnemies[] = {PoolName::monster, PoolName::boss, PoolName::bulletsOfEnemy,
                                                 PoolName::effectOfEnemy};

void PoolNeeds::Clear() {
    for (const char* name : poolsOfEnemies) Pool::Named(name).TrimAllBut({});
}

void PoolNeeds::RemoveIdleOthers(const char* name) const {
    Pool& pool = Pool::Named(name);
    std::vector<TemplateRef> needed;
    for (const Need& need : needs) {
        if (need.pool != name) continue;
        needed.push_back(need.what);
        // Those in play count towards the need: if 10 are needed and 4 are in play, 6 idle ones
        // may stay. The comparison below keeps the unsigned difference from wrapping when more are
        // in play than needed.
        const size_t inPlay = pool.Count(need.what) - pool.IdleCount(need.what);
        const auto count = static_cast<size_t>(need.count);
        pool.Trim(need.what, count > inPlay ? count - inPlay : 0);
    }
    pool.TrimAllBut(needed);
}

void PoolNeeds::ExpectPictures() const {
    for (const Need& need : needs) Pictures::ExpectAllIn(need.what->Original());
}

// The routine reads needs across frames, so this object must outlive it and must not be changed
// meanwhile. Trimming comes before filling, one pool in each frame.
Routine PoolNeeds::Fill() const {
    for (const char* name : poolsOfEnemies) {
        RemoveIdleOthers(name);
        co_await NextFrame();
    }
    ExpectPictures();
    constexpr size_t eachFrame = 5;
    for (const Need& need : needs) co_await Pool::Named(need.pool).Fill(need.what, need.count, eachFrame);
}

}  // namespace game
