/*
 * Puts a highlight into an object or takes it out, and slides its strip across in an endless loop.
 * The highlight is looked up by name among the children, so StartShow on one that runs starts its
 * sweep again instead of adding a second.
 */
#include "game/ui/widgets/motion/HighlighterController.h"

#include "engine/motion/Looks.h"
#include "engine/scene/Template.h"
#include "engine/ui/Box.h"
#include "engine/ui/Interface.h"

namespace game {

DESCRIBE(HighlighterController) { AUTHORED(strip); }

static constexpr const char* lightOn = "highlight";

void HighlighterController::StartSetVisible(Object& imageSource, bool isVisible) {
    isVisible ? StartShow(imageSource) : StartHide(imageSource);
}

void HighlighterController::StartShow(Object& imageSource) {
    if (Object* const running = imageSource.FindChild(lightOn))
        running->Get<HighlighterController>().StartMove();
    else if (imageSource.IsActive())
        Template::Load("ui/widgets/highlight")->Create(&imageSource);
}

void HighlighterController::StartHide(Object& imageSource) {
    if (Object* const running = imageSource.FindChild(lightOn)) running->Destroy();
}

void HighlighterController::StartMove() {
    auto& area = GetObject().Get<Box>();
    // Both widths are read next, so the layout has to be up to date.
    Interface::LayOutNow(area);
    // Half of both widths together: an area of 200 and a strip of 40 give a run from -120 to 120.
    const float beside = (area.Size().x + strip->Size().x) / 2;
    strip->SetOffset({-beside, 0});
    SlideTo(*strip, {beside, 0}, 1.5f).Ease(Ease::Smooth).Loop();
}

}  // namespace game
