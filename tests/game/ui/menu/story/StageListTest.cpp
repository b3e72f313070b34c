// The chapters side by side: which can be picked, and how the next one opens.

#include "engine/scene/Template.h"
#include "engine/ui/Canvas.h"
#include "game/catalogue/maps/MapStoryModeInfo.h"
#include "game/shell/popups/PopupManager.h"
#include "game/waiting/story/UIStageList_Controller.h"
#include "tests/game/ui/menu/MenuTest.h"

namespace game {
namespace {

// Shows the list of chapters over a prepared save and checks which chapter can be picked and when
// the next one unlocks. The helper first gives the maps their stars and sets the current map, then
// creates the list and starts it, because the list is meant to find that progress when it opens. A
// pick comes back through a callback that notes the chapter and starts the change to it.
class StageListTest : public MenuTest {
  protected:
    UIStageList_Controller& Show(int map, int starsOfEach) {
        StoryModeData& story = *Save().storyModeData;
        for (int i = 0; i < map; ++i) {
            // The stars are kept in two places, and both are filled alike so that they agree
            // whichever is read.
            story.listStarData[static_cast<size_t>(i)].SetStar(starsOfEach);
            story.stars[static_cast<size_t>(i)] = starsOfEach;
        }
        story.SetCurrentMap(map);
        Object& screen = Object::Create("screen", &world->Scene());
        screen.Add<Box>();
        screen.Add<Canvas>();
        auto& stages =
            Template::Load("waiting/story/stages/list")->Create(&screen).Get<UIStageList_Controller>();
        // The assignment inside the argument notes the pick before the change starts.
        stages.StartShow([this, &stages](int stage) { stages.StartChange(picked = stage); }, true);
        Pass(0.5);
        return stages;
    }
    static const std::string& Toast() {
        return PopupManager::Instance().GetObject().FindDescendant("toast")->FindBelow<Label>()->Text();
    }
    // No chapter has the index -1, so it means that the callback hasn't run.
    int picked = -1;
};

TEST_F(StageListTest, WhoLacksStarsWaits) {
    // Ten maps with one star each make 10 stars, too few for the chapter with index 1.
    UIStageList_Controller& stages = Show(10, 1);
    EXPECT_EQ(stages.Selected(), 0);
    EXPECT_EQ(stages.Locked(), 1);
    stages.OnClickStage(1);
    EXPECT_EQ(Toast(), Texts::Of("Error/NotEnoughStar"));
    // The chapter already selected and two indices outside the list: none of them may reach the
    // callback.
    stages.OnClickStage(0);
    stages.OnClickStage(-1);
    stages.OnClickStage(99);
    EXPECT_EQ(picked, -1);
    // Longer than the 4 seconds in which the next test sees a chapter open, so a late opening
    // would show up here.
    Pass(5);
    EXPECT_EQ(Save().storyModeData->lastCurrentStage, 0);
}

TEST_F(StageListTest, TheNextChapterOpensByItself) {
    UIStageList_Controller& stages = Show(10, 3);
    EXPECT_EQ(stages.Locked(), 1);
    // With 30 stars the opening is already under way, and a click during it is ignored.
    stages.OnClickStage(0);
    EXPECT_EQ(picked, -1) << "the lock shakes";
    Pass(4);
    EXPECT_EQ(Save().storyModeData->lastCurrentStage, 1);
    EXPECT_EQ(stages.Selected(), 1);
    EXPECT_EQ(stages.Locked(), 2);
    stages.OnClickStage(0);
    // The pick is reported within the click, while the selection is read a second later, once the
    // change is over.
    EXPECT_EQ(picked, 0);
    Pass(1);
    EXPECT_EQ(stages.Selected(), 0);
}

}  // namespace
}  // namespace game
