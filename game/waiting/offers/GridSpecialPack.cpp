/*
 * Puts the first two packs of a list into two fixed rows, switches off a row that has no pack, and
 * ignores packs after the second.
 */
#include "game/waiting/offers/GridSpecialPack.h"

namespace game {

DESCRIBE(GridSpecialPack) { AUTHORED(first, second); }

void GridSpecialPack::Load(
    const std::vector<std::pair<SpecialOfferRow::Offer, WSSpecialOfferPackItem>>& packs) {
    SpecialOfferRow* const rows[] = {first.Get(), second.Get()};
    for (size_t i = 0; i < std::size(rows); ++i) {
        rows[i]->GetObject().SetActive(i < packs.size());
        if (i < packs.size()) rows[i]->SetData(packs[i].first, packs[i].second);
    }
}

}  // namespace game
