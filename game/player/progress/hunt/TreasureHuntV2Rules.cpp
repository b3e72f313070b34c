/*
 * Registers the hunt's table with a check of its content, and answers lookups in it. The check
 * goes through the same PictureOf and DurationOf that other code calls, so it finds what they
 * would fail to find. A lookup without a match gives null or a zero TimeSpan.
 */
#include "game/player/progress/hunt/TreasureHuntV2Rules.h"

#include <algorithm>

#include "engine/base/Log.h"
#include "game/catalogue/Terms.h"

namespace game {

static const TablesAt<TreasureHuntV2Rules> table(
    "expeditions/treasureHunt", [](const TreasureHuntV2Rules& rules) {
        // Complaints are only logged, so the check goes on and reports further faults in the same
        // pass.
        const auto complain = [](const std::string& what) {
            LogError("assets/tables/expeditions/treasureHunt.json: " + what);
        };
        for (const TreasureHuntV2LocationData& land : rules.listLocations) {
            CheckTerms({land.name});
            if (!rules.PictureOf(land)) complain("land " + std::to_string(land.id) + " has no picture");
            // TreasureLandV2Data::Initialize draws one element from this pool and refuses the land
            // if it is unknown, so a single unknown among good ones would fail only now and then.
            if (land.poolShipParts.empty() || std::ranges::count(land.poolShipParts, Element::unknown))
                complain("land " + std::to_string(land.id) +
                         " needs the elements of ships that it has parts of");
        }
        for (const TreasureHuntV2SlotRuleData& slot : rules.listSlotRules)
            for (const TreasureHuntV2Difficulty difficulty : slot.listPossibleDifficulities) {
                const auto& lands = rules.listLocations;
                if (!std::ranges::count(lands, difficulty, &TreasureHuntV2LocationData::difficulty))
                    complain("there is no land of " + NameOf(difficulty));
                // Zero stands for a missing rule as well as for a duration of 0, so one test finds
                // both.
                if (rules.DurationOf(difficulty) <= TimeSpan())
                    complain(NameOf(difficulty) + " needs a duration");
            }
    });
const TreasureHuntV2Rules& TreasureHuntV2Rules::Instance() {
    return Table<TreasureHuntV2Rules>("expeditions/treasureHunt");
}

const TreasureHuntV2SlotRuleData* TreasureHuntV2Rules::SlotRule(int slot) const {
    const auto found = std::ranges::find(listSlotRules, slot, &TreasureHuntV2SlotRuleData::slot);
    // Points into the table's own vector; where a slot stands twice, the first one counts.
    return found == listSlotRules.end() ? nullptr : &*found;
}

const Picture* TreasureHuntV2Rules::PictureOf(const TreasureHuntV2LocationData& land) const {
    const auto found = pictures.find(land.name);
    return found == pictures.end() ? nullptr : found->second;
}

TimeSpan TreasureHuntV2Rules::DurationOf(TreasureHuntV2Difficulty difficulty) const {
    const auto found =
        std::ranges::find(listRules, difficulty, &TreasureHuntV2DifficultyRuleData::difficulty);
    return found == listRules.end() ? TimeSpan() : TimeSpan::Seconds(static_cast<double>(found->duration));
}

}  // namespace game
