#pragma once
// Packs the pages of the atlas for the graphics chips of phones.

#include "engine/draw/pictures/Page.h"

namespace bake {

// In blocks of so many texels across, with its smaller copies. For phones it takes ten times as long, and is
// as good as it gets. Safe on any thread.
engine::Page PackPage(const engine::Image& image, int block, bool isForPhones = false);

}  // namespace bake
