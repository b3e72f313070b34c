/*
 * Shows a long list with only the rows that are in sight, taken from a pool and given back when
 * they leave. Show, Refresh and ScrollTo merely note what is wanted; OnLateFrame settles the
 * layout and the scrolling, works out the lines in sight and lets ShowOnly exchange the rows. The
 * existing rows are one unbroken run, rows[i] showing index first + i, and what finds, places or
 * fills a row counts on that.
 */
#include "engine/ui/RowList.h"

#include "engine/base/Log.h"
#include "engine/motion/Tween.h"
#include "engine/scene/Pool.h"
#include "engine/scene/World.h"
#include "engine/ui/Interface.h"
#include "engine/ui/ScrollView.h"

namespace engine {

DESCRIBE(RowList) { AUTHORED(row, spacing, margin, columns); }

void RowList::Show(size_t newCount, Fill newFill, float delay) {
    fill = std::make_shared<const Fill>(std::move(newFill));
    Refresh(newCount);
    wanted = 0;
    coming = {std::max(delay, 0.0f)};
}

void RowList::Refresh(size_t newCount) {
    count = newCount;
    isStale = true;
    Changed();
}

// Carried out in OnLateFrame, once the length of the list is known; a later call before then
// replaces this one.
void RowList::ScrollTo(size_t index) { wanted = index; }

Object* RowList::RowOf(size_t index) const {
    // Null for a row that is out of sight or has not come yet.
    return index >= first && index < first + rows.size() ? rows[index - first].Get() : nullptr;
}

void RowList::OnReturned() {
    rows.clear();  // they have gone back to their pool
    fill = {};
    count = 0;
    wanted = {};
    coming = {};
}

// ---- where they stand

ScrollView& RowList::View() const { return *GetObject().FindAbove<ScrollView>(); }
Axis RowList::Main() const { return View().up ? Axis::Up : Axis::Across; }
// Measured on the original, so it is known before any row exists; all lines count as equally long.
float RowList::Pitch() const { return Part(row->Original().Get<Box>().Extra(), Main()) + spacing; }

Needs RowList::AsksFor(Axis axis) const {
    if (axis != Main()) return LayoutSource::AsksFor(axis);
    // The last line has no spacing after it: 10 lines with a pitch of 50, spacing 10 and margin 20
    // ask for 500 - 10 + 40 = 530. Lines that don't exist as rows count too, so that the view can
    // scroll to them.
    const float length = count ? static_cast<float>(Lines()) * Pitch() - spacing + margin * 2 : 0;
    return {length, length, noWish};
}

void RowList::Arrange(Axis axis) {
    const float whole = Part(GetBox().Size(), axis);
    for (size_t i = 0; i < rows.size(); ++i) {
        if (!rows[i]) continue;
        Box& box = rows[i]->Get<Box>();
        const float line = static_cast<float>((first + i) / Columns());
        const float column = static_cast<float>((first + i) % Columns());
        if (axis == Main()) {
            const float length = Pitch() - spacing, along = margin + line * Pitch();
            box.Put(axis, axis == Axis::Up ? whole - along - length : along, length);
        } else {
            const float room = whole / static_cast<float>(Columns());
            const float anchored = Part(box.GetAnchors().max, axis) - Part(box.GetAnchors().min, axis);
            // The row's anchors and extra size apply to its column as if that were its parent:
            // stretched over a column of 100 with an extra of -10, it is 90 wide with 5 free on
            // either side.
            const float length = room * anchored + Part(box.Extra(), axis);
            box.Put(axis, room * column + (room - length) / 2, length);
        }
    }
}

// ---- which of them exist

void RowList::OnLateFrame() {
    if (!fill) return;
    // A count that has just changed must be in the size of the box first, or the end of the
    // scrolling would be that of the old list.
    Interface::LayOutNow(GetBox());
    const Axis axis = Main();
    ScrollView& view = View();
    const float room = Part(view.GetObject().Get<Box>().Size(), axis);
    const float end = std::max(Part(GetBox().Size(), axis) - room, 0.0f);
    if (wanted) {
        const float middle = margin +
                             (static_cast<float>(*std::exchange(wanted, {}) / Columns()) + 0.5f) * Pitch() -
                             spacing / 2;
        Vec2 place = view.Scrolled();
        Part(place, axis) = std::clamp(middle - room / 2, 0.0f, end);
        view.Scroll(place);
    } else if (Vec2 place = view.Scrolled(); isStale && Part(place, axis) > end) {
        Part(place, axis) = end;  // it has become shorter
        view.Scroll(place);
    }
    const float start = Part(view.Scrolled(), axis) - margin;
    const auto lineAt = [&](float place) {
        // Clamped before the cast, since a negative float has no valid value as size_t.
        return static_cast<size_t>(std::clamp(place / Pitch(), 0.0f, static_cast<float>(Lines())));
    };
    const size_t from = lineAt(start), inSight = lineAt(start + room) + 1 - from, come = LinesCome();
    ShowOnly(from * Columns(), std::min((from + std::min(inSight, come)) * Columns(), count));
    // Once the view has been filled, rows that scroll in later appear without delay or growing.
    if (come >= inSight) coming = {};
}

size_t RowList::LinesCome() {
    if (coming.delay <= 0) return Lines() + 1;
    const double now = World::Current().time.now;
    if (coming.since == 0) {
        coming.since = now;
        ShowOnly(0, 0);  // those that are there come anew
    }
    // The first line comes at once, the others one by one: with a delay of 0.1, 3 lines are there
    // after 0.25 seconds.
    return 1 + static_cast<size_t>((now - coming.since) / coming.delay);
}

// Those that leave go first, so that the others can be them.
void RowList::ShowOnly(size_t from, size_t to) {
    const auto isSeen = [&](size_t index) { return index >= from && index < to; };
    for (; !rows.empty() && !isSeen(first); rows.erase(rows.begin()), ++first)
        if (rows.front()) rows.front()->Return();
    for (; !rows.empty() && !isSeen(first + rows.size() - 1); rows.pop_back())
        if (rows.back()) rows.back()->Return();
    if (rows.empty()) first = from;
    // What is left of the old run needs no filling unless the list is stale. If 4 to 8 exist and 6
    // to 10 are wanted, 6 to 8 stay and only 9 and 10 are filled.
    const size_t known = first, knownEnd = first + rows.size();
    if (known == from && knownEnd == to && !isStale) return;

    const auto take = [this] {
        Object& taken = Pool::Named("rows").Take(row, {}, 0, &GetObject());
        if (coming.delay > 0) {
            taken.SetLocalScale(0.4f);
            ScaleTo(taken, 1, 0.25f).Ease(Ease::OutBack);
        }
        return &taken;
    };
    for (; first > from; --first) {
        rows.insert(rows.begin(), take());
        rows.front()->SetSiblingIndex(0);
    }
    while (first + rows.size() < to) rows.push_back(take());
    // Cleared before the filling, so that a Refresh called by a fill still counts for the next
    // frame.
    const bool all = std::exchange(isStale, false);
    // Holding it here keeps the function alive if a fill calls Show and so replaces it while it
    // runs.
    const std::shared_ptr<const Fill> now = fill;
    for (size_t i = from; i < to; ++i)
        if (all || i < known || i >= knownEnd) Guarded("filling a row", [&] { (*now)(*rows[i - from], i); });
    Changed();
}

}  // namespace engine
