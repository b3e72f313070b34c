#pragma once
// Packs the pages of the atlas for the graphics chips of phones.

#include <string_view>

#include "engine/draw/pictures/Page.h"

namespace bake {

// How many texels a block is wide: the more, the less memory a page takes, and the less is left of its finest
// lines. `file` is the page's own.
int BlockFor(std::string_view file);

// With its smaller copies. For phones it takes ten times as long, and is as good as it gets. Safe on any
// thread.
engine::Page PackPage(const engine::Image& image, int block, bool isForPhones = false);

}  // namespace bake
