#pragma once
// The ship's dungeons: one for each element, open on some days of the week, with ten stages against the
// clock. The score that is reached in time earns stars, and the stars decide how much is won. The table is
// assets/tables/shipDungeon.json.

#include <array>
#include <vector>

#include "game/catalogue/maps/AttackModifier.h"
#include "game/catalogue/maps/MapTheme.h"

namespace game {

enum class DayOfWeek : int32_t { Sunday, Monday, Tuesday, Wednesday, Thursday, Friday, Saturday };
ENUM_NAMES(DayOfWeek, Sunday, Monday, Tuesday, Wednesday, Thursday, Friday, Saturday)

// One thing that is won: each day another one of these.
struct ShipDungeonReward {
    std::vector<ItemID> rewardPool;  // RandomSoultone is one of a ship that the player has
    FIELDS(ShipDungeonReward, rewardPool)
};

// A map with a clock.
struct DOShipDungeonV2StageDetail : MapInfo {
    int diamondCostToSkip = 0;  // for who has three stars
    std::vector<AttackModifier> attackModifier;
    float timeLimit = 0;                    // seconds
    float spawnTime = 0;                    // seconds after which the next wave comes at the latest
    std::vector<float> starChallenge;       // scores
    std::vector<int> rewardQuantityByStar;  // of each reward
    std::vector<ShipDungeonReward> listReward;
};

struct DOShipDungeonV2DungeonTypeInfo {
    // Of how many kinds some are drawn each day.
    struct Natives {
        Kinds kinds;
        int count = 1;
        FIELDS(Natives, kinds, count)
    };

    Element element = Element::unknown;
    std::vector<Element> recommendedElement;
    std::vector<DayOfWeek> schedule;
    MapTheme theme;
    std::vector<Natives> natives;
    std::vector<AttackModifier> attackModifier;
    std::vector<ShipDungeonReward> listReward;
    MapTrials trials;  // on the upper half of its stages
    FIELDS(DOShipDungeonV2DungeonTypeInfo, element, recommendedElement, schedule, theme, natives,
           attackModifier, listReward, trials)

    bool IsOpenOn(DayOfWeek day) const { return std::ranges::count(schedule, day) > 0; }
    const std::vector<DOShipDungeonV2StageDetail>& ListStageDetail() const;

  private:
    std::vector<DOShipDungeonV2StageDetail> MakeStages() const;
};

struct DOShipDungeonV2Info {
    int dailyPermission = 0;  // stages that are won in a day, before the VIP's more
    std::vector<DOShipDungeonV2DungeonTypeInfo> listDungeonTypeInfo;
    // ---- of all dungeons; a range has what the first stage has, and the last
    int stages = 10;
    float timeLimit = 90, spawnTime = 6;  // seconds
    Range staminaCost = 1, diamondCostToSkip;
    float pointsPerSecond = 0;      // that a good pilot makes of enemies of the first level
    std::vector<float> starShares;  // of that, for each star
    std::array<Range, 3> rewardQuantityByStar;
    FIELDS(DOShipDungeonV2Info, dailyPermission, listDungeonTypeInfo, stages, timeLimit, spawnTime,
           staminaCost, diamondCostToSkip, pointsPerSecond, starShares, rewardQuantityByStar)

    static const DOShipDungeonV2Info& Instance();
};

}  // namespace game
