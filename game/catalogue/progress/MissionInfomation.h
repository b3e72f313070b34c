#pragma once
// One mission of the catalogue: what it counts, how much of it, and what that brings. Its texts follow from
// what it counts; the description has a place for the target.

#include <string>
#include <vector>

#include "engine/draw/pictures/Picture.h"
#include "game/catalogue/progress/ValueTypes.h"
#include "game/core/ItemID.h"

namespace game {

struct WSRewardData;

struct MissionRewardInfo {
    ItemID rewardItem = ItemID::none;
    int numberOfRewardItem = 0;
    FIELDS(MissionRewardInfo, rewardItem, numberOfRewardItem)
};

struct ScaledTargetValueData {
    int level = 0;  // of the player
    float value = 0;
    FIELDS(ScaledTargetValueData, level, value)
};

struct MissionInfomation {
    int id = 0;
    MissionValueType type{};
    int valueTarget = 0;
    bool scaledToPlayerLevel = false;  // the target is that of the player's level, if scaledData has it
    bool countAsASingleValue = false;  // shown as one thing to do, however many it takes
    bool countAsHighScore = false;     // the best of one go counts, not the sum
    std::vector<MissionRewardInfo> rewards;
    std::vector<ScaledTargetValueData> scaledData;
    const Picture* missionIcon = nullptr;
    FIELDS(MissionInfomation, id, type, valueTarget, scaledToPlayerLevel, countAsASingleValue,
           countAsHighScore, rewards, scaledData, missionIcon)

    std::string NameTerm() const;
    std::string DescriptionTerm() const;
    std::string MyName() const;
    std::string Description() const;                      // still with {0}
    int TargetFor(int playerLevel) const;                 // at least 1
    int GetTotalWorth(ItemID item = ItemID::none) const;  // so many of it, or of everything together

    void Check() const;  // logs what is wrong with it, for the check of all assets
};

void CheckRewards(const std::string& ofWhat, const std::vector<MissionRewardInfo>& rewards);
// For ReceiveReward (game/player/save/Wallet.h).
std::vector<WSRewardData> GenerateRewards(const std::vector<MissionRewardInfo>& rewards);

}  // namespace game
