#pragma once
// The director of a new player's first run. The lesson sends the waves; this one says how strong all of them
// are, and has everybody made who will come.

#include "game/fight/run/waves/WaveManager.h"

namespace game {

class GamePlayTutorialController;

class WaveManagerForTutorialMode final : public WaveManager {
    COMPONENT(WaveManagerForTutorialMode, WaveManager)
  public:
    Routine Install() override { return StartRoutine(Prepare()); }

  private:
    Routine Prepare();

    Ref<GamePlayTutorialController> lesson;
};

}  // namespace game
