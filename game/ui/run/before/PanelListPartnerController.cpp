#include "game/ui/run/before/PanelListPartnerController.h"

#include "engine/ui/RowList.h"
#include "game/team/PartnerInfo.h"
#include "game/ui/run/before/PanelPartnerInfoController.h"

namespace game {

DESCRIBE(PanelListPartnerController) { AUTHORED(rows, mostInSight, heightOfRow); }

void PanelListPartnerController::Install(std::vector<Partner> listPartnerInfo) {
    partners = std::move(listPartnerInfo);
    selected = nullptr;
    // As high as it has to be.
    const int spare = std::max(mostInSight - static_cast<int>(partners.size()), 0);
    Box& box = GetObject().Get<Box>();
    box.SetSize(Axis::Up, box.Size().y - static_cast<float>(spare) * heightOfRow);
    rows->Show(partners.size(), [this](Object& row, size_t i) {
        row.Get<PanelPartnerInfoController>().Init(*this, partners[i]);
    });
}

void PanelListPartnerController::Select(const Partner& partner) {
    if (!partner->canUseInGame) return;
    selected = selected == partner ? nullptr : partner;
    rows->Refresh();
}

}  // namespace game
