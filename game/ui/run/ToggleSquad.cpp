/*
 * Lists the ships of the current formation as toggles and tells which one is on. Show makes the
 * missing items from the template, fills them in formation order and sees to it that one is
 * chosen; Index then finds that one by its position, which is the same in both lists.
 */
#include "game/ui/run/ToggleSquad.h"

#include "game/fight/run/GamePlayManager.h"
#include "game/fight/team/PlayerManager.h"
#include "game/player/save/ships/MountDetail.h"
#include "game/ui/cards/squads/TeamCard.h"

namespace game {

DESCRIBE(ToggleSquadItem) { AUTHORED(toggle); }
DESCRIBE(ToggleSquad) { AUTHORED(item, holder); }

void ToggleSquadItem::SetData(std::shared_ptr<MountDetail> mountInfo) {
    mountDetail = std::move(mountInfo);
    GetObject().Get<TeamCard>().SetData(*mountDetail);
}

void ToggleSquad::Show() {
    const auto& formation = GamePlayManager::Current()->playerManager->formation;
    // Items are kept and reused: after three ships, a formation of two hides the third item.
    while (listSquadUi.size() < formation.size())
        listSquadUi.push_back(&item->Create(holder.Get()).Get<ToggleSquadItem>());
    bool isChosen = false;
    for (size_t i = 0; i < listSquadUi.size(); ++i) {
        listSquadUi[i]->GetObject().SetActive(i < formation.size());
        if (i >= formation.size()) continue;
        listSquadUi[i]->SetData(formation[i].mountDetail);
        // Hidden items were skipped above, so a toggle left on in one of them doesn't count as the
        // choice.
        isChosen = isChosen || listSquadUi[i]->toggle->IsOn();
    }
    if (!isChosen && !formation.empty()) listSquadUi[0]->toggle->Set(true);
}

int ToggleSquad::Index() const {
    for (size_t i = 0; i < listSquadUi.size(); ++i)
        if (listSquadUi[i]->GetObject().IsSwitchedOn() && listSquadUi[i]->toggle->IsOn())
            return static_cast<int>(i);
    // Also the answer for an empty formation, so 0 doesn't prove that there is a ship.
    return 0;
}

}  // namespace game
