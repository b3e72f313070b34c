/*
 * Fills a list of boards from the rows that collect returns, and pays out what a finished one
 * promises. A refresh asks for the rows again and adds a blank one; Fill decides by the first
 * field that is set what a board shows, and BoardOf turns a mission or achievement into what is
 * displayed. A tap leads to a place, to the details or to Claim, which refreshes once the board
 * has left. The owner must set collect before the first refresh, because it is called without a
 * check.
 */
#include "game/ui/menu/missions/MissionTabController.h"

#include <algorithm>

#include "engine/ui/RowList.h"
#include "game/catalogue/progress/DOListMission.h"
#include "game/core/AudioManager.h"
#include "game/core/LogEvent.h"
#include "game/player/progress/missions/AchievementData.h"
#include "game/player/save/PlayerData.h"
#include "game/shell/popups/PopupManager.h"
#include "game/ui/menu/MainMenuScreenController.h"
#include "game/ui/menu/missions/DailyMissionListRowController.h"
#include "game/ui/menu/missions/MissionBoard.h"
#include "game/ui/menu/missions/MissionDetailPanelController.h"
#include "game/ui/popups/ShowRewards.h"

namespace game {

DESCRIBE(MissionTabController) { AUTHORED(list); }

// ---- what stands there

static bool CanBeTaken(const MissionData::Mission& mission) {
    return mission->IsCompleted() && !mission->isClaimedReward;
}

int MissionTabController::CountDone(const MissionData::Missions& missions) {
    return static_cast<int>(std::ranges::count_if(missions, CanBeTaken));
}

void MissionTabController::Add(Rows& rows, const MissionData::Missions& missions) {
    // Two passes put the finished ones first and keep the given order within each: an open A, a
    // finished B and a claimed C give B, A. A mission without info gets no row.
    for (const bool isDone : {true, false})
        for (const MissionData::Mission& mission : missions)
            if (!mission->isClaimedReward && mission->IsCompleted() == isDone && mission->GetMissionInfo())
                rows.push_back({.mission = mission});
}

// A board that is leaving stays until it is gone; whoever waits for it refreshes afterwards.
void MissionTabController::RefreshUI() {
    if (leaving) return;
    rows = collect();
    rows.emplace_back();                  // room below the last one: the ground hides it
    constexpr float spareAboveSign = 30;  // design pixels; boards need them
    // The blank row just added means that front() exists even when collect returned nothing.
    list->margin = rows.front().sign.empty() ? 0 : -spareAboveSign;
    // The filler holds only this and looks rows up by index, so it reads the new rows after a
    // later Refresh, which is given just a count.
    const auto fill = [this](Object& board, size_t i) {
        Fill(board.Get<DailyMissionListRowController>(), rows.at(i));
    };
    list->Count() == 0 ? list->Show(rows.size(), fill) : list->Refresh(rows.size());
}

void MissionTabController::CheckToFocus() {
    const auto ready = std::ranges::find_if(rows, [this](const Row& row) {
        const MissionBoard board = BoardOf(row);
        return board.isCompleted && !board.isClaimed;
    });
    // With nothing ready this equals rows.size() and no scrolling follows. A finished one at row 2
    // is scrolled to unless row 3 has a board already.
    const auto place = static_cast<size_t>(ready - rows.begin());
    // The ground hides the lowest one that is there; only what stands above another can be seen.
    if (place < rows.size() && !list->RowOf(place + 1)) list->ScrollTo(place);
}

MissionBoard MissionTabController::BoardOf(const Row& row) const {
    if (row.mission) return MissionBoard::Of(*row.mission);
    const auto& all = Achievements().achievements;
    const auto found = std::ranges::find(all, row.achievement, &WSAchievementDetail::achievementId);
    return found == all.end() ? MissionBoard() : MissionBoard::Of(*found);
}

void MissionTabController::Fill(DailyMissionListRowController& board, const Row& row) {
    // Told by address, so row has to be the element in rows itself; a copy of the last one would
    // be drawn as an ordinary board.
    const bool isRoom = &row == &rows.back();
    board.GetObject().SetActive(!isRoom);
    if (isRoom) return;
    if (!row.sign.empty()) return board.ShowSign(row.sign, row.moment);
    if (!row.closed.empty()) return board.ShowClosed(row.closed, row.moment, row.rewards);
    if (!row.words.empty()) {
        board.onGoClicked.Set(this, [way = row.way] { GoTo(way ? way : "Home"); });
        return board.ShowWords(row.words, row.way != nullptr);
    }
    const MissionBoard shown = BoardOf(row);
    board.SetData(shown);
    board.onGoClicked.Set(this, [to = shown.leadsTo] { GoTo(to); });
    // The row is copied, since the next refresh replaces rows and would leave a reference
    // dangling.
    board.onDetailPanelClicked.Set(this, [this, row] { ShowDetails(row); });
    board.onClaimClicked.Set(this, [this, row, &board] { StartRoutine(Claim(row, &board)); });
}

// ---- what a tap does

void MissionTabController::GoTo(const char* place) {
    if (auto* menu = MainMenuScreenController::Instance())
        menu->GoTo(place, {.squad = 0});  // who flies first, whoever was looked at last
}

void MissionTabController::ShowDetails(const Row& row) {
    const MissionBoard board = BoardOf(row);
    PopupManager::Instance()
        .Open<MissionDetailPanelController>("ui/menu/missions/detail", board)
        .onGoClicked = [to = board.leadsTo] { GoTo(to); };
    if (!row.mission || !row.mission->IsOfSeason()) return;
    const int id = row.mission->missionId;
    // Season missions numbered from firstWeekly upwards are logged as battle pass ones, those
    // below as daily; Tell draws the same line.
    if (id >= DOListMission::firstWeekly)
        LogEvent("battle_pass_mission_info_open", {{"mission_id", id}});
    else
        LogEvent("daily_mission_info_open",
                 {{"mission_id", id}, {"mission_completed", board.isCompleted && board.isClaimed}});
}

static void Tell(WSOrderedMissionDetail& mission) {
    if (!mission.IsOfSeason()) return;
    if (mission.missionId < DOListMission::firstWeekly)
        return LogEvent("daily_mission_completed", {{"mission_id", mission.missionId}});
    SeasonPassData& season = Season();
    season.AddCompletedMission(mission);
    LogEvent("battle_pass_mission_completed",
             {{"mission_id", mission.missionId},
              {"battle_pass_season_id", season.GetID()},
              {"mission_count", static_cast<int>(season.completedMissions.size())},
              {"battle_pass_purchased", season.paid}});
}

// What flies into a bar by itself needs no words.
static std::vector<WSRewardData> WorthShowing(std::vector<WSRewardData> rewards) {
    std::erase_if(rewards, [](const WSRewardData& reward) {
        using enum ItemID;
        static constexpr ItemID seen[] = {exp, SeasonPoint, gold, diamond, stamina, goldCollected};
        return reward.item && std::ranges::count(seen, reward.item->infoId) > 0;
    });
    return rewards;
}

Routine MissionTabController::Claim(Row row, Ref<DailyMissionListRowController> board) {
    // Read before claiming, because BoardOf looks at live data that the claim may change.
    const std::vector<MissionRewardInfo> promised = BoardOf(row).rewards;
    const auto given = co_await (row.mission ? Missions().ClaimMissionReward(row.mission)
                                             : Achievements().ClaimAchievementReward(row.achievement));
    // An empty answer ends here: no sound, no event and no farewell, just the boards drawn afresh.
    if (given.empty()) co_return RefreshUI();
    AudioManager::PlaySound("collectReward");
    if (row.mission) {
        Tell(*row.mission);
        if (!row.mission->IsOfSeason()) Missions().GetNewStarterMissionAndAddToCurrentList();
    }
    if (auto* menu = MainMenuScreenController::Instance()) menu->CalculateNotificationBadge();
    PopupManager::Instance().StartRoutine(ShowRewards(WorthShowing(given)));
    onClaimed(promised, board->RewardPlace());
    {
        // While this is held RefreshUI does nothing, and the inner block lets go of it before the
        // call below. When two boards leave together, the first to finish still meets the other's
        // hold, and the last one redraws.
        const Hold going = leaving.Take();
        co_await board->Leave();
    }
    RefreshUI();
    CheckToFocus();
}

}  // namespace game
