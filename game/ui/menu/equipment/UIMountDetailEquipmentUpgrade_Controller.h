#pragma once
// The forge, a view within the wardrobe: one piece lies in the oven, up to five others are given up for it,
// and the arch of the oven glows as far as the chance goes. Whether luck is with it or not, the others and
// the price are gone.

#include <vector>

#include "engine/base/Hold.h"
#include "engine/scene/Component.h"
#include "game/catalogue/items/EquipmentItemData.h"

namespace engine {
class Button;
class ImageView;
class Label;
class Line;
class Row;
}  // namespace engine

namespace game {

class CurrencyCostItemUI;
class EquipmentBonuses;
class EquipmentCell;
class ModelLook;
class UIButtonController;
class UIStarList;
class UIMountDetailEquipmentListController;

class UIMountDetailEquipmentUpgrade_Controller final : public Component {
    COMPONENT(UIMountDetailEquipmentUpgrade_Controller, Component)

  public:
    using Piece = std::shared_ptr<EquipmentItemData>;
    using Pieces = EquipmentItemData::Sacrifices;
    static constexpr size_t bowlsThere = 5;

    void StartShow(const Piece& piece);  // with empty bowls
    void StartRefresh();                 // what can be given up, and what it costs
    bool StartAddEquipment(const Piece& piece);
    void StartRemoveEquipment(const Piece& piece);
    const Pieces& Chosen() const { return listEquipmentDetail; }
    bool IsUpgrading() const { return static_cast<bool>(upgrading); }

    void OnCreated() override;
    void OnFrame() override;

  private:
    using Status = EquipmentItemData::UpgradeStatus;

    void ShowEstimate();
    void ShowGrade();
    void ShowBowls();
    void ShowCandidates();
    void CheckUpgrade();
    void ShowHeat(float share);
    void OnClickButtonUpgrade();
    Routine Upgrade();
    Routine Burn();
    Routine Succeed();
    Routine Fail();

    Ref<EquipmentCell> oven;
    std::vector<Ref<EquipmentCell>> bowls;
    Ref<UIMountDetailEquipmentListController> lines;
    Ref<Label> textEquipmentName, textLevel, textNextLevel, textSuccessRate, textPerk, textUpgradeGuide,
        textSubmit;
    Ref<Object> arrow, rate, noRate, cost;
    Ref<UIStarList> stars;
    Ref<Row> front;  // of the ledge: its stars and what it does
    Ref<EquipmentBonuses> stats;
    Ref<CurrencyCostItemUI> costGold, costDiamond;
    Ref<Button> buttonSubmit;
    Ref<UIButtonController> buttonController;
    Ref<Line> heat, heatGlow;
    Ref<Object> heatTip;
    Ref<ModelLook> leftHelper, rightHelper;  // the pets of the squad in view
    TemplateRef forged, fizzled;

    Piece equipmentDetail;
    Pieces listEquipmentDetail;  // in the order in which they were chosen
    Status upgradeResult{};
    float shownRate = 0;
    Tween heating;
    Routine acting;
    Holds upgrading;
};

}  // namespace game
