#pragma once
// The rules of the hunt for treasures: which lands there are and what they hold, how long a team is away, and
// at which level of the player each slot opens. The table is assets/tables/expeditions/treasureHunt.json.

#include <map>
#include <string>
#include <vector>

#include "engine/draw/pictures/Picture.h"
#include "game/core/Table.h"
#include "game/player/progress/hunt/TreasureHuntV2Data.h"

namespace game {

struct TreasureHuntV2DifficultyRuleData {
    TreasureHuntV2Difficulty difficulty{};
    uint64_t duration = 0;  // seconds
    FIELDS(TreasureHuntV2DifficultyRuleData, difficulty, duration)
};

struct TreasureHuntV2SlotRuleData {
    int slot = 0;                                                     // from 1
    std::vector<TreasureHuntV2Difficulty> listPossibleDifficulities;  // one that stands twice is as likely
    int requiredLevel = 0;                                            // of the player
    FIELDS(TreasureHuntV2SlotRuleData, slot, listPossibleDifficulities, requiredLevel)
};

struct TreasureHuntV2Rules {
    std::vector<TreasureHuntV2DifficultyRuleData> listRules;
    std::vector<TreasureHuntV2LocationData> listLocations;  // a name is a text: "Dungeons/StageName_01"
    std::vector<TreasureHuntV2SlotRuleData> listSlotRules;
    std::map<std::string, const Picture*> pictures;  // of the lands, by their names
    FIELDS(TreasureHuntV2Rules, listRules, listLocations, listSlotRules, pictures)

    static const TreasureHuntV2Rules& Instance();
    const TreasureHuntV2SlotRuleData* SlotRule(int slot) const;              // null for one that never opens
    const Picture* PictureOf(const TreasureHuntV2LocationData& land) const;  // null for one without
    TimeSpan DurationOf(TreasureHuntV2Difficulty difficulty) const;
};

}  // namespace game
