/*
 * Fills the cell of one day and plays its taking. Reward and check mark share the cell: isReceived
 * shows one and hides the other.
 */
#include "game/ui/menu/gifts/DailyLoginRewardCellController.h"

#include "engine/base/Format.h"
#include "engine/base/Texts.h"
#include "engine/motion/Animator.h"
#include "engine/ui/Label.h"
#include "game/ui/cards/rewards/RewardCellController.h"

namespace game {

DESCRIBE(DailyLoginRewardCellController) { AUTHORED(rewardCell, txtDay, imgCheck, tag, anim); }

void DailyLoginRewardCellController::SetData(size_t day, const WSRewardData& reward, bool isReceived) {
    // Days count from 0 in the code and from 1 for the player.
    txtDay->SetText(Texts::Fill("Letters/Day", day + 1));
    rewardCell->DisableFrame();
    rewardCell->SetData(reward);
    rewardCell->GetObject().SetActive(!isReceived);
    imgCheck->SetActive(isReceived);
    const int count = reward.item ? reward.item->quantity : 0;
    // A single piece needs no number, and a reward without an item counts as 0.
    if (tag) tag->SetActive(count > 1 && !isReceived);
    if (tag) tag->FindBelow<Label>()->SetText(Format("{0:N0}", count));
    if (anim) anim->SetBool("taken", isReceived);
}

Routine DailyLoginRewardCellController::ShowAnimReceivedReward() {
    // Without an animator it ends at once, and whoever awaits it simply goes on.
    if (!anim) co_return;
    anim->Play("Take");
    co_await anim->Played("Take");
}

}  // namespace game
