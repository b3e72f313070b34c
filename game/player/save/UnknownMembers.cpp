/*
 * Compares a parsed save with its described type, collects as JSON text what has no field there,
 * and later inserts that text into a newly written save.
 */
#include "game/player/save/UnknownMembers.h"

namespace game {

static const Type& Pointed(const Type& type) {
    return type.kind == Type::Kind::Pointer ? Pointed(type.element()) : type;
}

static void Find(const JsonValue& json, const Type& type, const std::string& record,
                 UnknownMembers& unknown) {
    if (json.kind != JsonValue::Kind::Object || type.kind != Type::Kind::Record) return;
    for (size_t i = 0; i < json.items.size(); ++i) {
        const auto member = type.fields().Find(json.keys[i]);
        if (!member)
            unknown[record] += ToJson(json.keys[i]) + ":" + ToJson(json.items[i]) + ",";
        else if (record.empty())
            Find(json.items[i], Pointed(member.field->type()), json.keys[i], unknown);
    }
}

UnknownMembers FindUnknownMembers(const JsonValue& save, const Type& type) {
    UnknownMembers unknown;
    Find(save, type, "", unknown);
    return unknown;
}

void WriteUnknownMembers(const UnknownMembers& unknown, std::string& save) {
    for (const auto& [record, members] : unknown) {
        const std::string begin = record.empty() ? "{" : ToJson(record) + ":{";
        // The text goes right behind the opening brace, hence the comma after each member:
        // {"gold":1} becomes {"pearls":7,"gold":1}. A record that isn't found in the new save is
        // passed over.
        if (const size_t at = save.find(begin); at != save.npos) save.insert(at + begin.size(), members);
    }
}

}  // namespace game
