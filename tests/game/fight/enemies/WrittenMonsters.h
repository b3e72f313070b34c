#pragma once

#include "game/fight/enemies/movement/IMonsterController.h"
#include "tests/game/WrittenTemplates.h"

namespace game {

// All that waves may send. Bases are none yet, and what is thrown isn't either.
inline std::vector<std::string> WrittenMonsters() {
    std::vector<std::string> names = WrittenTemplates<IMonsterController>("monsters");
    std::erase_if(names, [](const std::string& name) {
        return name.starts_with("bases/") || name.starts_with("bullets/");
    });
    return names;
}

}  // namespace game
