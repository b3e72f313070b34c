#pragma once
// The hunt for treasures: teams of pets are away on lands that ask for certain pets, and bring back diamonds,
// gold and parts of ships.

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Date.h"
#include "game/catalogue/Element.h"
#include "game/core/ItemID.h"

namespace game {

struct PetDetail;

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

// A pet that is away, as it was when it left.
struct LightweightDroneInfo {
    PetType type{};
    std::string id;
    Element element = Element::unknown;
    int level = 0, evolution = 0;
    FIELDS(LightweightDroneInfo, Key(type, "Type"), Key(id, "ID"), Key(element, "Element"),
           Key(level, "Level"), Key(evolution, "Evolution"))

    LightweightDroneInfo() = default;
    LightweightDroneInfo(const PetDetail& pet);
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

    static bool Compare(int ofPet, int asked, ComparisonOperator how);
    bool IsDroneMeetRequirement(const LightweightDroneInfo& pet) const;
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

    // Makes it a land to hunt on: whom it asks for, and of which ship it has parts, is drawn. False, and it
    // stays locked, where the catalogue has no such ship.
    bool Initialize(const TreasureHuntV2LocationData& location);

    bool StartHunt(std::vector<LightweightDroneInfo> team);  // false, unless it is ready for one
    void StopHunt();                                         // the team comes home with nothing
    void FinishHunt();                                       // it is back; what it found can be fetched
    int GetRefreshCost() const;  // in diamonds, to have it back now; what costs little is free
    void CheckAndFixDateTimeBug();

  private:
    void ComeHome(TreasureLandV2State then);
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

    using Land = std::shared_ptr<TreasureLandV2Data>;

    static bool IsFeatureUnlocked();  // for the player's level

    // Each midnight every open slot has a new land, except where a team is still away or waits to be
    // welcomed. The hunt begins with the first lands.
    void CheckAndRefreshTreasureHuntIfNeeded();  // if it is time for that
    void RefreshNewTreasureLandsIfNeeded();      // now, if the hunt is open
    void OnLevelReached();                       // by the player: it may open the hunt, or another slot

    Land FindLand(int landId) const;  // null for none
    // After its treasures were fetched: one that midnight has passed by makes room for a new land, the place
    // of any other stays empty until then.
    void LeaveLand(int landId);
    void RemoveLand(int landId);
    Land ReplaceSlotAt(int landId);  // null, and nothing changes, where the slot isn't open

    void RefreshData();  // teams whose time is up are back
    void CalculateNextUnlockLevel();
    void CheckAndFixDateTimeBug();

    bool IsAway(std::string_view petId) const;
    void AddDronesToParticipatingList(const std::vector<LightweightDroneInfo>& pets);
    void RemoveDronesFromParticipatingList(const std::vector<LightweightDroneInfo>& pets);

  private:
    bool AppendTreasureHuntSlotIfNeeded();
};
TreasureHuntV2Data& Hunt();

}  // namespace game
