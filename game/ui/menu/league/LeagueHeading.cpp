/*
 * Turns the week's best score into a share of the way from the player's league to the next, and
 * uses that one share for both the lamps and the ship. If no league is reached, everything stays
 * as it was.
 */
#include "game/ui/menu/league/LeagueHeading.h"

#include <algorithm>

#include "engine/base/Format.h"
#include "engine/base/Texts.h"
#include "engine/ui/ImageView.h"
#include "engine/ui/Label.h"
#include "game/catalogue/progress/LeagueInfo.h"
#include "game/catalogue/ships/IMountInfo.h"
#include "game/player/save/Squads.h"
#include "game/player/save/ships/MountDetail.h"

namespace game {

DESCRIBE(LeagueHeading) {
    AUTHORED(imgLeague, imgNextLeague, lamps, ship, txtLeague, txtNextLeague, txtNextLeagueScore, way);
}

void LeagueHeading::Show(int best) {
    const auto& leagues = LeagueInfo::Instance().seasonV2PrizeInfos.prizes;
    const SeasonV2PrizeItem* own = LeagueInfo::Instance().seasonV2PrizeInfos.Reached(best);
    if (!own) return;
    const bool isTop = own == &leagues.back();
    // The reached league lies within the list, so its neighbour is the next one; the last stands
    // in for its own next.
    const SeasonV2PrizeItem& next = isTop ? *own : *(own + 1);
    imgLeague->Show(own->icon);
    txtLeague->SetText(own->MyName());
    imgNextLeague->Show(next.icon);
    txtNextLeague->SetText(isTop ? next.MyName() : Texts::Of("League/NextLeague"));
    txtNextLeagueScore->SetText(Format("{0:N0}", next.minScore));

    const int whole = next.minScore - own->minScore;
    // From 1000 to 3000, a best of 1500 gives 0.25. The top league has no way left and counts as
    // full.
    const float share = whole > 0 ? static_cast<float>(best - own->minScore) / static_cast<float>(whole) : 1;
    lamps->amount = share;
    const auto leader = GetSquad(0).mountDetail;
    const ModelInfo* model = leader ? leader->Info()->Model(leader->levelEvolution) : nullptr;
    ship->GetObject().SetActive(model != nullptr);
    if (model) ship->Show(model->Icon());
    const float length = way->Extra().x;
    // Measured from the middle: 0.25 puts the ship a quarter of the length to the left.
    ship->GetObject().Get<Box>().SetOffset({(share - 0.5f) * length, 0});
}

}  // namespace game
