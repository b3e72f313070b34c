#pragma once
// One sky: the pictures of its layers, by the names that the layers have in the background's template. The
// tables are assets/tables/backgrounds; stages of the story name the one that they want.

#include <map>
#include <string>
#include <vector>

#include "engine/draw/pictures/Picture.h"
#include "game/core/Table.h"

namespace game {

struct StyleBackGround {
    std::map<std::string, std::vector<const Picture*>> layers;
    FIELDS(StyleBackGround, layers)
};

}  // namespace game
