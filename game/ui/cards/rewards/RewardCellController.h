#pragma once
// The cell that shows one reward wherever rewards are listed: so many of an item, a pet, something to wear,
// or any other picture. Frame, stars and light tell what it is worth, and a tap explains it. Its template is
// ui/cards/reward-cell.
//
//     cells[i]->SetData(mail.rewards[i]);

#include <functional>
#include <memory>
#include <string>
#include <variant>

#include "engine/scene/Component.h"
#include "engine/scene/Template.h"
#include "game/catalogue/Element.h"
#include "game/catalogue/items/ItemData.h"

namespace engine {
class Animator;
class ImageView;
class Label;
struct Picture;
}  // namespace engine

namespace game {

class RewardItemView;
class UIStarList;
struct EquipmentItemData;
struct PetDetail;
struct WSRewardData;

class RewardCellController : public Component {
    COMPONENT(RewardCellController, Component)

  public:
    // The frame, and how large the picture is in it.
    enum class IconType {
        iconNormal,
        Soulstone,
        PetFire,
        PetWater,
        PetWood,
        PetShardFire,
        PetShardWater,
        PetShardWood
    };
    static IconType IconTypeOf(ItemID item);
    static IconType IconTypeOf(Element pet);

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
                 bool forceShowQuantity = false, IconType iconType = IconType::iconNormal);

    // The same item once more: it can be added to what is shown.
    bool IsTheSame(const WSRewardData& reward) const;
    void AddQuantity(const WSRewardData& reward);

    void DisableFrame();  // only the thing itself, whatever it is, until the frame is wanted again
    void EnableFrame();
    void SetChosen(bool on);  // of several
    void ShowPopupInfo();

    // It can lie with its face down, be turned over, and jump open.
    void AnimIdle() { Play("Idle"); }
    void AnimIdleDownward() { Play("IdleDownward"); }
    void AnimTurnOver() { Play("TurnOver"); }
    void AnimOpenChest() { Play("OpenChest"); }

    // Those that are seen now.
    const Ref<ImageView>& GetIcon() const;
    const Ref<ImageView>& GetBorder() const;

    void OnCreated() override;
    void OnReturned() override;

  protected:
    struct Look {
        const Picture* picture = nullptr;
        IconType iconType{};
        const char* frame = nullptr;  // none
        int quantity = 0, stars = 0;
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
    void Play(const char* clip);
    void ShowQuantity(int count, bool isForced);
    template <class... Contents>
    bool ShowCustom(const TemplateRef& view, const Contents&... contents);
    void CleanUp();

    Ref<ImageView> border, icon;
    Ref<Label> txtQuantity;
    Ref<Object> bgQuantity;
    Ref<UIStarList> stars;
    Ref<Object> chosen, shard, holder;
    Ref<Object> fineLight, finestLight;    // behind what has four stars, and five
    Ref<Animator> mainAnimator;            // none: it only lies there
    TemplateRef shipShard, petShard, pet;  // looks that replace the usual one; see RewardItemView
    bool customBtnInfo = false;            // a tap explains nothing
    Ref<RewardItemView> currentCustomCell;
    int quantity = 0;
    bool hasFrame = true;
};

}  // namespace game
