// The letter tree, the moon pond and gift codes, played with taps.

#include "engine/ui/InputField.h"
#include "game/player/net/WebserviceHelper.h"
#include "game/player/net/replies/ShopReplies.h"
#include "game/player/progress/DailyRewards.h"
#include "game/player/progress/MailBoxData.h"
#include "game/player/save/inventory/InventoryData.h"
#include "game/player/save/ships/MountData.h"
#include "game/player/services/QVAdsHelper.h"
#include "game/shell/LoadingCanvas.h"
#include "game/shell/popups/PopupManager.h"
#include "game/ui/cards/rewards/RewardCellController.h"
#include "game/ui/menu/frame/MenuScreen.h"
#include "game/ui/menu/frame/Place.h"
#include "game/ui/menu/gifts/UIGiftCodeController.h"
#include "game/ui/menu/gifts/UIMailBoxItem_Controller.h"
#include "platform/RewardedAd.h"
#include "tests/game/ui/menu/MenuTest.h"

namespace game {
namespace {

// Plays letters, pond and codes through the open menu: a test first arranges the save, then calls
// Visit, taps named parts and reads both the save and the screen. Part searches the uppermost
// MenuScreen and Popup takes the last active popup, so each needs such a thing to be open already.
class GiftsTest : public MenuTest {
  protected:
    void Visit(const char* place) {
        // The menu is opened only when there is none, so a second Visit in the same test goes on
        // in the same menu with what has been changed since. Popups are put away first, and the
        // second that passes lets the Go routine arrive.
        if (!MainMenuScreenController::Instance()) Open();
        PopupManager::Instance().UnActiveAllPopups();
        Menu().StartRoutine(Go(place));
        Pass(1);
    }
    MailBoxData& Box() { return *Save().mailBoxData; }
    MailBoxData::Mail Send(ItemID item, int quantity, int seconds = 1000) {
        Box().CreateAndAddNewMail("Mira", MailDetail::MailType::Person, {item, quantity}, seconds);
        // The letter just made is at the end, so listMails runs from oldest to newest. The tree
        // shows them the other way round: its first letter is the last one sent.
        return Box().listMails.back();
    }
    static Object& Part(const char* name) {
        return *MenuScreen::Uppermost()->GetObject().FindDescendant(name);
    }
    static size_t Popups() { return PopupManager::Instance().PopupsActive().size(); }
    static Object& Popup() { return PopupManager::Instance().PopupsActive().back()->GetObject(); }
};

TEST_F(GiftsTest, ALetterGivesItsGoodsOnceAndFliesOff) {
    Send(ItemID::diamond, 3);
    Send(ItemID::gold, 100);
    const int gold = Player().gold;
    Visit("Letters");
    EXPECT_TRUE(Box().listMails[0]->hasSeen);
    Object& newest = *Part("first").FindDescendant("front");
    // Two taps with no time between them. The second must neither pay the gold again nor reach the
    // letter below: gold rises by 100, not 200, and the diamonds stay in the box.
    Tap(newest, 0);
    Tap(newest, 0);
    EXPECT_EQ(Player().gold, gold + 100) << "before it flies off";
    EXPECT_EQ(Box().listMails.size(), 1u);
    Pass(1.5);
    EXPECT_EQ(Popups(), 1u);
    // The gold letter was last in the list and is gone, so the diamond letter at index 0 has moved
    // up to the first place.
    EXPECT_EQ(Part("first").Get<UIMailBoxItem_Controller>().Mail(), Box().listMails[0]) << "the next one";
}

TEST_F(GiftsTest, AllLettersAreTakenTogetherAndLeaveAnEmptyTree) {
    Send(ItemID::diamond, 3);
    Send(ItemID::gold, 100);
    Visit("Letters");
    Tap(Part("take-all"), 2);
    EXPECT_TRUE(Part("none").IsActive());
    EXPECT_FALSE(Part("take-all").IsActive());
}

TEST_F(GiftsTest, EggsAndHeartsWaitUntilTheyCanBeTaken) {
    EggStoreData& nests = Save().inventoryData->eggStoreData;
    // With an egg in each nest there is no room for the silver one, so the tap leaves the letter
    // where it is. Clearing slot1 below is the only change before the same tap succeeds.
    for (EggSlotData* nest : nests.Slots()) nest->status = EggStatus::NewEgg;
    Send(ItemID::silverEgg, 1);
    Visit("Letters");
    Tap(*Part("first").FindDescendant("front"));
    EXPECT_EQ(Box().listMails.size(), 1u);
    nests.slot1.ResetData();
    Tap(*Part("first").FindDescendant("front"), 2);
    EXPECT_TRUE(Box().listMails.empty());
    EXPECT_TRUE(Part("none").IsActive());

    Send(ItemID::RandomSoultone, 8);
    Visit("Letters");
    Tap(*Part("first").FindDescendant("front"), 0);
    Tap(*Part("first").FindDescendant("front"));
    // An assertion, because Popup() below takes the last of the active popups and must not be
    // called while there are none.
    ASSERT_EQ(Popups(), 1u) << "for two fingers, too";
    EXPECT_EQ(Box().listMails.size(), 1u) << "as long as nobody has chosen";
    const auto ship = Save().mountData->listMountDetail.front();
    const int hearts = ship->soulStone;
    // Chooses the first cell, which is expected to be the first ship of listMountDetail. Only the
    // button after it gives the eight hearts and removes the letter.
    Popup().FindBelow<RewardCellController>()->OverwriteOnClicked();
    Tap(*Popup().FindDescendant("button buy"));
    EXPECT_EQ(ship->soulStone, hearts + 8);
    EXPECT_TRUE(Box().listMails.empty());
}

TEST_F(GiftsTest, TheTimeOfALetterPassesWhileItIsSeen) {
    Send(ItemID::gold, 5, 3);
    // Keeps hold of the letter itself, so that its time can be read after the menu has been open.
    const auto hidden = Box().listMails.back();
    // Five seconds are more than the letter's three, yet none are taken off, since nobody has
    // visited the tree. Visit then passes one second and the next line three more: four in all,
    // enough to end it.
    Open(5);
    EXPECT_EQ(hidden->timeLeft, 3);
    Visit("Letters");
    Pass(3);
    EXPECT_TRUE(Box().listMails.empty());
    EXPECT_FALSE(Part("take-all").IsActive());
}

TEST_F(GiftsTest, OneLilyADayAndTheNextAtMidnight) {
    const int gold = Player().gold;
    Visit("DailyGifts");
    // Both taps fall into the same moment, so the gift of 500 must be marked as taken at once and
    // not when its popup closes.
    Tap(Part("take"), 0);
    Tap(Part("take"), 0);
    EXPECT_EQ(Player().gold, gold + 500);
    EXPECT_FALSE(Save().dailyLoginRewardData->CanReceive()) << "in the same save";
    Pass(1);
    Popup().Get<IPopupController>().Close();
    Pass(1);
    EXPECT_EQ(MenuScreen::Uppermost(), nullptr) << "the pond closes behind who was there";

    Visit("DailyGifts");
    EXPECT_FALSE(Part("take").IsActive());
    EXPECT_EQ(Text(Part("today"), "txt day"), "Day 1");
    // No new Visit comes after this: the open pond has to notice the new day by itself within the
    // two seconds and offer the second gift.
    Clock::Set(DateTime(2026, 6, 16, 4));
    Pass(2);
    EXPECT_TRUE(Part("take").IsActive());
    EXPECT_EQ(Text(Part("today"), "txt day"), "Day 2");
}

TEST_F(GiftsTest, AVideoDoublesTheGiftOfItsOwnRequestOnly) {
    Visit("DailyGifts");
    // Captured by reference in show, so changing it later changes how the next video ends without
    // another handler.
    bool isWatched = false;
    auto& ad = platform::RewardedAd::Current();
    ad.isLoaded = true;
    ad.show = [&] {
        Clock::Pass(6);  // seen to its end
        return Request<bool>(isWatched);
    };
    const int gold = Player().gold;
    Tap(Part("double"));
    EXPECT_TRUE(Save().dailyLoginRewardData->CanReceive()) << "it was not watched to its end";
    isWatched = true;
    // This video is watched to its end, but under another name. If the pond listened to any
    // finished video, the gift would be taken here.
    QVAdsHelper::WatchFor("something_else");
    Pass(1);
    EXPECT_TRUE(Save().dailyLoginRewardData->CanReceive());
    Tap(Part("double"));
    // The gift of 500, doubled.
    EXPECT_EQ(Player().gold, gold + 1000);
    Pass(2);
    Popup().Get<IPopupController>().Close();
    Pass(2);
    EXPECT_TRUE(PopupManager::Instance().PopupsActive().empty()) << "one gift, twice as large";
}

TEST_F(GiftsTest, ACodeIsCleanedSentAndAnswered) {
    EXPECT_FALSE(UIGiftCodeController::CanBeUsed());
    EXPECT_FALSE(WebserviceHelper::SubmitGiftCode("AB12C").TakeAnswer());
    Visit("Letters");
    EXPECT_FALSE(Part("gift-code").IsActive());

    std::string sent;
    // The handler below captures this by reference. It answers with an error until a gift is
    // assigned to reply, so one handler serves both the failed and the successful try.
    WSReply<WSSubmitGiftCodeResponse> reply = WSError{ErrorCode::serverError};
    WebserviceHelper::Current().submitGiftCode = [&](const std::string& code) {
        sent = code;
        return Request<WSReply<WSSubmitGiftCodeResponse>>(reply);
    };
    UIGiftCodeController::Open();
    Pass(0.5);
    // Held from here on, because Popup() would give the reward once that lies on top.
    Object& popup = Popup();
    Tap(*popup.FindDescendant("submit"));
    EXPECT_EQ(sent, "") << "nothing was typed";
    std::vector<InputField*> boxes;
    popup.ForEachBelow<InputField>([&](InputField& box) { boxes.push_back(&box); });
    // The dash and the blank are dropped and the letters made large: "ab-1" becomes "AB1", "2 c"
    // becomes "2C", and together they are sent as "AB12C".
    boxes[0]->Set("ab-1");
    boxes[1]->Set("2 c");
    Tap(*popup.FindDescendant("submit"));
    EXPECT_EQ(sent, "AB12C");
    EXPECT_EQ(boxes[0]->Text(), "AB1") << "it can be mended";
    EXPECT_FALSE(LoadingCanvas::Instance().IsShowing());

    WSSubmitGiftCodeResponse gift;
    gift.rewards = {{ItemID::diamond, 100}};
    reply = gift;
    const int diamonds = Player().diamond;
    Tap(*popup.FindDescendant("submit"));
    EXPECT_EQ(Player().diamond, diamonds + 100);
    EXPECT_EQ(boxes[0]->Text(), "");
    // The code's own popup stays open, emptied for another code, with the reward as the second
    // one.
    EXPECT_EQ(Popups(), 2u);
}

}  // namespace
}  // namespace game
