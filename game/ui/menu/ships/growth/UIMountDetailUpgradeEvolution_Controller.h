#pragma once
// What another star would make of a ship, before the player pays for it: how it will look, how much stronger
// it will be, how far it can grow then, and what it will be able to do.

#include <memory>

#include "engine/base/Event.h"
#include "engine/scene/Component.h"
#include "game/player/save/ships/MountDetail.h"

namespace engine {
class Button;
class ImageView;
class Label;
}  // namespace engine

namespace game {

class CurrencyCostItemUI;
class ModelLook;
class StarsHelper;
class UIEstimateShipPartController;

class UIMountDetailUpgradeEvolution_Controller final : public Component {
    COMPONENT(UIMountDetailUpgradeEvolution_Controller, Component)

  public:
    Event<> callbackOnSubmit;

    void StartRefresh(const MountDetail& ship);

    void OnCreated() override;

  private:
    void ShowUnlocked(const EvolveMountResult& next);

    Ref<ModelLook> before, after;
    Ref<Label> textName, textDamageBefore, textDamageAfter, textCapBefore, textCapAfter;
    Ref<StarsHelper> stars;
    Ref<Object> newSkill, newEffect;
    Ref<ImageView> imgSkill, imgEffect;
    Ref<Label> txtSkill, txtEffect, txtTag;
    Ref<UIEstimateShipPartController> progressShipPart;
    Ref<Button> submit;
    Ref<CurrencyCostItemUI> cost;
};

}  // namespace game
