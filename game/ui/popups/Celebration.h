#pragma once
// The base of what celebrates things that the player has got. A tap anywhere hurries it; its button closes
// it, and nothing else does. Then all that is in it flies home, and what lies below can't be touched for
// another half second: whoever taps on and on buys nothing by mistake. Until then pills show the old balance.

#include "engine/base/Hold.h"
#include "game/shell/popups/IPopupController.h"
#include "game/ui/popups/FlyHome.h"

namespace engine {
class Animator;
class Button;
}  // namespace engine

namespace game {

class Celebration : public IPopupController {
    COMPONENT(Celebration, IPopupController)

  public:
    void OnCreated() override;
    void OnEnabled() override;
    void OnReturned() override;
    bool IsCelebrating() const override { return !IsClosing(); }

  protected:
    void KeepBack(const FlyingGoods& goods);  // until the celebration ends
    void Finish();                            // what its button does

    virtual bool IsUnderWay() const;
    virtual void Hurry();
    // The next moment of a story that is told step by step; it comes at once when the player is in a hurry.
    Routine Pause(float seconds);
    bool IsHurried() const { return isHurried; }
    virtual std::vector<FlyingGoods> Goods() const { return {}; }  // where they are now
    void FadeAway() override;

    Ref<Animator> panelAnimator;  // plays "Show", and "Leave" once it is closed
    Ref<Button> submit;

  private:
    void OnBackKey() override { Finish(); }
    std::vector<Hold> unseen;
    double moment = 0;  // of that story, in real time
    bool isHurried = false;
};

}  // namespace game
