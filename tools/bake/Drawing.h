#pragma once
// One SVG drawing, cut into the pictures that the game shows. A group with the id FILE.PART is a picture of
// its own; one inside another is cut out of it. "data-pivot" is the point that it turns about.

#include <string>
#include <string_view>
#include <vector>

#include "engine/draw/pictures/AtlasFile.h"

namespace bake {

struct Cut {
    engine::PictureEntry entry;  // its place on a page is still to be found
    engine::Image image;
};

// A drawing in one element.
struct Baked {
    Cut whole;
    std::vector<Cut> parts;      // as the figure lists them; none for a plain picture
    engine::FigureEntry figure;  // named like the whole
};

// `name` is its path under assets/art without the ending: "monsters/bee". Throws std::runtime_error that says
// what is wrong with the drawing. One for each of its elements.
std::vector<Baked> BakeDrawing(const std::string& name, const std::string& svg);

// All that its looks depend on, the shared paints and light included.
std::string LooksOf(const std::string& svg);

// The whole drawing, `zoom` pixels for each unit, on nothing.
engine::Image DrawWhole(const std::string& name, const std::string& svg, float zoom,
                        std::string_view element = {});

}  // namespace bake
