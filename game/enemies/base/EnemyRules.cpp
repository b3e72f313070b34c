/*
 * Takes over the values set from outside. A switch is on only when its value is exactly 1, and
 * both collections are emptied first so that nothing from an earlier read remains.
 */
#include "game/enemies/base/EnemyRules.h"

#include "engine/base/Strings.h"
#include "game/services/RemoteConfig.h"

namespace game {

void EnemyRules::ReadRemoteValues() {
    showsHpBars = RemoteConfig::Int("monster_hp_bar") == 1;
    usesNewExplosions = RemoteConfig::Int("monster_explosion") == 1;
    goldDropMultiplier = RemoteConfig::Float("gold_drop_multiplier");

    withoutHpBar.clear();
    const std::string barless = RemoteConfig::Value("enemyDisableHPBar");
    for (const std::string_view kind : Split(barless, ','))
        if (const int number = NumberOr(kind, 0)) withoutHpBar.push_back(static_cast<TypeEnemy>(number));

    itemDropRates.clear();  // "11:0.5,34:0"
    const std::string rates = RemoteConfig::Value("enemyDropItem");
    for (const std::string_view entry : Split(rates, ',')) {
        const auto parts = Split(entry, ':');
        int32_t kind = 0;
        float rate = 0;
        // The sample gives kind 11 a rate of 0.5 and kind 34 an entry of 0, which is not the same
        // as no entry. Malformed or negative ones are skipped.
        if (parts.size() == 2 && ReadNumber(parts[0], kind) && ReadNumber(parts[1], rate) && rate >= 0)
            itemDropRates[static_cast<TypeEnemy>(kind)] = rate;
    }
}

}  // namespace game
