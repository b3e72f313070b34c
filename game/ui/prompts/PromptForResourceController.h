#pragma once
// Opens when the player lacks gold, diamonds or stamina for something: it says how much is missing and offers
// the quickest ways to more. Screens call one of the functions where a price can't be paid.
//
//     if (!ConsumeCash(price)) return AskForMore(price);

#include <functional>

#include "game/catalogue/ResourceType.h"
#include "game/shell/popups/IPopupController.h"

namespace engine {
class ImageView;
class Label;
}  // namespace engine

namespace game {

class ShopItemUi;
struct PriceInfo;
struct ShopItemData;

// The whole price, of which the player has a part; `onFinished` is told when the prompt is left.
void PromptForBuyGold(int cost, std::function<void()> onFinished = {});
void PromptForBuyDiamond(int cost, std::function<void()> onFinished = {});
void PromptForBuyStamina(int cost, std::function<void()> onFinished = {});
void OfferMore(ResourceType type, int more);  // to who lacks nothing, and wants some

// The one that is right for a price. Of medals nothing brings more at once: it says so.
void AskForMore(const PriceInfo& price, std::function<void()> onFinished = {});

class PromptForResourceController final : public IPopupController {
    COMPONENT(PromptForResourceController, IPopupController)

  public:
    using ResourceType = game::ResourceType;

    // The way to the shop, for whoever brings one; as long as nobody does there is no button for it.
    static inline std::function<void(ResourceType)> openShop;

    void Show(ResourceType shown, int expectedResourceValue, bool withoutNeed = false);
    void StepAside(bool aside);  // for another prompt, which leads back here

    void OnCreated() override;

  private:
    void Refresh();
    void ShowMissing();
    void ShowVideo();
    void Offer(ShopItemData what, std::function<void()> buy);
    void OfferGold();
    void OfferDiamonds();
    void OfferStamina();
    void OnGoToShopClick();

    ResourceType type{};
    bool isWish = false;
    int expected = 0, cost = 0;  // what was missing when it opened, and the whole price
    bool isAside = false;
    Ref<ImageView> picture;
    Ref<Label> titleText, missing, hint;
    Ref<ShopItemUi> offer, video;
    Ref<Button> submit, shop;
};

}  // namespace game
