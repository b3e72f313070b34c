#include "game/player/progress/missions/AchievementData.h"

#include <algorithm>
#include <utility>

#include "game/catalogue/progress/AchievementInfomation.h"
#include "game/core/LogEvent.h"
#include "game/player/net/WebserviceHelper.h"
#include "game/player/progress/Features.h"
#include "game/player/save/DataManager.h"
#include "game/player/save/PlayerData.h"
#include "game/player/save/SetAside.h"
#include "game/player/save/Wallet.h"

namespace game {

const AchievementInfomation* WSAchievementDetail::GetAchievementInfo() const {
    return DOListAchievement::Instance().GetAchievementInfo(achievementId);
}

bool WSAchievementDetail::IsCompleted() const {
    const AchievementInfomation* info = GetAchievementInfo();
    return info && currentValue >= info->valueTarget;
}

// ---- the list

namespace {

// Whether the player could enter the tower when the game began.
struct TowerWasOpen : Module {
    const bool answer = Features::IsOpen(Feature::Tower);
    explicit TowerWasOpen(World&) {}
};

bool IsAskedFor(const AchievementInfomation& achievement) {
    return achievement.type != AchievementValueType::ClearToT || World::Current().Get<TowerWasOpen>().answer;
}

}  // namespace

WSAchievementDetail* AchievementData::Find(int achievementId) {
    const auto found = std::ranges::find(achievements, achievementId, &WSAchievementDetail::achievementId);
    return found == achievements.end() ? nullptr : &*found;
}

void AchievementData::Init() {
    SetAside(achievements, ofLaterVersions,
             [](const auto& achievement) { return achievement.GetAchievementInfo() != nullptr; });
    for (const AchievementInfomation& info : DOListAchievement::Instance().listAchievementData)
        if (!Find(info.id) && IsAskedFor(info)) achievements.push_back({.achievementId = info.id});
}

// ---- what the player did

template <class Counted>
void AchievementData::Count(AchievementValueType type, Counted counted) {
    if (achievements.empty()) Init();
    for (WSAchievementDetail& achievement : achievements) {
        const AchievementInfomation* info = achievement.GetAchievementInfo();
        if (!info || info->type != type || achievement.IsCompleted()) continue;
        const int64_t value = counted(achievement.currentValue);
        achievement.currentValue = static_cast<int>(std::min<int64_t>(value, info->valueTarget));
        DataManager::MarkChanged();
        if (achievement.IsCompleted())
            LogEvent("unlock_achievement", {{"achievement_id", achievement.achievementId}});
    }
}

void AchievementData::AddValueToAchievement(AchievementValueType type, int more) {
    Count(type, [more](int value) { return int64_t{value} + more; });
}

void AchievementData::SetValueToAchievement(AchievementValueType type, int value, bool forceUpdate) {
    Count(type, [=](int before) { return forceUpdate ? value : std::max(before, value); });
}

// ---- what it brings

Request<std::vector<WSRewardData>> AchievementData::ClaimAchievementReward(int achievementId) {
    using Rewards = std::vector<WSRewardData>;
    const WSAchievementDetail* asked = Find(achievementId);
    if (!asked || !asked->IsCompleted() || asked->isClaimedReward) return Rewards();
    return WebserviceHelper::ClaimAchievementReward(achievementId)
        .Then(DataManager::Life(), [this, achievementId](const WSReply<>& reply) -> Rewards {
            if (!reply) return reply.Error().Show(), Rewards();
            WSAchievementDetail* achieved = Find(achievementId);
            if (!achieved) return Rewards();
            return ReceiveReward(GenerateRewards(achieved->GetAchievementInfo()->rewards),
                                 achieved->isClaimedReward);
        });
}

}  // namespace game
