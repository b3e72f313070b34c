/*
 * Builds Dear ImGui fields for values known only by their Type. EditTree follows pointers and
 * unfolds records, lists and maps through EditAllIn, which calls it again for each part; other
 * values end in EditField, which chooses a widget by kind and writes into the memory it was given.
 * Whether something changed is passed back up the same way. The choices and pictures at the top
 * are helpers for pages.
 */
#include "game/app/developer/console/Fields.h"

#include <imgui/imgui.h>
#include <imgui/imgui_stdlib.h>

#include <algorithm>
#include <string>

#include "engine/base/Format.h"
#include "engine/base/TypeText.h"
#include "engine/draw/pictures/Picture.h"
#include "engine/draw/pictures/Texture.h"

namespace game {

using Kind = Type::Kind;

bool BeginChoice(const char* label, const std::string& present) {
    if (!ImGui::BeginCombo(label, present.c_str(), ImGuiComboFlags_HeightLargest)) return false;
    const ImVec2 usual = ImGui::GetStyle().ItemSpacing;
    // Pushed only when the list is open, so EndChoice may follow only a true result; otherwise it
    // would pop what was never pushed.
    ImGui::PushStyleVar(ImGuiStyleVar_ItemSpacing, {usual.x, usual.y * 2.4f});
    return true;
}

void EndChoice() {
    ImGui::PopStyleVar();
    ImGui::EndCombo();
}

bool Choice(const Picture* icon, const std::string& name, bool isPresent) {
    const float side = ImGui::GetFrameHeight();
    if (icon && icon->texture) {
        // The longer side is fitted to the line: a frame of 200 by 100 becomes 40 by 20 when the
        // line is 40 high.
        const Vec2 size = icon->frame.Size() * (side / std::max(icon->frame.Size().x, icon->frame.Size().y));
        const ImVec2 place = ImGui::GetCursorPos();
        const Rect& uv = icon->uv;  // from the lower left, with 0 as the top row
        ImGui::Image(icon->texture.get(), {size.x, size.y}, {uv.min.x, uv.max.y}, {uv.max.x, uv.min.y});
        // Names begin at the same distance whatever the width of their icon.
        ImGui::SetCursorPos({place.x + side * 1.3f, place.y});
    }
    return ImGui::Selectable(name.c_str(), isPresent, 0, {0, side});
}

void ShowPicture(Texture& picture, Vec2 proportions, float shareOfWidth) {
    const float width = ImGui::GetContentRegionAvail().x * shareOfWidth;
    ImGui::Image(&picture, {width, width * proportions.y / proportions.x});
}

static bool EditEnum(const char* label, const Type& type, void* value) {
    const EnumNames& names = type.names();
    const int64_t present = ReadInt(type, value);
    const char* name = names.NameOf(present);
    // A value without a name appears as its number and stays as it is until an entry is chosen.
    const std::string shown = name ? name : std::to_string(present);
    if (!BeginChoice(label, shown)) return false;
    bool isChanged = false;
    for (const EnumNames::Entry& entry : names.entries)
        if (ImGui::Selectable(entry.name, entry.value == present)) {
            WriteInt(type, value, entry.value);
            isChanged = true;
        }
    EndChoice();
    return isChanged;
}

bool EditField(const char* label, const Type& type, void* value) {
    switch (type.kind) {
        case Kind::Bool:
            return ImGui::Checkbox(label, static_cast<bool*>(value));
        case Kind::Int: {
            // The field may be smaller than 64 bits, so ImGui edits a wide copy and WriteInt
            // stores it by its type.
            auto number = ReadInt(type, value);
            if (!ImGui::InputScalar(label, ImGuiDataType_S64, &number)) return false;
            WriteInt(type, value, number);
            return true;
        }
        case Kind::Float:
            return ImGui::InputScalar(label, type.size == 4 ? ImGuiDataType_Float : ImGuiDataType_Double,
                                      value);
        case Kind::Text:
            return ImGui::InputText(label, static_cast<std::string*>(value));
        case Kind::Enum:
            return EditEnum(label, type, value);
        case Kind::Value: {
            // The text is made anew in each frame, and only Enter passes the edited one to
            // fromText. If that returns false, no change is reported.
            std::string text = type.toText(value);
            return ImGui::InputText(label, &text, ImGuiInputTextFlags_EnterReturnsTrue) &&
                   type.fromText(value, text);
        }
        default:
            ImGui::TextDisabled("%s: %s", label, type.name);
            return false;
    }
}

static bool EditAllIn(const Type& type, void* value) {
    // Gathered with |= and not with ||, which would skip drawing the parts after the first changed
    // one.
    bool isChanged = false;
    if (type.kind == Kind::Record) {
        type.fields().ForEach([&](const Field& field, size_t offset) {
            isChanged |= EditTree(field.name, field.type(), static_cast<char*>(value) + offset);
        });
        return isChanged;
    }
    for (size_t i = 0; i < type.count(value); ++i)
        isChanged |=
            EditTree(type.kind == Kind::Map ? type.keyAt(value, i).c_str() : std::to_string(i).c_str(),
                     type.element(), type.at(value, i));
    return isChanged;
}

bool EditTree(const char* label, const Type& type, void* value) {
    if (type.kind == Kind::Pointer) {
        // Where the type has a dynamicType, the target is shown by the type that this finds for
        // it, not by the declared one.
        void* const target = type.get(value);
        if (target)
            return EditTree(label, type.dynamicType ? type.dynamicType(target) : type.element(), target);
        ImGui::TextDisabled("%s: none", label);
        return false;
    }
    const bool isList = type.kind == Kind::List || type.kind == Kind::Map;
    if (type.kind != Kind::Record && !isList) {
        ImGui::SetNextItemWidth(ImGui::GetContentRegionAvail().x * 0.5f);
        return EditField(label, type, value);
    }
    // ImGui takes its id from the part after ###: "ships (3)###ships" stays unfolded when the
    // count becomes 4.
    const std::string title =
        isList ? Format("{0} ({1})###{0}", label, type.count(value)) : std::string(label);
    // What is folded is not walked through, so records that point at each other are followed only
    // as far as somebody opens them.
    if (!ImGui::TreeNode(title.c_str())) return false;
    const bool isChanged = EditAllIn(type, value);
    ImGui::TreePop();
    return isChanged;
}

}  // namespace game
