#pragma once
// The hunt for treasures as older versions of the game knew it: one ship for each land. It stays in the save,
// so that what was still out there can be paid.

#include <string>
#include <vector>

#include "engine/base/Date.h"
#include "game/catalogue/ItemID.h"

namespace game {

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
};

struct TreasureHuntData {
    static inline const DateTime zeroTime{1980, 1, 1};  // the lands were never made

    DateTime refreshTime = zeroTime;  // of lands that nobody hunts on
    std::vector<TreasureLandData> treasureLandDatas;
    int idCount = 0;  // the last id of a land
    FIELDS(TreasureHuntData, refreshTime, treasureLandDatas, idCount)
};

}  // namespace game
