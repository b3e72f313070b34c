#pragma once
// The boss's health at the top of the run: red for what it has, yellow for what it has just lost, and an
// alarm when it is nearly done. The boss that fights fills it; runs in which no boss can come switch it off.

#include "engine/motion/Tween.h"
#include "engine/ui/Group.h"
#include "engine/ui/ImageView.h"
#include "engine/ui/Label.h"
#include "engine/ui/Slider.h"
#include "game/Game.h"
#include "game/catalogue/Element.h"

namespace game {

class BossHealthBarController : public Component {
    COMPONENT(BossHealthBarController, Component)
  public:
    void ResetData();          // for the next boss
    void Install(float hp);    // unless a boss is shown already
    void SetDisableForever();  // for this run
    void ShowWho(const std::string& name, Element element);
    void Show(bool setNow) { Fade(1, setNow); }
    void Hide(bool setNow) { Fade(0, setNow); }

    void SetCurrentHp(float hp, bool setNow);
    void MinusHp(float hp);
    float GetCurrentHp() const { return currentHp; }

    void OnCreated() override;  // the run finds it by itself
    void OnFrame() override;

  private:
    bool IsInUse() const { return IsActive() && isInstalled; }
    void Fade(float alpha, bool setNow);
    void SetProgress(float percent, bool setNow);
    void Fill(float percent);
    void CheckAlert();

    Ref<Group> myCanvasGroup;
    Ref<Object> aura;  // the alarm
    Ref<Slider> sliderRed, sliderYellow;
    Ref<Label> bossName;
    Ref<ImageView> emblem;
    float chipSpeed = 2;  // seconds in which the yellow bar finds its full pace

    float maxHp = 0, currentHp = 0;
    float fillB = 1;  // where the yellow bar goes
    float lerpTimer = 0;
    bool isInstalled = false, disableForever = false;
    Tween fade, redTween;
};

}  // namespace game
