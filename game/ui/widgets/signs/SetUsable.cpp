/*
 * Sets a button's usable flag and its look together, so that the two agree.
 */
#include "game/ui/widgets/signs/SetUsable.h"

#include "engine/ui/Button.h"
#include "engine/ui/Group.h"
#include "engine/ui/ImageView.h"
#include "game/Game.h"
#include "game/ui/cards/UIButtonController.h"

namespace game {

void SetUsable(Button& button, bool usable) {
    button.usable = usable;
    const float grey = usable ? 0 : 0.8f;
    // Just one look is changed, the first that is found: a UIButtonController, then a Group, and
    // failing both the button's own image.
    if (auto* look = button.GetObject().Find<UIButtonController>())  // which has two looks of its own
        usable ? look->SetEnable() : look->SetDisable();
    else if (auto* group = button.GetObject().Find<Group>())
        group->grey = grey;
    else
        button.GetObject().Get<ImageView>().grey = grey;
}

}  // namespace game
