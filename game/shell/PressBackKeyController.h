#pragma once
// The device's back key closes what the player opened last. Every screen and popup that it should close
// registers an entry when it opens, named after its class and the method that closes it, and removes it when
// it closes by any path; an entry also goes with its owner. The lowest entry of a scene asks whether to quit.
//
//     PressBackKeyController::Instance().RegisterCallback(this, "UIMailBox_Controller_Close", [this] {
//     Close(); });

#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Hold.h"
#include "engine/scene/World.h"
#include "game/Game.h"

namespace game {

class PressBackKeyController : public Module {
  public:
    explicit PressBackKeyController(World& ofWorld);
    static PressBackKeyController& Instance() { return World::Current().Get<PressBackKeyController>(); }

    // An entry that the same owner has already keeps its place and its action.
    void RegisterCallback(const Referable* owner, std::string name, std::function<void()> action);
    void RemoveCallback(const Referable* owner, std::string_view name);
    void RemoveLastInsertedCallback();
    void ClearAllCallback() { entries.clear(); }
    bool HasCallback(std::string_view name) const;

    bool IsOnHomeScreen() const;
    std::string GetCurrentKeyBackStack() const;  // "oldest;...;newest"
    // Closes one after the other until only the home screen is left.
    Routine NavigateToHomeScreen(std::function<void()> then = {});

    Hold Ignore() { return ignored.Take(); }  // while the player is led by the hand
    // Presses are lost meanwhile, while something is loaded or on its way in or out, and right after another
    // one.
    void Press();

  private:
    struct Entry {
        OwnerLife owner;
        std::string name;
        std::function<void()> action;
    };
    void Tidy();
    void RunTop();
    static Routine GoHome(PressBackKeyController* self, std::function<void()> then);

    World& world;
    std::vector<Entry> entries;  // oldest first
    double readyAt = 0;
    Routine goingHome;
    Holds ignored;
};

}  // namespace game
