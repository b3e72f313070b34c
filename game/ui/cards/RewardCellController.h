#pragma once
// The cell that shows one reward wherever rewards are listed: so many of an item, a pet, something to wear,
// or any other picture. Frame and stars tell what it is worth, and a tap explains it. Its template is
// ui/cards/reward-cell.
//
//     cells[i]->SetData(mail.rewards[i]);

#include <functional>
#include <memory>
#include <string>
#include <variant>

#include "engine/scene/Component.h"
#include "game/save/inventory/ItemData.h"

namespace engine {
class ImageView;
class Label;
struct Picture;
}  // namespace engine

namespace game {

class UIStarList;
struct EquipmentItemData;
struct PetDetail;
struct WSRewardData;

class RewardCellController : public Component {
    COMPONENT(RewardCellController, Component)

  public:
    std::function<void()> OverwriteOnClicked;  // what a tap does instead, until the cell is pooled

    // Each replaces what was shown before. A quantity below 1 is shown only when that is forced. The hearts
    // of ships can do without their frame.
    void SetData(const StackableItemData& item, bool forceShowQuantity = false,
                 bool forceHideBorderForSoulstone = false);
    void SetData(const WSRewardData& reward, bool forceShowQuantity = false,
                 bool forceHideBorderForSoulstone = false);
    void SetData(std::shared_ptr<const PetDetail> pet, int petCount, bool forceShowQuantity = false);
    void SetData(std::shared_ptr<const EquipmentItemData> equipment, int equipmentCount,
                 bool forceShowQuantity = false);
    void SetData(const Picture* picture, std::string name, std::string description, int quantity = 0,
                 bool forceShowQuantity = false);

    void DisableFrame();  // only the thing itself
    void EnableFrame();
    void SetChosen(bool on);  // of several
    void ShowPopupInfo();

    void OnCreated() override;
    void OnReturned() override;

  protected:
    struct Look {
        const Picture* picture = nullptr;
        const char* frame = "ui/slot";  // null for none
        int quantity = 0, stars = 0;
        bool isLarge = false;  // creatures, and the hearts of ships
        bool isShard = false;
    };
    void Show(const Look& look, bool forceShowQuantity);

    struct Words {
        std::string name, description;
    };
    // What a tap explains.
    std::variant<std::monostate, StackableItemData, std::shared_ptr<const PetDetail>,
                 std::shared_ptr<const EquipmentItemData>, Words>
        shown;

  private:
    void OnClicked();

    Ref<ImageView> border, icon;
    Ref<Label> txtQuantity;
    Ref<UIStarList> stars;
    Ref<Object> chosen, shard;
    bool customBtnInfo = false;  // a tap explains nothing
};

}  // namespace game
