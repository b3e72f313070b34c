// The console's page of all that can be turned; see game/app/developer/Cheats.h. A word in its first line
// leaves only what has to do with it.

#include <imgui/imgui.h>
#include <imgui/imgui_stdlib.h>

#include <string_view>
#include <utility>
#include <vector>

#include "engine/base/SortBy.h"
#include "game/app/developer/console/Console.h"
#include "game/app/developer/console/Fields.h"
#include "game/app/developer/options/SROptions.h"

namespace game {

namespace {

struct Row {
    int sort;
    const Cheat* cheat;
    const CheatValue* value;
};

void AddRows(std::vector<Row>& rows, const CheatPage& page, const ImGuiTextFilter& filter) {
    const auto isWanted = [&](const char* name, const char* does) {
        return filter.PassFilter(page.name) || filter.PassFilter(name) || filter.PassFilter(does);
    };
    for (const CheatValue& value : page.values)
        if (isWanted(value.name, value.does)) rows.push_back({value.sort, nullptr, &value});
    for (const Cheat& cheat : page.cheats)
        if (isWanted(cheat.name, cheat.does)) rows.push_back({cheat.sort, &cheat, nullptr});
}

void Show(const Row& row) {
    if (row.value) {
        ImGui::SetNextItemWidth(ImGui::GetContentRegionAvail().x * 0.45f);
        if (EditField(row.value->name, row.value->type(), row.value->read())) row.value->written();
        return;
    }
    if (ImGui::Button(row.cheat->name)) RunCheat(row.cheat->name);
    ImGui::SameLine();
    ImGui::PushStyleColor(ImGuiCol_Text, ImGui::GetStyleColorVec4(ImGuiCol_TextDisabled));
    ImGui::TextWrapped("%s", row.cheat->does);
    ImGui::PopStyleColor();
}

void ShowOptions() {
    static ImGuiTextFilter filter;
    filter.Draw("find", ImGui::GetContentRegionAvail().x * 0.7f);
    std::vector<std::pair<std::string_view, std::vector<Row>>> pages;  // as they come
    for (const CheatPage& page : CheatPages()) {
        auto known = std::ranges::find(pages, page.name, &decltype(pages)::value_type::first);
        if (known == pages.end()) known = pages.insert(known, {page.name, {}});
        AddRows(known->second, page, filter);
    }
    for (auto& [name, rows] : pages) {
        if (rows.empty()) continue;
        SortBy(rows, [](const Row& row) { return row.sort; });
        if (filter.IsActive()) ImGui::SetNextItemOpen(true);
        if (!ImGui::CollapsingHeader(name.data())) continue;
        ImGui::PushID(name.data());
        for (const Row& row : rows) Show(row);
        ImGui::PopID();
    }
}

const ConsolePage options("Options", ShowOptions);

}  // namespace
}  // namespace game
