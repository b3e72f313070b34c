#pragma once
// For tests that meet whatever designers have written: new ones join by being there.

#include <algorithm>
#include <filesystem>
#include <string>
#include <vector>

#include "engine/scene/Template.h"

namespace game {

// Those in a folder of assets/templates that have such a component, named as in that folder.
template <class T>
std::vector<std::string> WrittenTemplates(const std::string& folder) {
    const std::filesystem::path place = "assets/templates/" + folder;
    std::vector<std::string> names;
    std::error_code none;  // started from somewhere else
    for (const auto& file : std::filesystem::recursive_directory_iterator(place, none)) {
        if (file.path().extension() != ".xml") continue;
        const std::string name = std::filesystem::relative(file, place).replace_extension().string();
        const TemplateRef what = Template::Load(folder + "/" + name);
        if (what && what->Original().Find<T>()) names.push_back(name);
    }
    std::ranges::sort(names);
    return names;
}

}  // namespace game
