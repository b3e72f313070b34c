/*
 * Fills an explaining box from an InfoBox, hiding the parts whose text is empty, then places and
 * sizes it. It sets visibility both ways on each Init, since the popup is pooled and may have
 * shown other parts before.
 */
#include "game/shell/popups/PopupInfoController.h"

#include "engine/ui/Label.h"
#include "engine/ui/LayoutGroups.h"

namespace game {

static constexpr float usualWidth = 560;

DESCRIBE(PopupInfoController) {
    AUTHORED(area, line, youHave, textName, extraDescription, description, youHaveValue, note);
}

void PopupInfoController::Init(const InfoBox& box) {
    const auto show = [](Label& label, const std::string& text) {
        label.GetObject().SetActive(!text.empty());
        label.SetText(text);
    };
    show(*textName, box.name);
    show(*extraDescription, box.nameDescription);
    show(*description, box.description);
    show(*youHaveValue, box.youHaveValue);
    show(*note, box.note);
    line->SetActive(!box.nameDescription.empty());
    youHave->SetActive(!box.youHaveValue.empty());

    using Alignment = InfoBox::Alignment;
    const TextAlign align = box.alignment == Alignment::Left     ? TextAlign::Left
                            : box.alignment == Alignment::Center ? TextAlign::Centre
                                                                 : TextAlign::Right;
    for (const auto& label : {extraDescription, description, note}) label->align = align;

    auto& place = area->Get<Box>();
    const Padding& free = box.free;
    // The area shrinks by both edges and moves by half their difference: with 40 free on the left
    // and 10 on the right its offset is 15 across, so it stays centred in what remains.
    place.SetExtra({-free.Both(Axis::Across), -free.Both(Axis::Up)});
    place.SetOffset({(free.left - free.right) / 2, (free.bottom - free.top) / 2});
    auto& size = panel->Get<LayoutItem>();
    // A size of 0 or less means unsaid: the width is then 560 and the height is left to the
    // layout.
    size.preferred = {box.size.x > 0 ? box.size.x : usualWidth,
                      box.size.y > 0 ? box.size.y : LayoutItem::noWish};
    size.Changed();
}

}  // namespace game
