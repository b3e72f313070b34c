/*
 * Fills one podium place with a player's squad, name and score, and hands that same player on when
 * the ship or the pet is tapped.
 */
#include "game/ui/menu/league/LeaguePodiumPlace.h"

#include "engine/base/Format.h"
#include "engine/motion/Tween.h"
#include "engine/ui/Label.h"
#include "game/ui/cards/squads/FormationUiLoader.h"
#include "game/ui/menu/league/LeaderboardRowController.h"

namespace game {

DESCRIBE(LeaguePodiumPlace) { AUTHORED(squad, name, point, mine, climbed); }

void LeaguePodiumPlace::OnCreated() {
    const auto tell = [this] {
        if (onTapped) onTapped(player);
    };
    squad->onShipTapped.Add(this, tell);
    squad->onPetTapped.Add(this, tell);
}

void LeaguePodiumPlace::Show(const WSLeaderBoardItem& to) {
    // Asked before player is overwritten and the place is switched on, since either would hide the
    // change. A first showing, or the same player again, gets no punch.
    const bool isAnother =
        GetObject().IsSwitchedOn() && !player.playerId.empty() && player.playerId != to.playerId;
    player = to;
    GetObject().SetActive(true);
    squad->Load(player);
    name->SetText(LeaderboardRowController::NameOf(player));
    point->SetText(Format("{0:N0}", player.score));
    mine->SetActive(player.IsMe());
    // A smaller rank is a better one, so a climb has a negative change.
    climbed->SetActive(player.isRankChanged && player.rankChangedValue < 0);
    if (isAnother) PunchScale(*this, {0.12f, 0.12f}, 0.4f, 2);
}

void LeaguePodiumPlace::ShowNobody() { GetObject().SetActive(false); }

}  // namespace game
