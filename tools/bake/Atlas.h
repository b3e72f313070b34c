#pragma once
// Lays all pictures out on pages, so that what is drawn together lies together.

#include <vector>

#include "tools/bake/Drawing.h"

namespace bake {

constexpr int pageSize = 2048;

// Throws std::runtime_error when a picture is larger than a page.
engine::AtlasFile LayOut(std::vector<Baked> drawings);

}  // namespace bake
