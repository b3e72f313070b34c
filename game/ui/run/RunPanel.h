#pragma once
// A part of the interface of a run. It waits beyond the edge of the screen until it is shown, and it grows
// pale while the ship, a pet or a foe is below it. RunPanels says when each of them is there.

#include "engine/motion/Tween.h"
#include "engine/ui/Group.h"
#include "game/Game.h"

namespace game {

class RunPanel : public Component {
    COMPONENT(RunPanel, Component)
  public:
    // Nothing happens while it is switched off.
    void Show(bool setNow = false) { Bring(true, setNow); }
    void Hide(bool setNow = false) { Bring(false, setNow); }
    void SetDisableForever();  // for the rest of the run
    Event<bool> broughtIn;     // or sent away
    bool IsShown() const { return isShown && IsActive(); }
    bool IsDisabledForever() const { return disableForever; }

    void OnCreated() override;
    void OnFrame() override;

  protected:
    virtual bool CanBeShown() const { return true; }
    virtual void OnShown(bool) {}
    void MoveTo(Vec2 newPlace);  // where it is while it is shown

  private:
    void Bring(bool in, bool setNow);
    void Place();
    bool IsSomebodyBelow() const;

    Ref<Group> group;
    Vec2 away;  // from its place to where it waits, in design pixels
    bool growsPale = true;
    float palest = 0.35f;  // so much of it is lost while somebody is below

    Vec2 place;
    float there = 0;  // 1: in its place, 0: away
    float paleness = 0;
    bool isShown = false, disableForever = false;
    Tween coming;
};

}  // namespace game
