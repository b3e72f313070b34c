#pragma once
// What is on offer just now, listed below the question whether the run goes on once there was time to think
// about that. Each pack is sold right there, for a video or with money, and the player has it at once.

#include <memory>
#include <vector>

#include "engine/scene/Component.h"
#include "game/player/progress/shop/offers/StoreOffers.h"

namespace engine {
class RowList;
}

namespace game {

class ReviveOffersController final : public Component {
    COMPONENT(ReviveOffersController, Component)

  public:
    void CheckToShowSpecialPack();

  private:
    struct Sold {
        std::shared_ptr<WSSpecialOfferPack> offer;
        WSSpecialOfferPackItem pack;
    };
    void List();

    Ref<RowList> rows;
    std::vector<Sold> packs;
};

}  // namespace game
