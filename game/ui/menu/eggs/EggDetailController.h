#pragma once
// Stands above a nest and tells of the egg in it: what it is, how long it still takes, and what can be done.
// What the player chooses is done by EggSlots.

#include <functional>

#include "game/shell/popups/IPopupController.h"

namespace engine {
class Box;
class ImageView;
class Label;
}  // namespace engine

namespace game {

class ButtonInstantHatchController;
class ClockController;
class ShopBuyButton;
struct EggSlotData;

class EggDetailController final : public IPopupController {
    COMPONENT(EggDetailController, IPopupController)

  public:
    enum class Choice { Hatch, InstantHatch, Open, OpenNow, Remove };
    std::function<void(Choice)> onChosen;  // set for one showing

    void Init(const EggSlotData& egg, const Box& nest);

    void OnCreated() override;
    void OnReturned() override;

  private:
    void PointAt(const Box& nest);
    void Refresh();
    void ShowHint(bool isFull);
    int SecondsLeft() const;
    void ShowPrice();
    Routine CountDown();
    void Choose(Choice choice);

    const EggSlotData* data = nullptr;  // in the save
    Ref<ImageView> imgEgg;
    Ref<Label> txtName, txtDescription, textTime, textHint;
    Ref<ClockController> clock;
    Ref<Object> eggPointer, time;
    Ref<Button> buttonHatch, buttonOpen, buttonRemove;
    Ref<ShopBuyButton> buttonOpenNow;
    Ref<ButtonInstantHatchController> buttonInstantHatch;
};

}  // namespace game
