/*
 * Keeps a list that pairs a place with the pooled badge sitting on it. Set compares what is wanted
 * with the listed entry and, unless they agree, takes the old badge down through Hide and puts a
 * new one up through Show. Find serves both that comparison and the check at the start of Show,
 * which is what holds a place to one badge.
 */
#include "game/ui/menu/NoticeBadgeManager.h"

#include <algorithm>

#include "engine/scene/Pool.h"
#include "engine/ui/Box.h"

namespace game {

NoticeBadgeController* NoticeBadgeManager::Show(Object& place, NoticeBadgeType type, int number,
                                                BadgeSeat seat) {
    if (IsShowing(place)) return nullptr;
    Object& object =
        Pool::Named("NoticeBadge").Take(Template::Load("ui/cards/badge"), place.Position(), 0, &place);
    auto& box = object.Get<Box>();
    // A badge without a number is 32 wide even on a seat that is not small.
    const float side = seat.isRight ? 1 : 0, size = seat.isSmall || number < 1 ? 32 : 44;
    box.SetAnchors({{side, 1}, {side, 1}});
    box.SetOffset(seat.offset);
    box.SetExtra({size, size});
    auto& badge = object.Get<NoticeBadgeController>();
    badge.SetData(type, number);
    shown.push_back({&place, &badge, type, number});
    return &badge;
}

// With those whose place has gone meanwhile.
void NoticeBadgeManager::Hide(const Object& place) {
    std::erase_if(shown, [&place](const Shown& one) {
        if (one.place && one.place != &place) return false;
        // The badge may be gone before its entry; the entry is dropped all the same.
        if (one.badge) one.badge->GetObject().Return();
        return true;
    });
}

void NoticeBadgeManager::Set(Object& place, Notices notices, bool withNumber, BadgeSeat seat) {
    const auto type = notices.red > 0 ? NoticeBadgeType::Red : NoticeBadgeType::Green;
    // Red 2 and green 1 give a red badge with 3. Without numbers this is 0, so a rise from 2 to 5
    // leaves the badge alone.
    const int number = withNumber ? notices.Count() : 0;
    const Shown* const present = Find(place);
    if (present && notices.Count() > 0 && present->type == type && present->number == number) return;
    Hide(place);
    if (notices.Count() > 0) Show(place, type, number, seat);
}

const NoticeBadgeManager::Shown* NoticeBadgeManager::Find(const Object& place) const {
    const auto found =
        std::ranges::find_if(shown, [&](const Shown& one) { return one.place == &place && one.badge; });
    return found == shown.end() ? nullptr : &*found;
}

}  // namespace game
