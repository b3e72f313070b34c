/*
 * Checks what the offers on screen show, and when they go away. Each test builds its piece from a
 * template, or opens the popup itself, then changes what the player has or reports a purchase and
 * reads the objects again. The world comes from the profile fixture, and only some changes need
 * frames to be played before they can be seen.
 */
#include "engine/scene/Template.h"
#include "engine/ui/Label.h"
#include "game/catalogue/offers/Products.h"
#include "game/core/Names.h"
#include "game/player/progress/shop/offers/PremiumCards.h"
#include "game/player/services/IAPManager.h"
#include "game/shell/popups/PopupManager.h"
#include "game/waiting/offers/GridSpecialPack.h"
#include "game/waiting/offers/MothlyCardButton.h"
#include "game/waiting/offers/RemoveAdsController.h"
#include "platform/Store.h"
#include "tests/game/player/save/ProfileTest.h"

namespace game {
namespace {

class OffersShownTest : public ProfileTest {
  protected:
    void Play(double seconds) {
        for (const double end = world.time.realNow + seconds; world.time.realNow < end;) world.Frame(false);
    }
    // The base class is built first, so the world is there when this canvas is created for the
    // tests to hang their objects on.
    Object& screen =
        Template::Define("test/offers", R"(<object name="screen"><Canvas/><Box/></object>)").Create();
};

TEST_F(OffersShownTest, AGridHasPlaceForTwo) {
    auto& grid = Template::Load("waiting/offers/grid")->Create(&screen).Get<GridSpecialPack>();
    const auto offer = std::make_shared<WSSpecialOfferPack>();
    // One grid is loaded again and again, so rows of a fuller load must be hidden: 1 pack shows
    // one row, 3 show two, and 0 shows none.
    for (const size_t packs : {1, 3, 0}) {
        grid.Load({packs, {offer, {.packageId = "gift", .rewards = {{ItemID::gold, 5}}}}});
        size_t shown = 0;
        for (const char* row : {"first", "second"}) shown += grid.GetObject().FindDescendant(row)->IsActive();
        EXPECT_EQ(shown, std::min<size_t>(packs, 2));
    }
}

TEST_F(OffersShownTest, AnyPurchaseEndsTheQuestionAboutAds) {
    platform::Store::Current().products[ProductId("pack2")].price = "$5";
    RemoveAdsController::Show();
    // Bound by reference, so the last check sees the list as it is after the purchase.
    const auto& popups = PopupManager::Instance().PopupsActive();
    ASSERT_EQ(popups.size(), 1u);
    const auto text = [&](const char* name) {
        return popups[0]->GetObject().FindDescendant(name)->Get<Label>().Text();
    };
    EXPECT_EQ(text("txt diamond"), "420");
    EXPECT_TRUE(text("txt price").ends_with("$5"));
    // The popup shows the price of pack2, yet buying pack1 closes it too.
    IAPManager::Instance().onPurchaseSuccess(ProductId("pack1"));
    EXPECT_TRUE(popups.empty());
}

TEST_F(OffersShownTest, TheCardsCallUntilThePlayerHasTheBetterOne) {
    Object& button = Template::Define("test/card", R"(<object name="card"><Box/><MothlyCardButton/>
        <object name="tooltip"><Box/></object></object>)")
                         .Create(&screen);
    const Object& tooltip = *button.FindDescendant("tooltip");
    // Time for the tooltip to reach its full size. The checks after each card play no frames, so
    // the change has to be made as the card begins.
    Play(1.5);
    EXPECT_EQ(tooltip.LocalScale().x, 1);
    BeginPremiumCard(PremiumCard::normal);
    EXPECT_EQ(tooltip.LocalScale().x, 1);
    BeginPremiumCard(PremiumCard::super);
    EXPECT_EQ(tooltip.LocalScale().x, 0);
    // Long enough to notice a tooltip that comes back by itself.
    Play(12);
    EXPECT_EQ(tooltip.LocalScale().x, 0);
}

}  // namespace
}  // namespace game
