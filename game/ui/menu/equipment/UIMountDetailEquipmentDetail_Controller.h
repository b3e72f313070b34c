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

    // Beside what is worn in its place, if anything is; moreDamage is what it would bring to the ship, in
    // percent. No piece: it is empty.
    void RefreshUI(const Piece& piece, const Piece& worn = {}, float moreDamage = 0);
    const Piece& Shown() const { return data; }
    EquipmentCell& Basket() const { return *basket; }

  private:
    void Compare(const Piece& worn, float moreDamage);

    Ref<EquipmentCell> basket;
    Ref<Object> words, textNobody;  // one of them is seen
    Ref<Label> txtName, textLevel, txtPrimaryStat, textOwnLine, textVerdict;
    Ref<Object> verdict, better, worse, wornNow;
    Ref<ImageView> wornIcon;
    Ref<EquipmentBonuses> wornStats;
    Ref<UIStarList> stars;
    Ref<ImageView> progressLevel;
    Ref<EquipmentBonuses> txtSubstats;
    Ref<CurrencyCostItemUI> txtSellPrice;
    Ref<UIButtonController> buttonUpgradeController;

    Piece data;
};

}  // namespace game
