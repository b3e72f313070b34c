/*
 * Shows an amount of gold in a reward cell and can count it to a new one. Whatever is shown is
 * also kept in quantity, which is where the next count begins.
 */
#include "game/ui/menu/results/found/GoldCollectedController.h"

#include "engine/base/Format.h"
#include "engine/motion/Tween.h"
#include "engine/ui/Label.h"
#include "game/ui/cards/rewards/RewardCellController.h"

namespace game {

DESCRIBE(GoldCollectedController) { AUTHORED(txtQuantity, txtBonus); }

void GoldCollectedController::Set(int earned, int bonus) {
    GetObject().Get<RewardCellController>().SetData(StackableItemData(ItemID::gold, 0));
    ShowQuantity(std::max(earned, 0));
    // The bonus appears only beside earned gold; a negative amount is shown as 0 without one.
    txtBonus->SetText(earned > 0 && bonus > 0 ? Format("+{0:N0}", bonus) : "");
}

Routine GoldCollectedController::SetWithAnim(int newQuantity, float seconds) {
    co_await Count(this, quantity, newQuantity, seconds, [this](double now) {
        ShowQuantity(static_cast<int>(now));
    }).Ease(Ease::InOutSine);
    // The steps of the count are cut to whole numbers, so the exact end is set once more.
    ShowQuantity(newQuantity);
    txtBonus->SetText("");  // it is part of that now
}

void GoldCollectedController::ShowQuantity(int shown) {
    quantity = shown;
    txtQuantity->SetText(Format("{0:N0}", shown));
}

}  // namespace game
