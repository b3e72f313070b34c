/*
 * Shows one letter in upper case with its quantity, and dims it below one.
 */
#include "game/ui/menu/events/EventLetter.h"

#include "engine/base/Strings.h"
#include "engine/ui/ImageView.h"
#include "engine/ui/Label.h"

namespace game {

DESCRIBE(EventLetter) { AUTHORED(colorWordA, colorWordB, imgWord, letter, txtQuantity); }

void EventLetter::SetData(std::string_view content, int quantity) {
    letter->SetText(ToUpper(content));
    SetQuantityInfo(quantity);
}

// Can be called alone when only the number changes; the letter itself stays.
void EventLetter::SetQuantityInfo(int quantity) {
    txtQuantity->SetText(std::to_string(quantity));
    imgWord->color = quantity < 1 ? colorWordB : colorWordA;
    letter->color.a = quantity < 1 ? 0.55f : 1;
}

}  // namespace game
