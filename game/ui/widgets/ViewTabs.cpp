/*
 * Follows the toggles below it: one that goes on makes its name the present one, shows the view of
 * that name and hides the others.
 */
#include "game/ui/widgets/ViewTabs.h"

#include "engine/ui/Button.h"

namespace game {

DESCRIBE(ViewTabs) { AUTHORED(views); }

// The first one is shown until another is chosen.
void ViewTabs::OnCreated() {
    GetObject().ForEachBelow<Toggle>([this](Toggle& tab) {
        tab.changed.Add(this, [this, &tab](bool isOn) {
            if (isOn) Turn(tab.GetObject().name);
        });
        // The listener must be there already: through it Turn fills present, which keeps later
        // tabs from being chosen.
        if (present.empty()) tab.Set(true);
    });
}

void ViewTabs::Show(std::string_view tab) {
    if (Object* found = Tab(tab)) found->Get<Toggle>().Set(true);
}

void ViewTabs::Turn(const std::string& to) {
    present = to;
    for (size_t i = 0; views && i < views->ChildCount(); ++i)
        views->Child(i).SetActive(views->Child(i).name == to);
    changed(present);
}

}  // namespace game
