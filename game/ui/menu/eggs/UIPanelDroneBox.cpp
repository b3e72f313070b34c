/*
 * Shows the egg nests in a popup of their own, tells the menu how many eggs wait there, and
 * carries each change made in the popup over to the nests in the main menu.
 */
#include "game/ui/menu/eggs/UIPanelDroneBox.h"

#include "engine/ui/Button.h"
#include "game/player/save/inventory/InventoryData.h"
#include "game/shell/popups/PopupManager.h"
#include "game/ui/menu/MainMenuScreenController.h"
#include "game/ui/menu/eggs/EggSlots.h"
#include "game/ui/menu/frame/Place.h"

namespace game {

DESCRIBE(UIPanelDroneBox) { AUTHORED(nests, buttonClose); }

// Those that can be put to hatch, and those that have hatched.
static Notices AtPetEggs(const Place::News&) {
    // New eggs count only while one can be put to hatch: three new and one hatched give 4, or 1
    // when CanHatchEgg says no.
    const EggStoreData& eggs = Nests();
    return {.red = (eggs.CanHatchEgg() ? eggs.Count(EggStatus::NewEgg) : 0) + eggs.Count(EggStatus::Hatched)};
}

static const Place eggs("PetEggs", {.opens = UIPanelDroneBox::Show, .waits = AtPetEggs});

Routine UIPanelDroneBox::Show() {
    co_await PopupManager::Instance().Open<UIPanelDroneBox>("ui/menu/eggs/drone-box").UntilClosed();
}

// The nests at home are the same ones.
void UIPanelDroneBox::OnCreated() {
    buttonClose->tapped.Add(this, [this] { Close(); });
    nests->onChanged.Add(this, [] {
        // Without a main menu there is nothing to bring up to date.
        auto* menu = MainMenuScreenController::Instance();
        if (!menu) return;
        menu->GetObject().ForEachBelow<EggSlots>([](EggSlots& home) { home.SetEggsData(); });
        menu->CalculateNotificationBadge();
    });
}

}  // namespace game
