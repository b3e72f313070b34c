#pragma once
// A page that holds a stack of pages: the next one slides in from the right over the last, and back out to
// the right. Nothing in it can be touched meanwhile. Its first page is authored, the others are given to it.
//
//     navigation->pushPanelController(detail->Create(&GetObject()).Get<PanelController>());

#include "engine/base/Hold.h"
#include "game/shell/panels/PanelController.h"

namespace game {

class PanelNavigationController final : public PanelController {
    COMPONENT(PanelNavigationController, PanelController)

  public:
    // With the page that is, or has become, the uppermost.
    Event<PanelNavigationController&, PanelController&> willMoveToPanelController, didMoveToPanelController;

    PanelController* TopPanel() const {
        return panelControllers.empty() ? nullptr : panelControllers.back().Get();
    }
    PanelController* RootPanel() const {
        return panelControllers.empty() ? nullptr : panelControllers.front().Get();
    }
    size_t Count() const { return panelControllers.size(); }

    // One that lies further down comes to the top.
    void pushPanelController(PanelController& panel, bool animated = true, Finished callback = {});
    void PopPanelController(bool animated = true, Finished callback = {});
    void PopToPanelController(PanelController* panel, bool animated = true, Finished callback = {});

    void OnStarted() override;
    void OnReturned() override;

  protected:
    PanelController* HeldPage() override { return TopPanel(); }

  private:
    size_t PlaceOf(const PanelController* panel) const;
    void Remove(PanelController& panel);
    void Slide(PanelController& panel, float from, float to, Finished then);

    std::vector<Ref<PanelController>> panelControllers;  // the lowest first
    Ref<PanelController> initialPanel;
    bool autoDestroyPopedPanel = true;  // otherwise a page that was popped is only switched off
    float navigationTime = 0.5f;
    Ref<Object> transparentMask;
    Holds masked{[this](bool held) { Mask(held); }};
    void Mask(bool held);
    Tween moving;
};

}  // namespace game
