#pragma once
// Two packs of special offers side by side, beside something else that is sold.

#include <utility>
#include <vector>

#include "game/ui/menu/offers/SpecialOfferRow.h"

namespace game {

class GridSpecialPack final : public Component {
    COMPONENT(GridSpecialPack, Component)

  public:
    // The first two of them; with one, its neighbour's place is empty.
    void Load(const std::vector<std::pair<SpecialOfferRow::Offer, WSSpecialOfferPackItem>>& packs);

  private:
    Ref<SpecialOfferRow> first, second;
};

}  // namespace game
