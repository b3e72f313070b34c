// The road of the story, at once: start it with --scene road, and with --cheat CheatPlayForAMonth to see it
// half travelled.

#include "game/playground/LeadHome.h"
#include "game/save/DataManager.h"

namespace game {
namespace {

Routine BeginWithStory() {
    DataManager::Instance().mainMenuDefaultScreen = MainMenuDefaultScene::Story;
    co_return;
}

SCENE(road) { LeadHome(scene, BeginWithStory); }

}  // namespace
}  // namespace game
