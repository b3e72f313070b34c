#pragma once
// A chest among what a run brought home: one that a video opens, or the gift box that is filled by beaten
// foes, with its bar. It can hardly wait, shakes and bursts.

#include <string>

#include "engine/base/Event.h"
#include "engine/scene/Component.h"
#include "game/Game.h"

namespace engine {
class Animator;
class Label;
class Slider;
}  // namespace engine

namespace game {

class PanelGiftBox_TimeLeft_Controller;

class AdditionalChestCollectedController final : public Component {
    COMPONENT(AdditionalChestCollectedController, Component)

  public:
    Event<> onClick;

    void ForceStateProgress(float progress, const std::string& title);  // only then it has a bar
    void CountDown(int seconds);                                        // until it can be filled again
    Routine SetProgress(float progress);
    Routine AnimOpen();  // ends when its rewards may come out of the light

    void OnCreated() override;

  private:
    void OnRattle();

    Ref<Animator> mainAnimator;
    Ref<Label> txtTitle;
    Ref<PanelGiftBox_TimeLeft_Controller> timeLeft;  // in place of the title
    Ref<Slider> mainSlider;
    Ref<Object> overlay;  // the sign of a video
};

}  // namespace game
