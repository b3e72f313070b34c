/*
 * Tells the player that gold, diamonds or stamina are lacking and offers ways to get more. The
 * free functions work out the cost and go through Prompt, which opens the popup, calls Show and
 * links it to a prompt that is already open. Show remembers the cost and listens for changes of
 * balance, loaded videos and purchases. Refresh picks the offer for the type through OfferGold,
 * OfferDiamonds or OfferStamina, while ShowVideo and ShowMissing can also run alone when an event
 * calls for them.
 */
#include "game/ui/prompts/PromptForResourceController.h"

#include <algorithm>

#include "engine/base/Format.h"
#include "engine/base/Texts.h"
#include "engine/motion/Looks.h"
#include "engine/ui/Button.h"
#include "engine/ui/Group.h"
#include "engine/ui/ImageView.h"
#include "engine/ui/Label.h"
#include "game/catalogue/items/ItemInfo.h"
#include "game/catalogue/offers/Products.h"
#include "game/catalogue/progress/LevelUpInfo.h"
#include "game/core/AudioManager.h"
#include "game/core/EventSystemServiceStatic.h"
#include "game/player/progress/shop/VideoReward.h"
#include "game/player/progress/shop/offers/DiamondPacks.h"
#include "game/player/save/DataManager.h"
#include "game/player/save/PlayerData.h"
#include "game/player/save/Wallet.h"
#include "game/player/services/IAPManager.h"
#include "game/shell/PressBackKeyController.h"
#include "game/shell/popups/PopupManager.h"
#include "game/ui/menu/buying/Resources.h"
#include "game/ui/menu/buying/ShopItemUi.h"

