/*
 * Gathers the rules for all enemies of a run into one value, from the mode, an optional live event
 * and the remote config. Without an event the boss bonus keeps its default of 0.
 */
#include "game/fight/enemies/base/EnemyRules.h"

#include "engine/base/Strings.h"
#include "game/catalogue/modes/GamePlayModeInfo.h"
#include "game/catalogue/remote/RemoteConfig.h"
#include "game/catalogue/remote/RunConfig.h"
#include "game/player/progress/events/EventInGameData.h"

namespace game {

EnemyRules EnemyRules::Of(const GamePlayModeInfo& mode, const EventInGameData* event) {
    EnemyRules rules;
    rules.enemiesCanIncreaseColdResistance = mode.enemiesCanIncreaseColdResistance;
    rules.enemiesCanIncreasePoisonResistance = mode.enemiesCanIncreasePoisonResistance;
    rules.enemiesCanBoostElemental = mode.enemiesCanBoostElemental;
    rules.enemiesHaveArmor = mode.enemiesHaveArmor;
    if (event) rules.percentNumGoldItemDropBonusFromBoss = event->percentNumGoldItemDropBonusFromBoss;

    const RunConfig& remote = RemoteConfig::Get<RunConfig>();
    rules.showsHpBars = remote.showsHpBars;
    rules.usesNewExplosions = remote.usesNewExplosions;
    rules.goldDropMultiplier = remote.goldDropMultiplier;
    // Entries look like "3:0.5,7:0": kind 3 drops at a rate of 0.5 and kind 7 nothing. An entry
    // without exactly two parts, with an unreadable kind or with a negative rate is passed over,
    // and that kind keeps its own rate. If a kind comes twice, the later entry wins.
    for (const std::string_view entry : Split(remote.itemDropRates, ',')) {
        const auto parts = Split(entry, ':');
        int32_t kind = 0;
        if (parts.size() != 2 || !ReadNumber(parts[0], kind)) continue;
        const float rate = NumberOr(parts[1], 0.0f);
        if (rate >= 0) rules.itemDropRates[static_cast<TypeEnemy>(kind)] = rate;
    }
    return rules;
}

}  // namespace game
