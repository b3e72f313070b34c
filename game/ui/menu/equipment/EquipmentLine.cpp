/*
 * Swings the cells of one line in the wind and writes on its sign how much room is taken.
 */
#include "game/ui/menu/equipment/EquipmentLine.h"

#include <cmath>

#include "engine/scene/World.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/ui/menu/equipment/EquipmentCell.h"

namespace game {

DESCRIBE(EquipmentLine) { AUTHORED(cells, room, full, textRoom); }

Button& EquipmentLine::ShowRoom(int used, int all) {
    room->GetObject().SetActive(true);
    full->SetActive(used >= all);
    textRoom->SetText(std::to_string(used) + "/" + std::to_string(all));
    return *room;
}

void EquipmentLine::HideRoom() { room->GetObject().SetActive(false); }

void EquipmentLine::OnFrame() {
    constexpr float widest = 4, slowness = 0.7f;  // degrees, seconds
    // The remainder is taken before the cast, since a float would lose the fine steps of a large
    // time. A whole swing takes 2π × 0.7, about 4.4 seconds.
    const auto now = static_cast<float>(std::fmod(World::Current().time.realNow, 1000)) / slowness;
    // The 2.3 radians between neighbours keep them out of step.
    for (size_t i = 0; i < cells.size(); ++i)
        if (cells[i]->Shown()) cells[i]->Swing(widest * std::sin(now + 2.3f * static_cast<float>(i)));
}

}  // namespace game
