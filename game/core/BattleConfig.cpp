/*
 * Builds the battle settings from remote values and answers questions about them. Read fills a
 * fresh BattleConfig, a module of the world keeps one such copy, and Current hands out that copy,
 * so later callers share the same values.
 */
#include "game/core/BattleConfig.h"

#include <algorithm>

#include "engine/base/Strings.h"
#include "engine/scene/World.h"
#include "game/services/RemoteConfig.h"

namespace game {

namespace {

struct CustomTimeSummonMagicChest {
    std::vector<MgChest> MgChest;
    FIELDS(CustomTimeSummonMagicChest, MgChest)
};

struct ReadAtStart : Module {
    explicit ReadAtStart(World&) : config(BattleConfig::Read()) {}
    BattleConfig config;
};

}  // namespace

const BattleConfig& BattleConfig::Current() { return World::Current().Get<ReadAtStart>().config; }

BattleConfig BattleConfig::Read() {
    BattleConfig config;
    config.increaseLevelOfOtherGuns = RemoteConfig::Int("increaseLvlDiffGun") == 1;
    config.useNewWavePatterns = RemoteConfig::Int("levelDesignAug23") == 1;
    config.specialSkillStack = RemoteConfig::Int("numStackSpecialSkill");
    config.stageUnlockMixedWave = RemoteConfig::Int("stageUnlockMixedWave");
    const std::string enemies = RemoteConfig::Value("enemyDisableHPBar");
    // Entries that aren't numbers are dropped without a word: "12, x,7" yields 12 and 7.
    for (const std::string_view type : Split(enemies, ','))
        if (int number = 0; ReadNumber(Trim(type), number)) config.enemiesWithoutHPBar.push_back(number);
    if (auto times = RemoteConfig::Record<CustomTimeSummonMagicChest>("customTimeMGChestStory"))
        config.customTimeMagicChest = std::move(times->MgChest);
    return config;
}

bool BattleConfig::IsDisableHPBar(int enemyType) const {
    return std::ranges::count(enemiesWithoutHPBar, enemyType) > 0;
}

// Stages are separated by # and count from 0, and the two ends of each by a semicolon. From
// "60;90#30;45", stage 1 gives 30 to 45, while stage 2 lies outside and gives a default range. An
// end that can't be read becomes 0.
Range MgChest::GetMagicChestAt(int stage) const {
    const auto stages = Split(Value, '#');
    if (stage < 0 || stage >= static_cast<int>(stages.size())) return {};
    const auto ends = Split(stages[static_cast<size_t>(stage)], ';');
    if (ends.size() < 2) return {};
    return {static_cast<float>(NumberOr(ends[0], 0)), static_cast<float>(NumberOr(ends[1], 0))};
}

Range BattleConfig::TimeOfMagicChests(int map, int stage) const {
    // Both ends of a map range belong to it, and where ranges overlap the first in the list wins.
    const auto found = std::ranges::find_if(
        customTimeMagicChest, [map](const MgChest& maps) { return maps.From <= map && map <= maps.To; });
    const Range time = found == customTimeMagicChest.end() ? Range() : found->GetMagicChestAt(stage);
    // A 0 at either end means no custom time, so "0;30" is treated like a missing entry.
    return time.min != 0 && time.max != 0 ? time : Range();
}

}  // namespace game
