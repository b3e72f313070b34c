// The offer to go on once the last ship is lost.

#include "engine/ui/RowList.h"
#include "game/catalogue/GameInformation.h"
#include "game/catalogue/modes/GamePlayModeInfo.h"
#include "game/catalogue/offers/Products.h"
#include "game/core/DateTimeHelper.h"
#include "game/player/progress/MailBoxData.h"
#include "game/player/progress/ProgressReports.h"
#include "game/player/progress/StoryModeData.h"
#include "game/player/progress/shop/offers/StoreOffers.h"
#include "game/player/save/PlayerData.h"
#include "game/player/save/Session.h"
#include "game/player/save/Wallet.h"
#include "game/ui/menu/buying/ShopBuyButton.h"
#include "game/ui/run/revive/PanelAskForReviveController.h"
#include "platform/RewardedAd.h"
#include "tests/game/fight/team/Flight.h"

namespace game {

// Plays the moment after a defeat, when a run can go on for diamonds, for a free revival or for a
// video, or can be given up. Lose opens the offer and stores its reply in a shared answer, after
// which the tests press parts of the panel and look at the reply, the player's data and the time
// scale. The ad is replaced by small functions that decide how a video ends. Player data, session
// and ad are reached through global instances, so each test sets the values it depends on first.
class ReviveTest : public Flight {
  protected:
    PanelAskForReviveController& offer =
        Template::Load("ui/run/revive")->Create().Get<PanelAskForReviveController>();
    PlayerData& player = *DataManager::Instance().playerData;
    using Told = std::optional<std::optional<int>>;
    // Three states: the outer optional is empty while the question is open, the inner one is empty
    // once the player gives up, and a number means the run goes on. So *answer asks whether there
    // was a reply and **answer what it was.
    const std::shared_ptr<Told> answer = std::make_shared<Told>();  // outlives an offer left open
    int missions = 0;

