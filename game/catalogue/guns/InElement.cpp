/*
 * Swaps pictures for the same drawing in an element's colours. ShowInElement does so for the
 * sprites of an object through InElement, which works on names: it takes the old element out,
 * tries the new one at each folder and remembers what it found.
 */
#include "game/catalogue/guns/InElement.h"

#include <map>

#include "engine/draw/Sprite.h"
#include "engine/draw/pictures/Pictures.h"
#include "game/catalogue/Terms.h"

namespace game {

const Picture* InElement(const Picture& picture, Element element) {
    static std::map<std::pair<const Picture*, Element>, const Picture*> known;  // asked for with every shot
    const Picture*& inElement = known[{&picture, element}];
    if (inElement) return inElement;
    // folder/drawing@element/part, and folders may be in folders
    std::string name = picture.name;
    if (const size_t other = name.find('@'); other != std::string::npos)
        name.erase(other, std::min(name.find('/', other), name.size()) - other);
    Pictures& pictures = Pictures::Get();
    // For a/b/c and an element X this tries a/b/c@X, a/b@X/c and a@X/b/c, so the longest path
    // before the mark wins.
    for (size_t end = name.size(); !inElement && end != std::string::npos && end > 0;
         end = name.rfind('/', end - 1))
        inElement = pictures.Find(name.substr(0, end) + "@" + NameOf(element) + name.substr(end));
    if (!inElement) inElement = pictures.Find(name);
    return inElement;
}

void ShowInElement(Object& shown, Element element) {
    shown.ForEachBelow<Sprite>([&](Sprite& sprite) {
        if (sprite.picture) sprite.picture = InElement(*sprite.picture, element);
    });
}

}  // namespace game
