/*
 * Shows one land according to its lock and status and passes events on to the page. SetData
 * derives the texts, the button, the countdown and the badge from the land, while OnFrame keeps
 * the price of an early finish current. The row changes no hunt itself: a tap hands landId to
 * onGo, and the end of the countdown calls onOver.
 */
#include "game/waiting/hunts/TreasureHuntPanelRowController.h"

#include "engine/base/Texts.h"
#include "engine/ui/Button.h"
#include "engine/ui/ImageView.h"
#include "engine/ui/Label.h"
#include "game/catalogue/items/ItemInfo.h"
#include "game/player/progress/hunt/Hunts.h"
#include "game/player/progress/hunt/TreasureHuntInfo.h"
#include "game/player/save/DataManager.h"
#include "game/player/save/Wallet.h"
#include "game/ui/menu/MainMenuScreenController.h"
#include "game/ui/menu/buying/CurrencyCostItemUI.h"
#include "game/ui/widgets/clocks/ClockTicker.h"

namespace game {

DESCRIBE(TreasureHuntPanelRowController) {
    AUTHORED(picture, imgSoulstone, txtName, textGo, txtCountdown, price, go, lock, treasure, badge);
}

using Status = TreasureLandData::Status;

const char* TreasureHuntPanelRowController::PictureOf(TreasureLandType type) {
    switch (type) {
        case TreasureLandType::fire:
            return "expeditions/ember";
        case TreasureLandType::ice:
            return "expeditions/frost";
        case TreasureLandType::wood:
            return "expeditions/orchard";
    }
    // A type without a case of its own gets the meadow.
    return "expeditions/meadow";
}

void TreasureHuntPanelRowController::OnCreated() {
    go->tapped.Add(this, [this] {
        // Reads the member at the time of the tap, so one handler serves whichever land was set
        // last.
        if (onGo) onGo(landId);
    });
    txtCountdown->over.Add(this, [this] {
        if (onOver) onOver();
    });
}

static bool IsAnyShipFree() {
    const DataManager& save = DataManager::Instance();
    // Counts as free until the tutorial has been shown, even with no idle ship, so a new land can
    // still draw the player in.
    return !ShipHunts::IdleShips().empty() || !save.didShowTreasureHuntTutorial;
}

void TreasureHuntPanelRowController::SetData(const TreasureLandData& land, int index) {
    landId = land.id;
    const TreasureLandInfo* info = land.Info();
    // Both flags require an unlocked land, so a locked one is neither away nor back, whatever its
    // status.
    const bool isAway = land.isUnlocked && land.status == Status::Hunting;
    const bool isBack = land.isUnlocked && land.status == Status::FinishHunting;
    picture->Show(PictureOf(land.type));
    picture->color = land.isUnlocked ? Color() : Color{0.5f, 0.47f, 0.86f, 0.9f};
    txtName->SetText(info ? Texts::Of(info->nameTerm.text) : "");
    // Only the first reward gets a picture; a land without rewards passes null.
    const ItemInfo* first = land.rewards.empty() ? nullptr : DOListItem::GetItemInfo(land.rewards.front());
    imgSoulstone->Show(first ? first->icon : nullptr);
    lock->SetActive(!land.isUnlocked);
    treasure->SetActive(isBack);
    txtCountdown->GetObject().SetActive(isAway);
    if (isAway) txtCountdown->CountTo(land.endTime);
    go->GetObject().SetActive(land.status != Status::ClaimedReward);
    // The lock wins over the status; an unlocked land neither away nor back falls through to
    // sending a ship.
    textGo->SetTerm(!land.isUnlocked ? "TreasureHunt/Open"
                    : isAway         ? "Expeditions/FinishNow"
                    : isBack         ? "Expeditions/Claim"
                                     : "TreasureHunt/SendShip");
    price->GetObject().SetActive(!land.isUnlocked || isAway);
    // Only the unlocking price is loaded here; that of an early finish comes from OnFrame.
    if (!land.isUnlocked) price->Load(TreasureHuntInfo::Instance().GetUnlockPriceForLand(index));
    if (auto* menu = MainMenuScreenController::Instance()) {
        const bool isNew = land.isUnlocked && land.status == Status::New && IsAnyShipFree();
        const bool isLesson = !DataManager::Instance().didShowTreasureHuntTutorial;
        // A new land with a free ship is green, and also red until the tutorial was shown; a ship
        // that is back is green alone.
        menu->noticeBadges.Set(*badge, {.red = isNew && isLesson, .green = isBack || isNew});
    }
}

void TreasureHuntPanelRowController::OnFrame() {
    // The countdown is switched on just for a ship that is away, so this leaves the unlocking
    // price of a locked land alone.
    if (txtCountdown->GetObject().IsSwitchedOn()) price->Load(Diamonds(ShipHunts::PriceToFinish(landId)));
}

}  // namespace game
