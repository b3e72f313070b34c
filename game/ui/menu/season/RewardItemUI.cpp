/*
 * Shows one reward in its state and notes when it has stopped being closed, so that the unlock
 * effect can play once. SetData makes the note by comparing the new reward with the one held, and
 * Unlock uses it up.
 */
#include "game/ui/menu/season/RewardItemUI.h"

#include "engine/base/Format.h"
#include "engine/draw/pictures/Pictures.h"
#include "engine/motion/Animator.h"
#include "engine/ui/Button.h"
#include "engine/ui/ImageView.h"
#include "engine/ui/Label.h"
#include "game/catalogue/items/ItemInfo.h"

namespace game {

DESCRIBE(RewardItemUI) { AUTHORED(button, image, quantity, jar, claimed, thing, anim); }

void RewardItemUI::SetData(const SeasonReward& itsReward) {
    using enum SeasonReward::State;
    // Worked out before reward and isClosed are overwritten, as it needs the old values. Another
    // level or season clears the note, so a reused plinth does not play the unlocking of a
    // different reward.
    const bool isSame = reward.level == itsReward.level && reward.season == itsReward.season;
    isUnlocked = isSame && (isUnlocked || isClosed) && itsReward.GetState() != Closed;
    reward = itsReward;
    const RewardInfo* info = reward.Info();
    const SeasonReward::State state = reward.GetState();
    isClosed = state == Closed;
    GetObject().SetActive(state != None);
    if (!info) return;
    const ItemInfo* item = DOListItem::GetItemInfo(info->reward);
    image->Show(item && item->icon ? item->icon : Pictures::Get().Find("icons/gift"));
    // A single piece shows no number; 1500 reads 1,500.
    quantity->SetText(state == Taken || info->quantity < 2 ? "" : Format("{0:N0}", info->quantity));
    thing->SetActive(state != Taken);
    jar->SetActive(state == Closed);
    claimed->SetActive(state == Taken);
    anim->SetBool("ready", state == Ready);
}

void RewardItemUI::Unlock() {
    // The note is cleared even when the object is inactive, so the effect is then dropped and not
    // kept for later.
    if (std::exchange(isUnlocked, false) && GetObject().IsActive()) anim->Play("Unlock");
}

}  // namespace game
