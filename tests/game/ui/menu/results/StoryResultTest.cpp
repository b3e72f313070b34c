// The result of a map: what it says of a run that was won or lost, and that who loses for the first time is
// comforted.

#include "engine/ui/Slider.h"
#include "game/catalogue/maps/MapStoryModeInfo.h"
#include "game/fight/run/GamePlayManager.h"
#include "game/player/progress/runs/DataSubmitScore.h"
#include "game/player/save/Session.h"
#include "game/player/save/pets/PetData.h"
#include "game/shell/PressBackKeyController.h"
#include "game/shell/dialogues/DialogueManager.h"
#include "game/ui/menu/frame/MenuScreen.h"
#include "game/ui/menu/home/HomePanelController.h"
#include "game/ui/menu/pets/UIPetList_Controller.h"
#include "game/ui/menu/results/ControlUIGameOver_StoryMode.h"
#include "game/ui/menu/ships/UIMountDetail_Controller.h"
#include "game/ui/menu/story/UIPanelStoryMapDetail.h"
#include "game/ui/menu/story/UIStoryMode_Controller.h"
#include "tests/game/ui/menu/MenuTest.h"

namespace game {
namespace {

// Opens the result of a map, won or lost, and checks what it shows and where its buttons lead.
// Each test fills the shared result, and OpenResult hands it to the session, waits for the screen
// and skips its show. The story's first defeat brings a dialogue before the panel, so the tests
// about losing mark it as seen beforehand; the last one leaves it unseen and opens the menu
// itself.
class StoryResultTest : public MenuTest {
  protected:
    Object* Screen() { return world->Scene().FindDescendant("story result"); }
    Object& Part(const char* name) { return *Screen()->FindDescendant(name); }
    void OpenResult(GamePlayMode mode) {
        result->mode = mode;
        // The same result is shown several times in one test, so it has to count as new each time.
        result->isShown = false;
        Session::Current().dataSubmitScore = result;
        Open(0.1);
        for (int i = 0; i < 50 && !(Screen() && Part("skip").IsActive()); ++i) Pass(0.1);
        ASSERT_TRUE(Screen() && Part("skip").IsActive());
        Tap(Part("skip"), 1);
    }
    size_t StarsLit() {
        size_t lit = 0;
        for (size_t i = 0; i < Part("stars").ChildCount(); ++i)
            lit += Part("stars").Child(i).FindDescendant("lit")->IsActive();
        return lit;
    }

