/*
 * Finds the variant of a picture for an element by putting the element's name into the picture's
 * own, and remembers the answer. ShowInElement swaps all sprites below an object this way.
 */
#include "game/guns/base/InElement.h"

#include <map>

#include "engine/draw/Sprite.h"
#include "engine/draw/pictures/Pictures.h"
#include "game/catalogue/Terms.h"

namespace game {

const Picture* InElement(const Picture& picture, Element element) {
    static std::map<std::pair<const Picture*, Element>, const Picture*> known;  // asked for with every shot
    const Picture*& inElement = known[{&picture, element}];
    if (inElement) return inElement;
    // folder/drawing@element/part
    const std::string& name = picture.name;
    // Say the name is ships/raven@Fire/wing: drawing becomes ships/raven and part /wing. For an
    // element named Ice, ships/raven@Ice/wing is looked up first, then plain ships/raven/wing.
    const size_t inFolder = name.find('/') + 1, behindDrawing = name.find_first_of("@/", inFolder),
                 slash = name.find('/', inFolder);
    const std::string drawing = name.substr(0, behindDrawing),
                      part = slash == std::string::npos ? "" : name.substr(slash);
    inElement = Pictures::Get().Find(drawing + "@" + NameOf(element) + part);
    if (!inElement) inElement = Pictures::Get().Find(drawing + part);
    return inElement;
}

void ShowInElement(Object& shown, Element element) {
    shown.ForEachBelow<Sprite>([&](Sprite& sprite) {
        if (sprite.picture) sprite.picture = InElement(*sprite.picture, element);
    });
}

}  // namespace game
