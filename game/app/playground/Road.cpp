// The road of the story, at once: start it with --scene road, and with --cheat CheatPlayForAMonth to see it
// half travelled.

#include "game/app/playground/LeadHome.h"
#include "game/core/GameSetting.h"

namespace game {
namespace {

Routine BeginWithStory() {
    ComeBackFrom(GamePlayMode::StoryMode);
    co_return;
}

SCENE(road) { LeadHome(scene, BeginWithStory); }

}  // namespace
}  // namespace game
