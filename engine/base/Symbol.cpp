#include "engine/base/Symbol.h"

#include <set>

namespace engine {

const std::string* Symbol::Intern(std::string_view name) {
    static auto& names =
        *new std::set<std::string, std::less<>>;  // lives as long as every static that holds a symbol
    const auto found = names.find(name);
    return &*(found != names.end() ? found : names.emplace(name).first);
}

const std::string& Symbol::Empty() {
    static const std::string* const empty = Intern("");
    return *empty;
}

}  // namespace engine
