#pragma once
// Lays all pictures out on pages, so that what is drawn together lies together.

#include <string>
#include <string_view>
#include <vector>

#include "tools/bake/Drawing.h"

namespace bake {

constexpr int pageSize = 2048;

struct Atlas {
    engine::AtlasFile file;
    std::vector<engine::Image> pages;  // of the files that it names
};

// Throws std::runtime_error when something is larger than a page.
Atlas LayOut(std::vector<Baked> drawings);

// How many texels a block of a page is wide: the more, the less memory it takes, and the less is left of its
// finest lines. `file` is the page's own.
int BlockFor(std::string_view file);

}  // namespace bake
