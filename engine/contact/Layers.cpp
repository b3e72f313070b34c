/*
 * Turns the authored table of layers into one mask per layer and translates between names, numbers
 * and masks. Lookups go through a single shared table, which is read from the asset at first use
 * and can be exchanged as a whole by Use. A layer's number is its row, so reordering the rows
 * changes the meaning of stored numbers and bits, but not of names.
 */
#include "engine/contact/Layers.h"

#include <algorithm>
#include <array>
#include <optional>
#include <utility>

#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/files/AssetFile.h"

namespace engine {

namespace {

struct Table {
    std::vector<Layers::Row> rows;
    std::array<LayerMask, Layers::most> met{};

    explicit Table(std::vector<Layers::Row> authored) : rows(std::move(authored)) {
        // A mask has 32 bits, so a later row would have neither a bit nor a place in met.
        if (rows.size() > Layers::most) {
            LogError("the table of layers has more than 32 rows: the last ones are left out");
            rows.resize(Layers::most);
        }
        if (rows.empty()) met.fill(LayerMask::All());
        for (uint8_t layer = 0; layer < rows.size(); ++layer)
            for (const std::string& name : rows[layer].meets)
                if (const auto other = Find(name)) {
                    // If row 0 names row 2, met[0] gains the bit 4 and met[2] the bit 1. Both are
                    // needed, because Grid::ForEachPair looks at the meets of the first item
                    // alone.
                    met[layer].bits |= 1u << *other;
                    met[*other].bits |= 1u << layer;
                } else {
                    LogError("layer \"" + rows[layer].name + "\" meets \"" + name + "\", which is no layer");
                }
    }
    std::optional<uint8_t> Find(std::string_view name) const {
        const auto row = std::ranges::find(rows, name, &Layers::Row::name);
        if (row == rows.end()) return {};
        return static_cast<uint8_t>(row - rows.begin());
    }
};

Table ReadAuthored() {
    std::vector<Layers::Row> rows;
    if (const auto text = ReadAsset("tables/layers.json")) {
        std::vector<std::string> mistakes;
        const JsonReading how{true, "assets/tables/layers.json", *text, &mistakes};
        Guarded("reading assets/tables/layers.json",
                [&] { ReadJson(JsonValue::Parse(*text), TypeOf<std::vector<Layers::Row>>(), &rows, how); });
        for (const std::string& mistake : mistakes) LogError(mistake);
    }
    return Table(std::move(rows));
}

// Templates are read on other threads too.
Table& Known() {
    // The language runs this initialisation once, even if several threads arrive together. Use
    // takes no lock, so it has to come before other threads look anything up.
    static Table table = ReadAuthored();
    return table;
}

}  // namespace

std::vector<Layers::Row> Layers::Use(std::vector<Row> table) {
    // Handing the returned rows to Use again restores the former table.
    return std::exchange(Known(), Table(std::move(table))).rows;
}

uint8_t Layers::Named(std::string_view name) {
    const auto layer = Known().Find(name);
    if (!layer) LogError("there is no layer \"" + std::string(name) + "\"; see assets/tables/layers.json");
    return layer.value_or(0);
}

const std::string& Layers::NameOf(uint8_t layer) {
    static const std::string none;
    return layer < Known().rows.size() ? Known().rows[layer].name : none;
}

LayerMask Layers::MetBy(uint8_t layer) { return Known().met[layer % most]; }

bool ValueText<Layer>::FromText(Layer& layer, std::string_view name) {
    const auto found = Known().Find(name);
    if (found) layer.number = *found;
    return found.has_value();
}

std::string ValueText<LayerMask>::ToText(const LayerMask& mask) {
    if (mask == LayerMask::All()) return "all";
    std::string text;
    for (uint8_t layer = 0; layer < Known().rows.size(); ++layer)
        if (mask.Has(layer)) text += (text.empty() ? "" : ", ") + Known().rows[layer].name;
    return text;
}

bool ValueText<LayerMask>::FromText(LayerMask& mask, std::string_view text) {
    // Read into a copy, so that an unknown name leaves the caller's mask as it was. Empty text
    // gives an empty mask.
    LayerMask read;
    if (text == "all") read = LayerMask::All();
    while (!text.empty() && text != "all") {
        const size_t comma = std::min(text.find(','), text.size());
        std::string_view name = text.substr(0, comma);
        // For "Enemy, Boss" the comma is at 5, which leaves " Boss" for the next round, where its
        // space is cut off. The last name has no comma, hence the limit to the size.
        text.remove_prefix(std::min(comma + 1, text.size()));
        name.remove_prefix(std::min(name.find_first_not_of(' '), name.size()));
        name = name.substr(0, name.find_last_not_of(' ') + 1);
        const auto layer = Known().Find(name);
        if (!layer) return false;
        read.bits |= 1u << *layer;
    }
    mask = read;
    return true;
}

}  // namespace engine
