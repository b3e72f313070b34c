/*
 * Leads the score up the league's board, one rival at a time. NeedToPass makes the list with the
 * best first, and DoFollow takes the next rival from its back, shows the plate until the score
 * reaches theirs, then goes on. Want and StepAside together decide whether the plate is there.
 */
#include "game/ui/run/PassUserController.h"

#include <algorithm>
#include <set>

#include "engine/base/Format.h"
#include "engine/net/Photos.h"
#include "game/fight/run/GamePlayManager.h"
#include "game/player/progress/league/LeaderboardDataV2.h"

namespace game {

DESCRIBE(PassUserController) { AUTHORED(txtName, txtScore, imgAvatar, defaultAvatar, photo); }

PassUserController::Board PassUserController::NeedToPass(const Board& board, const std::string& userId) {
    // If the player isn't on the board, this is its end, and everybody on it counts as above.
    const auto me = std::ranges::find(board, userId, &WSLeaderBoardItem::playerId);
    Board above(board.begin(), me);
    std::ranges::sort(above, [](const auto& a, const auto& b) {
        return a->score != b->score ? a->score > b->score : a->updatedAtTime > b->updatedAtTime;
    });
    std::set<std::string> seen;
    // Runs after the sorting, so the entry kept for a player is the one with the highest score.
    std::erase_if(above, [&](const auto& player) { return !seen.insert(player->playerId).second; });
    return above;
}

Routine PassUserController::Follow(Board needToPass) { return StartRoutine(DoFollow(std::move(needToPass))); }

void PassUserController::Want(bool on) {
    // Remembered even while the plate stands aside, so that StepAside(false) brings back what is
    // wanted by then.
    isWanted = on;
    if (!isAside) on ? Show() : Hide();
}

void PassUserController::StepAside(bool away) {
    isAside = away;
    isWanted && !away ? Show() : Hide(away);
}

// Who has none, or one that can't be had, keeps the common sign.
void PassUserController::ShowFace(const std::string& address) {
    const auto show = [this](const Picture* face) {
        imgAvatar->SetActive(face != nullptr);
        defaultAvatar->SetActive(!face);
        if (face) photo->Show(face);
    };
    show(nullptr);
    Photos::Current().Ask(this, address, show);
}

Routine PassUserController::DoFollow(Board needToPass) {
    const auto score = [] { return GamePlayManager::Current()->collectionInfo.Score(); };
    co_await Until([&] { return score() > 0; });
    while (true) {
        // One leap may pass several: with 900, 500 and 300 on the list, a score of 600 leaves only
        // 900. Equal scores count as passed, which matches the wait below; otherwise the same
        // rival would come up again.
        std::erase_if(needToPass, [&](const auto& player) { return player->score <= score(); });
        if (needToPass.empty()) co_return;
        const WSLeaderBoardItem& next = *needToPass.back();
        txtName->SetText(next.NameShown());
        txtScore->SetText(Format("{0:N0}", next.score));
        ShowFace(next.avatar);
        Want(true);
        co_await Until([&] { return score() >= next.score; });
        PunchScale(*this, {0.2f, 0.2f}, 0.4f, 2);
        co_await Seconds(0.4);
        Want(false);
        co_await Seconds(0.3);
    }
}

}  // namespace game