    std::shared_ptr<DataSubmitScore> result = std::make_shared<DataSubmitScore>();
};

TEST_F(StoryResultTest, AMapThatWasWonShowsItsStarsAndFirstRewards) {
    // Maps count from 0, so map 6 is the seventh and is shown as 1-7.
    result->map = 6;
    result->difficulty = StoryDifficulty::Hard;
    result->isWin = true;
    result->response.rewards = {{ItemID::diamond, 20}, {ItemID::gold, 100}};
    result->gamePlayCollectInfo.stars = 2;
    ASSERT_NO_FATAL_FAILURE(OpenResult(GamePlayMode::StoryMode));
    EXPECT_EQ(StarsLit(), 2u);
    EXPECT_EQ(Part("txt place").Get<Label>().Text(), "Stage 1-7 · Hard")
        << "that was flown, whatever the menu has chosen since";
    // A won map says that it is cleared and has no gift box, which is for those who lost.
    EXPECT_TRUE(Part("cleared").IsActive());
    EXPECT_FALSE(Part("panel gift box").IsActive());
    EXPECT_EQ(Part("content").ChildCount(), 2u);
}

TEST_F(StoryResultTest, WhoLosesSeesHowFarTheGiftWas) {
    Save().didShowDialogueFirstTimeFailedInStoryMode = true;
    struct Case {
        int end, limit;
        bool hadClearedBefore, isShown;
    };
    // 6 of 24 points fill a quarter of the slider. A limit of 0 means there is no gift, and a map
    // cleared before has none left to reach.
    for (const auto& [end, limit, hadClearedBefore, isShown] :
         {Case{6, 24, false, true}, {0, 0, false, false}, {6, 24, true, false}}) {
        result->giftBoxEndPoint = end;
        result->giftBoxLimitPoint = limit;
        result->hadClearedBefore = hadClearedBefore;
        ASSERT_NO_FATAL_FAILURE(OpenResult(GamePlayMode::StoryMode));
        EXPECT_EQ(Part("panel gift box").IsActive(), isShown);
        if (isShown) EXPECT_FLOAT_EQ(Part("panel gift box").FindBelow<Slider>()->Value(), 0.25f);
        EXPECT_EQ(StarsLit(), 0u);
    }
}

TEST_F(StoryResultTest, WhoLosesFliesThatMapAgainOrGoesToTheRoad) {
    Save().didShowDialogueFirstTimeFailedInStoryMode = true;
    // The menu stands at map 8 and the run was on map 6, so a retry that took the menu's choice
    // would be noticed.
    Save().storyModeData->SetCurrentMap(8);
    result->map = 6;
    result->difficulty = StoryDifficulty::Easy;
    ASSERT_NO_FATAL_FAILURE(OpenResult(GamePlayMode::StoryMode));
    EXPECT_TRUE(ControlUIGameOver_StoryMode::JustLose());
    Tap(Part("map"), 3);
    const auto& road =
        *HomePanelController::Instance()->battleController->GetObject().FindBelow<UIStoryMode_Controller>();
    EXPECT_TRUE(road.IsActive());
    // "map" leads to the road itself, with no map opened on it.
    EXPECT_FALSE(road.Details().IsActive());

    ASSERT_NO_FATAL_FAILURE(OpenResult(GamePlayMode::StoryMode));
    Tap(Part("next"), 3);
    // Loading takes a while, so up to ten seconds are allowed for the run to appear.
    for (int i = 0; i < 100 && !GamePlayManager::Current(); ++i) Pass(0.1);
    ASSERT_TRUE(GamePlayManager::Current());
    Pass(0.5);
    EXPECT_EQ(GamePlayManager::Current()->plan.map, 6);
}

TEST_F(StoryResultTest, WhoLosesIsShownWhatWouldHelp) {
    Save().didShowDialogueFirstTimeFailedInStoryMode = true;
    Player().gold = 0;
    ASSERT_NO_FATAL_FAILURE(OpenResult(GamePlayMode::StoryMode));
    EXPECT_FALSE(Part("pointer").IsActive()) << "there is nothing to do";

    // Frees the right seat of the first squad and adds a pet that could take it, so there is
    // advice to give even without gold.
    Save().petData->rightPetDetails.at(0).clear();
    Save().petData->AddNewPet(PetType::Pet_00);
    ASSERT_NO_FATAL_FAILURE(OpenResult(GamePlayMode::StoryMode));
    EXPECT_TRUE(Part("pointer").IsActive());
    Tap(Part("upgrade"), 2);
    ASSERT_TRUE(MenuScreen::Uppermost());
    EXPECT_TRUE(MenuScreen::Uppermost()->GetObject().Find<UIPetList_Controller>()) << "a seat is free";

    // The seat is still free, but with gold at hand the ship goes first.
    Player().gold = 8000;
    ASSERT_NO_FATAL_FAILURE(OpenResult(GamePlayMode::StoryMode));
    Tap(Part("upgrade"), 2);
    ASSERT_TRUE(MenuScreen::Uppermost());
    EXPECT_TRUE(MenuScreen::Uppermost()->GetObject().Find<UIMountDetail_Controller>());

    // After a victory the hint that something can grow stays, but nothing points at it.
    result->isWin = true;
    ASSERT_NO_FATAL_FAILURE(OpenResult(GamePlayMode::StoryMode));
    EXPECT_TRUE(Part("can-grow").IsActive());
    EXPECT_FALSE(Part("pointer").IsActive());
}

TEST_F(StoryResultTest, TheFirstDefeatInTheStoryIsTalkedAboutOnce) {
    // Doesn't use OpenResult, which waits for the skip button, while here the dialogue may hold
    // the panel back.
    const auto isTalking = [this](GamePlayMode mode) {
        result->mode = mode;
        result->isShown = false;
        Session::Current().dataSubmitScore = result;
        Open(3);
        // Exactly one of the two is there: both at once fail here, and so does neither.
        EXPECT_NE(DialogueManager::Instance().IsShowing(), Part("panel").IsActive()) << "one after the other";
        return DialogueManager::Instance().IsShowing();
    };
    // A defeat in the tower brings no talk and must not use up the one for the story.
    EXPECT_FALSE(isTalking(GamePlayMode::TowerOfTrials));
    EXPECT_TRUE(isTalking(GamePlayMode::StoryMode));
    // Breaking the dialogue off counts as having seen it. The panel follows, and the next defeat
    // goes without words.
    PressBackKeyController::Instance().Press();  // heard enough
    Pass(1);
    EXPECT_TRUE(Save().didShowDialogueFirstTimeFailedInStoryMode);
    EXPECT_TRUE(Part("panel").IsActive());
    EXPECT_FALSE(isTalking(GamePlayMode::StoryMode));
}

}  // namespace
}  // namespace game
