#pragma once
// One of the nests on the home screen: empty, or with an egg that waits, hatches or wants to be opened. Its
// template is ui/cards/egg-slot.

#include <functional>

#include "engine/scene/Component.h"
#include "game/player/progress/EggStoreData.h"

namespace engine {
class Animator;
class ImageView;
class Label;
}  // namespace engine

namespace game {

class EggController final : public Component {
    COMPONENT(EggController, Component)

  public:
    std::function<void(EggController&)> onFinishCountdown;
    std::function<void(EggController&)> onClick;          // an egg that is not ready
    std::function<void(const EggSlotData&)> onClickOpen;  // one that is

    void SetData(const EggSlotData& slot);
    void PointAt(bool on) { pointer->SetActive(on); }  // with a hand that taps
    const EggSlotData& Data() const { return data; }

    void OnCreated() override;
    void OnEnabled() override { Refresh(); }

  private:
    Symbol Look() const;
    void Refresh();
    void OnClick();
    Routine CountDown();

    Ref<Animator> anim;
    Ref<ImageView> imageEgg;
    Ref<Label> textState;
    Ref<Object> pointer;
    EggSlotData data;
};

}  // namespace game