namespace game {

DESCRIBE(PromptForResourceController) {
    AUTHORED(picture, titleText, missing, hint, offer, video, submit, shop);
}

namespace {

// Indexed by the value of ResourceType, so the rows must keep its order: gold, diamonds, wings.
constexpr struct {
    const char *title, *hint, *picture, *placement;
} looks[] = {
    {"UI/NotEnoughGold", "Prompt/Gold", "items/coin", "resource_prompt_gold"},
    {"UI/NotEnoughDiamond", "Prompt/Diamond", "items/gem", "resource_prompt_diamond"},
    {"UI/NotEnoughWing", "Prompt/Stamina", "icons/stamina", "resource_prompt_wing"},
};

int Owned(ResourceType type) {
    return type == ResourceType::Gold      ? Player().gold
           : type == ResourceType::Diamond ? Player().diamond
                                           : Player().staminaInfo.stamina;
}

// One prompt is seen at a time: who lacks the diamonds for more gold comes back to the gold afterwards.
void Prompt(ResourceType type, int cost, std::function<void()> onFinished, bool isWish = false) {
    // Looked up before Open, while the last active popup is still the earlier one and not the new
    // prompt.
    const auto& open = PopupManager::Instance().PopupsActive();
    Spawned<PromptForResourceController> before =
        open.empty() ? nullptr : open.back()->GetObject().Find<PromptForResourceController>();
    auto& prompt = PopupManager::Instance().Open<PromptForResourceController>("ui/prompt-for-resource");
    // Show gets what is missing, not the cost: at a cost of 500 with 320 owned, that is 180.
    prompt.Show(type, cost - Owned(type), isWish);
    if (before) before->StepAside(true);
    // The earlier prompt is held as a Spawned and tested again here, since it may be gone by the
    // time this one closes. It comes back into view before onFinished runs.
    prompt.onClose = [before, onFinished] {
        if (before) before->StepAside(false);
        if (onFinished) onFinished();
    };
}

// The smallest pack that holds more than is missing, whatever events add to it; the largest when none does.
template <class Pack, class Amount>
const Pack& FindBestPack(const std::vector<Pack>& packs, int missing, Amount amountOf) {
    // Needs packs in rising order and at least one of them, since back() is the fallback. With 180
    // missing, packs of 100, 180 and 500 give the one of 500, as an exact match isn't more than is
    // missing.
    const auto found =
        std::ranges::find_if(packs, [&](const Pack& pack) { return amountOf(pack) > missing; });
    return found == packs.end() ? packs.back() : *found;
}

}  // namespace

void PromptForBuyGold(int cost, std::function<void()> onFinished) {
    Prompt(ResourceType::Gold, cost, std::move(onFinished));
}
void PromptForBuyDiamond(int cost, std::function<void()> onFinished) {
    Prompt(ResourceType::Diamond, cost, std::move(onFinished));
}
void PromptForBuyStamina(int cost, std::function<void()> onFinished) {
    Prompt(ResourceType::Wing, cost, std::move(onFinished));
}

// Adding what is owned cancels out in Prompt, so Show receives exactly the amount wished for.
void OfferMore(ResourceType type, int more) { Prompt(type, Owned(type) + more, {}, true); }

void AskForMore(const PriceInfo& price, std::function<void()> onFinished) {
    switch (price.currency) {
        case PriceInfo::Currency::gold:
            return PromptForBuyGold(price.price, std::move(onFinished));
        case PriceInfo::Currency::diamond:
            return PromptForBuyDiamond(price.price, std::move(onFinished));
        case PriceInfo::Currency::medal:
            return PopupManager::Instance().CreatePopupMessage(Texts::Of("UI/Warning"),
                                                               Texts::Of("Error/NotEnoughMedal"),
                                                               Texts::Of("UI/Yes"), std::move(onFinished));
        default:
            // No prompt exists for other currencies, so the caller goes on at once.
            if (onFinished) onFinished();
    }
}

void PromptForResourceController::OnCreated() {
    submit->tapped.Add(this, [this] { Close(); });
    shop->tapped.Add(this, &PromptForResourceController::OnGoToShopClick);
}

void PromptForResourceController::Show(ResourceType shown, int expectedResourceValue, bool withoutNeed) {
    type = shown;
    isWish = withoutNeed;
    expected = expectedResourceValue;
    // Turns the missing amount back into the full cost. ShowMissing can then count anew whenever
    // the balance changes, while expected keeps the amount that the offers were chosen for.
    cost = expected + Owned(type);
    isAside = false;
    Refresh();
    EventSystemServiceStatic::AddListener(this, GameEvent::OnBalanceChanged,
                                          &PromptForResourceController::ShowMissing);
    EventSystemServiceStatic::AddListener(this, GameEvent::OnRvAdLoaded,
                                          &PromptForResourceController::ShowVideo);
    // The one that is seen ends: behind it may be one that wanted these diamonds.
    IAPManager::Instance().onPurchaseSuccess.Add(this, [this](const std::string&) {
        // A purchase made in the diamond prompt reaches the gold prompt behind it as well; isAside
        // keeps that one open.
        if (!isAside) Close();
    });
    AudioManager::PlaySound("popupMessage");
}

void PromptForResourceController::StepAside(bool aside) {
    // The flag changes at once and only the fade takes time, so a purchase during the fade already
    // finds the right prompt.
    isAside = aside;
    FadeTo(GetObject().Get<Group>(), aside ? 0 : 1, 0.12f).RealTime();
}

// ---- what it offers

void PromptForResourceController::Refresh() {
    const auto& look = looks[static_cast<size_t>(type)];
    picture->Show(look.picture);
    hint->SetText(Texts::Fill(look.hint, LevelUpInfo::Instance().timeFor1Stamina / 60));
    // The way to the shop is offered only if openShop has been set, because OnGoToShopClick calls
    // it without asking again.
    shop->GetObject().SetActive(static_cast<bool>(openShop));
    // Hidden until Offer shows it again, so it stays away when OfferDiamonds finds nothing to
    // sell.
    offer->GetObject().SetActive(false);
    Guarded("offering more of what is missing", [this] {
        type == ResourceType::Gold      ? OfferGold()
        : type == ResourceType::Diamond ? OfferDiamonds()
                                        : OfferStamina();
    });
    ShowVideo();
    ShowMissing();
}

void PromptForResourceController::ShowMissing() {
    // At a cost of 500 with 320 owned, 180 are lacking. Once 200 more arrive, lacking is -20: the
    // title changes to Prompt/Enough and the number to the 520 owned. A wish shows what is owned
    // from the start.
    const int owned = Owned(type), lacking = cost - owned;
    const bool isMissing = lacking > 0 && !isWish;
    titleText->SetTerm(isMissing     ? looks[static_cast<size_t>(type)].title
                       : lacking > 0 ? "Prompt/More"
                                     : "Prompt/Enough");
    missing->SetText(Format("{0:N0}", isMissing ? lacking : owned));
}

void PromptForResourceController::Offer(ShopItemData what, std::function<void()> buy) {
    what.overrideIcon = picture->Shown();
    what.prompt = looks[static_cast<size_t>(type)].placement;
    const ItemInfo* item = DOListItem::GetItemInfo(what.itemId);
    const std::string more =
        Texts::Fill("UI/WantGetSome", "<color=#FFDC00>" + (item ? item->MyName() : "") + "</color>");
    // Stamina comes to who waits.
    hint->SetText(type == ResourceType::Wing ? hint->Text() + "\n" + more : more);
    offer->GetObject().SetActive(true);
    offer->Load(std::move(what));
    offer->onBuySuccess.Set(this, [buy](const ShopItemData&) { buy(); });
}

void PromptForResourceController::OfferGold() {
    const WSGoldPack& pack = FindBestPack(WSCashShopInfo::Instance().goldPacks, expected,
                                          [](const WSGoldPack& each) { return each.Gold(); });
    // Worked out once and captured, so the amount on the offer is also the one exchanged. The pack
    // is captured by reference and must stay in goldPacks as long as the offer can be bought.
    const int gold = Resources::GoldIn(pack);
    Offer({.itemId = ItemID::gold, .quantity = gold, .priceInfo = Diamonds(pack.diamond)},
          [&pack, gold] { Resources::Exchange(pack, gold); });
}

// Small packs are not worth an interruption. The purchase gives what was bought, and ends the prompt.
void PromptForResourceController::OfferDiamonds() {
    constexpr int smallest = 240;
    const WSDiamondPack& pack =
        FindBestPack(WSCashShopInfo::Instance().diamondPacks, std::max(expected, smallest - 1),
                     [](const WSDiamondPack& each) { return each.Diamonds(); });
    const std::string product = ProductId(pack.packageId);
    if (IAPManager::LocalizedPriceStringForProduct(product).empty()) return;  // no shop sells it here
    Offer({.itemId = ItemID::diamond,
           .quantity = DiamondsOnSale(pack),
           .priceInfo = {.packId = product, .currency = PriceInfo::Currency::iap}},
          [] {});
}

// Refills that the player already has come before packs that cost diamonds. The prompt closes only
// if the refill was really used.
void PromptForResourceController::OfferStamina() {
    const auto close = [this](bool used) {
        if (used) Close();
    };
    if (const int refills = Player().staminaPackCount; refills > 0) {
        Offer({.itemId = ItemID::stamina,
               .quantity = Player().MaxStamina(),
               .priceInfo = {.currency = PriceInfo::Currency::free}},
              [this, close] { Resources::UseRefill().Then(this, close); });
        // Replaces the hint that Offer has just written, so it has to come after it.
        return hint->SetText(Texts::Fill("UI/FreeRefillPacks:", refills));
    }
    const WSWingPack& pack = FindBestPack(WSCashShopInfo::Instance().wingPacks, expected,
                                          [](const WSWingPack& each) { return each.wing; });
    Offer({.itemId = ItemID::stamina, .quantity = pack.wing, .priceInfo = Diamonds(pack.diamond)},
          [&pack] { Resources::Exchange(pack); });
}

void PromptForResourceController::ShowVideo() {
    const StackableItemData earned = Resources::ForVideo(type);
    // A video is offered only if it covers the whole amount by itself: one that brings 100 stays
    // hidden when 180 are missing.
    const bool helps = VideoReward::For(type).CanWatch() && earned.quantity >= expected;
    video->GetObject().SetActive(helps);
    if (!helps) return;
    video->Load({.itemId = earned.infoId,
                 .quantity = earned.quantity,
                 .priceInfo = {.currency = PriceInfo::Currency::ads},
                 .overrideIcon = picture->Shown(),
                 .prompt = looks[static_cast<size_t>(type)].placement,
                 .give = [type = type, self = Spawned(this)] {
                     Resources::GiveForVideo(type).Then(DataManager::Life(), [self](bool) {
                         if (self) self->Refresh();
                     });
                 }});
}

// Whoever waits for the prompt is told now: the shop leads home afterwards, not back here.
void PromptForResourceController::OnGoToShopClick() {
    // Copies the type, since the prompt is closed before the home screen is reached and the shop
    // opens.
    const auto open = [type = type] { openShop(type); };
    Close();
    PressBackKeyController::Instance().NavigateToHomeScreen(open);
}

}  // namespace game
