#pragma once
// Whether the internet can be reached: asked before what would only fail without it.

#include <functional>
#include <string>
#include <vector>

#include "engine/base/Random.h"
#include "engine/base/Request.h"
#include "engine/scene/World.h"
#include "game/Game.h"

namespace game {

class CheckInternet : public Module {
  public:
    explicit CheckInternet(World&);
    static Request<bool> IsOnline() { return World::Current().Get<CheckInternet>().ask(); }

    std::vector<std::string> pages;  // any that answer whoever is online
    std::function<Request<bool>()> ask = [this] { return AskAnyPage(); };

  private:
    Request<bool> AskAnyPage();

    Random chance;  // of its own: what a run draws is the same with and without a net
};

}  // namespace game
