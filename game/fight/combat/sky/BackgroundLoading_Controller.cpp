/*
 * Shifts its picture a little to the left, once on creation, when the battle area is narrower than
 * 9 to 19; a Box moves by its offset, another object by its local position.
 */
#include "game/fight/combat/sky/BackgroundLoading_Controller.h"

#include "engine/ui/Box.h"
#include "game/fight/combat/BattleArea.h"

namespace game {

DESCRIBE(BackgroundLoading_Controller) {}

void BackgroundLoading_Controller::OnCreated() {
    constexpr float veryTall = 9.0f / 19;
    const Vec2 screen = BattleArea().Size();
    if (screen.x / screen.y >= veryTall) return;
    if (Box* element = GetObject().Find<Box>())
        element->SetOffset({-15, 0});
    else
        GetObject().SetLocalPosition({-0.15f, 0});
}

}  // namespace game
