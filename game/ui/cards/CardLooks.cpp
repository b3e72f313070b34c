/*
 * Picks the template names of frames and pedestals by using an enum value as an index into a list
 * of names.
 */
#include "game/ui/cards/CardLooks.h"

#include <algorithm>

namespace game {

// The first for a value that this version does not know.
template <class Enum, size_t count>
static const char* Of(const char* const (&names)[count], Enum value) {
    // A negative value becomes a huge index here, so it also gets the first name.
    const auto index = static_cast<size_t>(value);
    return names[index < count ? index : 0];
}

const char* FrameOf(Element element) {
    // The names must stand in the order of the enum's values.
    return Of({"ui/slot", "ui/slot@fire", "ui/slot@wood", "ui/slot@water"}, element);
}
const char* FrameOf(Rarity rarity) {
    return Of({"ui/slot@stone", "ui/slot@wood", "ui/slot@water", "ui/slot", "ui/slot@gold"}, rarity);
}
const char* PedestalOf(Element element) {
    return Of({"ui/pedestal", "ui/pedestal@fire", "ui/pedestal@wood", "ui/pedestal@water"}, element);
}

}  // namespace game
