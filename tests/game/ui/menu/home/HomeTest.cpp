// What the home page shows, where it leads, and what waits there.

#include <algorithm>
#include <list>

#include "engine/files/Preferences.h"
#include "game/catalogue/ships/IMountInfo.h"
#include "game/core/DateTimeHelper.h"
#include "game/player/net/replies/WSHomeScreenResponse.h"
#include "game/player/progress/DailyRewards.h"
#include "game/player/progress/MailBoxData.h"
#include "game/player/progress/StoryModeData.h"
#include "game/player/progress/events/PiggyBanks.h"
#include "game/player/progress/missions/AchievementData.h"
#include "game/player/progress/shop/wheel/LuckyWheelData.h"
#include "game/player/save/Session.h"
#include "game/player/save/inventory/InventoryData.h"
#include "game/player/save/pets/PetData.h"
#include "game/player/save/ships/MountData.h"
#include "game/shell/popups/PopupManager.h"
#include "game/ui/cards/squads/ModelLook.h"
#include "game/ui/menu/home/HomePanelController.h"
#include "tests/game/ui/menu/MenuTest.h"

namespace game {
namespace {

// Shared by all tests of this file, so the constructor of HomeTest sets it back to zero before
// each one.
int visits;
// Counts as soon as it is opened and then stays for 0.3 seconds, so that a test can look at the
// menu both during the visit and after it.
Routine CountVisit() {
    ++visits;
    co_await Seconds(0.3);
}

class HomeTest : public MenuTest {
  protected:
    HomeTest() { visits = 0; }
    static HomePanelController& Home() { return *HomePanelController::Instance(); }
    static bool IsSomebodyAt(const char* squad, const char* place) {
        return !Element(squad).FindDescendant(place)->Get<ModelLook>().IsEmpty();
    }
};

// ---- who flies

TEST_F(HomeTest, ShowsTheSquadsThatThePlayerHas) {
    MountData& ships = *Save().mountData;
    PetData& pets = *Save().petData;
    pets.currentIdCreated = 1;  // so nobody joins
    // Formations count from 0 and the squads on the page from 1: this is the ship of squad-2.
    ships.GetShipFormation(1)->hasSummoned = false;
    Open();
    EXPECT_TRUE(IsSomebodyAt("squad-1", "ship"));
    EXPECT_FALSE(IsSomebodyAt("squad-1", "left-pet"));
    EXPECT_FALSE(IsSomebodyAt("squad-2", "ship")) << "it is in the formation, but not summoned";
    EXPECT_EQ(Text(Element("plate"), "text-name"), ships.CurrentMountDetail()->Info()->MountName());

    ships.GetShipFormation(1)->ForcedSummon();
    pets.leftPetDetails[0] = pets.AddNewPet(PetType::Pet_00)->id;
    // The page is already open, so it is told to draw the squads again from the changed save.
    Home().InitTeamInfo();
    EXPECT_TRUE(IsSomebodyAt("squad-1", "left-pet"));
    EXPECT_TRUE(IsSomebodyAt("squad-2", "ship"));
}

TEST_F(HomeTest, WhoNeedsStarsForTheNextChapterReadsWhereBattleLeads) {
    StoryModeData& story = *Save().storyModeData;
    story.SetCurrentMap(10);
    // One star on each of ten maps makes ten in all, too few for the next chapter. The button
    // therefore names the first stage, where stars can still be won, and not the map that comes
    // next.
    std::fill_n(story.stars.begin(), 10, 1);
    Open();
    EXPECT_EQ(Text(Element("btn-story-mode"), "text-map"), "Stage 1-1 · Normal");
}

std::string wanted;
// Writes down which squad the way was asked for, or "any" if none was named, and ends at once.
Routine TellSquad(Destination to) {
    wanted = to.squad ? std::to_string(*to.squad) : "any";
    co_return;
}

TEST_F(HomeTest, ASquadThatIsTappedIsShownWhereShipsGrow) {
    const Place ships("Ships", {.opens = TellSquad});
    Save().mountData->listSelectedMount[2] = MountType::None;
    Open();
    // The names count from 1 and the destination from 0, so squad-2 asks for "1". The third squad
    // has no ship, so nothing is chosen in advance and it gives "any".
    for (const auto& [squad, shown] : {std::pair("squad-2", "1"), {"squad-3", "any"}, {"squad-1", "0"}}) {
        Tap(*Element(squad).FindChild("ship"));
        EXPECT_EQ(wanted, shown) << squad;
    }
}

// ---- ways

TEST_F(HomeTest, AWayIsThereOnceItsPanelIsMadeAndThePlayerHasComeFarEnough) {
    Preferences::Current().Set(Preference::loginType, static_cast<int>(LoginType::GooglePlay));
    Open();
    EXPECT_TRUE(Element("btn-more").IsActive()) << "the settings are always behind it";
    const Place cards("PremiumCards", {.opens = CountVisit});
    // The panel exists now, but the player hasn't come far enough. Reaching map 5 is the second
    // condition, and each change shows only after the badges are calculated again.
    Home().CalculateNotificationBadge();
    EXPECT_FALSE(Element("premium-cards").IsActive());
    Save().storyModeData->SetCurrentMap(5);
    Home().CalculateNotificationBadge();
    EXPECT_TRUE(Element("premium-cards").IsActive());
}

TEST_F(HomeTest, LettersThatWereSeenAreNotNewAnyMore) {
    const Place letters("Letters", {.opens = CountVisit});
    Open();
    // Other ways may have red notices of their own, so only the difference is compared: two
    // letters, two more.
    const int before = Home().CountNotices().red;
    for (int i = 0; i < 2; ++i)
        Save().mailBoxData->CreateAndAddNewMail("", MailDetail::MailType::Vip, {ItemID::gold, 10}, 99);
    EXPECT_EQ(Home().CountNotices().red, before + 2);
    // Looks 0.1 seconds into a visit of 0.3, while the menu is hidden. Half a second later the
    // visit is over and the menu must be back.
    Tap(Element("letters"), 0.1);
    EXPECT_FALSE(Menu().IsVisible()) << "it is covered";
    Pass(0.5);
    EXPECT_TRUE(Menu().IsVisible());
    EXPECT_EQ(visits, 1);
    // CountVisit shows no letters, so they are marked as seen here by hand.
    for (const auto& letter : Save().mailBoxData->listMails) letter->hasSeen = true;
    EXPECT_EQ(Home().CountNotices().red, before);
}

// What the rules of each way say for a save, as "red green", or nothing while it isn't there.
TEST_F(HomeTest, EachWaySaysWhatWaitsThere) {
    const auto always = [] { return Routine(); };
    // A list, because its elements stay where they are while more are added.
    std::list<Place> panels;
    for (const auto name :
         {"Ships", "Pets", "Missions", "DailyGifts", "Offers", "PiggyBanks", "LuckyWheel", "PetEggs"})
        panels.emplace_back(name, Place::Details{.opens = always});
    WSHomeScreenResponse news;
    // Asks first whether the way is there, since an absent one gives "" and not "0 0". The news is
    // captured by reference, so the offers added further down are seen without a new function.
    const auto told = [&news](const char* name) -> std::string {
        if (!Place::IsOpen(name, news)) return "";
        const Notices waiting = Place::Waiting(name, news);
        return std::to_string(waiting.red) + " " + std::to_string(waiting.green);
    };
    const DateTime now = DateTimeHelper::GetTimeNow();

    EXPECT_EQ(told("Ships"), "0 0");
    Session::Current().hasNewVersion = true;
    EXPECT_EQ(told("Ships"), "1 0");
    EXPECT_EQ(told("Update"), "1 0");

    Save().petData->AddNewPet(PetType::Pet_00)->isNew = true;
    EXPECT_EQ(told("Pets"), "1 0");

    EXPECT_EQ(told("Missions"), "0 0");
    WSAchievementDetail& achieved = Save().achievementData->achievements.at(0);
    // High enough to fulfil the achievement. It is red only between being reached and being
    // claimed.
    achieved.currentValue = 1'000'000;
    EXPECT_EQ(told("Missions"), "1 0");
    achieved.isClaimedReward = true;
    EXPECT_EQ(told("Missions"), "0 0");

    EXPECT_EQ(told("DailyGifts"), "0 1");
    Save().dailyLoginRewardData->lastReceiveRewardDate = now;
    EXPECT_EQ(told("DailyGifts"), "0 0");

    EXPECT_EQ(told("LuckyWheel"), "");
    // The wheel appears with this level, and a refresh time of now makes its turn ready at once.
    Player().level = 4;
    Save().luckyWheelData->refreshTime = now;
    EXPECT_EQ(told("LuckyWheel"), "1 0");

    const auto offer = std::make_shared<WSSpecialOfferPack>();
    news.specialOffers = {offer};
    offer->expireTime = now - TimeSpan::Minutes(1);
    // Far enough for the offers to be there, so that only the time of the offer decides: a minute
    // past hides the way, a minute ahead shows it.
    Save().storyModeData->SetCurrentMap(5);
    EXPECT_EQ(told("Offers"), "") << "it is over";
    offer->expireTime = now + TimeSpan::Minutes(1);
    EXPECT_EQ(told("Offers"), "0 0");

    // A new egg calls for nobody while another is hatching, as it couldn't be warmed yet. An egg
    // that has hatched does.
    Save().inventoryData->eggStoreData.slot1.status = EggStatus::Hatching;
    Save().inventoryData->eggStoreData.slot2.status = EggStatus::NewEgg;
    EXPECT_EQ(told("PetEggs"), "0 0") << "another one is warm";
    Save().inventoryData->eggStoreData.slot1.status = EggStatus::Hatched;
    Save().inventoryData->eggStoreData.slot2.status = EggStatus::Empty;
    EXPECT_EQ(told("PetEggs"), "1 0");

    const auto bank = Save().piggyBankEvent = std::make_shared<PiggyBankEvent>();
    EXPECT_EQ(told("PiggyBanks"), "") << "it has not begun";
    // Without an end that lies ahead, the event counts as not begun.
    bank->timeToInActive = Clock::Local() + TimeSpan::Days(1);
    bank->listConfigs.assign(3, {.diamondLimit = 100});
    EXPECT_EQ(told("PiggyBanks"), "0 0");
    const std::string called = Texts::Of("Events/PiggyBank_Title");
    // The index is kept within the three configs and shown counting from 1: -1 becomes 0 and reads
    // 1, 1 reads 2, and 7 becomes 2 and reads 3.
    for (const auto& [level, number] : {std::pair(-1, " 1"), {1, " 2"}, {7, " 3"}}) {
        Player().piggyLevelIndex = level;
        EXPECT_EQ(Place::Of("PiggyBanks").title(), called + number);
    }
}

// Stays open for a minute. If the lesson came first, it would still be running when the popups are
// counted, and the update would be missing.
Routine TakeLong() { co_await Seconds(60); }

TEST_F(HomeTest, AnUpdateThatMustBeComesBeforeTheFirstLesson) {
    const Place lesson("Lesson", {.opens = TakeLong});
    Save().stepByStepTutorialStageV2 = StepByStepTutorialStageV2::FeedTamblet2;
    Session::Current().hasForceUpdate = true;
    Open();
    EXPECT_EQ(PopupManager::Instance().PopupsActive().size(), 1u);
}

// ---- battle

TEST_F(HomeTest, WhoLeavesTheChooserForTheShipsComesBackToIt) {
    const Place ships("Ships", {.opens = CountVisit}), pets("Pets", {.opens = CountVisit});
    Open();
    Tap(Element("btn-story-mode"));
    BattleController& battles = *Home().battleController;
    EXPECT_TRUE(battles.IsShown());
    EXPECT_FALSE(Element("content").IsActive());
    // The chooser closes for the visit of 0.3 seconds. At 0.4 it is not back yet, and by 0.9 it
    // is.
    battles.LeaveFor("Ships");
    Pass(0.4);
    EXPECT_EQ(visits, 1);
    EXPECT_FALSE(battles.IsShown());
    Pass(0.5);
    EXPECT_TRUE(battles.IsShown());

    // Only the ships lead back to the chooser. After the pets the home page itself is shown, with
    // its content switched on again.
    battles.LeaveFor("Pets");
    Pass(1);
    EXPECT_EQ(visits, 2);
    EXPECT_FALSE(battles.IsShown());
    EXPECT_TRUE(Element("content").IsActive());
    EXPECT_TRUE(Menu().IsVisible());
}

}  // namespace
}  // namespace game
