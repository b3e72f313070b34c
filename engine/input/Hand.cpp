/*
 * Keeps a table from names to functions that make a Hand, filled by NamedHand objects and searched
 * by Make.
 */
#include "engine/input/Hand.h"

#include <map>

namespace engine {

// Made on first use, so a NamedHand built during static initialisation finds the table ready,
// whichever source runs first.
static std::map<std::string, std::function<std::unique_ptr<Hand>()>>& Known() {
    static std::map<std::string, std::function<std::unique_ptr<Hand>()>> known;
    return known;
}

NamedHand::NamedHand(const char* name, std::function<std::unique_ptr<Hand>()> make) {
    Known()[name] = std::move(make);
}

std::unique_ptr<Hand> NamedHand::Make(const std::string& name) {
    const auto found = Known().find(name);
    return found == Known().end() ? nullptr : found->second();
}

std::vector<std::string> NamedHand::Names() {
    std::vector<std::string> names;
    for (const auto& [name, make] : Known()) names.push_back(name);
    return names;
}

}  // namespace engine
