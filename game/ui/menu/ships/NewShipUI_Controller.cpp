/*
 * Shows a popup about one ship, chosen by the popup's template rather than by code. The template
 * is read without being opened to find out whether the player still lacks that ship; the home
 * screen's entry and Show both ask this. Once open, the popup fills itself from the catalogue and
 * can lead on to the harbour.
 */
#include "game/ui/menu/ships/NewShipUI_Controller.h"

#include "engine/scene/Template.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/catalogue/Terms.h"
#include "game/catalogue/ships/IMountInfo.h"
#include "game/player/save/ships/MountData.h"
#include "game/shell/popups/PopupManager.h"
#include "game/ui/cards/squads/ModelLook.h"
#include "game/ui/menu/MainMenuScreenController.h"
#include "game/ui/menu/frame/Place.h"
#include "game/ui/menu/ships/harbour/ShipEffects.h"

namespace game {

DESCRIBE(NewShipUI_Controller) { AUTHORED(ship, look, title, textName, textInformation, buttonBack, visit); }

static constexpr const char* path = "ui/menu/ships/new-ship";

// Reads the ship from the loaded template, not from an open popup, so it can be asked at any time.
// It is null if the template has no such component or the catalogue no such ship.
const IMountInfo* NewShipUI_Controller::Announced() {
    const auto* popup = Template::Load(path)->Find<NewShipUI_Controller>();
    return popup ? DOListShip::GetMountInfo(popup->ship) : nullptr;
}

bool NewShipUI_Controller::IsDue() {
    const IMountInfo* info = Announced();
    const auto own = info ? Ships().GetMountDetail(info->mountType) : nullptr;
    // A ship that is listed in the save but not summoned yet still counts as one to announce.
    return info && (!own || !own->hasSummoned);
}

Routine NewShipUI_Controller::Show() {
    if (!IsDue()) co_return;
    co_await PopupManager::Instance().Open<NewShipUI_Controller>(path).UntilClosed();
}

void NewShipUI_Controller::OnCreated() {
    buttonBack->tapped.Add(this, [this] { Close(); });
    visit->tapped.Add(this, [this] {
        // A second tap while the popup closes must not start the way again. The menu runs that
        // way, because this popup is about to go.
        if (IsClosing()) return;
        Close();
        if (auto* menu = MainMenuScreenController::Instance())
            menu->StartRoutine(Go("Ships", {.what = NameOf(ship)}));
    });
}

void NewShipUI_Controller::OnEnabled() {
    IPopupController::OnEnabled();
    // Show has tested through IsDue that there is a ship, hence no test for null here.
    const IMountInfo& info = *Announced();
    look->Show(info.Model(info.basicLevelEvolution));
    ShipEffects::ShowAsShadow(look->GetObject(), !info.canEnable);
    title->SetTerm(info.canEnable ? "Home/NewShip" : "Home/ComingSoon");
    textName->SetText(info.MountName());
    textInformation->SetText(info.Description());
    visit->GetObject().SetActive(info.canEnable);
}

static const Place newShip("NewShip", {.opens = NewShipUI_Controller::Show, .isOpen = [](const Place::News&) {
                                           return NewShipUI_Controller::IsDue();
                                       }});

}  // namespace game
