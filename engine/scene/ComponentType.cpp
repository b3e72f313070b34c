/*
 * Answers questions about component classes. Register fills a map by name, which Find and All
 * read; operations are sought along the chain of base classes. Members are worked out at the first
 * request and kept, each with a note whether its type leads to a reference, even through elements
 * and nested records.
 */
#include "engine/scene/ComponentType.h"

#include <algorithm>
#include <cstdlib>
#include <map>

#include "engine/base/Log.h"

namespace engine {

namespace {
std::map<std::string_view, const ComponentType*>& Registry() {
    // Built at first use, so it is ready for types that register during static initialisation. The
    // keys are views, so the names must outlive the map.
    static std::map<std::string_view, const ComponentType*> types;
    return types;
}
}  // namespace

const ComponentType::Operation* ComponentType::FindOperation(std::string_view operation) const {
    // Starts at the class itself, so its own operation hides one of the same name in a base.
    for (const ComponentType* type = this; type; type = type->base)
        for (const Operation& candidate : type->operations)
            if (operation == candidate.name) return &candidate;
    return nullptr;
}

static bool Refers(const Type& type, std::vector<const Type*>& seen) {
    if (type.kind == Type::Kind::Reference) return true;
    if (std::ranges::find(seen, &type) != seen.end()) return false;  // a record that holds its like
    seen.push_back(&type);
    bool refers = type.element && Refers(type.element(), seen);
    if (type.fields)
        type.fields().ForEach(
            [&](const Field& field, size_t) { refers = refers || Refers(field.type(), seen); });
    return refers;
}

const std::vector<ComponentType::Member>& ComponentType::Members() const {
    if (members.empty())
        fields.ForEach([this](const Field& field, size_t offset) {
            // Fresh for each member: with a shared list, the second of two members of one type
            // would count as already seen and yield false.
            std::vector<const Type*> seen;
            const Type& type = field.type();
            members.push_back({&field, &type, static_cast<uint32_t>(offset), Refers(type, seen)});
        });
    return members;
}

const ComponentType* ComponentType::Find(std::string_view name) {
    const auto found = Registry().find(name);
    return found == Registry().end() ? nullptr : found->second;
}

std::vector<const ComponentType*> ComponentType::All() {
    std::vector<const ComponentType*> all;
    for (const auto& [name, type] : Registry()) all.push_back(type);
    return all;
}

void ComponentType::Register(const ComponentType& type) {
    // The first class keeps the name, as emplace replaces nothing.
    if (!Registry().emplace(type.name, &type).second)
        LogError(std::string("two component classes are called ") + type.name +
                 ": templates can only reach one");
}

namespace detail {
float NumberIn(const std::string& argument) { return std::strtof(argument.c_str(), nullptr); }
}  // namespace detail

}  // namespace engine
