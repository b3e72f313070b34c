/*
 * Switches a button between usable and unusable looks, greying its pictures and recolouring its
 * labels.
 */
#include "game/ui/cards/UIButtonController.h"

#include "engine/ui/ImageView.h"
#include "engine/ui/Label.h"

namespace game {

DESCRIBE(UIButtonController) { AUTHORED(enableLook, disableLook); }

void UIButtonController::Show(bool enabled) {
    if (enableLook) enableLook->SetActive(enabled);
    if (disableLook) disableLook->SetActive(!enabled);
    GetObject().ForEachBelow<ImageView>([&](ImageView& image) { image.grey = enabled ? 0 : 1; });

    // Nothing to restore, or already disabled. Without this a second disabling would save the
    // disabled colour as the labels' own.
    if (enabled == ownColors.empty()) return;
    size_t index = 0;
    GetObject().ForEachBelow<Label>([&](Label& label) {
        if (enabled) {
            // Colours return by position, so the labels must still be in the same order.
            if (index < ownColors.size()) label.color = ownColors[index++];
        } else {
            ownColors.push_back(label.color);
            label.color = {0.8f, 0.74f, 0.96f, 1};
        }
    });
    if (enabled) ownColors.clear();
}

}  // namespace game
