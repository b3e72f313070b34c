#pragma once
// What the run brought home, cell by cell: an egg, gold, things of an event, the first rewards of a map, and
// chests, which give way to what was in them. A screen says what there is; then they pop in, in that order.

#include <memory>
#include <vector>

#include "engine/base/Event.h"
#include "engine/base/Request.h"
#include "engine/scene/Component.h"
#include "engine/scene/Template.h"
#include "game/core/ItemID.h"
#include "game/player/progress/DailyRewards.h"

namespace game {

class AdditionalChestCollectedController;
struct DataSubmitScore;

class PanelItemCollectedController final : public Component {
    COMPONENT(PanelItemCollectedController, Component)

  public:
    Event<> onAdditionChestClicked;

    // ---- before it is shown
    void AddEgg(ItemID egg, bool isFull);  // pale when there was no room for it
    void AddGold(int quantity, int bonus);
    void AddEventItems(int quantity);
    void AddAdditionalChest(std::shared_ptr<DataSubmitScore> ofRun);  // if it has one
    void AddBattleGiftBox(const EndlessModeRewardData& box);          // whose rewards the player has already
    void AddFirstTimeReward(const std::vector<WSRewardData>& rewards);

    Routine Show();

    bool HasAdditionalChest() const;  // that is still closed
    // Once it is paid for. The player then has what is in it, whatever becomes of this screen.
    Routine OpenAdditionalChest(Request<bool> paid);
    size_t TotalItemsCount() const { return cells.size(); }

  private:
    Object& AddCell(const TemplateRef& kind, size_t place);
    Object& AddCell(const TemplateRef& kind) { return AddCell(kind, cells.size()); }
    void MakeRoom();
    size_t PlaceOf(const Component& cell) const;
    Routine PopIn(Ref<Object> cell) const;
    Routine FillBattleGiftBox();
    Routine ShowAdditionalChest(std::vector<WSRewardData> rewards);
    Routine Replace(Ref<AdditionalChestCollectedController> chest, std::vector<WSRewardData> rewards);
    Routine TurnOver(Ref<Object> cell, WSRewardData reward) const;

    Ref<Object> content, panelTextEmpty;
    float rowHeight = 152;
    TemplateRef reward, gold, chest, giftBox;  // cells

    std::vector<Ref<Object>> cells;                                      // in the order in which they come
    std::vector<std::pair<Ref<Object>, WSRewardData>> firstTimeRewards;  // lie face down
    Ref<AdditionalChestCollectedController> additionalChest, battleGiftBox;
    std::shared_ptr<DataSubmitScore> result;
    EndlessModeRewardData boxData;
    bool isShown = false;
};

}  // namespace game
