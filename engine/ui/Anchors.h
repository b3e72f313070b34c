#pragma once
// Where an element hangs on its parent, written in templates as words ("top left", "centre", "fill", "fill
// bottom") or as numbers ("0,0 1,0.5").

#include <optional>
#include <string>
#include <string_view>

#include "engine/base/Math.h"
#include "engine/base/Type.h"

namespace engine {

struct Anchors {
    Vec2 min{0.5f, 0.5f}, max{0.5f, 0.5f};  // fractions of the parent's rectangle, from its lower left
    constexpr bool operator==(const Anchors&) const = default;

    static constexpr Anchors At(float x, float y) { return {{x, y}, {x, y}}; }
    static constexpr Anchors Fill() { return {{0, 0}, {1, 1}}; }
    static std::optional<Anchors> Parse(std::string_view text);
};

template <>
struct ValueText<Anchors> {
    static std::string ToText(const Anchors& anchors);
    static bool FromText(Anchors& anchors, std::string_view text);
};

}  // namespace engine
