#pragma once
// The season pass: thirty levels of rewards in a month, some for everybody, some for who bought the pass.

#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <utility>
#include <vector>

#include "engine/base/Date.h"
#include "engine/base/Event.h"
#include "game/catalogue/progress/ValueTypes.h"
#include "game/core/ItemID.h"
#include "game/player/progress/missions/WSOrderedMissionDetail.h"

namespace game {

struct RewardInfo {
    bool claim = false;  // taken already
    ItemID reward{};
    int quantity = 0;
    std::string extentData;  // such as the id of a card
    FIELDS(RewardInfo, claim, reward, quantity, extentData)
};

struct SeasonPassReward {
    enum class RewardGenerationMode : int32_t {
        RandomizedFromPool,
        CopyRewardTypeFromSlot,
        CopyWholeRewardFromSlot,
        SpecialRule1,
        RandomByMonth,
    };
    MEMBER_ENUM_NAMES(RewardGenerationMode, RandomizedFromPool, CopyRewardTypeFromSlot,
                      CopyWholeRewardFromSlot, SpecialRule1, RandomByMonth)

    int index = 0;
    std::optional<RewardInfo> freeReward, premiumReward, superPremiumReward;
    RewardGenerationMode rewardGenerationMode{};
    int indexToCopyRewardFrom = 0;  // counted from 1; 0 copies nothing
    std::vector<RewardInfo> poolFreeReward, poolPremiumReward, poolSuperPremiumReward;
    FIELDS(SeasonPassReward, Key(index, "Index"), freeReward, premiumReward, superPremiumReward,
           rewardGenerationMode, indexToCopyRewardFrom, poolFreeReward, poolPremiumReward,
           poolSuperPremiumReward)

    struct Track {
        std::optional<RewardInfo> SeasonPassReward::* reward;
        std::vector<RewardInfo> SeasonPassReward::* pool;
    };
    static const Track tracks[3];  // free, premium, super premium
};

struct SeasonPassMissionInfo {
    std::shared_ptr<WSOrderedMissionDetail> missionDetail;
    MissionValueType type{};
    FIELDS(SeasonPassMissionInfo, missionDetail, type)
};

struct SeasonPassData {
    bool paid = false;
    bool paidSuperPremium = false;
    DateTime dateStart;
    std::vector<DateTime> refreshDates;  // one a week
    int currentStep = 1;
    int maxStep = 30;
    int currentPoint = 0;  // inside the present level
    int maxPoint = 100;
    int id = 0;  // the first season is 1
    std::vector<SeasonPassReward> rewards;
    std::vector<SeasonPassMissionInfo> completedMissions;
    bool reset = false;  // a new season began, and its page does not know yet
    Event<> onPointsChanged;
    FIELDS(SeasonPassData, paid, paidSuperPremium, dateStart, refreshDates, currentStep, maxStep,
           currentPoint, maxPoint, Key(id, "ID"), rewards, completedMissions, reset, onPointsChanged)

    int GetID() const { return id; }
    static constexpr int GetMaxWeekCount() { return 4; }
    static int GetCurrentWeek();  // the fourth goes on to the end of the month
    bool IsOutDate() const;       // also when there was none yet
    // What is left of it, or of one of its weeks, counted from 1.
    static TimeSpan GetRemainTime();
    TimeSpan GetWeekRemainTime(int week) const;
    TimeSpan GetCurrentWeekRemainTime() const { return GetWeekRemainTime(GetCurrentWeek()); }
    static bool IsLastWeek();

    bool IsMaxedLevels() const { return currentStep >= maxStep; }
    bool IsMaxedPointsInLevel() const { return currentPoint >= maxPoint; }
    bool IsMaxedOut() const { return IsMaxedLevels() && IsMaxedPointsInLevel(); }  // more points are lost
    void AddLevel(int step);
    void AddPoints(int points);  // what comes after the last level is lost
    // Begins the next season. First `onStarted` sees what became of this one; `onFinished` follows the new
    // dates and rewards.
    void Reset(const std::function<void()>& onStarted, const std::function<void()>& onFinished);
    void EndWithThisMonth();
    bool ConsumeResetFlag() { return std::exchange(reset, false); }  // once for each season

    // Weekly missions whose end the player has seen.
    void AddCompletedMission(const WSOrderedMissionDetail& mission);
    bool HasCompletedMission(MissionValueType type) const;

  private:
    void DrawRewards();
};
SeasonPassData& Season();

// A date that is wrong ends a season that still runs. It waits with all that was reached in it, and goes on
// once the date is its own again.
struct SeasonOfAnotherDate {
    DateTime until;
    SeasonPassData season;
    std::vector<std::vector<std::shared_ptr<WSOrderedMissionDetail>>> weeks;  // of its missions
    FIELDS(SeasonOfAnotherDate, until, season, weeks)
};

}  // namespace game
