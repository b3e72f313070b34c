/*
 * Works out what a mission asks for and pays, and finds and logs the mistakes in its entry. The
 * text key is built from the type alone, so missions of the same type share name and description.
 * CheckRewards stands apart from the struct, so that other things that give rewards can be checked
 * with it too.
 */
#include "game/catalogue/progress/MissionInfomation.h"

#include <algorithm>

#include "engine/base/Log.h"
#include "engine/base/Texts.h"
#include "game/catalogue/Terms.h"
#include "game/catalogue/items/ItemInfo.h"
#include "game/catalogue/rewards/WSRewardData.h"

namespace game {

std::string MissionInfomation::NameTerm() const { return "MissionDesc/" + NameOf(type); }
std::string MissionInfomation::DescriptionTerm() const { return NameTerm() + "desc"; }
std::string MissionInfomation::MyName() const { return Texts::Of(NameTerm()); }
std::string MissionInfomation::Description() const { return Texts::Of(DescriptionTerm()); }

int MissionInfomation::TargetFor(int playerLevel) const {
    // Only a row with exactly this level counts, not the nearest one. A mission that isn't scaled
    // takes end() as well, so both cases fall back on valueTarget below.
    const auto row = scaledToPlayerLevel
                         ? std::ranges::find(scaledData, playerLevel, &ScaledTargetValueData::level)
                         : scaledData.end();
    // The row's value loses its fraction: 7.9 gives 7. A target of 0 or less becomes 1.
    return std::max(row == scaledData.end() ? valueTarget : static_cast<int>(row->value), 1);
}

int MissionInfomation::GetTotalWorth(ItemID item) const {
    int worth = 0;
    // An item that has several rows is summed over all of them; without rewards the worth is 0.
    for (const MissionRewardInfo& reward : rewards)
        if (item == ItemID::none || reward.rewardItem == item) worth += reward.numberOfRewardItem;
    return worth;
}

void MissionInfomation::Check() const {
    const std::string name = "mission " + std::to_string(id);
    CheckTerms({NameTerm(), DescriptionTerm()});
    if (valueTarget < 1) LogError(name + " has no valueTarget");
    if (!missionIcon) LogError(name + " has no missionIcon");
    CheckRewards(name, rewards);
}

void CheckRewards(const std::string& ofWhat, const std::vector<MissionRewardInfo>& rewards) {
    if (rewards.empty()) LogError(ofWhat + " gives nothing");
    for (const MissionRewardInfo& reward : rewards)
        if (!DOListItem::GetItemInfo(reward.rewardItem) || reward.numberOfRewardItem < 1)
            LogError(ofWhat + " gives " + std::to_string(reward.numberOfRewardItem) + " of " +
                     NameOf(reward.rewardItem) + ", which is nothing that can be given");
}

std::vector<WSRewardData> GenerateRewards(const std::vector<MissionRewardInfo>& rewards) {
    std::vector<WSRewardData> given;
    for (const auto& [item, quantity] : rewards) given.emplace_back(item, quantity);
    return given;
}

}  // namespace game
