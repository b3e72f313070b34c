/*
 * Creates a figure from its prefab, whole or as looks alone, and then dresses it: "look" is scaled
 * and the regalia hung into it. A figure without a "look" stays as the prefab made it.
 */
#include "game/catalogue/ModelInfo.h"

#include "game/catalogue/guns/InElement.h"

namespace game {

static void Wear(Object& figure, int parts) {
    // Hides children from the first on, so that the last ones stay: of 5 with parts 2, 0 to 2 go.
    // With parts above the count none is hidden; a subtraction would wrap around there.
    for (size_t i = 0; i + static_cast<size_t>(parts) < figure.ChildCount(); ++i)
        figure.Child(i).SetActive(false);
}

static Object& Dressed(Object& made, const ModelInfo& model) {
    Object* look = made.FindChild("look");
    if (!look) return made;
    look->SetLocalScale(look->LocalScale() * model.size);
    if (model.regalia) {
        Object& regalia = model.regalia->CreateLooks(look);
        regalia.SetSiblingIndex(0);
        ShowInElement(regalia, model.colours);
        if (model.worn > 0) Wear(*regalia.FindChild("figure"), model.worn);
    }
    return made;
}

Object& ModelInfo::Create(Object* parent, Vec2 position) const {
    return Dressed(prefab->Create(parent, position), *this);
}

Object& ModelInfo::CreateLooks(Object* parent) const { return Dressed(prefab->CreateLooks(parent), *this); }

}  // namespace game
