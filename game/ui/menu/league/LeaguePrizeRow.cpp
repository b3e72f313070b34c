/*
 * Fills one row with a league's crest, name, minimum and rewards, and picks its cloth by whether
 * the league is the player's own.
 */
#include "game/ui/menu/league/LeaguePrizeRow.h"

#include "engine/base/Format.h"
#include "engine/ui/ImageView.h"
#include "engine/ui/Label.h"
#include "game/ui/cards/rewards/RewardCellController.h"

namespace game {

DESCRIBE(LeaguePrizeRow) { AUTHORED(imgLeague, txtLeagueName, txtMinimum, mine, others, rewardCtrls); }

// A reward without an item counts as something; an item with a quantity of zero does not.
static bool BringsSomething(const WSRewardData& reward) { return !reward.item || reward.item->quantity > 0; }

void LeaguePrizeRow::SetData(const std::string& name, const Picture* icon, int minimum,
                             const std::vector<WSRewardData>& rewards, bool isMe) {
    imgLeague->Show(icon);
    txtLeagueName->SetText(name);
    txtMinimum->SetText(Format("{0:N0}", minimum));
    mine->SetActive(isMe);
    others->SetActive(!isMe);
    // A reward that brings nothing leaves its own cell dark and moves no other up. Rewards beyond
    // the last cell are not shown.
    for (size_t i = 0; i < rewardCtrls.size(); ++i) {
        const bool isThere = i < rewards.size() && BringsSomething(rewards[i]);
        rewardCtrls[i]->GetObject().SetActive(isThere);
        if (isThere) rewardCtrls[i]->SetData(rewards[i]);
    }
}

}  // namespace game
