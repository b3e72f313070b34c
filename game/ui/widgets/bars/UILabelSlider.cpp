/*
 * Translates between the slider's own value and the player's units, valuePerUnit to one: a total
 * of 70 at 10 per unit puts the slider at 7.
 */
#include "game/ui/widgets/bars/UILabelSlider.h"

#include "engine/base/Format.h"

namespace game {

DESCRIBE(UILabelSlider) { AUTHORED(slider, textValue, sign, off, valuePerUnit, pattern); }

void UILabelSlider::OnCreated() {
    slider->changed.Add(this, [this](float value) {
        ShowText(value * valuePerUnit);
        changed(value * valuePerUnit);
    });
    if (!sign) return;
    sign->tapped.Add(this, [this] {
        const float now = slider->Value();
        // From 7 it goes to the lowest and back to 7 with the next press. With nothing remembered
        // it goes to the highest.
        const float to = now > slider->lowest      ? slider->lowest
                         : before > slider->lowest ? before
                                                   : slider->highest;
        before = now;
        slider->Set(to);
    });
}

void UILabelSlider::Show(float total) {
    slider->SetSilently(total / valuePerUnit);
    ShowText(slider->Value() * valuePerUnit);
}

void UILabelSlider::ShowText(float total) {
    textValue->SetText(Format(pattern, total));
    if (off) off->SetActive(slider->Value() <= slider->lowest);
}

}  // namespace game
