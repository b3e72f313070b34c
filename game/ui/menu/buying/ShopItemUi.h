#pragma once
// A row of any shop: one thing for one price. It sees to the payment, whatever kind it is, and tells the
// screen that it belongs to, which then gives what was bought.
//
//     row.Load({.itemId = ItemID::gold, .quantity = 2000, .priceInfo = {.price = 20, .currency = diamond}});
//     row.onBuySuccess.Set(this, [pack](const ShopItemData& sold) {
//         Resources::Exchange(pack, sold.quantity);
//     });
//
// Diamonds, gold and medals are taken by whatever gives the thing, in one with it: the row only asks whether
// there are enough.

#include <functional>
#include <optional>
#include <string>

#include "engine/base/Event.h"
#include "engine/scene/Component.h"
#include "game/catalogue/PriceInfo.h"

namespace engine {
class ImageView;
class Label;
struct Picture;
}  // namespace engine

namespace game {

class ShopBuyButton;

struct ShopItemData {
    ItemID itemId = ItemID::none;
    int quantity = 0;
    PriceInfo priceInfo{};
    std::optional<PriceInfo> oldPriceInfo{};
    const Picture* overrideIcon = nullptr;  // in place of the row's own
    std::string prompt{};          // which one sells it, for those who count; empty for a shop's own shelf
    std::function<bool()> isOn{};  // null: always. What has ended isn't sold, whatever page still shows it
    std::function<void()> give{};  // what a video has paid for, also when the page has gone meanwhile
};

class ShopItemUi : public Component {
    COMPONENT(ShopItemUi, Component)

  public:
    Event<const ShopItemData&> onBuySuccess;
    Event<const ShopItemData&, const std::string&> onBuyFailed;  // and why
    bool showPopupBuyIfNotEnough = true;                         // says where to get more

    virtual void Load(ShopItemData data);
    virtual void OnClickBuy(const PriceInfo& price);

    void OnCreated() override;
    void OnReturned() override;

  protected:
    virtual void HandleBuySucess(const ShopItemData& data);
    virtual void HandleBuyFailed(const ShopItemData& data, const std::string& message);
    std::string WithPrefix(int quantity) const;

    Ref<Label> quantityText;

  private:
    ShopItemData shopItemData;
    Ref<ShopBuyButton> shopBuyButton;
    Ref<ImageView> icon;
    std::string prefixQuantity;
};

}  // namespace game
