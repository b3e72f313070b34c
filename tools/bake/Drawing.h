#pragma once
// One SVG drawing, cut into the pictures that the game shows. A group with the id FILE.PART is a picture of
// its own; one inside another is cut out of it. "data-pivot" is the point that it turns about.

#include <string>
#include <string_view>
#include <vector>

#include "engine/draw/AtlasFile.h"

namespace bake {

struct Cut {
    engine::PictureEntry entry;  // its place on a page is still to be found
    engine::Image image;
};

struct Baked {
    std::vector<Cut> cuts;
    std::vector<engine::FigureEntry> figures;
};

// `name` is its path under assets/art without the ending: "monsters/bee". Throws std::runtime_error that says
// what is wrong with the drawing.
Baked BakeDrawing(std::string_view name, const std::string& svg);

// The whole drawing, `zoom` pixels for each unit, on nothing.
engine::Image DrawWhole(const std::string& svg, double zoom, std::string_view element = {});

}  // namespace bake
