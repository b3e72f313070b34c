/*
 * Finds the text for a term such as "UI/Ok" by reading the table of its category from a CSV asset
 * at first use and keeping it for good. One shared State holds the tables, the current language
 * and the terms already reported as lacking. Of picks the column of the current language and falls
 * back to English, then to the term itself. SetLanguage switches the column and tells listeners;
 * Check reads a file afresh and logs its gaps.
 */
#include "engine/base/Texts.h"

#include <algorithm>
#include <array>
#include <map>
#include <set>

#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/base/Strings.h"
#include "engine/files/AssetFile.h"

namespace engine {

namespace {

constexpr size_t languageCount = std::size(Texts::languages);

struct Row {
    int line;
    std::array<std::string, languageCount> texts;
};
using Table = std::map<std::string, Row, std::less<>>;

// Only the first two letters count, so "en-US" finds "en". An unknown code gives 0, the place of
// English, on which the fallbacks rely.
size_t IndexOf(std::string_view code) {
    const auto found = std::ranges::find(Texts::languages, code.substr(0, 2));
    return found == std::end(Texts::languages) ? 0 : static_cast<size_t>(found - Texts::languages);
}

struct State {
    size_t language = 0;
    uint32_t version = 1;
    Event<> changed;
    std::map<std::string, Table, std::less<>> tables;  // by category
    std::set<std::string, std::less<>> missed;
};
State& Get() {
    static State state;
    return state;
}

// Cells with commas, quotes or lines in them stand in quotes; a quote in them is two.
struct CsvReader {
    std::string_view text;
    size_t at = 0;
    // Counts line breaks inside quotes as well, so it stays the line in the file, not the number
    // of the row.
    int line = 1;

    bool HasMore() const { return at < text.size(); }
    std::vector<std::string> Take() {
        // Starts with one empty cell, so a blank line comes back as a single empty one, which Read
        // skips.
        std::vector<std::string> cells(1);
        bool quoted = false;
        while (at < text.size()) {
            const char c = text[at++];
            if (c == '\n') ++line;
            if (c == '"') {
                // Inside quotes, two quotes add one to the cell; a single one opens or closes the
                // quoting.
                if (quoted && at < text.size() && text[at] == '"')
                    cells.back() += text[at++];
                else
                    quoted = !quoted;
            } else if (quoted) {
                cells.back() += c;
            } else if (c == ',') {
                cells.emplace_back();
            } else if (c == '\n') {
                break;
            } else if (c != '\r') {
                // Carriage returns outside quotes are dropped, so files with Windows line ends
                // read the same.
                cells.back() += c;
            }
        }
        return cells;
    }
};

Table Read(std::string_view category) {
    const std::string file = "texts/" + std::string(category) + ".csv";
    // A missing file counts as an empty one and gives an empty table.
    const std::string text = ReadAsset(file).value_or("");
    Table table;
    CsvReader reader{text};
    const std::vector<std::string> columns = reader.Take();
    while (reader.HasMore()) {
        // Noted before Take moves on, so that messages name the line where the row begins.
        const int line = reader.line;
        std::vector<std::string> cells = reader.Take();
        if (cells.size() == 1 && cells[0].empty()) continue;
        // The row is kept all the same: surplus cells are ignored and lacking ones stay empty.
        if (cells.size() != columns.size())
            LogError("assets/" + file + ":" + std::to_string(line) + ": " + cells[0] + " has " +
                     std::to_string(cells.size()) + " cells instead of " + std::to_string(columns.size()));
        Row row{line, {}};
        // The header decides which language a column holds, so columns may stand in any order.
        // Cell 0 is the name and isn't moved, as it is still needed below.
        for (size_t i = 1; i < std::min(cells.size(), columns.size()); ++i)
            row.texts[IndexOf(columns[i])] = std::move(cells[i]);
        // The first of two rows with the same name wins.
        if (!table.try_emplace(cells[0], std::move(row)).second)
            LogError("assets/" + file + ":" + std::to_string(line) + ": " + cells[0] + " is there twice");
    }
    return table;
}

// Null when there is no slash or no such row. The row stays valid, since tables are never dropped
// and map nodes don't move.
const Row* Find(std::string_view term) {
    const size_t slash = term.find('/');
    if (slash == std::string_view::npos) return nullptr;
    auto& tables = Get().tables;
    const std::string_view category = term.substr(0, slash);
    auto table = tables.find(category);
    // An empty table is kept too, so a missing file is looked for just once.
    if (table == tables.end()) table = tables.emplace(category, Read(category)).first;
    const auto row = table->second.find(term.substr(slash + 1));
    return row == table->second.end() ? nullptr : &row->second;
}

// The places for values in a text, whatever their order: "{0} {1:N0}" has "01".
std::string PlacesIn(std::string_view text) {
    std::string places;
    for (size_t i = 0; i + 1 < text.size(); ++i)
        if (text[i] == '{' && text[i + 1] >= '0' && text[i + 1] <= '9') places += text[i + 1];
    // Sorted, because a translation may use the values in another order.
    std::ranges::sort(places);
    return places;
}

}  // namespace

bool Texts::Has(std::string_view term) { return Find(term) != nullptr; }

std::string Texts::Of(std::string_view term) {
    if (const Row* row = Find(term)) {
        const std::string& text = row->texts[Get().language];
        return text.empty() ? row->texts[0] : text;
    }
    // Only the first request for a lacking term is logged, not each one.
    if (!term.empty() && Get().missed.emplace(term).second)
        LogWarning("there is no text for the term " + std::string(term));
    return std::string(term);
}

void Texts::SetLanguage(std::string_view code) {
    State& state = Get();
    // Setting the same language again tells nobody.
    if (state.language == IndexOf(code)) return;
    state.language = IndexOf(code);
    const bool hasCommaForDecimals =
        code.starts_with("vi") || code.starts_with("pt") || code.starts_with("es");
    // Marks and version change before the event, so that listeners already build their texts with
    // the new ones.
    UseNumberMarks(hasCommaForDecimals ? NumberMarks{'.', ','} : NumberMarks{});
    ++state.version;
    state.changed();
}
std::string_view Texts::Language() { return languages[Get().language]; }
uint32_t Texts::Version() { return Get().version; }
Event<>& Texts::OnChanged() { return Get().changed; }

void Texts::Check(const std::string& category) {
    for (const auto& [name, row] : Read(category)) {
        const std::string where =
            "assets/texts/" + category + ".csv:" + std::to_string(row.line) + ": " + name;
        // English is checked for gaps as well; compared with itself, its places match.
        for (size_t i = 0; i < languageCount; ++i)
            if (row.texts[i].empty())
                LogError(where + " is missing in " + std::string(languages[i]));
            else if (PlacesIn(row.texts[i]) != PlacesIn(row.texts[0]))
                LogError(where + " has other values in " + std::string(languages[i]) + " than in English");
    }
}

}  // namespace engine
