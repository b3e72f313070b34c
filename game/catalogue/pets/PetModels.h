#pragma once
// How a pet looks from one evolution to the next. A pet is drawn once; from its second star on it is larger
// and wears what all pets with as many stars wear, in the colours of its element (assets/tables/petModels).
// In its table it is one path, which names its drawing and its template.

#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "game/catalogue/ModelInfo.h"

namespace game {

struct PetModels {
    std::string path;
    std::map<Element, std::vector<ModelInfo>> each;  // for evolution levels 1 to 6

    // Null where there are none.
    const ModelInfo* At(int levelEvolution, Element element) const {
        const auto found = each.find(element);
        return found == each.end() ? nullptr : ModelOf(found->second, levelEvolution);
    }
};

}  // namespace game

template <>
struct engine::ValueText<game::PetModels> {
    static constexpr const char* expected = "the path of a pet's drawing and template, such as pets/emberfox";
    static std::string ToText(const game::PetModels& models) { return models.path; }
    static bool FromText(game::PetModels& models, std::string_view path);
};
