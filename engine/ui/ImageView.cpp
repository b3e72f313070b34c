/*
 * Draws a picture into its element's box and tells the layout how large it is by itself. Draw
 * picks the first way that applies: sliced by borders, tiled, mirrored, then whole or filled up to
 * an amount. Picture coordinates have their origin in the picture's centre, while the parts handed
 * to the renderer are fractions of its frame, the drawing without its transparent margin.
 */
#include "engine/ui/ImageView.h"

#include "engine/draw/Renderer.h"
#include "engine/draw/pictures/Pictures.h"
#include "engine/scene/World.h"

namespace engine {

DESCRIBE(ImageView) {
    AUTHORED(picture, fill, amount, keepsShape, tiled, mirrored, drift, borderScale, grey, additive, flash);
}

Needs ImageView::AsksFor(Axis axis) const {
    // A picture with borders is made to be stretched and asks for 0; one without asks for its
    // drawn size, so 720 becomes 768 design pixels.
    const float length =
        picture && picture->border == Picture::Border() ? Part(picture->size, axis) * drawingUnit : 0;
    return {0, length, LayoutSource::noWish};
}

void ImageView::Show(const Picture* to) {
    // Showing the same picture again costs no new layout.
    if (picture == to) return;
    picture = to;
    SizeChanged();
}

void ImageView::Show(std::string_view name) { Show(Pictures::Get().Find(name)); }

void ImageView::TakeNaturalSize() {
    if (picture) GetBox().SetSize(picture->size * drawingUnit);
}

// Over a box, and moved by so much.
static void DrawTiles(Renderer& renderer, const Picture& picture, const Rect& box, Vec2 moved,
                      const Affine& place, const DrawOrder& at, const Shade& shade) {
    constexpr float unit = ImageView::drawingUnit;
    const Rect whole = Rect::Around({}, picture.size);
    const Vec2 tile = picture.size * unit, drawn = picture.frame.Size();
    // Tiny tiles would make the loops below run nearly without end, and an empty frame would be
    // divided by.
    if (tile.x < 1 || tile.y < 1 || drawn.x <= 0 || drawn.y <= 0) return;
    const auto first = [](float edge, float by, float length) {
        // The first tile starts at the edge or less than one tile before it. Moved by 130 with
        // tiles of 50, 30 remain and it starts at -20; fmod keeps the sign, so -30 needs no
        // correction.
        const float into = std::fmod(by, length);
        return edge + into - (into > 0 ? length : 0);
    };
    for (float y = first(box.min.y, moved.y, tile.y); y < box.max.y; y += tile.y)
        for (float x = first(box.min.x, moved.x, tile.x); x < box.max.x; x += tile.x) {
            // Of the drawing without its transparent edges, what lies in the box.
            const auto within = [&](Vec2 corner) {
                // From the box's corner to a fraction of the frame: a tile of 50 without margins
                // that starts 20 before the box is shown from 0.4 on.
                const Vec2 share = (whole.min + (corner - Vec2(x, y)) / unit - picture.frame.min) / drawn;
                return Vec2(Clamp01(share.x), Clamp01(share.y));
            };
            const Rect shown{within(box.min), within(box.max)};
            // Only the transparent margin of this tile lies in the box.
            if (shown.min.x >= shown.max.x || shown.min.y >= shown.max.y) continue;
            const Affine there = place * Affine{unit, 0, 0, unit, x + tile.x / 2, y + tile.y / 2};
            renderer.SpritePart(picture, shown, there, at, shade);
        }
}

static void DrawMirrored(Renderer& renderer, const Picture& picture, const Affine& place, const DrawOrder& at,
                         const Shade& shade) {
    constexpr float rim = 0.02f;  // of the drawing: light falls on its sides, where it should go on
    const Rect shown{{rim, 0}, {1 - rim, 1}};
    renderer.SpritePart(picture, shown, place, at, shade);
    // The copies move by the visible width, not the full one, so that the cut sides meet. A frame
    // 100 wide around 0 shows -48 to 48, and its right mirror image covers 48 to 144.
    const float middle = picture.frame.Centre().x, width = picture.frame.Size().x * (1 - 2 * rim);
    for (const float side : {-width, width})
        renderer.SpritePart(picture, shown, place * Affine{-1, 0, 0, 1, 2 * middle + side, 0}, at, shade);
}

void ImageView::Draw(Renderer& renderer, const DrawOrder& at) {
    if (!picture || color.a <= 0 || amount <= 0) return;
    const Affine& place = GetObject().Place();
    const Shade shade{color, flash, grey, additive};
    const Rect box = GetBox().Area();
    const Vec2 centre = box.Centre();
    // At least 1, so that an empty picture is not divided by.
    Vec2 scale = box.Size() / Vec2(std::max(picture->size.x, 1.0f), std::max(picture->size.y, 1.0f));
    if (keepsShape) scale.x = scale.y = std::min(scale.x, scale.y);

    // Borders win over tiles and mirroring, but a partly filled picture goes on below and is
    // stretched with its borders.
    if (picture->border != Picture::Border() && fill == Fill::Whole) {
        // The transparent margin around the drawing keeps its width, like the borders.
        const Rect whole = Rect::Around({}, picture->size);
        const float unit = drawingUnit * borderScale;
        const Rect area{box.min + (picture->frame.min - whole.min) * unit,
                        box.max - (whole.max - picture->frame.max) * unit};
        return renderer.Sliced(*picture, area, place, at, shade, unit);
    }
    if (tiled) {
        // Brought below 3600 before it becomes a float, whose steps grow with the number.
        const auto now = static_cast<float>(std::fmod(World::Current().time.realNow, 3600));
        return DrawTiles(renderer, *picture, box, drift * now, place, at, shade);
    }
    const Affine fitted = place * Affine{scale.x, 0, 0, scale.y, centre.x, centre.y};
    if (mirrored) return DrawMirrored(renderer, *picture, fitted, at, shade);
    // A full amount needs no cutting. Otherwise the name tells where the filling grows to: Right
    // at 0.25 shows the leftmost quarter, Left the rightmost.
    switch (amount >= 1 ? Fill::Whole : fill) {
        case Fill::Whole:
            renderer.Sprite(*picture, fitted, at, shade);
            break;
        case Fill::Right:
            renderer.SpritePart(*picture, {{}, {amount, 1}}, fitted, at, shade);
            break;
        case Fill::Left:
            renderer.SpritePart(*picture, {{1 - amount, 0}, {1, 1}}, fitted, at, shade);
            break;
        case Fill::Up:
            renderer.SpritePart(*picture, {{}, {1, amount}}, fitted, at, shade);
            break;
        case Fill::Down:
            renderer.SpritePart(*picture, {{0, 1 - amount}, {1, 1}}, fitted, at, shade);
            break;
        case Fill::Round:
            renderer.Sector(*picture, amount, fitted, at, shade);
            break;
    }
}

}  // namespace engine
