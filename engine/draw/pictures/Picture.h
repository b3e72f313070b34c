#pragma once
// A drawing, or a part of one, as it lies on an atlas page. Lengths are in drawing units: 720 of them are the
// width of the battle view and of the interface. Pictures are found by name (see Pictures.h) and never move
// or go away, so that everybody may keep the pointer.

#include <memory>
#include <string>

#include "engine/base/Math.h"
#include "engine/base/Type.h"

namespace engine {

class Texture;

struct Picture {
    static constexpr float worldUnit = 5.76f / 720;  // a drawing unit in the battle view
    // The place of something in the world, as pictures need it: for lengths in drawing units.
    static constexpr Affine PlaceFor(const Affine& world) {
        return world * Affine{worldUnit, 0, 0, worldUnit, 0, 0};
    }

    std::string name;
    std::shared_ptr<Texture> texture;  // none: nothing is drawn
    Vec2 size;                         // of the whole drawing, its transparent edges included
    Rect frame;                        // what is there to draw, seen from the pivot
    Rect uv;  // the same on the texture: min is the lower left corner, and 0 the top row
    // Nine-slice: the borders that keep their width when it is stretched.
    struct Border {
        float left = 0, bottom = 0, right = 0, top = 0;
        bool operator==(const Border&) const = default;
    } border;
};

// Templates and tables name a picture; an unknown name is refused.
template <>
struct ValueText<const Picture*> {
    static constexpr const char* expected = "the name of a picture";
    static std::string ToText(const Picture* const& picture) {
        return picture ? picture->name : std::string();
    }
    static bool FromText(const Picture*& picture, std::string_view name);
};

}  // namespace engine
