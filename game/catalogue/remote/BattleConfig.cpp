/*
 * Keeps one copy of the battle values and answers two questions from them: which enemies show no
 * HP bar, and how long to wait between magic chests.
 */
#include "game/catalogue/remote/BattleConfig.h"

#include <algorithm>

#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/base/Strings.h"
#include "engine/scene/World.h"
#include "game/catalogue/remote/RemoteConfig.h"

namespace game {

namespace {

// Get returns a record that is refilled after new values are heard; the copy made here stays as it
// was.
struct ReadAtStart : Module {
    explicit ReadAtStart(World&) : config(RemoteConfig::Get<BattleConfig>()) {}
    BattleConfig config;
};

}  // namespace

const BattleConfig& BattleConfig::Current() { return World::Current().Get<ReadAtStart>().config; }

bool BattleConfig::IsDisableHPBar(int enemyType) const {
    return std::ranges::count(enemiesWithoutHPBar, enemyType) > 0;
}

Range MgChest::GetMagicChestAt(int stage) const {
    if (Value.empty()) return {};
    const auto stages = Split(Value, '#');
    const auto index = static_cast<size_t>(stage);
    // With "20;30#25;35", stage 1 gives 25 to 35. Stage 2 has no part, so it is logged and gives
    // an empty range, as does a negative stage, whose index becomes huge.
    const auto ends = index < stages.size() ? Split(stages[index], ';') : std::vector<std::string_view>();
    if (ends.size() < 2) {
        LogError(Format("CUSTOM MAGIC chest do not cotain for stage : {0}", stage));
        return {};
    }
    return {static_cast<float>(NumberOr(ends[0], 0)), static_cast<float>(NumberOr(ends[1], 0))};
}

Range BattleConfig::TimeOfMagicChests(int map, int stage) const {
    const auto& custom = customTimeMagicChest.list;
    const auto found = std::ranges::find_if(
        custom, [map](const MgChest& maps) { return maps.From <= map && map <= maps.To; });
    const Range time = found == custom.end() ? Range() : found->GetMagicChestAt(stage);
    // One end at 0 voids the whole range.
    return time.min != 0 && time.max != 0 ? time : Range();
}

}  // namespace game
