/*
 * Replays how the player passed others on a board. ShowLast picks one change of rank from the last
 * run and opens the popup with it. Init sets the banners as they stood before the run and starts
 * Climb, which slides them in and calls Pass for each one overtaken, from the lowest up. Finish
 * puts everything in its final place, after the last pass or at once on a tap. Ranks and positions
 * both follow from how many banners are still above the player's.
 */
#include "game/ui/menu/league/climb/EndlessModeRankUpController.h"

#include <algorithm>

#include "engine/motion/Looks.h"
#include "engine/ui/Box.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/core/AudioManager.h"
#include "game/fight/run/end/RunResults.h"
#include "game/player/progress/runs/DataSubmitScore.h"
#include "game/shell/popups/PopupManager.h"
#include "game/ui/menu/frame/Place.h"
#include "game/ui/menu/league/LeaderboardRowController.h"

namespace game {

DESCRIBE(EndlessModeRankUpController) {
    AUTHORED(rank, medal, myRow, below4Rows, panelTextDefeated, everywhere, next);
}

static const Place rankUp("RankUp", {.opens = EndlessModeRankUpController::ShowLast});

// Places count downwards from 0, so place 3 lies at -276.
static constexpr float pitch = 92;  // design pixels from one place to the next

static Routine ShowUntilClosed(WSRankChanged change) {
    co_await PopupManager::Instance()
        .Open<EndlessModeRankUpController>("ui/menu/league/rank-up", change)
        .UntilClosed();
}

Routine EndlessModeRankUpController::ShowLast() {
    const auto run = RunResults::Last();
    if (!run) return {};
    // The first board with a change wins, in this order, and the others are not shown. The change
    // is handed over by value, so the waiting coroutine has its own copy after run is gone.
    for (const auto* change :
         {&run->eventRankChanged, &run->leagueRankChanged, &run->globalRankChanged, &run->friendRankChanged})
        if (*change) return ShowUntilClosed(**change);
    return {};
}

void EndlessModeRankUpController::OnCreated() {
    next->tapped.Add(this, [this] { OnButtonNextClicked(); });
    everywhere->tapped.Add(this, [this] {
        if (climbing) Finish();
    });
}

// ---- who is there

void EndlessModeRankUpController::Put(LeaderboardRowController& row, size_t place) const {
    row.GetObject().Get<Box>().SetOffset({0, -pitch * static_cast<float>(place)});
}

// Those above the player's banner have their old places, one better than the new ones.
void EndlessModeRankUpController::NumberRows(size_t above) {
    using enum LeaderboardRowController::RowType;
    // With newRank 5 and 3 still above, the player shows 8, the first three others 5, 6 and 7, and
    // the fourth 9. With none above, the player shows 5 and the others 6 to 9.
    me.rank = newRank + static_cast<int>(above);
    myRow->SetData(League, me);
    for (size_t i = 0; i < shown; ++i) {
        others[i].rank = newRank + static_cast<int>(i < above ? i : i + 1);
        below4Rows[i]->SetData(League, others[i]);
    }
}

void EndlessModeRankUpController::Init(const WSRankChanged& change) {
    constexpr size_t mostPassed = 3;  // of those that are seen
    me = change.me;
    others = change.fourBelow;
    newRank = change.rankMe;
    shown = std::min(others.size(), below4Rows.size());
    // With four banners below, three are passed and the fourth is under the player's from the
    // start.
    passed = std::min(shown, mostPassed);
    rank->SetText(std::to_string(newRank));
    NumberRows(passed);
    // The player starts just under those to be passed, and the rest leave that place free. Climb
    // reads these offsets as the ends of its slides, so they must be set before it starts.
    Put(*myRow, passed);
    for (size_t i = 0; i < below4Rows.size(); ++i) {
        below4Rows[i]->GetObject().SetActive(i < shown);
        if (i < panelTextDefeated.size()) panelTextDefeated[i]->SetLocalScale(0);
        if (i < shown) Put(*below4Rows[i], i < passed ? i : i + 1);
    }
    // Medal, button and words start at nothing, to grow when their moment comes.
    medal->SetLocalScale(0);
    next->GetObject().SetLocalScale(0);
    climbing = StartRoutine(Climb());
}

// ---- up

Routine EndlessModeRankUpController::Climb() {
    constexpr float coming = 0.35f, between = 0.4f;
    const auto come = [](LeaderboardRowController& row, float delay) {
        Box& box = row.GetObject().Get<Box>();
        const Vec2 place = box.Offset();
        // Moves the banner 900 pixels aside and lets it slide back to where it stood.
        box.SetOffset(place - Vec2(900, 0));
        SlideTo(box, place, coming).Delay(delay).Ease(Ease::OutBack);
    };
    for (size_t i = 0; i < shown; ++i) come(*below4Rows[i], 0.1f * static_cast<float>(i));
    AudioManager::PlaySound("rankSlideIn");
    // A fourth banner starts after 0.3 seconds and lands at 0.65, just as the player's sets out at
    // 0.6.
    co_await Seconds(0.6);
    come(*myRow, 0);
    AudioManager::PlaySound("rankMoveUp");
    co_await Seconds(coming + 0.1f);
    // Counts down without going below zero, which size_t could not hold: 3 passed gives 2, 1, 0,
    // and none passed skips the loop.
    for (size_t i = passed; i-- > 0;) {
        Pass(i);
        co_await Seconds(between);
    }
    Finish();
}

void EndlessModeRankUpController::Pass(size_t who) {
    constexpr float flight = 0.25f;
    AudioManager::PlaySound("rankDefeat");
    // After this pass, who banners are still above. With newRank 5 and who 2, the player goes from
    // 8 to 7 and the other from 7 to 8, as the two swap places.
    NumberRows(who);
    const auto place = [](size_t at) { return Vec2(0, -pitch * static_cast<float>(at)); };
    // The flight of 0.25 seconds is shorter than the 0.4 between passes, so the banner has settled
    // before the next one.
    SlideTo(myRow->GetObject().Get<Box>(), place(who), flight).Ease(Ease::OutBack);
    Object& other = below4Rows[who]->GetObject();
    SlideTo(other.Get<Box>(), place(who + 1), flight).Ease(Ease::InQuad);
    ShakeTurn(other, 6, 0.5f);
    if (who < panelTextDefeated.size())
        ScaleTo(*panelTextDefeated[who], 1, 0.2f).Delay(flight).Ease(Ease::OutBack);
}

void EndlessModeRankUpController::Finish() {
    // Slides still under way must end first, or they would carry the banners off again after Put.
    // The places below are set outright, so it does not matter how far the climb had come.
    for (const auto& row : below4Rows) KillTweens(row->GetObject().Get<Box>());
    KillTweens(myRow->GetObject().Get<Box>());
    NumberRows(0);
    Put(*myRow, 0);
    for (size_t i = 0; i < shown; ++i) Put(*below4Rows[i], i + 1);
    for (size_t i = 0; i < passed; ++i) panelTextDefeated[i]->SetLocalScale(1);
    AudioManager::PlaySound("rankUp");
    PunchScale(*myRow, {0.06f, 0.06f}, 0.4f, 2);
    ScaleTo(*medal, 1, 0.4f).Ease(Ease::OutBack);
    ScaleTo(next->GetObject(), 1, 0.3f).Delay(0.3f).Ease(Ease::OutBack);
    // With the climb stopped, further taps on everywhere do nothing.
    climbing.Stop();
}

}  // namespace game
