/*
 * Turns the offset of a scroll view into a position among count things, one for each pitch, and
 * settles it on a whole one. Show only notes where to begin; OnLateFrame sizes the way and scrolls
 * there once the window has a size, then eases towards the goal or the nearest index.
 */
#include "game/ui/widgets/motion/Passing.h"

#include <cmath>

#include "engine/scene/World.h"
#include "engine/ui/Box.h"
#include "engine/ui/Interface.h"
#include "engine/ui/ScrollView.h"

namespace game {

DESCRIBE(Passing) { AUTHORED(scroll, way, pitch); }

void Passing::Show(int newCount, int at) {
    count = newCount;
    present = std::clamp(at, 0, std::max(count - 1, 0));
    goal.reset();
    // Neither value can match a real position or window, so the next frame that is laid out sizes
    // the way and raises moved.
    shown = -1;
    room = {};
}

void Passing::GoTo(int index) { goal = std::clamp(index, 0, std::max(count - 1, 0)); }

// Upwards the first is at the bottom.
float Passing::At() const {
    const Vec2 scrolled = scroll->Scrolled();
    // With five things and a pitch of 180, Longest is 720, so upwards a scroll of 540 is index 1.
    return (scroll->up ? Longest() - scrolled.y : scrolled.x) / pitch;
}

void Passing::Put(float at) const {
    const float along = at * pitch;
    scroll->Scroll(scroll->up ? Vec2{0, Longest() - along} : Vec2{along, 0});
}

void Passing::OnLateFrame() {
    if (count == 0) return;
    const Vec2 window = GetObject().Get<Box>().Size();
    if (window == Vec2()) return;  // not laid out yet
    if (window != room) {
        Interface::LayOutNow(*way);
        const Axis along = scroll->up ? Axis::Up : Axis::Across;
        // A window more than Longest leaves just Longest to scroll, from the first to the last.
        way->SetSize(along, (scroll->up ? window.y : window.x) + Longest());
        Interface::LayOutNow(*way);
        Put(static_cast<float>(present));
        room = window;
    }
    if (scroll->IsGliding()) {
        goal.reset();
    } else {
        const float at = At(), to = static_cast<float>(goal.value_or(static_cast<int>(std::lround(at))));
        const float left = to - at;
        // At 60 frames a second each frame covers about 0.15 of what is left; the cap at 1 keeps a
        // long frame from overshooting.
        if (std::abs(left) > 0.003f)
            Put(at + left * std::min(9 * FrameTime::realFrame, 1.0f));
        else if (left != 0)
            Put(to);
        // This near, rounding finds the same index without the goal.
        if (std::abs(left) < 0.05f) goal.reset();
    }
    const float at = std::clamp(At(), 0.0f, static_cast<float>(count - 1));
    if (at == shown) return;
    shown = at;
    moved(at);
    const int nearest = static_cast<int>(std::lround(at));
    // Chosen() is already the new index in handlers of chosen, but still the old one in those of
    // moved.
    if (std::exchange(present, nearest) != nearest) chosen(nearest);
}

}  // namespace game
