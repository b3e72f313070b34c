/*
 * Turns touches into a value, and the value into anchors for the handle and the fill. Press and
 * drag both reach Change through Follow and Set, and only a value that differs is stored, drawn
 * and, unless set silently, told.
 */
#include "engine/ui/Slider.h"

#include "engine/ui/Box.h"

namespace engine {

DESCRIBE(Slider) { AUTHORED(lowest, highest, whole, value, handle, fill); }

void Slider::Follow(const Touch& touch) {
    if (!IsUsable()) return;
    const Rect area = GetObject().Get<Box>().Area();
    const float along = (GetObject().Place().Inverse() * touch.place).x;
    // Between 0 and 10, a finger a quarter of the way along asks for 2.5.
    if (area.Size().x > 0) Set(Lerp(lowest, highest, Clamp01((along - area.min.x) / area.Size().x)));
}

void Slider::Change(float to, bool tell) {
    to = std::clamp(to, lowest, std::max(lowest, highest));
    if (whole) to = std::round(to);
    // Dragging within one whole step ends here.
    if (value == to) return;
    value = to;
    Show();
    if (tell) changed(value);
}

void Slider::Show() {
    const float fraction = Fraction();
    const auto hang = [&](const Ref<Object>& part, float from) {
        Box* box = part ? part->Find<Box>() : nullptr;
        if (!box) return;
        Anchors anchors = box->GetAnchors();
        anchors.min.x = from, anchors.max.x = fraction;
        box->SetAnchors(anchors);
    };
    hang(handle, fraction);
    hang(fill, 0);
    if (fill) fill->SetActive(fraction > 0);  // its ends are drawn however short it is
}

}  // namespace engine
