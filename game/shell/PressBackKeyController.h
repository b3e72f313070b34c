#pragma once
// The device's back key closes what the player opened last. Whoever can be left that way says what the key
// does, and keeps the answer for as long as it is open:
//
//     backKey = BackKey::Does([this] { Close(); });

#include <functional>
#include <memory>
#include <vector>

#include "engine/base/Hold.h"
#include "engine/scene/World.h"
#include "game/Game.h"

namespace game {

class PressBackKeyController : public Module {
  public:
    explicit PressBackKeyController(World& ofWorld);
    static PressBackKeyController& Instance() { return World::Current().Get<PressBackKeyController>(); }

    static Hold Does(std::function<void()> action) { return Instance().Put(std::move(action), false); }
    static Hold AsksToQuit(std::function<void()> action) { return Instance().Put(std::move(action), true); }

    void ClearAllCallback() { entries.clear(); }
    size_t Count();  // of what it would close, one after the other

    bool IsOnHomeScreen();  // nothing is open, and the key would ask whether to quit
    // Closes one after the other until only the home screen is left.
    Routine NavigateToHomeScreen(std::function<void()> then = {});

    Hold Ignore() { return ignored.Take(); }  // while the player is led by the hand
    // Presses are lost meanwhile, while something is loaded or on its way in or out, and right after another
    // one.
    void Press();

  private:
    struct Entry {
        std::function<void()> action;
        bool asksToQuit = false;
        Holds open{};
    };
    Hold Put(std::function<void()> action, bool asksToQuit);
    void Tidy();
    void RunTop();
    static Routine GoHome(PressBackKeyController* self, std::function<void()> then);

    World& world;
    std::vector<std::shared_ptr<Entry>> entries;  // oldest first
    double readyAt = 0;
    Routine goingHome;
    Holds ignored;
};

using BackKey = PressBackKeyController;

}  // namespace game
