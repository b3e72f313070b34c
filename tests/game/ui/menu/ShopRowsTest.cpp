// One row of a shop, whatever it costs.

#include "engine/scene/Template.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/catalogue/Terms.h"
#include "game/shell/popups/PopupManager.h"
#include "game/ui/menu/buying/GoldShopItemUi.h"
#include "platform/RewardedAd.h"
#include "tests/game/player/save/ProfileTest.h"

namespace game {
namespace {

using enum PriceInfo::Currency;

// Loads shop rows from a template with hand-made item data, taps their buy button, and checks what
// a row reports, shows or asks of the video ad. Both callbacks of a row append to one string, so a
// single comparison tells success, failure, silence and repeats apart. Popups are counted and
// closed in one go, because the manager that holds them is shared by the cases of a test.
class ShopRowsTest : public ProfileTest {
  protected:
    ShopItemUi& Create(const char* path) {
        auto& row = Template::Load(path)->Create(&screen).Get<ShopItemUi>();
        row.onBuySuccess.Add([this](const ShopItemData& data) { bought += NameOf(data.itemId) + " "; });
        row.onBuyFailed.Add([this](const ShopItemData&, const std::string&) { bought += "nothing "; });
        return row;
    }
    static void Buy(ShopItemUi& row) {
        row.GetObject().FindDescendant("shop buy button")->Get<Button>().Tap();
    }
    static bool IsShown(ShopItemUi& row, const char* name) {
        return row.GetObject().FindDescendant(name)->IsActive();
    }
    // Counts before closing, so the number belongs to the purchase just made and the next case
    // starts at none.
    static size_t Prompts() {
        const size_t count = PopupManager::Instance().PopupsActive().size();
        PopupManager::Instance().UnActiveAllPopups();
        return count;
    }

    Object& screen =
        Template::Define("test/screen", R"(<object name="screen"><Canvas/><Box/></object>)").Create();
    std::string bought;
};

TEST_F(ShopRowsTest, AskWhetherThereIsEnoughAndLeaveTheRestToTheScreen) {
    ShopItemUi& row = Create("ui/buying/offer");
    // Ten of each: a price of 10 can just be paid, 11 is one too many, and the four balances add
    // up to 40.
    Player().gold = Player().diamond = Player().medal = Player().socialPoint = 10;
    const struct {
        PriceInfo::Currency currency;
        int price;
        const char* told;
        size_t prompts;
    } cases[] = {
        {gold, 10, "gold ", 0},     {gold, 11, "nothing ", 1}, {diamond, 11, "nothing ", 1},
        {medal, 11, "nothing ", 1}, {medal, 0, "gold ", 0},    {socialPoint, 11, "nothing ", 0},
        {free, 0, "gold ", 0},      {none, 0, "", 0},          {ads, 0, "", 0},
        {iap, 0, "nothing ", 1},
    };
    for (const auto& [currency, price, told, prompts] : cases) {
        bought.clear();
        // The item is gold in every case, so "gold " names what was bought and not the currency;
        // medals at a price of 0 report it too.
        row.Load({.itemId = ItemID::gold, .priceInfo = {.price = price, .currency = currency}});
        Buy(row);
        const std::string about = NameOf(currency);
        EXPECT_EQ(bought, told) << about;
        EXPECT_EQ(Prompts(), prompts) << about;
        // Still 40 after a success: the row compares the price with the balance but neither takes
        // the price nor hands out the item.
        EXPECT_EQ(Player().gold + Player().diamond + Player().medal + Player().socialPoint, 40) << about;
    }
}

TEST_F(ShopRowsTest, AVideoPaysForWhatWasTapped) {
    ShopItemUi &first = Create("ui/buying/offer"), &second = Create("ui/buying/offer");
    const PriceInfo video{.currency = ads};
    first.Load({.itemId = ItemID::gold, .priceInfo = video});
    second.Load({.itemId = ItemID::diamond, .priceInfo = video});
    auto& ad = platform::RewardedAd::Current();
    ad.isLoaded = true;
    std::optional<Answer<bool>> watched;
    // Each showing gets a fresh answer, which the test keeps and gives when it wants the video to
    // end.
    ad.show = [&] { return Request<bool>(watched.emplace()); };
    // Needs a video that was started, as the answer is empty before that. The frames afterwards
    // let whatever waits for the answer go on.
    const auto end = [&](bool seen) {
        Clock::Set(Clock::Utc() + TimeSpan::Seconds(30));
        (*watched)(seen);
        for (int i = 0; i < 3; ++i) world.Frame(false);
    };
    Buy(first);
    end(false);
    Buy(second);
    // The row shows another item while the video runs, yet the diamond that was tapped must be
    // delivered. The first video, broken off, adds not even "nothing ".
    second.Load({.itemId = ItemID::exp, .priceInfo = video});
    end(true);
    EXPECT_EQ(bought, "diamond ");
}

TEST_F(ShopRowsTest, AVideoLoadsBeforeItIsAskedFor) {
    auto& ad = platform::RewardedAd::Current();
    // The flag turns true only if the row asks for a video, which a price in diamonds must not
    // cause.
    ad.load = [&] { ad.isLoaded = true; };
    ShopItemUi& row = Create("ui/buying/offer");
    row.Load({.priceInfo = {.currency = diamond}});
    EXPECT_FALSE(ad.isLoaded);
    row.Load({.priceInfo = {.currency = ads}});
    EXPECT_TRUE(ad.isLoaded);
}

TEST_F(ShopRowsTest, ShowThePriceAndWhatItWas) {
    ShopItemUi& row = Create("ui/buying/offer");
    row.Load({.quantity = 1500, .priceInfo = {.price = 1200}, .oldPriceInfo = PriceInfo{.price = 2400}});
    EXPECT_EQ(row.GetObject().FindDescendant("quantity text")->Get<Label>().Text(), "1,500");
    EXPECT_EQ(row.GetObject().FindDescendant("price item ui")->FindBelow<Label>()->Text(), "1,200");
    EXPECT_TRUE(IsShown(row, "old price item ui"));
    // The same row is loaded again without an old price, so what the first load showed has to be
    // hidden.
    row.Load({.priceInfo = {.currency = free}});
    EXPECT_FALSE(IsShown(row, "old price item ui"));
    EXPECT_TRUE(IsShown(row, "free zone"));
    EXPECT_FALSE(IsShown(row, "currency zone"));
}

}  // namespace
}  // namespace game
