#pragma once
// What all that takes pictures has in common: where they go, and how large they are.

#include <string>

#include "engine/draw/pictures/Image.h"
#include "game/Game.h"

namespace game {

// A folder beside the game's data, also while something is tried out that leaves no trace.
std::string GetFullPath(const std::string& folder);
bool SaveAs(const Image& image, const std::string& folder, const std::string& name);  // "NAME.png"

// As wide as that and as high as its shape asks; each pixel is the mean of those that it stands for.
Image Scaled(const Image& image, int width);
Image Scaled(const Image& image, int width, int height);

}  // namespace game
