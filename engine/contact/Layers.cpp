#include "engine/contact/Layers.h"

#include <algorithm>
#include <array>
#include <optional>

#include "engine/base/Log.h"

namespace engine {

namespace {

struct {
    std::vector<Layers::Row> rows;
    std::array<LayerMask, Layers::most> met = [] {
        std::array<LayerMask, Layers::most> all;
        all.fill(LayerMask::All());
        return all;
    }();
} known;

std::optional<uint8_t> Find(std::string_view name) {
    const auto row = std::ranges::find(known.rows, name, &Layers::Row::name);
    if (row == known.rows.end()) return {};
    return static_cast<uint8_t>(row - known.rows.begin());
}

}  // namespace

void Layers::Use(std::vector<Row> table) {
    if (table.size() > most) {
        LogError("the table of layers has more than 32 rows: the last ones are left out");
        table.resize(most);
    }
    known = {std::move(table), {}};
    if (known.rows.empty()) known.met.fill(LayerMask::All());
    for (uint8_t layer = 0; layer < known.rows.size(); ++layer)
        for (const std::string& name : known.rows[layer].meets)
            if (const auto other = Find(name)) {
                known.met[layer].bits |= 1u << *other;
                known.met[*other].bits |= 1u << layer;
            } else {
                LogError("layer \"" + known.rows[layer].name + "\" meets \"" + name +
                         "\", which is no layer");
            }
}

uint8_t Layers::Named(std::string_view name) {
    const auto layer = Find(name);
    if (!layer) LogError("there is no layer \"" + std::string(name) + "\"; see the table of layers");
    return layer.value_or(0);
}

const std::string& Layers::NameOf(uint8_t layer) {
    static const std::string none;
    return layer < known.rows.size() ? known.rows[layer].name : none;
}

LayerMask Layers::MetBy(uint8_t layer) { return known.met[layer % most]; }

bool ValueText<Layer>::FromText(Layer& layer, std::string_view name) {
    const auto found = Find(name);
    if (found) layer.number = *found;
    return found.has_value();
}

std::string ValueText<LayerMask>::ToText(const LayerMask& mask) {
    if (mask == LayerMask::All()) return "all";
    std::string text;
    for (uint8_t layer = 0; layer < known.rows.size(); ++layer)
        if (mask.Has(layer)) text += (text.empty() ? "" : ", ") + known.rows[layer].name;
    return text;
}

bool ValueText<LayerMask>::FromText(LayerMask& mask, std::string_view text) {
    LayerMask read;
    if (text == "all") read = LayerMask::All();
    while (!text.empty() && text != "all") {
        const size_t comma = std::min(text.find(','), text.size());
        std::string_view name = text.substr(0, comma);
        text.remove_prefix(std::min(comma + 1, text.size()));
        name.remove_prefix(std::min(name.find_first_not_of(' '), name.size()));
        name = name.substr(0, name.find_last_not_of(' ') + 1);
        const auto layer = Find(name);
        if (!layer) return false;
        read.bits |= 1u << *layer;
    }
    mask = read;
    return true;
}

}  // namespace engine
