/*
 * Lays out a text and draws it around its object's place.
 */
#include "engine/draw/text/TextMesh.h"

#include "engine/draw/Renderer.h"

namespace engine {

DESCRIBE(TextMesh) {
    AUTHORED(text, font, size, width, align, color, inked);
    OPERATIONS(SetText);
}

const TextLayout& TextMesh::Layout() const {
    return laidOut.Get({.font = font, .size = size, .width = width, .align = align}, text);
}

void TextMesh::Draw(Renderer& renderer, const DrawOrder& at) {
    if (text.empty()) return;
    const TextLayout& letters = Layout();
    // Shifts by half the width and half the laid-out height, so that the object's place falls in
    // the middle; a width of 0 shifts nothing sideways.
    const Affine place =
        Picture::PlaceFor(GetObject().Place()) * Affine{1, 0, 0, 1, -width / 2, letters.size.y / 2};
    DrawText(renderer, letters, place, at, color, inked ? Ink() : Ink::none);
}

}  // namespace engine
