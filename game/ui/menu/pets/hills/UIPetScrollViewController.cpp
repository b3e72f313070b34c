/*
 * Lays a flat list of pets out in rows of five and fades the rows near the edges. Show stores the
 * count and the fill; Refresh changes the count and uses the same fill again. The row list calls
 * FillRow with a row's index, which turns it into pet indices, and OnLateFrame sets each row's
 * opacity from where it lies in the window.
 */
#include "game/ui/menu/pets/hills/UIPetScrollViewController.h"

#include <algorithm>

#include "engine/base/Format.h"
#include "engine/ui/Box.h"
#include "engine/ui/Group.h"
#include "engine/ui/ImageView.h"
#include "engine/ui/RowList.h"
#include "game/ui/menu/pets/hills/UIPetScrollViewItemController.h"

namespace game {

DESCRIBE(UIPetScrollViewRowController) { AUTHORED(pets, hill, group); }
DESCRIBE(UIPetScrollViewController) { AUTHORED(rows, fewest, fading, fadingBelow); }

// ---- a row

void UIPetScrollViewRowController::Lie(size_t row) {
    // Four pictures take turns: row 0 has hill-1, row 3 has hill-4, row 4 has hill-1 again.
    if (hill) hill->Show(Format("meadow/hill-{0}", 1 + row % 4));
}

void UIPetScrollViewRowController::Fade(float opacity) const { group->opacity = opacity; }

// ---- all of them

static constexpr size_t places = UIPetScrollViewRowController::places;

// Rounded up, so 11 pets need (11 + 4) / 5 = 3 rows; with fewest at 4 there would be 4.
size_t UIPetScrollViewController::Rows() const { return std::max((count + places - 1) / places, fewest); }

void UIPetScrollViewController::Show(size_t newCount, Fill newFill) {
    count = newCount;
    fill = std::move(newFill);
    rows->Show(Rows(), [this](Object& row, size_t index) { FillRow(row, index); });
}

void UIPetScrollViewController::Refresh(size_t newCount) {
    count = newCount;
    rows->Refresh(Rows());
}

void UIPetScrollViewController::FillRow(Object& row, size_t index) {
    auto& controller = row.Get<UIPetScrollViewRowController>();
    controller.Lie(index);
    for (size_t place = 0; place < places; ++place) {
        const size_t pet = index * places + place;
        // Places past the last pet are cleared, since a row may have shown somebody there before.
        pet < count ? fill(*controller.pets[place], pet) : controller.pets[place]->ShowNobody();
    }
}

void UIPetScrollViewController::ScrollTo(size_t index) { rows->ScrollTo(index / places); }

UIPetScrollViewItemController* UIPetScrollViewController::Find(size_t index) const {
    // An index past the count has no pet, even where its row exists to fill the view.
    const Object* row = index < count ? rows->RowOf(index / places) : nullptr;
    return row ? row->Get<UIPetScrollViewRowController>().pets[index % places].Get() : nullptr;
}

// Rows that reach the upper edge go behind the horizon.
void UIPetScrollViewController::OnLateFrame() {
    const Rect window = GetObject().Get<Box>().Area();
    const Object& list = rows->GetObject();
    for (size_t i = 0; i < list.ChildCount(); ++i) {
        const Object& row = list.Child(i);
        const Rect area = row.Get<Box>().AreaIn(GetObject());
        // With fading at 75, a row whose top lies 30 below the upper edge gets 30 / 75 = 0.4.
        float seen = (window.max.y - area.max.y) / fading;
        // Below, a row stays whole until its lower edge leaves the window, and is gone once it is
        // fadingBelow further down. The fainter of the two counts.
        if (fadingBelow > 0) seen = std::min(seen, 1 + (area.min.y - window.min.y) / fadingBelow);
        row.Get<UIPetScrollViewRowController>().Fade(std::clamp(seen, 0.0f, 1.0f));
    }
}

}  // namespace game
