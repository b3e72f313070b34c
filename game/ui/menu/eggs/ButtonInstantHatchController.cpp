/*
 * Draws the button from the player's save: hidden without the perk, disabled beside a running
 * countdown while the perk rests. When that countdown ends, the rest is cleared and the button
 * drawn again.
 */
#include "game/ui/menu/eggs/ButtonInstantHatchController.h"

#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/core/DateTimeHelper.h"
#include "game/player/save/DataManager.h"
#include "game/player/save/PlayerData.h"
#include "game/ui/widgets/clocks/ClockTicker.h"
#include "game/ui/widgets/signs/SetUsable.h"

namespace game {

DESCRIBE(ButtonInstantHatchController) { AUTHORED(textCountdown, countdown); }

void ButtonInstantHatchController::OnCreated() {
    countdown->over.Add(this, [this] { Wake(); });
}

void ButtonInstantHatchController::Wake() {
    Player().ResetEggHatchPerk();
    DataManager::MarkChanged();
    RefreshUI();
}

void ButtonInstantHatchController::RefreshUI() {
    // Wake comes back here, so ResetEggHatchPerk has to end this condition, or the two would call
    // each other forever.
    if (Player().IsUsedDailyEggHatch() && Player().IsNextEggHatchPerkAvailable()) return Wake();
    GetObject().SetActive(Player().HasPerk(ItemID::EggHatchPerk));
    const bool rests = Player().IsUsedDailyEggHatch();
    textCountdown->SetTerm("UI/Free");
    SetUsable(GetObject().Get<Button>(), !rests);
    countdown->Stop();
    if (rests) countdown->CountTo(DateTimeHelper::GetTimeNow() + Player().GetNextEggHatchPerkTime());
}

}  // namespace game
