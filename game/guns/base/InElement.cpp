#include "game/guns/base/InElement.h"

#include "engine/draw/Sprite.h"
#include "engine/draw/pictures/Pictures.h"
#include "game/catalogue/Terms.h"

namespace game {

const Picture* InElement(const Picture& picture, Element element) {
    const std::string drawing = picture.name.substr(0, picture.name.find('@'));
    const Picture* inElement = Pictures::Get().Find(drawing + "@" + NameOf(element));
    return inElement ? inElement : Pictures::Get().Find(drawing);
}

void ShowInElement(Object& shown, Element element) {
    shown.ForEachBelow<Sprite>([&](Sprite& sprite) {
        if (sprite.picture) sprite.picture = InElement(*sprite.picture, element);
    });
}

}  // namespace game
