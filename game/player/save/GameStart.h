#pragma once
// The game goes by the save that is played: its language, its music, its day. The application sets that up,
// each time a save was loaded, restored or begun anew. Scenes wait for it, since each can be started by
// itself.
//
//     co_await Until(GameStart::IsDone);

#include "engine/base/Event.h"
#include "engine/scene/World.h"
#include "game/Game.h"

namespace game {

class GameStart : public Module {
  public:
    explicit GameStart(World&) {}
    static GameStart& Current() { return World::Current().Get<GameStart>(); }

    static bool IsDone();                           // who asks first starts the application
    static void Repeat() { Current().onRepeat(); }  // after another save was installed

    // ---- for the application
    Event<> onRepeat;
    bool isDone = false;
};

}  // namespace game
