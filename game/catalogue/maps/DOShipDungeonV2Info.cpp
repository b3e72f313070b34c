/*
 * Turns the short description of each dungeon into a full list of stages. Values shared by all
 * dungeons grow from the first stage to the last, while rewards and modifiers are the dungeon's
 * own. ListStageDetail makes the list once and keeps it; the check of the table already asks for
 * it.
 */
#include "game/catalogue/maps/DOShipDungeonV2Info.h"

#include <algorithm>
#include <cmath>
#include <map>

#include "game/catalogue/waves/HealthOfLevel.h"

namespace game {

static const TablesAt<DOShipDungeonV2Info> table("shipDungeon", [](const DOShipDungeonV2Info& all) {
    for (const auto& dungeon : all.listDungeonTypeInfo) dungeon.ListStageDetail();
});
const DOShipDungeonV2Info& DOShipDungeonV2Info::Instance() {
    return Table<DOShipDungeonV2Info>("shipDungeon");
}

std::vector<DOShipDungeonV2StageDetail> DOShipDungeonV2DungeonTypeInfo::MakeStages() const {
    const DOShipDungeonV2Info& all = DOShipDungeonV2Info::Instance();
    std::vector<MapTheme::Group> groups;
    for (const auto& [kinds, count] : natives) groups.push_back({"natives", kinds, count});

    std::vector<DOShipDungeonV2StageDetail> stages;
    for (int place = 0; place < all.stages; ++place) {
        // Runs from 0 at the first stage to 1 at the last; the max keeps a single stage from
        // dividing by zero. With ten stages and a range of 2 to 5, the fourth gets 3.
        const float way = static_cast<float>(place) / static_cast<float>(std::max(all.stages - 1, 1));
        const auto grown = [way](Range range) {
            return static_cast<int>(std::lround(std::lerp(range.min, range.max, way)));
        };
        DOShipDungeonV2StageDetail& stage = stages.emplace_back();
        // This replaces the whole MapInfo part, so the trials, number and costs must be set after
        // it.
        static_cast<MapInfo&>(stage) = theme.MakeMap(place, all.stages, groups);
        // Of ten stages, those numbered 6 to 10 have the trials.
        if (place >= all.stages / 2) static_cast<MapTrials&>(stage) = trials;
        stage.number = place + 1;
        stage.staminaCost = grown(all.staminaCost);
        stage.diamondCostToSkip = grown(all.diamondCostToSkip);
        stage.attackModifier = attackModifier;
        stage.timeLimit = all.timeLimit;
        stage.spawnTime = all.spawnTime;
        stage.listReward = listReward;
        for (const Range& quantity : all.rewardQuantityByStar)
            stage.rewardQuantityByStar.push_back(grown(quantity));
        const float points =
            all.pointsPerSecond * all.timeLimit * ScoreOfLevel(stage.mapDetail.hpLevelGenerator.LevelAt(0));
        // Scores are rounded to hundreds: half of 12,340 points is 6,170 and becomes 6,200.
        for (const float share : all.starShares)
            stage.starChallenge.push_back(std::round(points * share / 100) * 100);
    }
    return stages;
}

const std::vector<DOShipDungeonV2StageDetail>& DOShipDungeonV2DungeonTypeInfo::ListStageDetail() const {
    // Known by address, so a copy of a dungeon gets a list of its own. Later entries don't move
    // the earlier ones, and references stay good.
    static std::map<const DOShipDungeonV2DungeonTypeInfo*, std::vector<DOShipDungeonV2StageDetail>> made;
    auto found = made.find(this);
    if (found == made.end()) found = made.emplace(this, MakeStages()).first;
    return found->second;
}

}  // namespace game
