#pragma once
// Fires the ship's special skill. It holds the charges that the run has given, and after each one it has to
// fill up again. It stands where the player wants it, see the settings.

#include <array>

#include "engine/motion/Animator.h"
#include "engine/ui/Box.h"
#include "engine/ui/Button.h"
#include "engine/ui/ImageView.h"
#include "engine/ui/Label.h"
#include "game/ui/run/RunPanel.h"
#include "game/ui/run/skill/StackSkillHolder.h"

namespace game {

class ButtonSkillController : public RunPanel {
    COMPONENT(ButtonSkillController, RunPanel)
  public:
    void Install(int numSpecialSkillPotion);  // once in a run
    void StartRegenerateManaFirstTime();      // the fight begins
    void SetQuantityAgain(int charges);       // before the fight; ignored while it fills up
    void CollectSpecialSkillItem();           // one more charge
    void IncreaseStack();                     // a step towards one
    void RefreshButtonPosition();

    // As if a finger had done it. Nothing unless all allow it: the charge, the ship and the moment.
    void OnBtnSkillClicked();
    Event<> onButtonClicked;  // and fired
    bool CanBeTouched() const { return IsShown() && isReady; }
    int Charges() const { return totalQuantitySpecialSkillPotion; }

    void OnCreated() override;
    void OnFrame() override;

  protected:
    bool CanBeShown() const override { return isInstalled; }
    void OnShown(bool) override { CheckEnable(); }

  private:
    void SetQuantity(int charges);
    void Fill(float to);
    void Regenerate();
    void SetReady(bool ready);
    void CheckEnable();

    Ref<Button> myButton;
    Ref<Animator> animator;      // its clip "Ready" is the call to use it
    Ref<ImageView> imgProgress;  // the ring that fills up; empty while there is no charge
    Ref<Object> empty, charged;  // how it looks without a charge, and with one
    Ref<Object> badge;
    Ref<Label> txtQuantity;
    Ref<StackSkillHolder> stackSkillHolder;
    Ref<Box> bottomLeft, middleLeft, bottomRight, middleRight;  // where it may stand

    float timeDelay = 0;  // seconds to fill up
    float filled = 0;     // 0 to 1
    int totalQuantitySpecialSkillPotion = 0;
    bool isInstalled = false, isReady = false, isRegenerating = false, isCalling = false;
};

}  // namespace game
