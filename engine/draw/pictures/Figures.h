#pragma once
// Drawings that are cut into parts, by name, and the objects that they become: a child with a sprite for each
// part, named like it and turning about its pivot, so that clips can move it. Templates write <figure
// picture="monsters/bee"/>.

#include <memory>
#include <string_view>

#include "engine/draw/pictures/AtlasFile.h"

namespace engine {

class Object;

class Figures {
  public:
    static const FigureEntry* Find(std::string_view name);  // null for an unknown name
    static void Set(FigureEntry figure);                    // Pictures does, for those of the atlas

    // An object called "figure" whose parts are drawn as one; in no scene yet. Other poses are switched off.
    static std::unique_ptr<Object> Make(const FigureEntry& figure);
};

}  // namespace engine
