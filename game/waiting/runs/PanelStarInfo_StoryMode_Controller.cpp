/*
 * Lights the first stars of a row and fades the whole row in; until Install has run, Show returns
 * an empty tween.
 */
#include "game/waiting/runs/PanelStarInfo_StoryMode_Controller.h"

#include "engine/motion/Looks.h"
#include "engine/ui/Group.h"

namespace game {

DESCRIBE(PanelStarInfo_StoryMode_Controller) { AUTHORED(starCanvasGroup, listStars); }

void PanelStarInfo_StoryMode_Controller::OnCreated() { starCanvasGroup->opacity = 0; }

void PanelStarInfo_StoryMode_Controller::Install(int stars) {
    isInstalled = true;
    for (const auto& star : listStars)
        if (stars-- > 0) star->opacity = 1;
}

Tween PanelStarInfo_StoryMode_Controller::Show() {
    return isInstalled ? FadeTo(*starCanvasGroup, 1, 0.2f) : Tween();
}

}  // namespace game
