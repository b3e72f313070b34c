#pragma once
// Packs the pages of the atlas for the graphics chips of phones.

#include "engine/draw/pictures/Page.h"

namespace bake {

// In blocks of so many texels across, with its smaller copies. Safe on any thread. More thorough blocks look
// the same on a phone, and files get a fifth larger from them, since fewer repeat each other.
engine::Page PackPage(const engine::Image& image, int block);

}  // namespace bake
