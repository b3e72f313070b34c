#include "game/core/Lasting.h"

#include <stdexcept>

#include "engine/scene/Template.h"

namespace game {

Object* LastingObjects::Find(std::string_view templatePath) {
    const auto& made = World::Current().Get<LastingObjects>().made;
    const auto found = made.find(templatePath);
    return found == made.end() ? nullptr : found->second.Get();
}

Object& LastingObjects::Get(std::string_view templatePath) {
    if (Object* found = Find(templatePath)) return *found;
    World& world = World::Current();
    const Template& what = *Template::Load(templatePath);
    // It is in the list before it hears that it was created, and may ask for itself.
    Object& cradle = Object::Create("cradle", &world.Lasting());
    cradle.SetActive(false);
    Object& object = what.Create(&cradle);
    world.Get<LastingObjects>().made[std::string(templatePath)] = &object;
    object.SetParent(world.Lasting(), Object::Keep::Local);
    cradle.Destroy();
    return object;
}

}  // namespace game
