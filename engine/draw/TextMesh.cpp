/*
 * Draws a text around the place of its object, and lays it out again only when something that
 * shapes it has changed.
 */
#include "engine/draw/TextMesh.h"

#include "engine/draw/Fonts.h"
#include "engine/draw/Renderer.h"

namespace engine {

DESCRIBE(TextMesh) {
    AUTHORED(text, font, size, width, align, color, inked);
    OPERATIONS(SetText);
}

const TextLayout& TextMesh::Layout() const {
    const TextStyle wanted{.font = font, .size = size, .width = width, .align = align};
    const uint32_t version = Fonts::Get().Version();
    if (fonts != version || laidOut != text || !(style == wanted)) {
        // The new layout would replace this part too, so it is carried over.
        const TextLayout::Drawn drawn = layout.drawn;
        layout = LayOutText(wanted, text);
        layout.drawn = drawn;
        laidOut = text;
        style = wanted;
        fonts = version;
    }
    return layout;
}

void TextMesh::Draw(Renderer& renderer, const DrawOrder& at) {
    if (text.empty()) return;
    const TextLayout& letters = Layout();
    constexpr float unit = Picture::worldUnit;
    // The text starts half its width to the left and half its height up: at width 200 and height
    // 40, by 100 and 20 drawing units.
    const Affine place =
        GetObject().Place() * Affine{unit, 0, 0, unit, -width / 2 * unit, letters.size.y / 2 * unit};
    DrawText(renderer, letters, place, at, color, inked ? Ink() : Ink::none);
}

}  // namespace engine
