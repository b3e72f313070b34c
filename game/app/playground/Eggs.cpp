// The nests of the home screen with an egg in every state, to tend and to open: --scene eggs. The same with
// shelves and prompts, where videos run: --scene shelves; off screen, --store Good adds the play money.

#include "engine/scene/Component.h"
#include "engine/scene/World.h"
#include "engine/ui/Button.h"
#include "game/app/PretendedAds.h"
#include "game/catalogue/offers/Products.h"
#include "game/player/save/GameStart.h"
#include "game/player/save/PlayerData.h"
#include "game/player/save/inventory/InventoryData.h"
#include "game/player/services/IAPManager.h"
#include "game/ui/menu/buying/DiamondShopItemUi.h"
#include "game/ui/menu/buying/Resources.h"
#include "game/ui/prompts/PromptForResourceController.h"
#include "platform/RewardedAd.h"

namespace game {

// Waits until the game has started, writes a state into each of the four nests of the save, and
// switches the nests' object on last, so that it comes up with the save already filled.
class SampleNests final : public Component {
    COMPONENT(SampleNests, Component)

  public:
    void OnStarted() override { StartRoutine(Fill()); }

  private:
    Routine Fill() {
        co_await Until(GameStart::IsDone);
        // The pretended ads step in only where the platform has no ad loaded; a real one that is
        // ready is left in place.
        if (!platform::RewardedAd::Current().isLoaded) PretendAds();
        Player().diamond = 120;
        if (hasPerk) Player().UnlockPerk(ItemID::EggHatchPerk);
        EggStoreData& eggs = Nests();
        eggs.slot1 = {EggStatus::Hatched, ItemID::goldEgg, MountType::Tamblet_00, {}};
        eggs.slot2 = {EggStatus::Hatching, ItemID::SuperMagicalEgg, MountType::Tamblet_00, {}};
        // The time has to follow the assignment above, which replaces the whole slot and would
        // wipe a time set earlier.
        eggs.slot2.SetTimeLeft(8045);
        eggs.slot3 = {EggStatus::NewEgg, ItemID::silverEgg, MountType::Tamblet_00, {}};
        eggs.slot4 = {};
        nests->SetActive(true);
    }

    Ref<Object> nests;
    bool hasPerk = true;
};
DESCRIBE(SampleNests) { AUTHORED(nests, hasPerk); }

// Fills a shelf with three offers and wires three buttons to the prompts. As with the nests, the
// shelves are switched on only after each offer has been loaded.
class SampleShelves final : public Component {
    COMPONENT(SampleShelves, Component)

  public:
    void OnStarted() override { StartRoutine(Fill()); }

  private:
    Routine Fill() {
        co_await Until(GameStart::IsDone);
        if (!platform::RewardedAd::Current().isLoaded) PretendAds();
        Player().diamond = 60;
        // Awaited before the diamond pack below is loaded, since that one is priced by a product
        // id in place of an amount.
        co_await IAPManager::Instance().InitializePurchasing();
        // A prompt that wants to lead on to the shop calls this; here it does nothing, so the
        // scene stays on screen.
        PromptForResourceController::openShop = [](ResourceType) {};
        // Each prompt asks for more than the player holds at the moment of the tap. With 500 gold
        // it asks for 9500, so there is always something lacking, however much was bought before.
        goldButton->tapped.Add(this, [] { PromptForBuyGold(Player().gold + 9000); });
        diamondButton->tapped.Add(this, [] { PromptForBuyDiamond(Player().diamond + 100); });
        staminaButton->tapped.Add(this, [] { PromptForBuyStamina(Player().staminaInfo.stamina + 5); });

        using enum PriceInfo::Currency;
        const auto& shop = WSCashShopInfo::Instance();
        // Bound by reference and captured that way below, so the shop's list must stay as it is
        // while the button lives. The call at() throws if there is no second pack.
        const WSGoldPack& pack = shop.goldPacks.at(1);
        // A fifth more gold than the pack holds: 1000 become 1200. Multiplying before dividing
        // keeps whole numbers from losing the fifth. The old price is made up as double the real
        // one.
        goldPack->Load({.itemId = ItemID::gold,
                        .quantity = pack.Gold() * 6 / 5,
                        .priceInfo = {.price = pack.diamond, .currency = diamond},
                        .oldPriceInfo = PriceInfo{.price = pack.diamond * 2, .currency = diamond}});
        goldPack->LoadOldQuantity(pack.Gold());
        // Hands over the quantity that was sold, which is the raised one, and not the pack's own
        // amount.
        goldPack->onBuySuccess.Add(
            this, [&pack](const ShopItemData& sold) { Resources::Exchange(pack, sold.quantity); });

        diamondPack->Load(
            {.itemId = ItemID::diamond,
             .priceInfo = {.packId = ProductId(shop.diamondPacks.at(2).packageId), .currency = iap}});
        diamondPack->LoadX2();
        diamondPack->LoadVipPoint(50);

        freeGold->Load({.itemId = ItemID::gold,
                        .quantity = Resources::ForVideo(ResourceType::Gold).quantity,
                        .priceInfo = {.currency = ads}});
        // The amount on the offer and the gift both come from Resources for the same type; change
        // one type and the other must follow.
        freeGold->onBuySuccess.Add(this,
                                   [](const ShopItemData&) { Resources::GiveForVideo(ResourceType::Gold); });
        shelves->SetActive(true);
    }

    Ref<Object> shelves;
    Ref<Button> goldButton, diamondButton, staminaButton;
    Ref<GoldShopItemUi> goldPack;
    Ref<DiamondShopItemUi> diamondPack;
    Ref<ShopItemUi> freeGold;
};
DESCRIBE(SampleShelves) {
    AUTHORED(shelves, goldButton, diamondButton, staminaButton, goldPack, diamondPack, freeGold);
}

}  // namespace game
