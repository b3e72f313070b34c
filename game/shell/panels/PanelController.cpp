/*
 * Moves panels in and out over one another and tells them in four steps: will appear, did appear,
 * will disappear, did disappear. PresentPanel and ShowOnPanel come in through ComeInto;
 * DismissPanel takes away what lies on this page, and Hide takes away the page itself. Two panels
 * are linked both ways through presentedPanel and presentingPanel, and Tell passes a step on along
 * these links. Each panel has at most one fade, which is finished before a new one starts, so that
 * its closing steps are told in order.
 */
#include "game/shell/panels/PanelController.h"

#include "engine/motion/Looks.h"
#include "engine/ui/Box.h"
#include "engine/ui/Group.h"

namespace game {

DESCRIBE(PanelController) { AUTHORED(childPanelControllers); }

static void Call(const PanelController::Finished& finished) {
    if (finished) finished();
}

// ---- the four steps

void PanelController::Tell(void (PanelController::*step)(), Event<>& heard) {
    // What lies on top hears of a step first, then the children, the listeners and last the held
    // page. The list is read by index with its size taken anew, so a step may add children
    // meanwhile.
    if (PanelController* panel = presentedPanel.Get()) (panel->*step)();
    for (size_t i = 0; i < childPanelControllers.size(); ++i)
        if (PanelController* panel = childPanelControllers[i].Get()) (panel->*step)();
    heard();
    if (PanelController* panel = HeldPage()) (panel->*step)();
}

void PanelController::PanelWillAppear() { Tell(&PanelController::PanelWillAppear, onPanelWillAppear); }
void PanelController::PanelDidAppear() {
    // Set before anyone is told, so listeners already see the new state. It is true from here
    // until PanelWillDisappear, so not while the panel fades in or out.
    isVisible = true;
    Tell(&PanelController::PanelDidAppear, onPanelDidAppear);
}
void PanelController::PanelWillDisappear() {
    isVisible = false;
    Tell(&PanelController::PanelWillDisappear, onPanelWillDissappear);
}
void PanelController::PanelDidDisappear() { Tell(&PanelController::PanelDidDisappear, onPanelDidDissappear); }

// ---- coming

void PanelController::ComeInto(Object& area, bool animated, Finished onFinished) {
    // If the panel was still fading out, that ends now, with its last steps, before it is told
    // that it will appear.
    FinishFade();
    PanelWillAppear();
    Cover(area);
    if (animated)
        return Fade(faint, 1, [this, onFinished] {
            PanelDidAppear();
            Call(onFinished);
        });
    PanelDidAppear();
    GetGroup().opacity = 1;
    Call(onFinished);
}

void PanelController::PresentPanel(PanelController& panel, bool animated, Finished onFinished) {
    // A page carries one panel at a time; the old one goes at once, without a fade, before the
    // links point to the new one.
    if (presentedPanel) DismissPanel(false);
    panel.presentingPanel = this;
    presentedPanel = &panel;
    panel.ComeInto(GetObject(), animated, std::move(onFinished));
}

void PanelController::ShowOnPanel(Object& area, bool animated, Finished onFinished) {
    ComeInto(area, animated, std::move(onFinished));
}

void PanelController::Cover(Object& area) {
    Object& object = GetObject();
    object.SetParent(area, Object::Keep::Local);
    // Last among its siblings. The scale, anchors and offsets are set anew because the panel may
    // have been laid out for another area.
    object.SetSiblingIndex(area.ChildCount());
    object.SetLocalScale(1);
    auto& box = object.Get<Box>();
    box.SetAnchors(Anchors::Fill());
    box.SetOffset({});
    box.SetExtra({});
    object.SetActive(true);
}

// ---- going

void PanelController::DismissPanel(bool animated, Finished onFinished) {
    // If the panel was hiding itself, finishing that clears presentedPanel. The exchange then
    // finds nothing, and only onFinished is called, so the steps are not told twice.
    if (presentedPanel) presentedPanel->FinishFade();  // it may be on its way out by itself
    // It no longer counts as what lies on this page, whose own steps are not for it.
    const Ref<PanelController> leaving = std::exchange(presentedPanel, {});
    if (!leaving) return Call(onFinished);
    PanelWillAppear();
    leaving->PanelWillDisappear();
    leaving->presentingPanel = nullptr;
    if (!animated) {
        PanelDidAppear();
        leaving->PanelDidDisappear();
        return Call(onFinished);
    }
    leaving->GetGroup().usable = false;
    // The fade belongs to the leaving panel, so this page may be gone when it ends; hence the Ref
    // and the check.
    leaving->Fade(1, 0, [self = Ref(this), leaving, onFinished] {
        leaving->GetObject().SetActive(false);
        leaving->GetGroup().usable = true;
        leaving->PanelDidDisappear();
        if (self) self->PanelDidAppear();
        Call(onFinished);
    });
}

void PanelController::Hide(bool animated, Finished onFinished) {
    // A second Hide during the fade finishes the first one, finds the panel switched off and only
    // calls its own onFinished.
    FinishFade();
    if (!GetObject().IsSwitchedOn()) return Call(onFinished);
    PanelWillDisappear();
    const auto leave = [this, onFinished] {
        GetObject().SetActive(false);
        // Puts back what the fade has changed, so that the panel can be used and seen when it is
        // shown again.
        GetGroup().usable = true;
        GetGroup().opacity = 1;
        PanelDidDisappear();
        if (presentingPanel) presentingPanel->presentedPanel = nullptr;
        presentingPanel = nullptr;
        Call(onFinished);
    };
    if (!animated) return leave();
    GetGroup().usable = false;
    Fade(1, 0, leave);
}

// ---- fading

Group& PanelController::GetGroup() const {
    Group* group = GetObject().Find<Group>();
    return group ? *group : GetObject().Add<Group>();
}

// A tween, not a routine: it also ends when the page is covered and switched off meanwhile.
void PanelController::Fade(float from, float to, Finished then, float seconds) {
    // Comes before the opacity is set, as the end of the old fade may set it, too.
    FinishFade();
    GetGroup().opacity = from;
    fade = FadeTo(GetGroup(), to, seconds).Ease(Ease::OutQuint).RealTime().Then(this, std::move(then));
}

// The member is emptied first. What runs at the end of the fade may call this again, and then
// finds nothing left to finish.
void PanelController::FinishFade() { std::exchange(fade, {}).Finish(); }

void PanelController::OnReturned() {
    for (Event<>* event :
         {&onPanelWillAppear, &onPanelDidAppear, &onPanelWillDissappear, &onPanelDidDissappear})
        event->EndLife();
    // Without this the next use would pass its steps on to a panel from the last one.
    presentedPanel = presentingPanel = nullptr;
    isVisible = false;
}

}  // namespace game
