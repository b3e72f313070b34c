#pragma once
// One pack of a special offer: what is in it, and what it costs. It sells the pack, for money or for a video;
// whoever shows it is told when the player has it. Its template is ui/menu/offers/row.

#include <functional>
#include <memory>
#include <string>

#include "engine/scene/Component.h"
#include "game/catalogue/PriceInfo.h"
#include "game/player/progress/shop/offers/StoreOffers.h"

namespace game {

class SpecialOfferRow final : public Component {
    COMPONENT(SpecialOfferRow, Component)

  public:
    using Offer = std::shared_ptr<WSSpecialOfferPack>;

    void SetData(const Offer& offer, const WSSpecialOfferPackItem& pack, std::function<void()> onBought = {});
    // Gifts cost a video; "none" for what the shop of the device doesn't sell.
    static PriceInfo PriceOf(const WSSpecialOfferPackItem& pack);
    // A gift whose video was watched: once, and shown to the player. Money has been unpacked by the shop.
    static void GiveForVideo(WSSpecialOfferPack& offer, const std::string& packageId);

  private:
    Ref<Object> cells;
};

}  // namespace game
