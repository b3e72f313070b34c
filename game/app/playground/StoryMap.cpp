// The map of the story that the player has come to, as a run, or the floor of the tower: start them with
// --scene story and --scene tower.

#include "engine/scene/Component.h"
#include "engine/scene/Scenes.h"
#include "game/fight/run/StartRun.h"
#include "game/player/progress/StoryModeData.h"
#include "game/player/progress/events/DungeonEventData.h"
#include "game/player/save/DataManager.h"

namespace game {
namespace {

class StoryMapHost final : public Component {
    COMPONENT(StoryMapHost, Component)

  public:
    void OnStarted() override {
        if (!DataManager::IsInited()) DataManager::Init();
        StoryModeData& story = Story();
        story.SelectMap(story.currentMap);
        StartRun(RunPlan::Of(GamePlayMode::StoryMode));
    }
};
DESCRIBE(StoryMapHost) {}

class TowerHost final : public Component {
    COMPONENT(TowerHost, Component)

  public:
    void OnStarted() override {
        if (!DataManager::IsInited()) DataManager::Init();
        TowerOfTrials::Current();  // built for who hasn't been there
        StartRun(RunPlan::Of(GamePlayMode::TowerOfTrials));
    }
};
DESCRIBE(TowerHost) {}

SCENE(tower) { Object::Create("host", &scene).Add<TowerHost>(); }
SCENE(story) { Object::Create("host", &scene).Add<StoryMapHost>(); }

}  // namespace
}  // namespace game
