/*
 * Lays out the rewards of a pack on fixed places, sums its VIP points into one label and seats
 * guests where places stay empty. Show sorts the rewards and calls Lay for each that gets a place;
 * those beyond the number of places are not drawn. SetSold greys the things and must come after
 * Show, since it hides signs that Show turns on.
 */
#include "game/ui/menu/offers/PicnicBlanket.h"

#include <cmath>

#include "engine/base/Format.h"
#include "engine/base/Texts.h"
#include "engine/ui/Box.h"
#include "engine/ui/Group.h"
#include "engine/ui/ImageView.h"
#include "engine/ui/Label.h"
#include "game/catalogue/rewards/CountOf.h"
#include "game/catalogue/rewards/NameOfReward.h"
#include "game/player/services/Product.h"
#include "game/ui/cards/rewards/RewardCellController.h"

namespace game {

DESCRIBE(PicnicBlanket) { AUTHORED(places, guests, sale, sold, txtSale, vipPoints, things); }

// What there is much of lies there in a heap.
static const char* HeapOf(ItemID item) {
    if (item == ItemID::diamond) return "pond/gems";
    if (item == ItemID::gold) return "picnic/coins";
    return IsShipShardChest(item) ? "picnic/hearts" : nullptr;
}

static void Lay(Object& place, const WSRewardData& reward) {
    auto& cell = place.FindDescendant("cell")->Get<RewardCellController>();
    cell.SetData(reward, false, true);
    cell.DisableFrame();
    const char* const heap = reward.item ? HeapOf(reward.item->infoId) : nullptr;
    // Comes after SetData, so that the heap has the last word on the icon.
    if (heap) cell.GetIcon()->Show(heap);
    // A single thing is smaller, and stands on the ground as well.
    cell.GetIcon()->GetObject().Get<Box>().SetAnchors(heap ? Anchors{{0, 0}, {1, 1}}
                                                           : Anchors{{0.15f, 0.05f}, {0.85f, 0.75f}});
    const int count = CountOf(reward);
    Object& tag = *place.FindDescendant("tag");
    tag.SetActive(count > 1);
    // A place may lack a name plate. Where there is one, a reward with count 1 is named, while a
    // larger count empties the name and shows "one" instead of the plate.
    if (Object* plate = place.FindChild("name")) {  // one thing alone is told by its name
        const std::string name = count > 1 ? "" : NameOfReward(reward);
        plate->SetActive(!name.empty());
        place.FindChild("one")->SetActive(name.empty());
        plate->FindBelow<Label>()->SetText(name);
    }
    tag.FindBelow<Label>()->SetText(Format("{0:N0}", count));
}

void PicnicBlanket::Show(const std::vector<WSRewardData>& rewards, int salePercent, size_t pair) {
    std::vector<const WSRewardData*> laid;
    int vip = 0;
    for (const WSRewardData& reward : rewards)
        if (reward.item && reward.item->infoId == ItemID::vipPoint)
            vip += reward.item->quantity;
        else
            laid.push_back(&reward);
    for (size_t i = 0; i < places.size(); ++i) {
        places[i]->SetActive(i < laid.size());
        if (i < laid.size()) Lay(*places[i], *laid[i]);
    }

    static constexpr const char* visitors[] = {"pets/cappyleaf", "pets/pandabud",   "pets/pearlotter",
                                               "pets/sunchick",  "pets/koaleaf",    "pets/snowbun",
                                               "pets/redpandy",  "pets/pingpenguin"};
    // Guests own the last places. With 7 places and 2 guests there are 5 seats: 5 things leave
    // room for both guests, 6 only for the second, 7 for none. There must not be more guests than
    // places, or the unsigned subtraction wraps.
    const size_t seats = places.size() - guests.size();  // the others are theirs where nothing lies there
    for (size_t i = 0; i < guests.size(); ++i) {
        guests[i]->GetObject().Parent()->SetActive(laid.size() <= seats + i);
        // With two guests, blanket 0 gets entries 0 and 1, blanket 3 gets 6 and 7, and blanket 4
        // starts over.
        guests[i]->Show(visitors[(2 * pair + i) % std::size(visitors)]);
    }

    sale->SetActive(salePercent > 0);
    txtSale->SetText(Format("-{0}%", salePercent));
    vipPoints->GetObject().Parent()->SetActive(vip > 0);
    vipPoints->SetText(Texts::Fill("Season/VipPoints", vip));
}

void PicnicBlanket::SetSold(bool isSold) {
    things->grey = isSold ? 1.0f : 0.0f;
    things->opacity = isSold ? 0.6f : 1.0f;
    sold->SetActive(isSold);
    // Nothing is restored here for an unsold pack; Show has already set both signs.
    if (!isSold) return;
    sale->SetActive(false);
    vipPoints->GetObject().Parent()->SetActive(false);
}

}  // namespace game
