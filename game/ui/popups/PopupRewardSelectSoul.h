#pragma once
// "Hearts of any ship": the player chooses which one, and gets them. Opened by
// PopupManager::CreatePopupSelectSoulstone.

#include <map>
#include <vector>

#include "engine/scene/Template.h"
#include "game/core/ItemID.h"
#include "game/player/save/Wallet.h"
#include "game/shell/popups/IPopupController.h"

namespace engine {
class Label;
}

namespace game {

class RewardCellController;
struct RewardInfo;

class PopupRewardSelectSoul final : public IPopupController {
    COMPONENT(PopupRewardSelectSoul, IPopupController)

  public:
    void Init(const RewardInfo& reward, Taking taking, std::function<void()> whenReceived);
    void CollectSoulstone();

    void OnCreated() override;
    void OnReturned() override;

  private:
    int GetRewardQuantity(ItemID soulStone) const;
    void SelectSoulstone(MountType ship, RewardCellController& button);
    void DisableAllSelection();
    void ShowButtonBuy(bool enabled);
    bool IsSelectedValidSoulStone() const { return selectedSoulstoneID != MountType::None; }

    TemplateRef cell;
    Ref<Object> cellContainer, hint;  // which asks for a choice
    Ref<Button> buttonBuy;
    Ref<Label> textSelectedNotification;

    std::vector<Ref<RewardCellController>> buttons;  // more than are shown, after a save with more ships
    MountType selectedSoulstoneID = MountType::None;
    int quantity = 0;                     // of most ships
    std::map<ItemID, int> customRewards;  // of some
    Taking take;
    std::function<void()> onReceiveReward;
};

}  // namespace game
