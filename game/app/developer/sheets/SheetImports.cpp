// The console's page "Sheets": which ranges of which spreadsheets become tables of the game. Each import is
// kept on this device, in "sheets.json", and writes what it reads to "sheets/NAME.json" beside the save: rows
// as records, named after the first row. Whoever wants them in the game puts that file into assets/tables.

#include <imgui/imgui.h>
#include <imgui/imgui_stdlib.h>

#include "engine/base/Format.h"
#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/files/DataFolder.h"
#include "engine/scene/World.h"
#include "game/app/developer/console/Console.h"
#include "game/app/developer/console/Fields.h"
#include "game/app/developer/sheets/GoogleSheetReader.h"

namespace game {

namespace {

// One import, as a line of sheets.json. The default range is nine columns by 100 rows, which gives
// 99 records at most, since the first row holds the names.
struct GoogleSheetToObjectMapper {
    std::string target = "monsters";  // the name of the file
    std::string spreadSheetID, sheetID = "Export", fromCell = "A1", toCell = "I100";
    FIELDS(GoogleSheetToObjectMapper, target, spreadSheetID, sheetID, fromCell, toCell)
};

// Rows (id, hp) and (3, 40) become one record with id "3" and hp "40". With no rows, or the names
// alone, the loop doesn't run and the list is empty.
JsonValue RecordsOf(const std::vector<std::vector<std::string>>& rows) {
    JsonValue all{.kind = JsonValue::Kind::List};
    for (size_t row = 1; row < rows.size(); ++row) {
        JsonValue& record = all.items.emplace_back(JsonValue{.kind = JsonValue::Kind::Object});
        // The shorter of the two rows sets the end: a missing cell leaves its key out, and a cell
        // without a name above it is dropped.
        for (size_t i = 0; i < std::min(rows[row].size(), rows[0].size()); ++i) {
            record.keys.push_back(rows[0][i]);
            // Values stay text, numbers too.
            record.items.push_back({.kind = JsonValue::Kind::Text, .text = rows[row][i]});
        }
    }
    return all;
}

struct SheetImports : Module {
    static constexpr const char* file = "sheets.json";
    std::vector<GoogleSheetToObjectMapper> all;
    std::string told;

    // Without the file, or with one that can't be read, the list starts empty.
    explicit SheetImports(World&) {
        if (const auto text = DataFolder::Read(file))
            Guarded("reading which spreadsheets are imported",
                    [&] { all = FromJson<std::vector<GoogleSheetToObjectMapper>>(*text); });
    }

    // Takes its line by value, because the list can be edited or shortened while the reply is
    // awaited. The reader lives in the routine's frame, and so until Load has ended.
    static Routine Import(GoogleSheetToObjectMapper from) {
        GoogleSheetReader reader(from.spreadSheetID);
        co_await reader.Load(from.fromCell, from.toCell, from.sheetID);
        std::string& told = World::Current().Get<SheetImports>().told;
        if (reader.isError) {
            told = reader.error.ToText();
            co_return;
        }
        const auto rows = reader.GetValues();
        const std::string name = Format("sheets/{0}.json", from.target);
        const bool isKept = DataFolder::Write(name, ToJson(RecordsOf(rows)));
        // The count includes the row of names: 41 rows are 40 records.
        told = isKept ? Format("{0} rows are in {1}/{2}", rows.size(), DataFolder::Path(), name)
                      : "That name is no file";
    }

    void Draw() {
        ImGui::TextWrapped("%s", told.c_str());
        bool isChanged = false;
        for (size_t i = 0; i < all.size(); ++i) {
            // The buttons have the same labels on each line; the index keeps them apart for ImGui.
            ImGui::PushID(static_cast<int>(i));
            if (ImGui::Button("Read")) World::Current().routines.Start(Import(all[i]));
            ImGui::SameLine();
            const bool isRemoved = ImGui::Button("x");
            ImGui::SameLine();
            // ImGui takes the identity from what follows the three hashes, so the tree stays open
            // while the target in its title is being typed.
            isChanged |= EditTree(Format("{0}###import", all[i].target).c_str(),
                                  TypeOf<GoogleSheetToObjectMapper>(), &all[i]);
            ImGui::PopID();
            if (!isRemoved) continue;
            all.erase(all.begin() + static_cast<ptrdiff_t>(i));
            isChanged = true;
            // The indices have moved after the erase; the remaining lines are drawn again with the
            // next picture.
            break;
        }
        // A new line alone is no change: it gets into the file with the first edit or removal.
        if (ImGui::Button("One more")) all.emplace_back();
        if (isChanged) DataFolder::Write(file, ToJson(all));
    }
};

const ConsolePage page("Sheets", [] { World::Current().Get<SheetImports>().Draw(); });

}  // namespace
}  // namespace game
