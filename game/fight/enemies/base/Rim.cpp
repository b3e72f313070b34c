/*
 * Draws a coloured rim picture behind each sprite below it that has one. The first Show collects
 * those sprites; Draw then follows their current places and skips parts that are gone or inactive.
 */
#include "game/fight/enemies/base/Rim.h"

#include "engine/draw/Renderer.h"
#include "engine/draw/Sprite.h"
#include "engine/draw/pictures/AtlasFile.h"
#include "engine/draw/pictures/Pictures.h"

namespace game {

DESCRIBE(Rim) {}

void Rim::Show(const Color& in) {
    if (!areFound) FindParts();
    color = in;
    SetEnabled(true);
}

void Rim::FindParts() {
    areFound = true;
    order = -128;
    // Collected once, so a picture that a sprite gets later does not change its rim.
    GetObject().ForEachBelow<Sprite>([this](Sprite& sprite) {
        const Picture* shape =
            sprite.picture ? Pictures::Get().Find(sprite.picture->name + AtlasFile::rim) : nullptr;
        if (shape) parts.push_back({&sprite.GetObject(), shape});
    });
}

void Rim::Draw(Renderer& renderer, const DrawOrder& at) {
    for (const Part& part : parts)
        if (part.object && part.object->IsActive())
            renderer.Sprite(*part.shape, Picture::PlaceFor(part.object->Place()), at, {.color = color});
}

}  // namespace game