    ReviveTest() {
        // The clock stands at a chosen time from here on and is released again in the destructor.
        Clock::Set(DateTime(2026, 6, 15, 16));
        auto rules = std::make_shared<GamePlayModeInfo>();
        rules->canAddMissionStatitics = true;
        run.plan.rules = rules;
        run.plan.mode = GamePlayMode::Endless;
        ProgressReports::Current().onMissionValue.Add([this](MissionValueType what, int value) {
            // Other kinds of mission value add 0, so the count grows by revivals alone.
            missions += what == MissionValueType::Revive ? value : 0;
        });
    }
    ~ReviveTest() override { Clock::Release(); }
    // Time stands still meanwhile.
    void Wait(double seconds) {
        for (double end = world.time.realNow + seconds; world.time.realNow < end;) world.Frame(false);
    }
    // The reset comes first, so that a second defeat in the same test does not see the reply to
    // the first. The callback keeps its own copy of the shared pointer.
    void Lose() {
        answer->reset();
        offer.Show().Then(nullptr, [told = answer](std::optional<int> next) { *told = next; });
        Wait(0.5);
        EXPECT_EQ(world.time.scale, 0);
    }
    Object& Part(const char* name) { return *offer.GetObject().FindDescendant(name); }
    void Tap(const char* name) {
        Part(name).Get<Button>().Tap();
        Wait(0.1);
    }
};

TEST_F(ReviveTest, DiamondsBringAShipBackOnce) {
    Install(3);
    // Three more than the price, so that exactly 3 are left if the price was taken once.
    player.diamond = offer.DiamondNeedToRevive() + 3;
    Lose();
    Tap("btn revive by diamond");
    // This has to stop the test on failure, because the next line reads the inner value.
    ASSERT_TRUE(*answer);
    EXPECT_EQ(**answer, 0);
    EXPECT_EQ(player.diamond, 3);
    EXPECT_EQ(missions, 1);
    EXPECT_FALSE(offer.CanRevive());
    Wait(2);
    EXPECT_GT(world.time.scale, 0.9f);
    EXPECT_FALSE(Part("view").IsActive());
    run.plan.mode = GamePlayMode::StoryMode;
    EXPECT_TRUE(offer.CanRevive()) << "maps allow another one";
}

TEST_F(ReviveTest, AFreeOneTakesNoDiamondsAndLeavesTheNextPrice) {
    Install(1);
    // The price is read before the free revival and compared afterwards. With 0 diamonds the tap
    // can succeed only by way of the perk.
    const int price = offer.DiamondNeedToRevive();
    player.hasReviveSeasonPerk = true;
    player.diamond = 0;
    Lose();
    Tap("btn revive by diamond");
    EXPECT_TRUE(*answer);
    EXPECT_EQ(player.diamond, 0);
    EXPECT_EQ(player.usedFreeReviveCount, 1);
    EXPECT_EQ(offer.DiamondNeedToRevive(), price);
}

TEST_F(ReviveTest, NobodyGivesUpBeforeTheyHadTimeToThink) {
    Install(1);
    // One diamond short of the price, so neither button can bring a reply and the question stays
    // open.
    player.diamond = offer.DiamondNeedToRevive() - 1;
    Lose();
    Tap("btn revive by diamond");
    Tap("btn revive by video ads");  // there is none
    EXPECT_FALSE(*answer);
    // About 5.7 seconds after the offer came the way out is still locked. With 2.5 more, at about
    // 8.2, it is open.
    Wait(5);
    EXPECT_FALSE(Part("next").Get<Button>().usable);
    Wait(2.5);
    ASSERT_TRUE(Part("next").Get<Button>().usable);
    Tap("next");
    ASSERT_TRUE(*answer);
    EXPECT_EQ(**answer, std::nullopt);
    EXPECT_EQ(world.time.scale, 1);
    EXPECT_EQ(missions, 0);
    EXPECT_TRUE(offer.CanRevive());
}

TEST_F(ReviveTest, TheTimeWaitsForAVideo) {
    Install(1);
    auto& ad = platform::RewardedAd::Current();
    // The request handed out by the ad hangs on this object, so the test itself decides when the
    // video ends by calling it.
    const Answer<bool> video;
    ad.isLoaded = true;
    ad.show = [video] { return Request<bool>(video); };
    Lose();
    Tap("btn revive by video ads");
    ad.isOpen = true;
    // Twenty seconds are far more than the 8.2 that were enough in the test before, so it is the
    // open ad that holds the countdown.
    Wait(20);
    EXPECT_FALSE(Part("next").Get<Button>().usable);
    ad.isOpen = false;
    Clock::Pass(20);
    video(true);
    Wait(0.1);
    ASSERT_TRUE(*answer);
    EXPECT_EQ(**answer, 0);
    Wait(2);
    // A second defeat in the same run. Diamonds are still offered, the video is not.
    Lose();
    EXPECT_TRUE(Part("btn revive by diamond").IsActive());
    EXPECT_FALSE(Part("btn revive by video ads").IsActive()) << "one video a run";
}

TEST_F(ReviveTest, WhoBreaksAVideoOffHasSeenEnoughAdsAndWhoBuysDiamondsSeesThem) {
    Install(1);
    auto& ad = platform::RewardedAd::Current();
    ad.isLoaded = true;
    // A video that is broken off reports false. That gives no reply, yet the session remembers
    // that the ad was shown.
    ad.show = [] { return false; };
    player.diamond = 7;
    Lose();
    Tap("btn revive by video ads");
    EXPECT_FALSE(*answer);
    EXPECT_TRUE(Session::Current().didShowReviveVideoAd);
    // The diamonds arrive while the offer is open, and its label has to follow: 7 + 420 = 427.
    ReceiveReward({{ItemID::diamond, 420}});
    EXPECT_EQ(Part("text my diamonds").Get<Label>().Text(), "427");
}

TEST_F(ReviveTest, AGiftForAVideoIsGivenOnceThereWasTimeToThink) {
    Install(1);
    auto& save = DataManager::Instance();
    save.storyModeData->SetCurrentMap(GameInformation::Instance().specialOfferIconUnlockStage);
    const DateTime now = DateTimeHelper::GetTimeNow();
    const std::string gift = ProductId("playgamefree2");
    // Two products in one pack that is valid for another hour. The second has no contents and does
    // not appear in the list, so one row is expected.
    const auto pack = std::make_shared<WSSpecialOfferPack>(WSSpecialOfferPack{
        .type = SpecialOfferPackType::PlayGameOffer,
        .countLeft = 1,
        .packs = {{gift, {{ItemID::ConsumableSpecialSkill, 1}}}, {ProductId("playgameoffer1"), {}}},
        .createdDate = now.Date(),
        .expireTime = now + TimeSpan::Hours(1)});
    save.specialOfferPackData->specialOffers = {pack};
    auto& ad = platform::RewardedAd::Current();
    ad.isLoaded = true;
    // The video moves the clock on by 20 seconds before it reports success.
    ad.show = [] {
        Clock::Pass(20);
        return true;
    };
    Lose();
    EXPECT_FALSE(Part("offers").IsActive());
    // The gifts are hidden half a second after the offer opens and are there nine seconds later.
    Wait(9);
    ASSERT_TRUE(Part("offers").IsActive());
    EXPECT_EQ(Part("offers").FindBelow<RowList>()->Count(), 1u) << "nobody sells the other one here";
    ShopBuyButton& buy = *Part("offers").FindBelow<ShopBuyButton>();
    // Two taps in a row, with no frame between them, must still deliver a single mail.
    buy.GetObject().Get<Button>().Tap();
    buy.GetObject().Get<Button>().Tap();
    Wait(0.5);
    ASSERT_EQ(save.mailBoxData->listMails.size(), 1u) << "only gold and diamonds come at once";
    EXPECT_EQ(save.mailBoxData->listMails[0]->reward->item->infoId, ItemID::ConsumableSpecialSkill);
    EXPECT_TRUE(pack->IsBoughtPack(gift));
    EXPECT_FALSE(Part("offers").IsActive());
    EXPECT_FALSE(*answer) << "the question is still open";
}

}  // namespace game
