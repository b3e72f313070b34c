#pragma once
// The hunt for treasures as older versions of the game knew it: one ship for each land. It stays in the save,
// so that what was still out there can be paid.

#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Date.h"
#include "game/catalogue/Element.h"
#include "game/core/ItemID.h"

namespace game {

struct TreasureLandInfo;
struct WSRewardData;

enum class TreasureLandType : int32_t { fire, ice, wood };
ENUM_NAMES(TreasureLandType, fire, ice, wood)

struct TreasureLandData {
    enum class Status : int32_t { New, Hunting, FinishHunting, ClaimedReward };
    MEMBER_ENUM_NAMES(Status, New, Hunting, FinishHunting, ClaimedReward)

    bool isUnlocked = true;
    std::string id;
    TreasureLandType type{};
    Status status{};
    std::vector<ItemID> rewards;
    int miningPower = 0;  // of the hunt
    DateTime endTime;
    MountType mountType{};
    FIELDS(TreasureLandData, isUnlocked, id, type, status, rewards, miningPower, endTime, mountType)

    const TreasureLandInfo* Info() const;  // null for a type that the catalogue lacks
    Element LandElement() const;
    bool StartHunting(MountType ship, int withPower, int seconds);  // false, unless nobody was there yet
    // What a hunt of this power has found: each time a little else.
    std::vector<WSRewardData> DrawTreasures() const;
    void CheckAndFixDateTimeBug();
};

struct TreasureHuntData {
    static inline const DateTime zeroTime{1980, 1, 1};  // the lands were never made

    DateTime refreshTime = zeroTime;  // of lands that nobody hunts on
    std::vector<TreasureLandData> treasureLandDatas;
    int idCount = 0;  // the last id of a land
    FIELDS(TreasureHuntData, refreshTime, treasureLandDatas, idCount)

    static bool IsFeatureUnlocked();  // for the player's level

    void InitData();                  // all lands, of which the first is open
    void RefreshData();               // new lands when it is time for them, however long the player was away
    void RefreshNewTreasureLand();    // in place of those where nobody has hunted
    void RefreshTreasureLand();       // ships whose time is up are back
    TreasureLandData GenerateLand();  // an open one
    TreasureLandData* FindLand(std::string_view landId);  // null for none

    bool IsTambletHunting(MountType ship) const;
    int GetTimeTimeMining(std::string_view landId, MountType ship);  // seconds; what it wears makes it faster
    static float ElementBonus(Element of, Element against);
    void CheckAndFixDateTimeBug();
};
TreasureHuntData& ShipHunt();

}  // namespace game
