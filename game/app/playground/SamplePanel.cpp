// Pages to try the furniture with: they lead to others, lie over each other, and open a panel.

#include "engine/scene/Template.h"
#include "engine/ui/Canvas.h"
#include "game/shell/panels/PanelNavigationController.h"
#include "game/shell/panels/UIBasePanelAnimatorController.h"

namespace game {

// Moves between pages in three ways: pushing and popping on the navigation controller above,
// presenting a page over this one, and opening a panel on the canvas. New pages are made from
// templates under this page's own object.
class SamplePanelController final : public PanelController {
    COMPONENT(SamplePanelController, PanelController)

  public:
    void OnButtonNextClicked() { Navigation().pushPanelController(Create(next)); }
    void OnButtonBackClicked() { Navigation().PopPanelController(); }
    void OnButtonHomeClicked() { Navigation().PopToPanelController(Navigation().RootPanel()); }
    void OnButtonDetailClicked() { PresentPanel(Create(detail)); }
    // The panel that presented this one does the dismissing, and this object is destroyed only in
    // the callback it is given. Without a presenting panel nothing happens.
    void OnButtonDismissClicked() {
        if (PanelController* below = PresentingPanel())
            below->DismissPanel(true, [this] { GetObject().Destroy(); });
    }
    void OnButtonOpenClicked() {
        // The canvas becomes the parent, so the panel isn't a child of this page.
        Object& screen = GetObject().FindAbove<Canvas>()->GetObject();
        panel->Create(&screen).Get<UIBasePanelAnimatorController>().OnNeedShowPanel();
    }

  private:
    PanelNavigationController& Navigation() { return *GetObject().FindAbove<PanelNavigationController>(); }
    PanelController& Create(const TemplateRef& page) {
        return page->Create(&GetObject()).Get<PanelController>();
    }

    TemplateRef next, detail, panel;
};
DESCRIBE(SamplePanelController) {
    AUTHORED(next, detail, panel);
    OPERATIONS(OnButtonNextClicked, OnButtonBackClicked, OnButtonHomeClicked, OnButtonDetailClicked,
               OnButtonDismissClicked, OnButtonOpenClicked);
}

}  // namespace game
