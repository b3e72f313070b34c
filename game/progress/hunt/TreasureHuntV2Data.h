#pragma once
// The hunt for treasures: teams of pets are away on lands that ask for certain pets, and bring back diamonds,
// gold and parts of ships.

#include <memory>
#include <string>
#include <vector>

#include "engine/base/Date.h"
#include "game/catalogue/ItemID.h"
#include "game/team/Element.h"

namespace game {

enum class TreasureHuntV2Difficulty : int32_t {
    Level_1,
    Level_2,
    Level_3,
    Level_4,
    Level_5,
    Level_6,
    Level_7,
};
ENUM_NAMES(TreasureHuntV2Difficulty, Level_1, Level_2, Level_3, Level_4, Level_5, Level_6, Level_7)

struct TreasureHuntV2LocationRewardData {
    int diamonds = 0, gold = 0, shipParts = 0;
    FIELDS(TreasureHuntV2LocationRewardData, diamonds, gold, shipParts)
};

struct TreasureHuntV2LocationData {
    TreasureHuntV2Difficulty difficulty{};
    int id = 0;
    std::string name;
    int numberOfDrones = 0;
    std::vector<Element> poolLandElements, poolShipParts;
    TreasureHuntV2LocationRewardData rewards;
    FIELDS(TreasureHuntV2LocationData, difficulty, id, name, numberOfDrones, poolLandElements, poolShipParts,
           rewards)
};

// What one place of the team asks of its pet.
struct HuntRequirementData {
    enum class ComparisonOperator : int32_t { GREATER, GREATER_EQUAL, LESS, LESS_EQUAL, EQUAL, ALWAYS };
    MEMBER_ENUM_NAMES(ComparisonOperator, GREATER, GREATER_EQUAL, LESS, LESS_EQUAL, EQUAL, ALWAYS)

    bool isCompareEvolution = false;
    int evolution = 0;
    ComparisonOperator evolutionComparisonOperator = ComparisonOperator::GREATER_EQUAL;
    bool isCompareElement = false;
    Element element = Element::unknown;
    ComparisonOperator elementComparisonOperator = ComparisonOperator::EQUAL;
    FIELDS(HuntRequirementData, Key(isCompareEvolution, "IsCompareEvolution"), Key(evolution, "Evolution"),
           Key(evolutionComparisonOperator, "_evolutionComparisonOperator"),
           Key(isCompareElement, "IsCompareElement"), Key(element, "Element"),
           Key(elementComparisonOperator, "_elementComparisonOperator"))
};

// A pet that is away.
struct LightweightDroneInfo {
    PetType type{};
    std::string id;
    Element element = Element::unknown;
    int level = 0, evolution = 0;
    FIELDS(LightweightDroneInfo, Key(type, "Type"), Key(id, "ID"), Key(element, "Element"),
           Key(level, "Level"), Key(evolution, "Evolution"))
};

enum class TreasureLandV2State : int32_t { Locked, ReadyToHunt, Hunting, Completed };
ENUM_NAMES(TreasureLandV2State, Locked, ReadyToHunt, Hunting, Completed)

struct TreasureLandV2Data {
    DateTime timeEnd;                // of the hunt
    TimeSpan duration;               // of every hunt here
    int landId = 0;                  // its slot, from 0
    bool autoRefreshMarker = false;  // midnight came while a team was here
    TreasureLandV2State state{};
    ItemID shipPartsType{};
    TreasureHuntV2LocationData locationData;
    std::vector<HuntRequirementData> requirementData;  // for each place of the team
    std::vector<LightweightDroneInfo> drones;
    FIELDS(TreasureLandV2Data, Key(timeEnd, "TimeEnd"), Key(duration, "Duration"), Key(landId, "LandID"),
           Key(autoRefreshMarker, "AutoRefreshMarker"), Key(state, "State"),
           Key(shipPartsType, "ShipPartsType"), Key(locationData, "LocationData"),
           Key(requirementData, "RequirementData"), Key(drones, "Drones"))
};

struct TreasureHuntV2Data {
    std::vector<std::shared_ptr<TreasureLandV2Data>> treasureLandDatas;
    std::vector<LightweightDroneInfo> participatedDronesList;  // all pets that are away
    int nextHuntingSlotUnlockLevel = 0;                        // of the player; -1: all slots are open
    int numberOfRefreshes = 0;                                 // 0: the hunt was never open
    int numberOfUnlockedSlots = 0;
    DateTime refreshTime;  // of all lands: the next midnight
    FIELDS(TreasureHuntV2Data, Key(treasureLandDatas, "TreasureLandDatas"),
           Key(participatedDronesList, "ParticipatedDronesList"),
           Key(nextHuntingSlotUnlockLevel, "NextHuntingSlotUnlockLevel"),
           Key(numberOfRefreshes, "NumberOfRefreshes"), Key(numberOfUnlockedSlots, "NumberOfUnlockedSlots"),
           Key(refreshTime, "RefreshTime"))
};

}  // namespace game
