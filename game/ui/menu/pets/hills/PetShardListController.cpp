/*
 * Fills the hills with one shadow for each entry of ShardsAtHome and hands a tap on one to the
 * page. OnCreated registers the fill with no entries; StartRefresh then sets petShards before it
 * passes the new count, since the fill reads petShards by index.
 */
#include "game/ui/menu/pets/hills/PetShardListController.h"

#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/ui/menu/pets/PetsAtHome.h"
#include "game/ui/menu/pets/UIPetList_Controller.h"
#include "game/ui/menu/pets/hills/UIPetScrollViewController.h"
#include "game/ui/menu/pets/hills/UIPetScrollViewItemController.h"

namespace game {

DESCRIBE(PetShardListController) { AUTHORED(hills, textNobody); }

void PetShardListController::OnCreated() {
    hills->Show(0, [this](UIPetScrollViewItemController& place, size_t i) {
        place.ShowShards(petShards.at(i));
        // The kind is copied into the handler, as a refresh replaces petShards.
        place.GetButton().tapped.Set(this, [this, spot = &place, kind = petShards.at(i).petType] {
            spot->SetOff();
            page->OnClickPetShard(kind);
        });
    });
}

void PetShardListController::StartRefresh() {
    petShards = ShardsAtHome();
    hills->Refresh(petShards.size());
    textNobody->GetObject().SetActive(petShards.empty());
}

}  // namespace game
