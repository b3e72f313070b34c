/*
 * Switches on exactly one of the child lights, by number of stars: below 0 counts as 0, and too
 * many take the last, so 7 stars among four lights give child 3.
 */
#include "game/ui/cards/GradeLight.h"

#include <algorithm>

namespace game {

DESCRIBE(GradeLight) {}

void GradeLight::Show(int stars) {
    const size_t lights = GetObject().ChildCount(), shown = static_cast<size_t>(std::max(stars, 0));
    for (size_t i = 0; i < lights; ++i) GetObject().Child(i).SetActive(i == std::min(shown, lights - 1));
}

}  // namespace game
