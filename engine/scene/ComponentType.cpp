#include "engine/scene/ComponentType.h"

#include <cstdlib>
#include <map>

#include "engine/base/Log.h"

namespace engine {

namespace {
std::map<std::string_view, const ComponentType*>& Registry() {
    static std::map<std::string_view, const ComponentType*> types;
    return types;
}
}  // namespace

const ComponentType::Operation* ComponentType::FindOperation(std::string_view operation) const {
    for (const ComponentType* type = this; type; type = type->base)
        for (const Operation& candidate : type->operations)
            if (operation == candidate.name) return &candidate;
    return nullptr;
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
    if (!Registry().emplace(type.name, &type).second)
        LogError(std::string("two component classes are called ") + type.name +
                 ": templates can only reach one");
}

namespace detail {
float NumberIn(const std::string& argument) { return std::strtof(argument.c_str(), nullptr); }
}  // namespace detail

}  // namespace engine
