#pragma once
// How screens and popups that lie over a page open and close: their contents unfold from a line, what is
// behind them darkens, the back button pops out. Nothing can be touched meanwhile.
//
//     StartRoutine(CommonTweenFunction::Show({panelContents, imageBackground, buttonBack}));
//     co_await CommonTweenFunction::Hide({panelContents, imageBackground, buttonBack});
//     GetObject().SetActive(false);

#include <functional>

#include "engine/motion/Tween.h"
#include "engine/ui/Button.h"
#include "engine/ui/ImageView.h"
#include "game/Game.h"

namespace game {

// Any of them may be missing.
struct PanelParts {
    Ref<Object> panelContents;
    Ref<ImageView> imageBackground;
    Ref<Button> buttonBack;
};

namespace CommonTweenFunction {

inline constexpr float usualDarkness = 0.803f;

// Independent ones run in real time: for what opens while the game is paused.
Routine Show(PanelParts parts, std::function<void()> onFinished = {}, bool isIndependentUpdate = false,
             float backgroundAlpha = usualDarkness);
// The contents stay folded: whoever closed them switches them off, or shows them again.
// What is switched off meanwhile is not told: a screen that can be covered leaves in OnDisabled as well, like
// UIBasePanelAnimatorController.
Routine Hide(PanelParts parts, std::function<void()> onFinished = {}, bool isIndependentUpdate = false);
// The contents jump out instead of unfolding.
Routine ShowInZoom(PanelParts parts, std::function<void()> onFinished = {}, bool isIndependentUpdate = false,
                   float backgroundAlpha = usualDarkness);

// Swells a little too large, then sits.
Tween JumpOut(Object& contents, float largest = 1.15f);

}  // namespace CommonTweenFunction

}  // namespace game
