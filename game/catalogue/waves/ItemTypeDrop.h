#pragma once
// What somebody may drop: enemies, chests, the end of a wave. A row may name a holder instead of an item;
// which of its items comes then depends on the level of the wave.

#include <vector>

#include "engine/scene/Component.h"
#include "engine/scene/Template.h"
#include "game/core/Chance.h"

namespace game {

struct ItemTypeDrop {
    TemplateRef item;
    float weight = 0;
    FIELDS(ItemTypeDrop, item, weight)
};

struct ItemCanDropInfo {
    TemplateRef prefab;
    float baseWeight = 0;
    float ratioValueBonusPerHpLevel = 0;  // more weight with each level above the first
    FIELDS(ItemCanDropInfo, prefab, baseWeight, ratioValueBonusPerHpLevel)
};

class ItemHolderController : public Component {
    COMPONENT(ItemHolderController, Component)
  public:
    std::vector<ItemCanDropInfo> listItemInfo;

    TemplateRef GetCurrentPrefab(int hpLevel) const;  // none where nothing has any weight
};

}  // namespace game
