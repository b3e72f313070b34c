/*
 * Shows one jar: what is in it, how much, and how fast it fills. SetData makes it an open jar and
 * ShowLocked a locked one, and the item and the lock they store steer everything after. OnFrame
 * moves the shown level and number towards the real quantity, drawing through ShowPart and
 * Refresh; for a locked jar both OnFrame and Refresh return early.
 */
#include "game/ui/menu/expeditions/PanelShipPatrolRewardItemController.h"

#include <cmath>

#include "engine/base/Texts.h"
#include "engine/scene/World.h"
#include "engine/ui/Button.h"
#include "engine/ui/ImageView.h"
#include "engine/ui/Label.h"
#include "game/catalogue/expeditions/DOShipPatrol.h"
#include "game/catalogue/items/ItemInfo.h"
#include "game/player/progress/patrol/ShipPatrol.h"
#include "game/player/progress/patrol/ShipPatrolStorage.h"
#include "game/shell/popups/PopupManager.h"

namespace game {

DESCRIBE(PanelShipPatrolRewardItemController) { AUTHORED(content, thing, textStorage, textRate, lock); }

// Slow rates are told by the day, so they don't round to 0 an hour: 0.25 becomes 6 a day, while
// 2.5 stays hourly and rounds to 3.
std::string PanelShipPatrolRewardItemController::RateOf(float speed) {
    if (speed >= 1) return Texts::Fill("Expeditions/PerHour", std::lround(speed));
    return Texts::Fill("Expeditions/PerDay", std::lround(speed * 24));
}

void PanelShipPatrolRewardItemController::OnCreated() {
    GetObject().Get<Button>().tapped.Add(this, [this] {
        if (item != ItemID::none) PopupManager::Instance().CreatePopupInfo(StackableItemData(item, 0));
    });
}

// Coins, hearts and diamonds lie in the glass; of anything else one can be seen.
static const char* ContentOf(ItemID item) {
    switch (item) {
        case ItemID::gold:
            return "expeditions/jar-gold";
        case ItemID::diamond:
            return "expeditions/jar-gem";
        case ItemID::GenericShipPart:
            return "expeditions/jar-soul";
        default:
            return nullptr;
    }
}

void PanelShipPatrolRewardItemController::SetData(const DOShipPatrolRewardData& reward) {
    // Has to be cleared before Refresh, which returns at once for a locked jar.
    isLocked = false;
    item = reward.id;
    lock->SetActive(false);
    thing->color = {1, 1, 1, 1};
    textRate->SetText(RateOf(reward.speed));
    Refresh();
}

void PanelShipPatrolRewardItemController::ShowLocked(ItemID what, int level) {
    isLocked = true;
    item = what;
    lock->SetActive(true);
    content->GetObject().SetActive(false);
    const ItemInfo* info = DOListItem::GetItemInfo(item);
    thing->GetObject().SetActive(true);
    thing->Show(info ? info->icon : nullptr);
    thing->color = {0.45f, 0.4f, 0.8f, 0.6f};
    // The line for the stored amount names the level instead, counted from 1.
    textStorage->SetText(Texts::Fill("Expeditions/Patrol", level + 1));
    textRate->SetText("");
}

void PanelShipPatrolRewardItemController::Refresh() {
    const ShipPatrolItem* jar = ShipPatrol::Data().GetItemWithId(item);
    if (isLocked || !jar) return;
    const char* inside = ContentOf(item);
    content->GetObject().SetActive(inside != nullptr);
    if (inside) content->Show(inside);
    const ItemInfo* info = DOListItem::GetItemInfo(item);
    thing->GetObject().SetActive(!inside);
    thing->Show(info ? info->icon : nullptr);
    thing->color.a = jar->CurrentQuantity() > 0 ? 1 : 0.38f;
    // Uses the running number, not the real quantity, so that it climbs together with the glass.
    textStorage->SetText(Format("{0:N0}/{1:N0}", counted, jar->maxQuantity));
}

// It fills before the player's eyes.
void PanelShipPatrolRewardItemController::OnFrame() {
    const ShipPatrolItem* jar = isLocked ? nullptr : ShipPatrol::Data().GetItemWithId(item);
    if (!jar) return;
    const int quantity = jar->CurrentQuantity();
    const float full = std::clamp(
        static_cast<float>(quantity) / std::max(static_cast<float>(jar->maxQuantity), 1.0f), 0.0f, 1.0f);
    if (shown == full && counted == quantity) return;
    // A negative level means nothing has been drawn yet: jump to the real state instead of filling
    // up to it.
    if (shown < 0) shown = full, counted = quantity;
    // The share of the gap covered in this frame: 0.1 at 60 frames a second, so a gap of 0.5
    // shrinks to 0.45. The cap at 1 keeps a long frame from overshooting, and below 0.004 the
    // level snaps to its goal, which it would otherwise only approach.
    const float pace = std::min(6 * FrameTime::realFrame, 1.0f);
    shown = std::abs(full - shown) < 0.004f ? full : shown + (full - shown) * pace;
    // Rounded up and at least 1, so the number keeps moving: a gap of 45 at pace 0.1 gives 5, a
    // gap of 3 gives 1. The line below stops it at the quantity, whether it climbs or falls.
    const int step =
        std::max(1, static_cast<int>(std::ceil(static_cast<float>(std::abs(quantity - counted)) * pace)));
    counted = counted < quantity ? std::min(counted + step, quantity) : std::max(counted - step, quantity);
    ShowPart(shown);
    Refresh();
}

// The glass has its content between these two heights of the picture.
void PanelShipPatrolRewardItemController::ShowPart(float share) {
    constexpr float bottom = 0.07f, top = 0.74f;
    // Half full gives 0.07 + 0.5 * 0.67 = 0.405. Anything above zero counts as at least 0.08, so a
    // little still shows; only an empty jar gets 0.
    content->amount = share <= 0 ? 0 : bottom + std::max(share, 0.08f) * (top - bottom);
}

}  // namespace game
