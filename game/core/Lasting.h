#pragma once
// Things that there is one of, whatever scene is shown: popups, the loading view, the application itself.
// Each is made from its template when it is first asked for; the splash screen asks for them ahead, one each
// frame.

#include <map>
#include <string>
#include <string_view>

#include "engine/scene/World.h"
#include "game/Game.h"

namespace game {

class LastingObjects : public Module {
  public:
    explicit LastingObjects(World&) {}
    static Object& Get(std::string_view templatePath);
    static Object* Find(std::string_view templatePath);  // null when nobody has asked for it yet

  private:
    std::map<std::string, Ref<Object>, std::less<>> made;
};

template <class T>
T& Lasting(std::string_view templatePath) {
    return LastingObjects::Get(templatePath).Get<T>();
}

}  // namespace game
