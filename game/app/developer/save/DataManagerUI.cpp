/*
 * Draws a save as a tree of fields that can be edited, found by the type descriptions and not by
 * code for each field. Draw works on one root: the save in opened if there is one, else the one
 * that is played. Open and the fetch in DrawCloud both end in Show, which swaps that root and its
 * caption. A change to the played save is marked and announced to the game, a change to an opened
 * one is not.
 */
#include "game/app/developer/save/DataManagerUI.h"

#include <imgui/imgui.h>
#include <imgui/imgui_stdlib.h>

#include <fstream>
#include <iterator>

#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/base/Strings.h"
#include "engine/files/DataFolder.h"
#include "engine/files/Gzip.h"
#include "game/app/developer/console/Console.h"
#include "game/app/developer/console/Fields.h"
#include "game/app/developer/save/DevUtils.h"
#include "game/core/EventSystemServiceStatic.h"
#include "game/player/save/DataManager.h"
#include "game/player/save/SaveFile.h"

namespace game {

bool DataManagerUI::Open(const std::string& from) {
    std::ifstream file(from, std::ios::binary);
    if (!file) {
        LogError("there is no file " + from);
        return false;
    }
    const std::string bytes(std::istreambuf_iterator<char>(file), {});
    // What can't be unpacked is taken as it is, so packed and unpacked files go the same way from
    // here.
    const std::string text = Gunzip(bytes).value_or(bytes);
    std::shared_ptr<DataManager> save;
    // The first character decides: a brace means plain JSON, and anything else goes through
    // Scramble, an empty file too.
    const std::string json = text.starts_with('{') ? text : Scramble(text);
    // A failure returns before Show, so whatever was on the page stays there.
    if (!Guarded("looking into " + from, [&] { save = DataManager::Load(json); })) return false;
    Show(std::move(save), from);
    return true;
}

void DataManagerUI::Show(std::shared_ptr<DataManager> save, std::string whose) {
    opened = std::move(save);
    name = std::move(whose);
}

void DataManagerUI::DrawCloud() {
    if (!DevUtils::IsAllowed())
        return ImGui::TextWrapped(
            "Copies of players need VANTARIL_DEVELOPER_TOKEN in the environment, and "
            "cloudFiles in deployment.json.");
    ImGui::InputText("id of a player", &userId);
    // The id is copied into the callback, because the text field can change before the answer
    // comes. A null save leaves the page as it is.
    if (ImGui::Button("Fetch"))
        DevUtils::Current().GetUserData(userId).Then(&life, [this, id = userId](auto save) {
            if (save) Show(save, "player " + id);
        });
    ImGui::SameLine();
    if (ImGui::Button("Only the files beside it")) DevUtils::Current().DownloadFromFirebaseStorage(userId);
    // Static, so the tick lasts from picture to picture; an upload takes it away, and the next one
    // needs a new tick.
    static bool isSure = false;
    ImGui::Checkbox("this save takes its place", &isSure);
    ImGui::SameLine();
    // Called with either value, so that EndDisabled below has its partner.
    ImGui::BeginDisabled(!isSure);
    if (ImGui::Button("Upload")) {
        DevUtils::Current().SaveToFirebaseStorage(userId);
        isSure = false;
    }
    ImGui::EndDisabled();
}

// Whatever has the word in its name, also within the records of the save: "diamond of playerData".
static bool EditFound(const std::string& word, const std::string& place, const char* name, const Type& type,
                      void* value) {
    const std::string label = place.empty() ? name : Format("{0} of {1}", name, place);
    // The word has to come in lower case, as only the name is lowered here. A match draws the
    // whole subtree and ends the descent; an empty word matches at once, so without a filter the
    // top fields appear as they are.
    if (ToLower(name).find(word) != std::string::npos) return EditTree(label.c_str(), type, value);
    if (type.kind == Type::Kind::Pointer) {
        // A null pointer has nothing to search. The target gets the same name and place again, not
        // the label, or the name would stand in it twice.
        void* const target = type.get(value);
        return target && EditFound(word, place, name,
                                   type.dynamicType ? type.dynamicType(target) : type.element(), target);
    }
    bool isChanged = false;
    if (type.kind == Type::Kind::Record)
        type.fields().ForEach([&](const Field& field, size_t offset) {
            // The |= calls EditFound even after a change; a short-circuiting "or" would leave the
            // remaining fields undrawn for that picture.
            isChanged |= EditFound(word, label, field.name, field.type(), static_cast<char*>(value) + offset);
        });
    return isChanged;
}

void DataManagerUI::Draw() {
    if (!DataManager::IsInited()) return ImGui::TextWrapped("The save is still being read.");
    if (ImGui::CollapsingHeader("Others")) {
        ImGui::InputText("file", &path);
        if (ImGui::Button("Look into it")) Open(path);
        ImGui::SameLine();
        if (ImGui::Button("Copies of this one")) DataManager::Instance().SaveForDebug();
        ImGui::TextDisabled("%s", DataFolder::Path().c_str());
        DrawCloud();
    }
    if (opened) {
        ImGui::TextWrapped("%s", name.c_str());
        if (ImGui::Button("Back to the one that is played")) Show(nullptr, {});
    }
    ImGui::SetNextItemWidth(-1);
    ImGui::InputTextWithHint("##find", "find", &filter);
    // Chosen after the buttons above, so a save that was just opened or closed counts in this same
    // picture.
    DataManager& root = opened ? *opened : DataManager::Instance();
    bool isChanged = false;
    TypeOf<DataManager>().fields().ForEach([&](const Field& field, size_t offset) {
        isChanged |=
            EditFound(ToLower(filter), {}, field.name, field.type(), reinterpret_cast<char*>(&root) + offset);
    });
    if (!isChanged || opened) return;
    DataManager::MarkChanged();
    EventSystemServiceStatic::DispatchAll(GameEvent::OnBalanceChanged);
}

static const ConsolePage page("Save", [] { DataManagerUI::instance().Draw(); });

}  // namespace game
