// The very first run, whoever plays: start it with --scene tutorial.

#include "game/core/Names.h"
#include "game/shell/SceneLoader.h"

namespace game {

class FirstRunHost final : public Component {
    COMPONENT(FirstRunHost, Component)
  public:
    void OnStarted() override { SceneLoader::Instance().LoadLevel(SceneName::gamePlayTutorial); }
};
DESCRIBE(FirstRunHost) {}

}  // namespace game
