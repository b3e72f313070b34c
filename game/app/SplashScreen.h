#pragma once
// The first thing that a player sees: while it shows its picture, it makes what stays for as long as the game
// runs, one each frame, and then opens the login.

#include <string>
#include <vector>

#include "engine/scene/Component.h"
#include "engine/scene/Template.h"
#include "game/Game.h"

namespace engine {
class Slider;
}

namespace game {

class SplashScreen final : public Component {
    COMPONENT(SplashScreen, Component)

  public:
    void OnStarted() override { StartRoutine(Load()); }

  private:
    Routine Load();
    static Routine OpenLogin(Ref<Object> picture);

    std::vector<TemplateRef> lasting;
    Ref<Object> picture;
    Ref<Slider> bar;
};

}  // namespace game
