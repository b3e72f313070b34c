#include "game/ui/run/ToggleSquad.h"

#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/base/Texts.h"
#include "game/catalogue/ships/IMountInfo.h"
#include "game/run/GamePlayManager.h"
#include "game/save/DataManager.h"
#include "game/save/MountData.h"
#include "game/team/PlayerManager.h"

namespace game {

DESCRIBE(ToggleSquadItem) { AUTHORED(toggle, levelText, mainIcon, border, starsHelper); }
DESCRIBE(ToggleSquad) { AUTHORED(item, holder); }

static const char* SlotOf(Element element) {
    switch (element) {
        case Element::fire:
            return "ui/slot@fire";
        case Element::wood:
            return "ui/slot@wood";
        case Element::water:
            return "ui/slot@water";
        default:
            return "ui/slot";
    }
}

void ToggleSquadItem::SetData(std::shared_ptr<MountDetail> mountInfo) {
    mountDetail = std::move(mountInfo);
    levelText->SetText(Texts::Fill("Run/Level", mountDetail->level));
    const IMountInfo* info = mountDetail->Info();
    const ModelInfo* model = info ? info->Model(mountDetail->levelEvolution) : nullptr;
    if (!model)
        return LogError(
            Format("ship {0} of the squad has no looks", static_cast<int>(mountDetail->mountType)));
    border->Show(SlotOf(info->element));
    mainIcon->Show(model->modelSprite);
    starsHelper->SetStar(mountDetail->levelEvolution, 5);
}

void ToggleSquad::Show() {
    const auto& formation = GamePlayManager::Current()->playerManager->formation;
    while (listSquadUi.size() < formation.size())
        listSquadUi.push_back(&item->Create(holder.Get()).Get<ToggleSquadItem>());
    bool isChosen = false;
    for (size_t i = 0; i < listSquadUi.size(); ++i) {
        listSquadUi[i]->GetObject().SetActive(i < formation.size());
        if (i >= formation.size()) continue;
        listSquadUi[i]->SetData(formation[i].mountDetail);
        isChosen = isChosen || listSquadUi[i]->toggle->IsOn();
    }
    if (!isChosen && !formation.empty()) listSquadUi[0]->toggle->Set(true);
}

int ToggleSquad::Index() const {
    for (size_t i = 0; i < listSquadUi.size(); ++i)
        if (listSquadUi[i]->GetObject().IsSwitchedOn() && listSquadUi[i]->toggle->IsOn())
            return static_cast<int>(i);
    return 0;
}

}  // namespace game
