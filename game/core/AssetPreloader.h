#pragma once
// Reads what is wanted all of a sudden before it is needed, one thing each frame: the first dialog, the first
// hit. What it reads stays for as long as the game runs.

#include <string>
#include <vector>

#include "engine/scene/Component.h"
#include "engine/scene/Template.h"
#include "game/Game.h"

namespace game {

class AssetPreloader final : public Component {
    COMPONENT(AssetPreloader, Component)

  public:
    void OnStarted() override { StartRoutine(ReadAhead()); }

  private:
    Routine ReadAhead();

    std::vector<TemplateRef> templates;
    std::vector<std::string> sounds;  // moments of AudioManager
};

}  // namespace game
