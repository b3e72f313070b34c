#pragma once
// What a piece of equipment does, in small signs with their numbers. A tap says it in words. Once it was
// forged, what has grown is seen to grow.

#include <vector>

#include "engine/scene/Routine.h"
#include "engine/scene/Template.h"
#include "game/Game.h"

namespace game {

class EquipmentBonus;
struct EquipmentItemData;
struct EquipmentItemStatData;

// "Gold +7%"
std::string WordsOf(const EquipmentItemStatData& stat);

class EquipmentBonuses final : public Component {
    COMPONENT(EquipmentBonuses, Component)

  public:
    // In green what is better than on the other, in red what is worse.
    void StartShow(const EquipmentItemData& piece, const EquipmentItemData* than = nullptr);
    // From how it was shown last to how it is now, one after the other.
    Routine StartShowUpgradeResult(EquipmentItemData piece);

  private:
    std::vector<EquipmentItemStatData> StatsOf(const EquipmentItemData& piece) const;
    EquipmentBonus& Place(size_t index);
    void ExplainAll(const EquipmentItemData& piece);

    TemplateRef bonus;
    bool showsPrimary = false;  // besides those that were drawn when it was found
};

}  // namespace game
