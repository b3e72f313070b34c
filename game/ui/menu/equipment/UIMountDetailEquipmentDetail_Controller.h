#pragma once
// The basket below the washing lines: one piece lies in it, beside it stands what it does, and what can be
// done with it.

#include <memory>

#include "engine/base/Event.h"
#include "engine/scene/Component.h"
#include "game/Game.h"

namespace engine {
class Button;
class ImageView;
class Label;
}  // namespace engine

namespace game {

class CurrencyCostItemUI;
class EquipmentBonuses;
class EquipmentCell;
class UIButtonController;
class UIStarList;
struct EquipmentItemData;

class UIMountDetailEquipmentDetail_Controller final : public Component {
    COMPONENT(UIMountDetailEquipmentDetail_Controller, Component)

  public:
    using Piece = std::shared_ptr<EquipmentItemData>;

    Ref<Button> btnEquip, btnUnEquip, buttonSell, buttonUpgrade;

    void RefreshUI(const Piece& piece);  // null: it is empty
    const Piece& Shown() const { return data; }
    EquipmentCell& Basket() const { return *basket; }

  private:
    Ref<EquipmentCell> basket;
    Ref<Object> words, textNobody;  // one of them is seen
    Ref<Label> txtName, textLevel, txtPrimaryStat;
    Ref<UIStarList> stars;
    Ref<ImageView> progressLevel;
    Ref<EquipmentBonuses> txtSubstats;
    Ref<CurrencyCostItemUI> txtSellPrice;
    Ref<UIButtonController> buttonUpgradeController;

    Piece data;
};

}  // namespace game
