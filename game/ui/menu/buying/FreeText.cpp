/*
 * Colours the label on its own object when it starts; without a label nothing happens.
 */
#include "game/ui/menu/buying/FreeText.h"

#include "engine/ui/Label.h"
#include "game/catalogue/GameInformation.h"

namespace game {

DESCRIBE(FreeText) {}

void FreeText::OnStarted() {
    if (auto* label = GetObject().Find<Label>()) label->color = GameInformation::Instance().freeTextColor;
}

}  // namespace game
