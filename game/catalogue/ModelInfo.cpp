#include "game/catalogue/ModelInfo.h"

#include "game/guns/base/InElement.h"

namespace game {

static Object& Dressed(Object& made, const ModelInfo& model) {
    Object* look = made.FindChild("look");
    if (!look) return made;
    look->SetLocalScale(look->LocalScale() * model.size);
    if (model.regalia) {
        Object& regalia = model.regalia->CreateLooks(look);
        regalia.SetSiblingIndex(0);
        ShowInElement(regalia, model.colours);
    }
    return made;
}

Object& ModelInfo::Create(Object* parent, Vec2 position) const {
    return Dressed(prefab->Create(parent, position), *this);
}

Object& ModelInfo::CreateLooks(Object* parent) const { return Dressed(prefab->CreateLooks(parent), *this); }

}  // namespace game
