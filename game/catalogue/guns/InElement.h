#pragma once
// Shots have the colours of their element: one drawing comes in several.

#include "engine/scene/Object.h"
#include "game/catalogue/Element.h"

namespace engine {
struct Picture;
}

namespace game {

// The same drawing in the colours of another element, if there is one.
const Picture* InElement(const Picture& picture, Element element);
// The same for all sprites of an object.
void ShowInElement(Object& shown, Element element);

}  // namespace game
