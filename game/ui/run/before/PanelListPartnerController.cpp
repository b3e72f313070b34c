/*
 * Keeps the possible helpers and the one chosen among them, and fits the panel's height to their
 * number. Install has to come before showing, since an empty list can't be shown. Rows hand their
 * taps to Select, which changes the choice and refreshes them.
 */
#include "game/ui/run/before/PanelListPartnerController.h"

#include "engine/files/Preferences.h"
#include "engine/ui/RowList.h"
#include "game/fight/team/PartnerInfo.h"
#include "game/ui/run/before/PanelPartnerInfoController.h"

namespace game {

DESCRIBE(PanelListPartnerController) { AUTHORED(rows, mostInSight, heightOfRow); }

void PanelListPartnerController::Install(std::vector<Partner> listPartnerInfo) {
    partners = std::move(listPartnerInfo);
    selected = nullptr;
    // As high as it has to be.
    const int spare = std::max(mostInSight - static_cast<int>(partners.size()), 0);
    Box& box = GetObject().Get<Box>();
    // Two in sight, one partner and rows of 130 make the box 130 lower. It is taken off the
    // present size, so this counts on one Install per panel.
    box.SetSize(Axis::Up, box.Size().y - static_cast<float>(spare) * heightOfRow);
    rows->Show(partners.size(), [this](Object& row, size_t i) {
        row.Get<PanelPartnerInfoController>().Init(*this, partners[i]);
    });
}

static constexpr const char* hasCalledDovra = "HasCalledDovra";

bool PanelListPartnerController::PointsAt(const PartnerInfo& partner) const {
    return partner.playerID == PartnerInfo::dovra && partner.canUseInGame && !selected &&
           !Preferences::Current().Has(hasCalledDovra);
}

void PanelListPartnerController::Select(const Partner& partner) {
    if (!partner->canUseInGame) return;
    // Remembered at the first choice, so the pointer stays away even if the choice is taken back.
    if (partner->playerID == PartnerInfo::dovra) Preferences::Current().Set(hasCalledDovra, 1);
    selected = selected == partner ? nullptr : partner;
    rows->Refresh();
}

}  // namespace game
