/*
 * Supplies the signpost with rows and decides which of its two tabs comes first. The post asks
 * Collect for the rows of the present tab, and a change of tab refreshes it. Claimed experience
 * flies into levelBar, and each level its ring reaches there opens the level-up panel. Achieved
 * and Done count what can be taken, for the notices of the place, the badges on the tabs and the
 * choice of tab.
 */
#include "game/ui/menu/missions/MissionListController.h"

#include <algorithm>
#include <tuple>

#include "engine/base/Texts.h"
#include "game/player/progress/Features.h"
#include "game/player/progress/missions/AchievementData.h"
#include "game/player/save/DataManager.h"
#include "game/shell/dialogues/DialogueManager.h"
#include "game/ui/menu/MainMenuScreenController.h"
#include "game/ui/menu/frame/Place.h"
#include "game/ui/menu/levels/LevelBarController.h"
#include "game/ui/widgets/ViewTabs.h"

namespace game {

DESCRIBE(MissionListController) { AUTHORED(tabs, post, levelBar, introduction); }

// ---- what waits here

static int Achieved() {
    return static_cast<int>(std::ranges::count_if(
        Achievements().achievements, [](auto& one) { return !one.isClaimedReward && one.IsCompleted(); }));
}
static int Done() {
    // Missions that aren't enabled yet count as none, so they raise no notice.
    return MissionData::EnableStarterMission()
               ? MissionTabController::CountDone(Missions().allStarterMissions)
               : 0;
}

// The same sum is told twice, red as what waits and green as a count: two achievements and one
// mission give 3 in both.
static Notices AtMissions(const Place::News&) { return {.red = Achieved() + Done()}; }
static Notices CountedMissions(const Place::News&) { return {.green = Achieved() + Done()}; }

static const Place missions("Missions", {.opens = "ui/menu/missions/signpost",
                                         .waits = AtMissions,
                                         .counts = CountedMissions});

// ---- the place

static constexpr const char* missionsTab = "missions";
static constexpr const char* achievementsTab = "achievements";

void MissionListController::OnCreated() {
    post->collect = [this] { return Collect(); };
    post->onClaimed.Add(this, [this](const std::vector<MissionRewardInfo>& rewards, Vec2 from) {
        // Asks only whether there is experience among the rewards, so several entries of it still
        // start one flight.
        if (std::ranges::count(rewards, ItemID::exp, &MissionRewardInfo::rewardItem) > 0)
            StartRoutine(levelBar->ShowEffectAndGainExp(from));
    });
    levelBar->onLevelUp.Add(this, [](int) { MainMenuScreenController::Instance()->ShowLevelUp(); });
    tabs->changed.Add(this, [this](const std::string&) {
        post->RefreshUI();
        post->CheckToFocus();
    });
}

// Unless somebody is sent to one of them: to what can be taken. Who has never been here sees the missions.
void MissionListController::GoTo(const Destination& to) {
    // False before the missions are enabled and again once all are finished. The tab is hidden
    // then, and a request for it is treated like no request.
    const bool hasMissions = MissionData::EnableStarterMission() && !Missions().FinishedAllStarterMissions();
    tabs->Tab(missionsTab)->SetActive(hasMissions);
    // Without a valid request, achievements that can be taken win: with two of them and a finished
    // mission, achievementsTab opens. With none, missionsTab opens for a finished mission or for a
    // player whose missions aren't initialized.
    if (!to.tab.empty() && (hasMissions || to.tab != missionsTab))
        tabs->Show(to.tab);
    else
        tabs->Show(hasMissions && Achieved() == 0 && (Done() > 0 || !Missions().initializedNewMissions)
                       ? missionsTab
                       : achievementsTab);
    // Greet initializes new missions, so it starts after initializedNewMissions was asked above.
    StartRoutine(Greet());
}

void MissionListController::Refresh() {
    post->RefreshUI();
    // There may be no menu; the rows are refreshed all the same.
    if (auto* menu = MainMenuScreenController::Instance())
        for (const auto& [tab, count] : {std::pair(missionsTab, Done()), {achievementsTab, Achieved()}})
            menu->noticeBadges.Set(*tabs->Tab(tab), {.green = count}, true, {.offset = {-18, -8}});
}

MissionTabController::Rows MissionListController::Collect() const {
    MissionTabController::Rows rows;
    if (tabs->Present() == missionsTab) {
        if (Missions().currentStarterMissions.empty()) Missions().LoadStarterMissions();
        rows.push_back({.sign = Texts::Of("Season/FirstSteps")});
        MissionTabController::Add(rows, Missions().currentStarterMissions);
        // Only the sign is there, so no mission was added even after loading.
        if (rows.size() == 1) rows.push_back({.words = Texts::Of("Season/FirstStepsDone")});
        if (MissionData::EnableSeasonPass())
            rows.push_back({.words = Texts::Of("Season/MoreInSeason"), .way = "Season"});
        else
            rows.push_back(
                {.closed = Texts::Of("Home/Season") + ": " + Features::WhyClosed(Feature::SeasonPass)});
        return rows;
    }
    std::vector<const WSAchievementDetail*> achievements;
    // Achievements without info are left out. The pointers serve the sorting only; rows keep the
    // ids.
    for (const WSAchievementDetail& one : Achievements().achievements)
        if (one.GetAchievementInfo()) achievements.push_back(&one);
    std::ranges::sort(achievements, {}, [](const WSAchievementDetail* one) {
        // False sorts before true: first what can be taken, then what is unfinished, and last what
        // was claimed. The id settles ties, so the order doesn't change between refreshes.
        return std::tuple(one->isClaimedReward, !one->IsCompleted(), one->achievementId);
    });
    for (const WSAchievementDetail* one : achievements) rows.push_back({.achievement = one->achievementId});
    return rows;
}

// Somebody explains the signpost, once there are missions on it.
Routine MissionListController::Greet() {
    if (!MissionData::EnableStarterMission()) co_return;
    DataManager& save = DataManager::Instance();
    Missions().InitializeNewMissionsIfNeeded();
    // Not told twice, nor during the step-by-step tutorial. The missions were initialized above in
    // either case.
    if (!introduction || save.didShowDialogueIntroduceStarterMission ||
        save.stepByStepTutorialStageV2 != StepByStepTutorialStageV2::None)
        co_return;
    co_await Seconds(0.5);
    co_await DialogueManager::StartShowDialogueList(*introduction);
    // A dialogue that was broken off isn't marked as shown, so it comes again on a later visit.
    if (!DialogueManager::IsToldToTheEnd()) co_return;
    save.didShowDialogueIntroduceStarterMission = true;
    DataManager::MarkChanged();
}

}  // namespace game
