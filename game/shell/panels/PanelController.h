#pragma once
// The base of every full-screen page of the menus: shop, home, season pass, and the tab bar that holds them.
// Whoever brings a page into view or covers it runs its four steps; a page passes them on to the pages in it.
// A page can lay another over itself, and can hide itself; both may fade.
//
//     void SeasonPassPanel::PanelWillAppear() {
//         PanelController::PanelWillAppear();
//         ShowMissions();
//     }

#include <functional>
#include <vector>

#include "engine/base/Event.h"
#include "engine/motion/Tween.h"
#include "engine/scene/Component.h"
#include "game/Game.h"

namespace engine {
class Box;
class Group;
}  // namespace engine

namespace game {

class PanelController : public Component {
    COMPONENT(PanelController, Component)

  public:
    using Finished = std::function<void()>;

    Event<> onPanelWillAppear, onPanelDidAppear, onPanelWillDissappear, onPanelDidDissappear;

    virtual void PanelWillAppear();
    virtual void PanelDidAppear();
    virtual void PanelWillDisappear();
    virtual void PanelDidDisappear();
    bool IsVisible() const { return isVisible; }

    // Lays a page over this one; it takes the place of another that lies there.
    void PresentPanel(PanelController& panel, bool animated = true, Finished onFinished = {});
    void DismissPanel(bool animated = true, Finished onFinished = {});
    PanelController* PresentedPanel() const { return presentedPanel.Get(); }
    PanelController* PresentingPanel() const { return presentingPanel.Get(); }

    // Lays this page over an area, and takes it away again.
    void ShowOnPanel(Object& area, bool animated = true, Finished onFinished = {});
    void Hide(bool animated = true, Finished onFinished = {});

    void OnReturned() override;

  protected:
    // Of several pages that it holds, the one that is shown: it hears what this one does.
    virtual PanelController* HeldPage() { return nullptr; }

  private:
    friend class PanelNavigationController;
    void Tell(void (PanelController::*step)(), Event<>& heard);
    void ComeInto(Object& area, bool animated, Finished onFinished);
    void Cover(Object& area);  // as large as it, above all else in it
    // One that still runs is over first, with all that was to follow it.
    void Fade(float from, float to, Finished then, float seconds = fadeTime);
    void FinishFade();
    Group& GetGroup() const;

    static constexpr float fadeTime = 0.5f, faint = 0.1f;  // seconds; the opacity with which a page begins

    std::vector<Ref<PanelController>> childPanelControllers;
    Ref<PanelController> presentedPanel, presentingPanel;
    Tween fade;
    bool isVisible = false;
};

}  // namespace game
