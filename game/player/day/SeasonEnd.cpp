/*
 * Ends a season of the pass that is over, mails what was earned but not fetched, and begins the
 * next. ValidatePreSeasonPassData leads the way: it first looks for a season that was put aside
 * under a wrong date, then limits an end that is too far off, and only then asks whether the
 * season is out of date. The claim marks in the save keep a reward from being mailed twice, also
 * when a season comes back later.
 */
#include "game/player/day/SeasonEnd.h"

#include <algorithm>

#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "game/catalogue/progress/MissionInfomation.h"
#include "game/core/DateTimeHelper.h"
#include "game/core/LogEvent.h"
#include "game/core/Names.h"
#include "game/player/progress/MailBoxData.h"
#include "game/player/progress/missions/MissionData.h"
#include "game/player/progress/missions/SeasonPassRewardList.h"
#include "game/player/progress/missions/WeeklyMissions.h"
#include "game/player/save/DataManager.h"
#include "game/player/save/PlayerData.h"
#include "platform/DeviceClock.h"

namespace game {

static void SendMail(WSRewardData reward, int days) {
    MailBox().CreateAndAddNewMail(std::string(appName), MailDetail::MailType::SeasonPassReward,
                                  std::move(reward), days * 24 * 60 * 60);
}

// ---- from one to the next

// Levels of the saved season that lack something have it from the catalogue.
static void ValidateRewards() {
    const auto& all = SeasonPassRewardList::Instance().rewards;
    for (SeasonPassReward& level : Season().rewards) {
        // Matched by the level's index, not by its place in the list. Only gaps are filled, so
        // rewards that are there keep their claim marks.
        const auto reference = std::ranges::find(all, level.index, &SeasonPassReward::index);
        if (reference == all.end()) continue;
        for (const auto& [reward, pool] : SeasonPassReward::tracks) {
            if (!(level.*reward)) level.*reward = (*reference).*reward;
            if ((level.*pool).empty()) level.*pool = (*reference).*pool;
        }
    }
}

static void EndSeason() {
    // Points come first: they can still lift the season to further levels, whose rewards the next
    // step then sends.
    AddUnusedSeasonPoints(CollectPointsFromUnclaimedMissions());
    AddUnclaimedRewards();
}

// ---- a date that was wrong

static void PutAside() {
    constexpr size_t most = 3;
    DataManager& save = DataManager::Instance();
    auto& others = Missions().otherSeasons;
    if (Season().id > 0)
        others.push_back({save.nextSeasonPassDate, Season(), Missions().currentWeeklyMissions});
    // New ones are added at the back, so the one put aside longest ago goes: A, B, C and a new D
    // leave B, C, D.
    if (others.size() > most) others.erase(others.begin());
}

static bool IsOfNow(const SeasonPassData& season, DateTime until) {
    const DateTime now = DateTimeHelper::GetTimeNow();
    // A season that starts on the 1st at 0:00 counts from the 30th at 0:00 before it; the moment
    // of its end no longer counts.
    return now < until && season.dateStart <= now + TimeSpan::Days(1);  // it is noted in another zone
}

static void GoOnWithSeasonOfNow() {
    DataManager& save = DataManager::Instance();
    if (IsOfNow(Season(), save.nextSeasonPassDate)) return;
    auto& others = Missions().otherSeasons;
    const auto found =
        std::ranges::find_if(others, [](const auto& other) { return IsOfNow(other.season, other.until); });
    if (found == others.end()) return;
    // Taken out before PutAside runs, which adds to the same list and may drop its first entry;
    // found would no longer be valid then.
    const SeasonOfAnotherDate back = std::move(*found);
    others.erase(found);
    // Only a season that is over is paid out. One from a date still to come is put aside with its
    // rewards open, so it can go on when its time arrives.
    if (Season().IsOutDate()) EndSeason();
    PutAside();
    Season() = back.season;
    save.nextSeasonPassDate = back.until;
    Missions().currentWeeklyMissions = back.weeks;
    // Perks follow the season that is played: those of the other one go, then the claimed ones of
    // this one are unlocked again.
    Player().ResetAllPerks();
    for (const SeasonPassReward& level : Season().rewards)
        for (const auto& [reward, pool] : SeasonPassReward::tracks)
            if (const auto& one = level.*reward; one && one->claim && IsItemAPerk(one->reward))
                Player().UnlockPerk(one->reward);
    Season().onPointsChanged();
    DataManager::Save();
}

// One that began while the clock was far ahead would last for years.
static void ValidateEnd() {
    // On 10 May an end up to 10 July is left alone. A later one is cut to this month, but only if
    // the device's clock is sure of the date.
    const DateTime latest = DateTimeHelper::GetTimeNow().AddMonths(2);
    if (DataManager::Instance().nextSeasonPassDate > latest && platform::DeviceClock::KnowsTheDate())
        Season().EndWithThisMonth();
}

void ValidatePreSeasonPassData() {
    // May replace the season and its end date, so it runs before the checks below. The reference
    // season then shows the one that came back.
    const SeasonPassData& season = Season();
    GoOnWithSeasonOfNow();
    ValidateEnd();
    if (season.IsOutDate()) {
        // Put aside after its rewards were sent and marked: should the date prove wrong, the
        // season returns without paying them again.
        const auto end = [] {
            EndSeason();
            PutAside();
        };
        Season().Reset(end, &RepopulateWeeklyMissionCache);
        LogEvent("battle_pass_new_season_started",
                 {{"player_lv", Player().level}, {"battle_pass_season_id", season.GetID()}});
    } else if (!season.paid && !season.paidSuperPremium)
        Player().ResetAllPerks();
    ValidateRewards();
}

// ---- what was not fetched

void AddUnclaimedRewards() {
    SeasonPassData& season = Season();
    const auto send = [](std::optional<RewardInfo>& reward) {
        if (!reward || !IsItemACollectibleReward(reward->reward)) return;
        // Marked before it is sent. Rewards that can't be collected were skipped above and stay
        // unmarked.
        if (!std::exchange(reward->claim, true)) SendSeasonPassRewardToMail(reward->reward, reward->quantity);
    };
    // A negative step becomes 0 before the cast, which would otherwise make it huge. Step 12 of 10
    // levels gives 10.
    const size_t reached =
        std::min(season.rewards.size(), static_cast<size_t>(std::max(season.currentStep, 0)));
    for (size_t level = 0; level < reached; ++level) {
        send(season.rewards[level].freeReward);
        if (season.paid) send(season.rewards[level].premiumReward);
        if (season.paidSuperPremium) send(season.rewards[level].superPremiumReward);
    }
}

void SendSeasonPassRewardToMail(ItemID reward, int quantity) {
    constexpr int days = 7;
    const auto sendFood = [](PetType food) {
        SendMail(WSRewardData(WSPetDetail{.level = 10, .levelEvolution = 1, .petType = food}), days);
    };
    if (reward == ItemID::Sorvick) return sendFood(PetType::PetFoodExp);
    if (reward == ItemID::Velloc) return sendFood(PetType::PetFoodSkill);
    SendMail({reward, quantity}, days);
}

int CollectPointsFromUnclaimedMissions() {
    constexpr int days = 99;
    int points = 0;
    for (const auto& week : Missions().currentWeeklyMissions)
        for (const auto& mission : week) {
            const MissionInfomation* info = mission->GetMissionInfo();
            // The mark is set last in this condition, so an unfinished mission stays open. From
            // here on its points exist only in the returned sum, which the caller has to add to
            // the season.
            if (!info || !mission->IsCompleted() || std::exchange(mission->isClaimedReward, true)) continue;
            for (const MissionRewardInfo& reward : info->rewards)
                if (reward.rewardItem == ItemID::SeasonPoint)
                    points += reward.numberOfRewardItem;
                else
                    SendMail({reward.rewardItem, reward.numberOfRewardItem}, days);
        }
    return points;
}

void AddUnusedSeasonPoints(int points) {
    LogInfo(Format("Leftover points: {0}", points));
    if (points > 0) Season().AddPoints(points);
}

}  // namespace game
