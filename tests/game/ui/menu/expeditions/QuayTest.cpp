// The quay, played with taps: teams leave and come home, jars are emptied, whatever happens meanwhile.

#include "engine/files/Background.h"
#include "game/core/DateTimeHelper.h"
#include "game/player/progress/hunt/TreasureHuntV2Data.h"
#include "game/player/progress/patrol/ShipPatrol.h"
#include "game/player/progress/patrol/ShipPatrolStorage.h"
#include "game/player/save/FreeDailyData.h"
#include "game/player/save/pets/PetData.h"
#include "game/shell/PressBackKeyController.h"
#include "game/shell/panels/TabbarPanelController.h"
#include "game/shell/popups/PopupManager.h"
#include "platform/RewardedAd.h"
#include "tests/game/ui/menu/MenuTest.h"

namespace game {
namespace {

using State = TreasureLandV2State;

// Plays the quay with a player of level 12 who has 1000 diamonds, three lands and twelve pets.
// Visit opens the menu on that page, taps on the nearest land choose, send, hurry and collect
// teams, and the checks read the saved hunt and patrol data. Sleep moves the clock and then lets
// the page run, because hunts end and jars fill by the time of day. One test also copies the data
// folder frame by frame and starts a new world from each copy.
class QuayTest : public MenuTest {
  protected:
    QuayTest() {
        Player().level = 12;
        Player().diamond = 1000;
        // The lands have to be drawn before their wishes can be replaced. Asking for evolution 2
        // everywhere makes the result independent of what was drawn.
        Hunt().RefreshNewTreasureLandsIfNeeded();
        for (const auto& land : Hunt().treasureLandDatas)
            for (auto& wish : land->requirementData) wish = {.isCompareEvolution = true, .evolution = 2};
        // Alternates between evolution 2 and 3, six pets of each, so there is a choice between
        // those that just suffice and stronger ones.
        for (int i = 0; i < 12; ++i) Save().petData->AddNewPet(PetType::Pet_00, 2 + i % 2);
    }
    static TreasureHuntV2Data& Hunt() { return *Save().treasureHuntV2Data; }
    void Visit() {
        Open();
        Menu().tabBar->SelectPage(*Menu().Page("TreasureHunt"));
        Pass(1);
    }
    Object& Near() { return *Element("expeditions").FindDescendant("near"); }
    // One button for the whole course of a hunt: it opens the choice of a team, sends it, offers
    // to hurry it and collects what it found, depending on the state of the land.
    Object& Golden() { return *Near().FindDescendant("go"); }
    static int Count(State state) {
        return static_cast<int>(
            std::ranges::count(Hunt().treasureLandDatas, state, &TreasureLandV2Data::state));
    }
    // The jump alone changes nothing on the page; the seconds after it give the page time to
    // notice.
    void Sleep(double hours) {
        Clock::Pass(hours * 3600);
        Pass(6);
    }
    void Answer(const char* button) {
        // The last popup in the list is the one that is answered.
        const auto popups = PopupManager::Instance().PopupsActive();
        ASSERT_FALSE(popups.empty());
        Tap(*popups.back()->GetObject().FindDescendant(button));
    }
};

TEST_F(QuayTest, ATeamIsChosenLeavesAndComesHomeWithTreasures) {
    Visit();
    Tap(Golden());
    // The first tap opens the choice, the second tries to leave with nobody chosen.
    Tap(Golden());
    EXPECT_EQ(Count(State::Hunting), 0) << "its places are empty";
    PopupManager::Instance().UnActiveAllPopups();
    Tap(*Near().FindDescendant("fill"));
    // Pressed directly and twice without a frame between, so the second press meets the page
    // before it could change.
    Golden().Get<Button>().Tap();
    Golden().Get<Button>().Tap();
    Pass(1);
    ASSERT_EQ(Count(State::Hunting), 1);
    const size_t away = Hunt().participatedDronesList.size();
    EXPECT_GT(away, 0u);
    for (const auto& pet : Hunt().participatedDronesList)
        EXPECT_EQ(pet.evolution, 2) << "the stronger ones are kept for harder lands";

    Sleep(11);
    EXPECT_EQ(Count(State::Completed), 1);
    EXPECT_GT(Menu().Page("TreasureHunt")->CountNotices().green, 0);
    const int gold = Player().gold;
    const size_t lands = Hunt().treasureLandDatas.size();
    Golden().Get<Button>().Tap();
    Golden().Get<Button>().Tap();
    Pass(1);
    EXPECT_GT(Player().gold, gold);
    const int paid = Player().gold;
    Pass(2);
    EXPECT_EQ(Player().gold, paid) << "once";
    // A land whose treasure was collected leaves the list, and no new one takes its place at once.
    EXPECT_EQ(Hunt().treasureLandDatas.size(), lands - 1);
}

TEST_F(QuayTest, MidnightWhileATeamIsChosenClosesNothingButTheOldLands) {
    Visit();
    Tap(Golden());
    Sleep(20);
    EXPECT_EQ(Count(State::ReadyToHunt), 3);
    Tap(Golden(), 0.5);
    // The key may close the choice of a team, but must not lead away from the page.
    PressBackKeyController::Instance().Press();
    Pass(1);
    EXPECT_TRUE(Menu().tabBar->CurrentPage() == Menu().Page("TreasureHunt"));
}

TEST_F(QuayTest, WhoSuitsTheNewLandNoMoreIsLetGo) {
    Visit();
    Tap(Golden());
    Tap(*Near().FindDescendant("fill"));
    Hunt().RefreshNewTreasureLandsIfNeeded();
    // The pets have evolution 2 or 3, so with 5 asked for none of those already chosen may stay.
    for (const auto& land : Hunt().treasureLandDatas)
        for (auto& wish : land->requirementData) wish = {.isCompareEvolution = true, .evolution = 5};
    Pass(1);
    Tap(Golden());
    EXPECT_EQ(Count(State::Hunting), 0);
    EXPECT_EQ(PopupManager::Instance().PopupsActive().size(), 1u) << "it says that places are empty";
}

TEST_F(QuayTest, WhoHasBeenEverywhereIsToldSo) {
    Visit();
    EXPECT_FALSE(Near().FindChild("nobody")->IsActive());
    Hunt().treasureLandDatas.clear();
    Visit();
    EXPECT_TRUE(Near().FindChild("nobody")->IsActive());
    EXPECT_FALSE(Golden().IsActive());
}

TEST_F(QuayTest, WhoHurriesPaysWhatWasAskedForAndOnce) {
    Hunt().treasureLandDatas.resize(1);
    Hunt().treasureLandDatas[0]->duration = TimeSpan::Hours(8);
    Hunt().treasureLandDatas[0]->StartHunt({*Save().petData->listPetDetail[5]});
    Visit();
    const int price = Hunt().treasureLandDatas[0]->GetRefreshCost();
    ASSERT_GT(price, 10);
    const int found = Hunt().treasureLandDatas[0]->locationData.rewards.diamonds;
    Golden().Get<Button>().Tap();
    // With an hour less to wait the price could have changed, but the one shown when the popup
    // opened is what must be paid.
    Clock::Pass(3600);
    Pass(1);
    Answer("submit");
    // Hurrying also brings the treasure home, so the diamonds found are added to what is left
    // after the price.
    EXPECT_EQ(Player().diamond, 1000 - price + found);
    EXPECT_EQ(Count(State::Hunting), 0);
}

TEST_F(QuayTest, JarsFillOvernightAndAreEmptiedOnce) {
    Visit();
    EXPECT_TRUE(ShipPatrol::Data().unlockedStatusAccepted);
    Sleep(9);
    const int gold = Player().gold;
    Element("claim").Get<Button>().Tap();
    Element("claim").Get<Button>().Tap();
    Pass(1);
    // The gold jar gains 20 an hour, so nine hours make 180. The second press finds it empty.
    EXPECT_EQ(Player().gold, gold + 180);
}

TEST_F(QuayTest, ASecondTapOnTheFreePatrolAsksForNoVideo) {
    Save().freeDailyData->lists = {{"Patrol", 1}};
    Visit();
    auto& video = platform::RewardedAd::Current();
    video.isLoaded = true;
    // The video would succeed at once, so a second press that went on to it would use up another
    // turn and show in the count.
    video.show = [] { return true; };
    const int left = ShipPatrol::HurriesLeft();
    Element("hurry").Get<Button>().Tap();
    Element("hurry").Get<Button>().Tap();
    Pass(1);
    EXPECT_EQ(ShipPatrol::HurriesLeft(), left - 1);
}

// As a kill would leave it: what is just being written may be gone before it is copied.
static void CopyFolder(const std::string& from, const std::string& to) {
    namespace fs = std::filesystem;
    // Leftovers of an earlier copy would mix files of two different moments.
    fs::remove_all(to);
    fs::create_directories(to);
    // Takes the error when a file vanishes between being listed and being copied, where the copy
    // would otherwise throw.
    std::error_code gone;
    for (const auto& entry : fs::recursive_directory_iterator(from)) {
        const fs::path there = to / fs::relative(entry.path(), from);
        if (entry.is_directory())
            fs::create_directories(there);
        else
            fs::copy_file(entry.path(), there, gone);
    }
}

// What is in the jars or with the player is all there ever was, whichever files were left behind.
TEST_F(QuayTest, WhoIsInterruptedWhileTheyCollectHasItOnce) {
    Visit();
    Sleep(9);
    const std::string folder = DataFolder::Path(), left = testing::TempDir() + "left";
    // Puts the full jars on the disk before the tap, so that even the earliest copy holds a
    // complete state.
    DataManager::SaveNow();
    StorageHelper::SaveData();
    Pass(0.1);
    Element("claim").Get<Button>().Tap();
    // Passing time comes last in the loop, so the first copy is made before any frame has followed
    // the tap.
    for (int frame = 0; frame < 4; ++frame, Pass(1.0 / 60)) {
        Background::Current().Finish();  // files that change while they are copied never lay there together
        CopyFolder(folder, left + std::to_string(frame));
    }
    const int expected = Player().gold;
    for (int frame = 0; frame < 4; ++frame) {
        // The old world has to be gone before the folder changes, or it could still write into the
        // copy.
        world.reset();
        DataFolder::Use(left + std::to_string(frame));
        world.emplace();
        ApplicationManager::Instance();
        Pass(0.1);
        const ShipPatrolItem* jar = ShipPatrol::Data().GetItemWithId(ItemID::gold);
        // A copy from before the payment has 180 in the jar and less gold, a later one has an
        // empty jar and the gold. The sum is the same, and a jar that is missing counts as zero.
        EXPECT_EQ(Player().gold + (jar ? jar->CurrentQuantity() : 0), expected) << "frame " << frame;
    }
}

TEST_F(QuayTest, WhatIsNotOpenYetSaysWhen) {
    Player().level = 1;
    Hunt().treasureLandDatas.clear();
    Visit();
    EXPECT_FALSE(Golden().IsActive());
    EXPECT_FALSE(Element("claim").IsActive());
    EXPECT_EQ(Menu().Page("TreasureHunt")->CountNotices().Count(), 0);
    Player().level = 10;
    // Reaching the level brings new lands, and the page that is already open has to show them.
    Hunt().OnLevelReached();
    Pass(1);
    EXPECT_TRUE(Golden().IsActive());
}

}  // namespace
}  // namespace game
