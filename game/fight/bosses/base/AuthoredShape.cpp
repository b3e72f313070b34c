/*
 * Takes down the place, scale, angle, layer and switch of an object and of all below it, with the
 * switches of their components, and puts them back on Restore. Remember has to run while the
 * object is still as it was made, and before Scale, which reads the first part.
 */
#include "game/fight/bosses/base/AuthoredShape.h"

namespace game {

void AuthoredShape::Remember(Object& whole) {
    parts.clear();
    abilities.clear();
    RememberBelow(whole);
}

void AuthoredShape::RememberBelow(Object& object) {
    // An object goes in before its children, so the whole is parts.front().
    parts.push_back({&object, object.LocalPosition(), object.LocalScale(), object.LocalAngle(), object.layer,
                     object.IsSwitchedOn()});
    for (const auto& component : object.Components())
        abilities.push_back({component.get(), component->IsSwitchedOn()});
    for (size_t i = 0; i < object.ChildCount(); ++i) RememberBelow(object.Child(i));
}

void AuthoredShape::Restore() const {
    for (const Part& part : parts) {
        if (!part.object) continue;
        part.object->SetLocalScale(part.scale);
        part.object->layer = part.layer;
        if (&part == &parts.front()) continue;  // the pool says where it is, and whether
        part.object->SetLocalPosition(part.position);
        part.object->SetLocalAngle(part.angle);
        part.object->SetActive(part.isOn);
    }
    for (const Ability& ability : abilities)
        if (ability.component) ability.component->SetEnabled(ability.isOn);
}

}  // namespace game
