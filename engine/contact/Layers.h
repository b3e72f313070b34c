#pragma once
// What kinds of things there are, and which of them meet. There are at most 32 layers;
// assets/tables/layers.json names them and says whom each one meets. Where there is no such table, everything
// meets everything.

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Type.h"

namespace engine {

// Some of the layers; as text, their names: "Enemy, Boss", or "all".
struct LayerMask {
    uint32_t bits = 0;

    static constexpr LayerMask All() { return {~0u}; }
    static constexpr LayerMask Only(uint8_t layer) { return {1u << layer}; }
    constexpr bool Has(uint8_t layer) const { return bits >> layer & 1; }
    constexpr LayerMask operator|(LayerMask other) const { return {bits | other.bits}; }
    constexpr bool operator==(const LayerMask&) const = default;
};

// One layer; as text, its name.
struct Layer {
    uint8_t number = 0;
};

class Layers {
  public:
    static constexpr size_t most = 32;

    // One row of the table; its place there is the layer's number. Meeting is mutual: one side may name it.
    struct Row {
        std::string name;
        std::vector<std::string> meets;
        FIELDS(Row, name, meets)
    };
    // Another table than assets/tables/layers.json, before anything is made of it; answers the one so far.
    static std::vector<Row> Use(std::vector<Row> table);

    static uint8_t Named(std::string_view name);  // an unknown name is logged and gives the first layer
    static const std::string& NameOf(uint8_t layer);
    static LayerMask MetBy(uint8_t layer);
};

template <>
struct ValueText<Layer> {
    static constexpr const char* expected = "the name of a layer from the table of layers";
    static std::string ToText(const Layer& layer) { return Layers::NameOf(layer.number); }
    static bool FromText(Layer& layer, std::string_view name);
};

template <>
struct ValueText<LayerMask> {
    static constexpr const char* expected = "names of layers with commas between them, or all";
    static std::string ToText(const LayerMask& mask);
    static bool FromText(LayerMask& mask, std::string_view text);
};

}  // namespace engine
