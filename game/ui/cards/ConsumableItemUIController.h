#pragma once
// One of the things that can be taken along on a flight, in the list from which the player chooses: its
// picture, and how many there are. Its template is ui/cards/consumable.

#include "engine/base/Event.h"
#include "engine/scene/Component.h"
#include "game/player/save/inventory/ConsumableItemData.h"

namespace engine {
class Group;
class ImageView;
class Label;
}  // namespace engine

namespace game {

class ConsumableItemUIController final : public Component {
    COMPONENT(ConsumableItemUIController, Component)

  public:
    Event<ConsumableItemUIController&> onTouch;  // of one that can be taken

    void Init(const ConsumableItemDetail& owned);
    const ConsumableItemDetail& GetMyDetail() const { return myDetail; }
    const ConsumableItemInfo* GetMyInfo() const { return myDetail.MyInfo(); }

    void SetFocus() { imgFocus->SetActive(true); }
    void SetNonFocus() { imgFocus->SetActive(false); }

    bool IsDisable() const { return isDisable; }
    void SetDisable(const char* why = "UI/ItemNotAvailable");  // a term
    void SetEnable();

    void OnCreated() override;

  private:
    void CallEventOnTouch();

    Ref<Object> imgFocus;
    Ref<ImageView> imgIcon;
    Ref<Label> txtQuantity;
    Ref<Group> myCanvasGroup;
    ConsumableItemDetail myDetail;
    bool isDisable = false;
    const char* whyDisabled = "";
};

}  // namespace game
