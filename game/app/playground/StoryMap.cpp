// The map of the story that the player has come to, as a run: start it with --scene story.

#include "engine/scene/Component.h"
#include "engine/scene/Scenes.h"
#include "game/fight/run/StartRun.h"
#include "game/player/progress/StoryModeData.h"
#include "game/player/save/DataManager.h"

namespace game {
namespace {

class StoryMapHost final : public Component {
    COMPONENT(StoryMapHost, Component)

  public:
    void OnStarted() override {
        if (!DataManager::IsInited()) DataManager::Init();
        StoryModeData& story = *DataManager::Instance().storyModeData;
        story.SelectMap(story.currentMap);
        StartRun(RunPlan::Of(GamePlayMode::StoryMode));
    }
};
DESCRIBE(StoryMapHost) {}

SCENE(story) { Object::Create("host", &scene).Add<StoryMapHost>(); }

}  // namespace
}  // namespace game
