// The road of the story: where it opens, what its gates and chests ask for, and how a run begins there.

#include "engine/ui/ScrollView.h"
#include "game/core/Lasting.h"
#include "game/fight/run/StartRun.h"
#include "game/player/save/inventory/InventoryData.h"
#include "game/shell/PressBackKeyController.h"
#include "game/shell/SceneLoader.h"
#include "game/shell/dialogues/DialogueManager.h"
#include "game/shell/popups/PopupManager.h"
#include "game/ui/menu/frame/Place.h"
#include "game/ui/menu/home/HomePanelController.h"
#include "game/ui/menu/story/UIChapterRewardUnlock.h"
#include "game/ui/menu/story/UIPanelStoryMapDetail.h"
#include "game/ui/menu/story/UIStoryMode_Controller.h"
#include "game/ui/menu/story/UIStoryMode_WorldMap_Controller.h"
#include "game/ui/menu/story/UIStoryMode_WorldMap_MapItem_Controller.h"
#include "game/ui/menu/story/UIStoryMode_WorldMap_StageLocker_Controller.h"
#include "tests/game/ui/menu/MenuTest.h"

namespace game {
namespace {

// Walks through the story road inside the real menu: where it scrolls to, what its stops, gates
// and chests answer, and which run is started. A test first shapes the progress in the save and
// then opens the road, which reads that progress and the map selected last. From there it taps
// stops and gates or calls their click handlers, lets time pass, and checks the save, the popups
// and the details panel. Leaving and opening again gives a page that has to be fetched anew.
class StoryRoadTest : public MenuTest {
  protected:
    // So high that the dialogues before maps count as heard and don't get in the way of the
    // details. The test about introductions sets it back to 0.
    StoryRoadTest() { Save().currentDialogStoryMode = 1000; }
    void ComeTo(int map, int starsOfEach, bool isOpen = true) {
        Story().SetCurrentMap(map);
        Story().SelectMap(map);  // as after loading
        std::fill_n(Story().stars.begin(), map, starsOfEach);
        // Has to follow SetCurrentMap, which settles the current stage. One behind means that the
        // next chapter is reached but its gate still shut: ComeTo(10, 1, false) gives current
        // stage 1 and last stage 0.
        Story().lastCurrentStage = Story().currentStage - (isOpen ? 0 : 1);
    }
    UIStoryMode_Controller& OpenRoad() {
        // The menu is opened once per test; later calls only go to the road again.
        if (!MainMenuScreenController::Instance()) Open();
        auto& home = *HomePanelController::Instance();
        home.StartRoutine(home.Battle(BattleController::Tab::Adventure));
        Pass(2);
        return *Element("story").FindBelow<UIStoryMode_Controller>();
    }
    void Leave() {
        Tap(Element("close"));
        ASSERT_FALSE(HomePanelController::Instance()->battleController->IsShown());
    }
    static StoryModeData& Story() { return *Save().storyModeData; }
    // How high above the lower end of the screen a stop is, from 0 to 1.
    static float HeightOf(const Component& shown) {
        const Box& view = Element("story").FindDescendant("road")->Get<Box>();
        // Takes the position into the coordinates of the view and divides its distance from the
        // lower edge by the height. With a view from -400 to 400, a stop at -96 gives 304 / 800 =
        // 0.38. Values below 0 or above 1 lie out of sight.
        return (view.GetObject().Place().Inverse() * shown.Position() - view.Area().min).y / view.Size().y;
    }
    // In sight, from below.
    template <class T>
    static std::vector<T*> AllShown() {
        std::vector<T*> all;
        Element("story").ForEachBelow<T>([&](T& one) {
            // Inactive ones are left out, and the order of the walk is kept. Tests that take the
            // first entry rely on it being the lowest.
            if (one.IsActive()) all.push_back(&one);
        });
        return all;
    }
    UIStoryMode_WorldMap_StageLocker_Controller& Gate() {
        for (auto* gate : AllShown<UIStoryMode_WorldMap_StageLocker_Controller>())
            if (gate->IsReached()) return *gate;
        // There is no gate to return a reference to, so the test ends here with a message.
        throw std::runtime_error("no gate was reached");
    }
};

TEST_F(StoryRoadTest, OpensWhereThePlayerGoesOn) {
    ComeTo(8, 1);
    // A map that was just won makes the road open at the one after it, here 8, which is also the
    // furthest the player has come.
    Story().SelectMap(7);  // that was just won
    UIStoryMode_Controller* page = &OpenRoad();
    ASSERT_TRUE(page->Road().ItemOf(8));
    EXPECT_TRUE(page->Road().ItemOf(8)->IsNext());
    EXPECT_NEAR(HeightOf(*page->Road().ItemOf(8)), 0.38f, 0.02f);
    // Opening uses up the selection. Otherwise each later opening would return to the same old
    // victory.
    EXPECT_EQ(Story().currentMapSelected, -1);
    Leave();
    // An old map won again leads to its successor, 3, and not to the front at 8. The opening after
    // that has no selection left and goes to 8.
    Story().SelectMap(2);  // and won again
    page = &OpenRoad();
    EXPECT_NEAR(HeightOf(*page->Road().ItemOf(3)), 0.38f, 0.02f);
    Leave();
    page = &OpenRoad();
    EXPECT_NEAR(HeightOf(*page->Road().ItemOf(8)), 0.38f, 0.02f);
}

TEST_F(StoryRoadTest, OnlyStopsInSightExist) {
    ComeTo(25, 2);
    auto& road = OpenRoad().Road();
    // The road has at least 100 stops, but only those around the view may exist. The bounds leave
    // room for different screen heights.
    const size_t before = AllShown<UIStoryMode_WorldMap_MapItem_Controller>().size();
    EXPECT_GT(before, 4u);
    EXPECT_LT(before, 16u);
    auto& view = *road.GetObject().FindBelow<ScrollView>();
    // 1 is the upper end of the road, where map 99 lies, and 0 the lower end. No frame runs before
    // the checks, so the stops have to be exchanged within the call.
    view.SetNormalised({0, 1});
    EXPECT_FALSE(road.ItemOf(25));
    EXPECT_TRUE(road.ItemOf(99));
    EXPECT_LT(AllShown<UIStoryMode_WorldMap_MapItem_Controller>().size(), 16u);
    view.SetNormalised({0, 0});
    EXPECT_TRUE(road.ItemOf(0));
    EXPECT_FALSE(road.ItemOf(99));
}

TEST_F(StoryRoadTest, AGateThatAsksForStarsLeadsToThem) {
    // Ten stars don't reach what the second chapter asks for, and the gate is still shut.
    ComeTo(10, 1, false);
    const UIStoryMode_Controller& page = OpenRoad();
    Tap(Gate().GetButton().GetObject());
    ASSERT_EQ(PopupManager::Instance().PopupsActive().size(), 1u);
    const Object& popup = PopupManager::Instance().PopupsActive()[0]->GetObject();
    EXPECT_EQ(Text(popup, "text-star-required"),
              "10/" + std::to_string(StoryModeData::GetStarRequiredToUnlockStage(1)));
    Tap(*popup.FindDescendant("submit"));
    ASSERT_TRUE(page.Details().IsActive());
    // Plenty, so that the start isn't stopped by the question for more stamina.
    Player().staminaInfo.stamina = 100;
    Tap(page.Details().ButtonPlay().GetObject(), 0.1);
    // All ten maps have one star, so the first of them is where the search for another star ends.
    EXPECT_EQ(Story().currentMapSelected, 0);
    EXPECT_EQ(Story().currentDifficulty, StoryDifficulty::Normal) << "which gives the next star";
}

TEST_F(StoryRoadTest, SoDoesTheStopWhereTheNextOneIsWon) {
    ComeTo(10, 1, false);
    // Map 0 now has two stars and map 1 still one. The pointer has to go to the map that follows
    // the one just won, although map 0 could give a third star.
    Story().stars[0] = 2;
    Story().SelectMap(0);  // that was just won
    UIStoryMode_Controller& page = OpenRoad();
    const auto isPointedAt = [&](int map) {
        return page.Road().ItemOf(map)->GetObject().FindDescendant("image-indicator")->IsActive();
    };
    EXPECT_FALSE(isPointedAt(0));
    EXPECT_TRUE(isPointedAt(1));
    Tap(page.Road().ItemOf(1)->GetButton().GetObject());
    Player().staminaInfo.stamina = 100;
    Tap(page.Details().ButtonPlay().GetObject(), 0.1);
    EXPECT_EQ(Story().currentMapSelected, 1);
    // One star stands for Easy, so the next one is won on Normal.
    EXPECT_EQ(Story().currentDifficulty, StoryDifficulty::Normal);
}

TEST_F(StoryRoadTest, AGateSaysWhichMapComesFirst) {
    // Five maps with three stars make 15, enough for the gate. What is missing is the maps 5 to 9,
    // so the gate must name the last of them, shown as 1-10.
    ComeTo(5, 3);
    ASSERT_GE(Story().GetTotalStars(), StoryModeData::GetStarRequiredToUnlockStage(1));
    OpenRoad();
    // Brings the first gate into sight, since only stops near the view exist.
    Element("story").FindBelow<ScrollView>()->SetNormalised({0, 0.1f});
    Pass(0.1);
    auto& gate = *AllShown<UIStoryMode_WorldMap_StageLocker_Controller>().at(0);
    EXPECT_EQ(Text(gate.GetObject(), "text-clear-first"), "Clear stage 1-10 first");
    Tap(gate.GetButton().GetObject());
    EXPECT_EQ(Story().lastCurrentStage, 0);
    EXPECT_TRUE(PopupManager::Instance().PopupsActive().empty()) << "it isn't stars that are missing";
}

TEST_F(StoryRoadTest, WhoLooksAfterAPetBeforeAMapComesBackToTheRoad) {
    // Static, so the coroutine below can count without a capture; captures would live in the
    // lambda object and not in the coroutine. It is set to 0 separately because a static outlives
    // one run of the test.
    static int visits;
    visits = 0;
    const Place pets("Pets", {.opens = []() -> Routine {
                         ++visits;
                         co_return;
                     }});
    UIStoryMode_Controller& page = OpenRoad();
    page.OnClickButtonShowMap(0);
    Pass(0.5);
    // The place returns at once, so within these two seconds the pets are visited and the road is
    // shown again.
    Tap(*page.Details().GetObject().FindDescendant("left-pet"), 2);
    EXPECT_EQ(visits, 1);
    EXPECT_TRUE(HomePanelController::Instance()->battleController->IsShown());
    Leave();
    // Leaving the road for good must not lead to the pets a second time.
    EXPECT_EQ(visits, 1);
}

TEST_F(StoryRoadTest, WithEnoughStarsAGateOpensAndTheNextChapterBegins) {
    // Twenty stars are enough, but the last stage stays at 0 until the gate is tapped.
    ComeTo(10, 2, false);
    auto& road = OpenRoad().Road();
    EXPECT_EQ(Story().lastCurrentStage, 0) << "only the player opens it";
    ASSERT_TRUE(road.ItemOf(10));
    // The stop behind the gate can already be seen, but it isn't the next one until the gate is
    // open.
    EXPECT_FALSE(road.ItemOf(10)->IsNext());
    auto& gate = Gate();
    Tap(gate.GetButton().GetObject(), 6);
    EXPECT_EQ(Story().lastCurrentStage, 1);
    EXPECT_FALSE(gate.IsActive());
    EXPECT_TRUE(road.ItemOf(10)->IsNext());
    // The gate is inactive by now, and another tap must not open one more chapter.
    Tap(gate.GetButton().GetObject());
    EXPECT_EQ(Story().lastCurrentStage, 1);
}

TEST_F(StoryRoadTest, AChestGivesWhatIsInItOnce) {
    // The only map won has no stars, so the first chest is still locked.
    ComeTo(1, 0);
    OpenRoad();
    auto& chest = *AllShown<UIChapterRewardUnlock>().at(0);
    const int gold = Player().gold;
    chest.OnClickClaimReward();
    Pass(3);
    EXPECT_EQ(chest.State(), ChapterRewardState::Locked);
    EXPECT_EQ(Player().gold, gold) << "a stray tap";

    const auto& row = MapStoryModeInfo::Instance().listStageInfo[0]->listRewardChest;
    // Exactly as many stars as the first chest needs, all put on one map.
    Story().stars[0] = row[0].starNeedUnlockReward;
    // The stars were written directly, so the save has to work out the chests anew, and the chest
    // has to be shown again to take over its state.
    Story().CheckForRewardChestCanUnlock();
    chest.Show(0);
    ASSERT_EQ(chest.State(), ChapterRewardState::Unlocked);
    // A reference into the save, so filling it fills the player's own nests. Eggs are added until
    // there is no room for the one in the chest.
    EggStoreData& nests = Save().inventoryData->eggStoreData;
    while (nests.CanAddEgg()) nests.AddEgg(ItemID::silverEgg, {});
    chest.OnClickClaimReward();
    Pass(3);
    EXPECT_EQ(chest.State(), ChapterRewardState::Unlocked) << "its egg would find no nest";
    // Nothing is handed out in part: as long as the egg has no place, the gold stays in the chest
    // too.
    EXPECT_EQ(Player().gold, gold);

    nests = {};
    // Two clicks without a frame between them must give the reward once: the gold rises by one
    // quantity and there is one egg.
    chest.OnClickClaimReward();
    chest.OnClickClaimReward();
    Pass(6);
    EXPECT_EQ(Player().gold, gold + row[0].rewards[0].item->quantity);
    EXPECT_EQ(nests.NumberOfEggs(), 1);
    // Closes from the top down and gives each popup a second to go, until none covers the road.
    while (!PopupManager::Instance().PopupsActive().empty()) {
        PopupManager::Instance().PopupsActive().back()->Close();
        Pass(1);
    }
    EXPECT_EQ(chest.State(), ChapterRewardState::Locked) << "the next of its row";
}

TEST_F(StoryRoadTest, AChestBelowIsPointedAt) {
    // The road opens at map 9, so the chest that nine stars have unlocked lies below the view and
    // the indicator has to show the way.
    ComeTo(9, 1);
    OpenRoad();
    const Object& indicator = Element("chapter-reward-indicator");
    EXPECT_TRUE(indicator.IsActive());
    // Two seconds leave the road time to scroll down to the chest.
    Tap(indicator, 2);
    EXPECT_FALSE(indicator.IsActive()) << "it is in sight";
    EXPECT_EQ(AllShown<UIChapterRewardUnlock>().at(0)->State(), ChapterRewardState::Unlocked);
}

TEST_F(StoryRoadTest, ADifficultyOpensWithTheStarOfTheOneBefore) {
    // Together with the next two lines the maps 0 to 3 have 1, 2, 3 and 0 stars, so each possible
    // number is tried once.
    ComeTo(3, 1);
    Story().stars[1] = 2;
    Story().stars[2] = 3;
    UIStoryMode_Controller& page = OpenRoad();
    const auto isOpen = [](const char* tab) { return Element(tab).Get<Button>().usable; };
    for (int map = 0; map <= 3; ++map) {
        // The same panel goes from map to map, so the tabs have to open and to close again: map 3
        // has no star and leaves just Easy usable.
        page.OnClickButtonShowMap(map);
        const int stars = Story().StarsOf(map);
        EXPECT_TRUE(isOpen("tab-easy"));
        EXPECT_EQ(isOpen("tab-normal"), stars >= 1) << map;
        EXPECT_EQ(isOpen("tab-hard"), stars >= 2) << map;
    }
}

TEST_F(StoryRoadTest, TheRunIsThatOfTheMapThatWasChosen) {
    // Two stars on map 11 are what opens Hard for it.
    ComeTo(12, 2);
    UIStoryMode_Controller& page = OpenRoad();
    Tap(page.Road().ItemOf(11)->GetButton().GetObject());
    Tap(Element("tab-hard"));
    // Read after the tab was chosen, so it is the cost of that difficulty. Exactly this much
    // leaves 0 once it is paid.
    Player().staminaInfo.stamina = page.Details().CurrentStaminaCost();
    // After a tenth of a second the loader is still at work, which the next check needs.
    Tap(page.Details().ButtonPlay().GetObject(), 0.1);
    EXPECT_TRUE(SceneLoader::Instance().IsLoading());
    EXPECT_EQ(Player().staminaInfo.stamina, 0);
    EXPECT_EQ(Save().battleDefaultTab, BattleTab::Adventure);
    const RunPlan plan = TakePlanOfRun();
    EXPECT_EQ(plan.gameId, "StoryMode");
    EXPECT_EQ(plan.map, 11);
    EXPECT_EQ(plan.difficulty, StoryDifficulty::Hard);
    EXPECT_EQ(plan.partners.size(), 1u) << "who is always there";
    EXPECT_EQ(Story().currentDifficulty, StoryDifficulty::Hard);
}

TEST_F(StoryRoadTest, WhatIsClosedSaysWhatItWaitsFor) {
    ComeTo(1, 1);
    UIStoryMode_Controller& page = OpenRoad();
    // Gives an empty text if the popup doesn't exist or isn't active, so a missing message fails
    // the comparison and doesn't follow a null pointer.
    const auto said = [](const char* popup) {
        const Object* shown = LastingObjects::Get("ui/popups").FindDescendant(popup);
        return shown && shown->IsActive() ? shown->FindBelow<Label>()->Text() : "";
    };
    Tap(page.Road().ItemOf(4)->GetButton().GetObject(), 0.3);
    // Map 4 was tapped, but the message names the map the player has to win next, index 1, and not
    // the one just before the tapped one.
    EXPECT_EQ(said("toast"), "Clear stage 1-2 first");
    EXPECT_FALSE(page.Details().IsActive());

    Element("chapter-chest").Get<UIChapterRewardUnlock>().OnClickClaimReward();
    Pass(0.5);
    ASSERT_EQ(PopupManager::Instance().PopupsActive().size(), 1u);
    std::string all;
    // Joins the texts of all labels, so the check doesn't depend on which label holds what. The
    // line breaks keep two neighbours from forming a match together.
    PopupManager::Instance().PopupsActive().back()->GetObject().ForEachBelow<Label>(
        [&all](const Label& label) { all += label.Text() + "\n"; });
    EXPECT_NE(all.find("Stars needed: 8"), std::string::npos) << all;
    EXPECT_NE(all.find("Gold x500"), std::string::npos) << all;
}

TEST_F(StoryRoadTest, AMapIsIntroducedTheFirstTime) {
    // Undoes what the fixture sets, so the first map still has its dialogue ahead.
    Save().currentDialogStoryMode = 0;
    UIStoryMode_Controller& page = OpenRoad();
    page.OnClickButtonShowMap(0);
    Pass(0.5);
    EXPECT_TRUE(DialogueManager::Instance().IsShowing());
    // A second click while somebody speaks must neither end the dialogue nor open the details
    // under it.
    page.OnClickButtonShowMap(0);
    Pass(0.5);
    EXPECT_TRUE(DialogueManager::Instance().IsShowing()) << "somebody speaks about it";
    EXPECT_FALSE(page.Details().IsActive()) << "nothing to read lies below it";
    // The back key ends the dialogue. Only then do the details open, and the count goes to 1, so
    // the same map opens without a dialogue below.
    PressBackKeyController::Instance().Press();  // heard enough
    Pass(0.5);
    EXPECT_FALSE(DialogueManager::Instance().IsShowing());
    EXPECT_TRUE(page.Details().IsActive());
    EXPECT_EQ(Save().currentDialogStoryMode, 1);
    page.Details().Hide();
    page.OnClickButtonShowMap(0);
    Pass(0.5);
    EXPECT_FALSE(DialogueManager::Instance().IsShowing());
}

}  // namespace
}  // namespace game
