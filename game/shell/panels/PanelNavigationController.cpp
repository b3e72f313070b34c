/*
 * Keeps pages on a stack, the lowest first, and moves between them by running the steps of the
 * page that goes and the page that comes around one slide. Pushing and popping both begin by
 * finishing the slide that still runs, so its closing steps are done before the stack is read. The
 * steps that announce a move run at once; those that confirm it wait in a function that is called
 * when the slide ends, or straight away without animation. A shield lies over the pages while they
 * slide.
 */
#include "game/shell/panels/PanelNavigationController.h"

#include <algorithm>

#include "engine/base/Log.h"
#include "engine/motion/Looks.h"
#include "engine/ui/Box.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Group.h"

namespace game {

DESCRIBE(PanelNavigationController) { AUTHORED(initialPanel, autoDestroyPopedPanel, navigationTime); }

void PanelNavigationController::OnStarted() {
    Object& mask = Object::Create("TransparentMask", &GetObject());
    mask.SetActive(false);
    mask.Add<Box>().SetAnchors(Anchors::Fill());
    mask.Add<TouchShield>();
    transparentMask = &mask;
    if (!initialPanel)
        return LogWarning("The first page of \"" + GetObject().name +
                          "\" is missing: set initialPanel in its template");
    pushPanelController(*initialPanel, false);
}

void PanelNavigationController::Mask(bool held) {
    // Until OnStarted has made the shield there is nothing to switch.
    if (!transparentMask) return;
    transparentMask->SetActive(held);
    // A page that is pushed is laid above all else, so the shield has to go to the end again each
    // time.
    transparentMask->SetSiblingIndex(GetObject().ChildCount());
}

// ---- the stack

size_t PanelNavigationController::PlaceOf(const PanelController* panel) const {
    // For a page that is not in the stack this gives the size of the stack, which
    // PopToPanelController checks for.
    return static_cast<size_t>(std::ranges::find(panelControllers, panel, &Ref<PanelController>::Get) -
                               panelControllers.begin());
}

void PanelNavigationController::Remove(PanelController& panel) {
    std::erase(panelControllers, &panel);
    if (autoDestroyPopedPanel)
        panel.GetObject().Destroy();
    else
        panel.GetObject().SetActive(false);
}

void PanelNavigationController::pushPanelController(PanelController& panel, bool animated,
                                                    Finished callback) {
    moving.Finish();
    // Read only after Finish: a pop that was still sliding takes its page off the stack as it
    // ends.
    const Ref<PanelController> old = TopPanel();
    if (old == &panel) return;
    // A page lies in the stack once at most. With A, B, C in it, pushing A gives B, C, A, and C is
    // the one that goes.
    std::erase(panelControllers, &panel);
    panelControllers.push_back(&panel);
    // A page that was covered earlier has been faded to 0.
    panel.GetGroup().opacity = 1;
    panel.Cover(GetObject());
    willMoveToPanelController(*this, panel);
    panel.PanelWillAppear();
    if (old) old->PanelWillDisappear();
    const auto arrive = [this, &panel, old, callback] {
        panel.PanelDidAppear();
        if (old) {
            old->PanelDidDisappear();
            old->GetObject().SetActive(false);
        }
        if (callback) callback();
        didMoveToPanelController(*this, panel);
    };
    if (!animated) return arrive();
    if (old) old->Fade(1, 0, {}, navigationTime);
    Slide(panel, 1, 0, arrive);
}

void PanelNavigationController::PopPanelController(bool animated, Finished callback) {
    moving.Finish();
    if (panelControllers.empty()) return LogWarning("Can't PopPanelController, Top Panel is null");
    if (panelControllers.size() < 2) return LogWarning("Can't PopPanelController, This is the roor Panel");
    PanelController& top = *panelControllers.back();
    PanelController& next = *panelControllers[panelControllers.size() - 2];
    // The page was switched off when another had covered it, and has to be on before it hears that
    // it will appear.
    next.GetObject().SetActive(true);
    top.PanelWillDisappear();
    next.PanelWillAppear();
    willMoveToPanelController(*this, next);
    // The page that goes stays in the stack until the slide is over, so TopPanel still names it
    // meanwhile. It is removed before the callback, which finds the new top.
    const auto arrive = [this, &top, next = Ref(&next), callback] {
        top.PanelDidDisappear();
        next->PanelDidAppear();
        Remove(top);
        if (callback) callback();
        didMoveToPanelController(*this, *next);
    };
    if (!animated) {
        // Without a fade nothing else would bring back the opacity that the push took to 0.
        next.GetGroup().opacity = 1;
        return arrive();
    }
    next.Fade(faint, 1, {}, navigationTime);
    Slide(top, 0, 1.5f, arrive);
}

void PanelNavigationController::PopToPanelController(PanelController* panel, bool animated,
                                                     Finished callback) {
    moving.Finish();
    if (!panel) return LogWarning("Can't PopToPanelController,  destinatioPanel is null");
    const size_t place = PlaceOf(panel);
    if (place == panelControllers.size())
        return LogWarning("Can't PopToPanelController, I do not contain this panel");
    if (panel == TopPanel()) return;
    while (panelControllers.size() > place + 2) Remove(*panelControllers[place + 1]);
    // The loop has removed the pages in between without telling them any step. From A, B, C, D to
    // A it takes out B, then C; D and A are left, and one ordinary pop does the rest.
    PopPanelController(animated, std::move(callback));
}

// To and from places that are so many of its own widths to the right.
void PanelNavigationController::Slide(PanelController& panel, float from, float to, Finished then) {
    auto& box = panel.GetObject().Get<Box>();
    const float width = GetObject().Get<Box>().Size().x;
    box.SetOffset({from * width, 0});
    // The hold on the shield lives in the closing function, so the pages stay untouchable exactly
    // as long as this slide is pending.
    moving = SlideTo(box, {to * width, 0}, navigationTime)
                 .Ease(Ease::OutQuint)
                 .RealTime()
                 .Then(this, [&box, then = std::move(then), mask = masked.Take()]() mutable {
                     // Given up before what follows, so a callback finds the pages free to be
                     // touched.
                     mask = {};
                     // A popped page stands one and a half widths to the right by now. If it is
                     // kept for later, it must be back in its place.
                     box.SetOffset({});
                     then();
                 });
}

void PanelNavigationController::OnReturned() {
    PanelController::OnReturned();
    willMoveToPanelController.EndLife();
    didMoveToPanelController.EndLife();
}

}  // namespace game
