#pragma once
// A small tile in the details of a map or an offer: a reward, or a plain picture such as that of a monster.
// What the player has received already is marked. Its template is ui/cards/item-simple.

#include "game/ui/cards/rewards/RewardCellController.h"

namespace engine {
class Group;
}

namespace game {

class UIItemSimple final : public RewardCellController {
    COMPONENT(UIItemSimple, RewardCellController)

  public:
    void SetValue(const WSRewardData& rewardData) { SetData(rewardData); }
    // A frame by its name; none for a picture without one.
    void SetValue(const Picture* reward, int quantity, Vec2 size, const char* frame = nullptr,
                  int starCount = 0);
    // What a tap explains when it shows a plain picture. Without a name it explains nothing.
    void SetInfomationToPopup(std::string name, std::string description) {
        shown = Words{std::move(name), std::move(description)};
    }
    void SetReceived(bool received);

  private:
    Ref<Group> face;
    Ref<Object> receivedObject;
};

}  // namespace game
