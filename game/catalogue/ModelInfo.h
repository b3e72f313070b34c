#pragma once
// How a ship or pet looks from one evolution level on.

#include <algorithm>
#include <vector>

#include "engine/draw/pictures/Picture.h"
#include "engine/scene/Template.h"
#include "game/Game.h"
#include "game/catalogue/Element.h"

namespace game {

struct ModelInfo {
    const Picture* modelSprite = nullptr;  // in lists
    const Picture* icon = nullptr;         // in small places; none: the same
    TemplateRef prefab;                    // for runs; menus create its looks alone
    TemplateRef regalia;                   // worn behind its object "look"; may be missing
    Element colours = Element::unknown;    // of the regalia; unknown: as they are drawn
    int worn = 0;                          // so many parts of the regalia's figure, the foremost; 0: all
    float size = 1;                        // of "look", times what the prefab says
    FIELDS(ModelInfo, modelSprite, icon, prefab, regalia, colours, worn, size)

    // With all that it wears; for those that have a prefab.
    Object& Create(Object* parent, Vec2 position) const;
    Object& CreateLooks(Object* parent) const;

    const Picture* Icon() const { return icon ? icon : modelSprite; }
};

// The first one is that of evolution level 1, the last one stays; null where there are none.
inline const ModelInfo* ModelOf(const std::vector<ModelInfo>& models, int levelEvolution) {
    if (models.empty()) return nullptr;
    return &models[std::clamp(levelEvolution - 1, 0, static_cast<int>(models.size()) - 1)];
}

}  // namespace game
