/*
 * Shows one page at a time and glides or drags between neighbours. The anchors of the content put
 * the chosen page in the view, and the offset holds the way still to go, so gliding means bringing
 * the offset to zero. GoToPage changes both together, OnFrame shrinks the offset, and then Arrange
 * and ShowThoseInSight follow from page, offset and old.
 */
#include "engine/ui/PageView.h"

#include "engine/scene/World.h"
#include "engine/ui/Box.h"

namespace engine {

DESCRIBE(PageView) { AUTHORED(pace, hidesOthers); }

int PageView::PageCount() const { return static_cast<int>(content->GetObject().ChildCount()); }

float PageView::Width() const { return std::max(GetObject().Get<Box>().Size().x, 1.0f); }
float PageView::Ahead() const { return content->Offset().x / Width(); }
void PageView::SetAhead(float pages) { content->SetOffset({pages * Width(), 0}); }

float PageView::Passing() const {
    const auto to = static_cast<float>(page);
    if (old.page == none) return to - Ahead();
    // On a long way from page 0 to page 5, half a page ahead reads as 2.5, although the pages
    // between aren't passed.
    return Lerp(to, static_cast<float>(old.page), std::min(std::abs(Ahead()), 1.0f));
}

// The content hangs so that the present page fills the view, whatever size that has; its offset is what is
// left of the way.
void PageView::Arrange() {
    const int count = PageCount();
    const auto pages = static_cast<float>(std::max(count, 1)), before = static_cast<float>(page);
    // With 3 pages and page 1 chosen, the content reaches from -1 to 2 views, and its middle third
    // fills the view.
    content->SetAnchors({{-before, 0}, {pages - before, 1}});
    for (int i = 0; i < count; ++i) {
        const auto place = static_cast<float>(i == old.page ? old.lies : i);
        if (Box* box = content->GetObject().Child(static_cast<size_t>(i)).Find<Box>())
            box->SetAnchors({{place / pages, 0}, {(place + 1) / pages, 1}});
    }
}

void PageView::GoToPage(int to, bool glides) {
    to = std::clamp(to, 0, std::max(PageCount() - 1, 0));
    const int from = std::exchange(page, to);
    old = {};
    if (!glides) {
        SetAhead(0);
    } else if (to != from) {
        const int side = to > from ? 1 : -1;
        // From 0 to 5, page 0 is laid at place 4 for the time being. The offset then gains one
        // page to make up for the moved anchors, so the picture doesn't jump.
        if (to != from + side) old = {from, to - side};
        SetAhead(Ahead() + static_cast<float>(side));
    }
    isThere = false;
    Arrange();
}

void PageView::BeginDrag() {
    ScrollView::BeginDrag();
    // A finger needs the true neighbours beside the page, so a long way is finished at once.
    if (old.page != none) GoToPage(page, false);
}

void PageView::EndDrag() {
    held = false;
    constexpr float throws = 0.5f;  // pages a second
    const float at = static_cast<float>(page) - Ahead(), thrown = -speed.x / Width();
    Stop();
    // Pulled from page 1 to 1.2, a throw onwards gives 2, and a throw back or a slow release gives
    // 1. If the page stays the same, the offset is left for OnFrame to glide back.
    const float wanted = thrown > throws    ? std::floor(at) + 1
                         : thrown < -throws ? std::ceil(at) - 1
                                            : std::round(at);
    const int to = std::clamp(static_cast<int>(wanted), std::max(page - 1, 0),
                              std::min(page + 1, std::max(PageCount() - 1, 0)));
    if (to == page || (mayTurnTo && !mayTurnTo(to))) return;
    GoToPage(to);
    turned(to);
}

void PageView::OnFrame() {
    if (held) {
        ScrollView::OnFrame();
    } else if (const float ahead = Ahead(); ahead != 0) {
        // The cap at 1 keeps a long frame from overshooting. As the rest only shrinks by a part
        // each time, less than half a pixel is set to exactly 0, which the tests here rely on to
        // end the glide.
        const float left = ahead * (1 - std::min(pace * FrameTime::realFrame, 1.0f));
        SetAhead(std::abs(left) * Width() < 0.5f ? 0 : left);
        moved();
    }
    constexpr float nearlyThere = 0.03f;
    isThere = !held && std::abs(Ahead()) < nearlyThere;
    if (Ahead() == 0) old = {};
    Arrange();
    ShowThoseInSight();
}

void PageView::ShowThoseInSight() {
    const float at = static_cast<float>(page) - Ahead();
    for (int i = 0; i < PageCount(); ++i) {
        const int lies = i == old.page ? old.lies : i;
        // The page whose place the old one has borrowed would overlap it.
        const bool isCovered = i != old.page && i == old.lies;
        const bool isSeen = std::abs(static_cast<float>(lies) - at) < 0.99f && !isCovered;
        if (isSeen || hidesOthers) content->GetObject().Child(static_cast<size_t>(i)).SetActive(isSeen);
    }
}

void PageView::OnReturned() {
    ScrollView::OnReturned();
    turned.EndLife();
    GoToPage(0, false);
}

}  // namespace engine
