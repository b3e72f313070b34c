/*
 * Fills one row from a partner and the state of its list: name, ship, whether it is chosen and
 * whether the pointer shows. A tap goes back to the list, which owns the choice.
 */
#include "game/ui/run/before/PanelPartnerInfoController.h"

#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/fight/team/PartnerInfo.h"
#include "game/player/save/ships/MountDetail.h"
#include "game/ui/cards/squads/TeamCard.h"
#include "game/ui/run/before/PanelListPartnerController.h"

namespace game {

DESCRIBE(PanelPartnerInfoController) { AUTHORED(myButton, txtName, card, imgSelected, pointer); }

void PanelPartnerInfoController::Init(PanelListPartnerController& ofList,
                                      std::shared_ptr<PartnerInfo> partner) {
    txtName->SetText(partner->myName);
    // A copy, so that the flag set for the card doesn't reach the partner's own ship.
    MountDetail ship = *partner->mountDetail;
    ship.hasSummoned = partner->canUseInGame;  // the card is grey without that
    card->SetData(ship);
    myButton->usable = partner->canUseInGame;
    SetSelected(ofList.Selected() == partner);
    pointer->SetActive(ofList.PointsAt(*partner));
    // Set and not Add, so a row filled again answers for its new partner alone. The pointer is
    // moved away here, so this stays last.
    myButton->tapped.Set(this,
                         [list = Ref(&ofList), partner = std::move(partner)] { list->Select(partner); });
}

void PanelPartnerInfoController::SetSelected(bool on) {
    imgSelected->SetActive(on);
    card->SetChosen(on);
}

}  // namespace game
