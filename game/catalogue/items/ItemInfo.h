#pragma once
// The catalogue of everything that can be won, bought or spent: how an item looks and what it is called. One
// that is missing here is in no shop and in no egg. The table is assets/tables/items.json.

#include <optional>
#include <string>
#include <vector>

#include "engine/draw/pictures/Picture.h"
#include "game/catalogue/items/EquipmentInfo.h"
#include "game/core/ItemID.h"
#include "game/core/Table.h"

namespace game {

struct ItemInfo {
    ItemID id = ItemID::none;
    const Picture* icon = nullptr;
    bool isEnabled = true;
    int hatchTime = 0;  // seconds in a nest, for eggs that need one
    std::optional<EquipmentInfo> equipment;
    FIELDS(ItemInfo, id, icon, isEnabled, hatchTime, equipment)

    std::string NameTerm() const { return TermOf("Name"); }
    std::string DescriptionTerm() const { return TermOf("Description"); }
    std::string MyName() const;
    std::string Description() const;

  private:
    std::string TermOf(const char* what) const;
};

struct DOListItem {
    std::vector<ItemInfo> listItemData;
    FIELDS(DOListItem, listItemData)

    static const DOListItem& Instance();
    // Null when there is none, or none that is enabled. Soul stones "of the first ship" are those of the
    // player's own.
    static const ItemInfo* GetItemInfo(ItemID id);
};

}  // namespace game
