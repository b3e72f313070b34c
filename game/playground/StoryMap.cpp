// The map of the story that the player has come to, as a run: start it with --scene story.

#include "engine/scene/Component.h"
#include "engine/scene/Scenes.h"
#include "game/core/GameSetting.h"
#include "game/core/Names.h"
#include "game/core/SceneLoader.h"
#include "game/progress/StoryModeData.h"
#include "game/save/DataManager.h"

namespace game {
namespace {

class StoryMapHost final : public Component {
    COMPONENT(StoryMapHost, Component)

  public:
    void OnStarted() override {
        if (!DataManager::IsInited()) DataManager::Init();
        const StoryModeData& story = *DataManager::Instance().storyModeData;
        const auto& chapters = MapStoryModeInfo::Instance().listStageInfo;
        // Past the last chapter the last one is taken: with 5 chapters and currentStage 5 this
        // gives index 4.
        const auto chapter = std::min(static_cast<size_t>(story.currentStage), chapters.size() - 1);
        const auto maps = chapters.at(chapter).ListMapInfo(story.currentDifficulty);
        GameSetting& setting = GameSetting::Current();
        setting.gamePlayMode = GamePlayMode::StoryMode;
        // A copy, so that whatever a run changes in its map leaves the catalogue as it was.
        setting.map = std::make_shared<MapInfo>(*maps.at(static_cast<size_t>(story.subCurrentMap)));
        // The two numbers differ: subCurrentMap is the place within the chapter's list, while
        // currentMap is handed on as the save has it.
        setting.currentMapSelected = story.currentMap;
        // The setting is complete before the level is asked for.
        SceneLoader::Instance().LoadLevel(SceneName::gamePlay);
    }
};
DESCRIBE(StoryMapHost) {}

SCENE(story) { Object::Create("host", &scene).Add<StoryMapHost>(); }

}  // namespace
}  // namespace game
