/*
 * Draws one picture whole, in part or stretched, and lets sprite masks cut it. A masked sprite
 * asks the scenery for the mask at its own layer and order, draws under it, and then puts the
 * renderer's state back. Masks are known to the scenery only while they are enabled.
 */
#include "engine/draw/Sprite.h"

#include "engine/draw/Renderer.h"
#include "engine/draw/Scenery.h"
#include "engine/draw/SpriteMask.h"

namespace engine {

DESCRIBE(Sprite) { AUTHORED(picture, color, flash, grey, additive, progress, fill, masked, stretched); }
DESCRIBE(SpriteMask) { AUTHORED(picture, fromLayer, toLayer, fromOrder, toOrder); }

void Sprite::Draw(Renderer& renderer, const DrawOrder& at) {
    if (!picture || color.a <= 0 || progress <= 0) return;
    if (masked == Masked::No) return DrawPicture(renderer, at);

    const int mask = World::Current().Get<Scenery>().MaskAt(renderer, at);
    // Where no mask reaches, there is no inside to be seen in, while everything counts as outside
    // and is drawn uncut.
    if (mask == 0 && masked == Masked::Inside) return;
    const Renderer::Within before = renderer.GetWithin();
    if (mask != 0) {
        Renderer::Within within = before;
        within.mask = mask;
        within.outsideMask = masked == Masked::Outside;
        renderer.SetWithin(within);
    }
    DrawPicture(renderer, at);
    // The scenery sets the state only when the group changes, so the next sprite would otherwise
    // be cut as well.
    renderer.SetWithin(before);
}

void Sprite::DrawPicture(Renderer& renderer, const DrawOrder& at) const {
    const Affine place = Picture::PlaceFor(GetObject().Place());
    const Shade shade{color, flash, grey, additive};
    if (progress < 1 && fill == Fill::Round) {
        const Vec2 size = picture->size * Picture::worldUnit;
        // Sector is given no size, so the stretching goes into the place: a picture 2 units wide,
        // stretched to 3, is scaled by 1.5.
        const Affine whole =
            stretched == Vec2() ? place : place * Affine{stretched.x / size.x, 0, 0, stretched.y / size.y};
        renderer.Sector(*picture, progress, whole, at, shade);
    } else if (progress < 1)
        renderer.SpritePart(*picture, {{}, fill == Fill::Right ? Vec2(progress, 1) : Vec2(1, progress)},
                            place, at, shade);
    else if (stretched != Vec2())
        renderer.Sliced(*picture, Rect::Around({}, stretched / Picture::worldUnit), place, at, shade);
    else
        renderer.Sprite(*picture, place, at, shade);
}

// The layer decides first, and the order counts only in the first and the last layer. With layers
// 1 to 3, from order 10 to order 5, layer 2 is reached at any order, but layer 3 not at order 6.
bool SpriteMask::Reaches(const DrawOrder& order) const {
    const auto place = [](DrawLayer layer, int number) { return std::pair(layer, number); };
    const auto there = place(order.layer, order.order);
    return there >= place(fromLayer, fromOrder) && there <= place(toLayer, toOrder);
}

void SpriteMask::OnEnabled() { World::Current().Get<Scenery>().Add(*this); }
void SpriteMask::OnDisabled() { World::Current().Get<Scenery>().Remove(*this); }

}  // namespace engine
