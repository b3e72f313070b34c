#include "game/catalogue/ModelInfo.h"

namespace game {

static Object& Dressed(Object& made, const ModelInfo& model) {
    Object* look = made.FindChild("look");
    if (!look) return made;
    look->SetLocalScale(look->LocalScale() * model.size);
    if (model.regalia) model.regalia->CreateLooks(look).SetSiblingIndex(0);
    return made;
}

Object& ModelInfo::Create(Object* parent, Vec2 position) const {
    return Dressed(prefab->Create(parent, position), *this);
}

Object& ModelInfo::CreateLooks(Object* parent) const { return Dressed(prefab->CreateLooks(parent), *this); }

}  // namespace game
