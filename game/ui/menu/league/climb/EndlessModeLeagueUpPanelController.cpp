/*
 * Celebrates a rise in league, one crest at a time. ShowIfDue compares the league that the week's
 * best score reaches with the saved rank, stores the new one and opens the popup. Init shows the
 * old league and starts Climb, which plays a clip for each step; the clip calls Transform, and
 * that moves shown one league nearer to goal. Congratulate ends the climb, whether it ran its
 * course or was cut short by a tap.
 */
#include "game/ui/menu/league/climb/EndlessModeLeagueUpPanelController.h"

#include <algorithm>

#include "engine/motion/Animator.h"
#include "engine/particles/ParticleEmitter.h"
#include "engine/ui/Button.h"
#include "engine/ui/ImageView.h"
#include "engine/ui/Label.h"
#include "game/catalogue/progress/LeagueInfo.h"
#include "game/core/AudioManager.h"
#include "game/player/progress/league/LeaderboardDataV2.h"
#include "game/player/save/DataManager.h"
#include "game/shell/popups/PopupManager.h"
#include "game/ui/cards/rewards/RewardCellController.h"
#include "game/ui/cards/squads/FormationUiLoader.h"
#include "game/ui/menu/frame/Place.h"

namespace game {

DESCRIBE(EndlessModeLeagueUpPanelController) {
    AUTHORED(animator, textLeagueRank, imageLeagueIcon, crestBelow, listRewardPanelController, squad, petals,
             everywhere, next);
    // Lets the clip call Transform by name. Climb has no other way to get on: without that call
    // shown would stay below goal and its loop would play the clip for ever.
    OPERATIONS(Transform);
}

static const Place leagueUp("LeagueUp", {.opens = EndlessModeLeagueUpPanelController::ShowIfDue});

static const SeasonV2PrizeItem* Find(LeagueV2 id) {
    const auto& leagues = LeagueInfo::Instance().seasonV2PrizeInfos.prizes;
    const auto found = std::ranges::find(leagues, id, &SeasonV2PrizeItem::id);
    return found == leagues.end() ? nullptr : &*found;
}

static Routine Celebrate(LeagueV2 before, LeagueV2 reached) {
    co_await PopupManager::Instance()
        .Open<EndlessModeLeagueUpPanelController>("ui/menu/league/league-up", before, reached)
        .UntilClosed();
}

Routine EndlessModeLeagueUpPanelController::ShowIfDue() {
    DataManager& save = DataManager::Instance();
    const auto* reached = LeagueInfo::Instance().seasonV2PrizeInfos.Reached(save.bestScoreInWeek2);
    const LeagueV2 before = OwnLeague().currentLeagueRank;
    // An equal or lower league gives an empty routine, so the saved rank never falls here. This is
    // a plain function and no coroutine: the new rank is stored during the call itself, before the
    // popup is opened.
    if (!reached || reached->id <= before) return {};
    OwnLeague().currentLeagueRank = reached->id;  // celebrated once
    DataManager::MarkChanged();
    return Celebrate(before, reached->id);
}

void EndlessModeLeagueUpPanelController::OnCreated() {
    next->tapped.Add(this, [this] { OnButtonNextClicked(); });
    // Skips only while the climb runs, so a tap after the congratulation does not repeat it.
    everywhere->tapped.Add(this, [this] {
        if (climbing) Congratulate();
    });
}

void EndlessModeLeagueUpPanelController::Init(LeagueV2 before, LeagueV2 reached) {
    shown = before;
    goal = reached;
    squad->Load(GetSquad(0));
    // No crest has been left behind yet; Transform switches this one on at the first step.
    crestBelow->GetObject().SetActive(false);
    Refresh();
    climbing = StartRoutine(Climb());
}

// The back key ends here too, so the petals stop either way.
void EndlessModeLeagueUpPanelController::OnButtonNextClicked() {
    petals->Stop();
    Close();
}

// ---- up

Routine EndlessModeLeagueUpPanelController::Climb() {
    animator->Play("Intro");
    co_await animator->Played("Intro");
    while (shown < goal) {
        AudioManager::PlaySound("leagueShake");
        animator->Play("Transform");
        co_await animator->Played("Transform");
    }
    Congratulate();
}

void EndlessModeLeagueUpPanelController::Transform() {
    // Keeps shown from passing goal if the clip calls once more after a skip.
    if (shown >= goal) return;
    const SeasonV2PrizeItem* left = Find(shown);
    crestBelow->GetObject().SetActive(left != nullptr);
    if (left) crestBelow->Show(left->icon);
    shown = static_cast<LeagueV2>(static_cast<int>(shown) + 1);
    AudioManager::PlaySound("leagueAppears");
    Refresh();
}

void EndlessModeLeagueUpPanelController::Refresh() {
    const SeasonV2PrizeItem* league = Find(shown);
    // An id that is not in the catalogue leaves the crest, name and rewards of the league before
    // it on show.
    if (!league) return;
    textLeagueRank->SetText(league->MyName());
    imageLeagueIcon->Show(league->icon);
    for (size_t i = 0; i < listRewardPanelController.size(); ++i) {
        RewardCellController& cell = *listRewardPanelController[i];
        cell.GetObject().SetActive(i < league->rewards.size());
        if (i >= league->rewards.size()) continue;
        cell.SetData(league->rewards[i], true);
        cell.DisableFrame();
    }
}

void EndlessModeLeagueUpPanelController::Congratulate() {
    if (shown < goal) {  // skipped
        // Goes to one below the goal and lets Transform take the last step, so both crests are
        // right. From league 1 to 4, a tap at 2 sets shown to 3; Transform then puts crest 3 below
        // and shows 4.
        shown = static_cast<LeagueV2>(static_cast<int>(goal) - 1);
        Transform();
    }
    AudioManager::PlaySound("leagueCongrats");
    animator->Play("Congrat");
    petals->Play();
    climbing.Stop();
}

}  // namespace game
