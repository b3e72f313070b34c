/*
 * Shows the places of a land as cells, each with a pet from the team or, where nobody stands, with
 * what the land asks for. Show creates missing cells, fills them and lets Arrange set them in
 * lines. Cells are hidden rather than destroyed when fewer are needed, so later calls use them
 * again.
 */
#include "game/ui/menu/expeditions/HuntTeam.h"

#include <cmath>

#include "engine/ui/Box.h"
#include "engine/ui/Button.h"
#include "game/ui/menu/expeditions/SelectedDroneCell.h"

namespace game {

DESCRIBE(HuntTeam) { AUTHORED(place, width, pitch, size); }

void HuntTeam::Show(const TreasureLandV2Data& land, const Team& team) {
    const size_t count = land.requirementData.size();
    while (cells.size() < count) {
        cells.emplace_back(&place->Create(&GetObject()).Get<SelectedDroneCell>());
        // Cells are only appended, so the captured index stays right for this cell.
        cells.back()->Tapped().tapped.Add(this, [this, i = cells.size() - 1] {
            if (onTapped) onTapped(i);
        });
    }
    for (size_t i = 0; i < cells.size(); ++i) {
        cells[i]->GetObject().SetActive(i < count);
        if (i >= count) continue;
        if (i < team.size() && !team[i].id.empty())
            cells[i]->ShowPet(team[i]);
        else
            cells[i]->ShowWish(land.requirementData[i]);
        // Read here, so onTapped has to be set before Show for the cells to take taps.
        cells[i]->Tapped().usable = bool(onTapped);
    }
    Arrange(count);
}

// Those behind stand a little closer, and between those in front of them.
void HuntTeam::Arrange(size_t count) {
    // With a width of 560 and a pitch of 112, five places just fit in one line. Seven need 784 and
    // split into three behind and four in front.
    const size_t lines = static_cast<float>(count) * pitch > width ? 2 : 1;
    const size_t behind = lines == 2 ? count / 2 : 0;
    for (size_t i = 0; i < count; ++i) {
        const bool isBehind = i < behind;
        const size_t inLine = isBehind ? behind : count - behind, at = isBehind ? i : i - behind;
        const float step = std::min(pitch, width / static_cast<float>(inLine)) * (isBehind ? 0.92f : 1);
        const float fromMiddle = static_cast<float>(at) - static_cast<float>(inLine - 1) / 2;
        // Zero in the middle and negative towards the ends; subtracting it below bends the line.
        const float curve = -std::abs(fromMiddle) * pitch * 0.06f;
        const float depth = lines == 1 ? 0 : isBehind ? pitch * 0.36f : -pitch * 0.3f;
        cells[i]->GetObject().Get<Box>().SetOffset({fromMiddle * step, depth - curve});
        cells[i]->GetObject().SetLocalScale(size * (isBehind ? 0.88f : 1));
    }
}

void HuntTeam::PointAt(size_t to) {
    for (size_t i = 0; i < cells.size(); ++i) cells[i]->SetPointerBorderEnabled(i == to);
}

// Throws std::out_of_range for a place that has no cell yet.
const SelectedDroneCell& HuntTeam::Cell(size_t which) const { return *cells.at(which); }

void HuntTeam::Clear() {
    for (const auto& cell : cells) cell->GetObject().SetActive(false);
}

}  // namespace game
