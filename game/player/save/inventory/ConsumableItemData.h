#pragma once
// What the player took along on a flight, or owns of it.

#include <vector>

#include "game/catalogue/items/ConsumableItemInfo.h"

namespace game {

struct ConsumableItemDetail {
    ConsumableItemInfo::Type type{};
    int quantity = 0;
    FIELDS(ConsumableItemDetail, type, quantity)

    const ConsumableItemInfo* MyInfo() const { return ConsumableItemInfo::Of(type); }  // null for none
    bool IsEmpty() const { return quantity < 1; }
};

struct ConsumableItemData {
    std::vector<ConsumableItemDetail> listConsumableItemDetail;
    FIELDS(ConsumableItemData, listConsumableItemDetail)

    ConsumableItemDetail* GetDetail(ConsumableItemInfo::Type type);  // null for none
    bool IsEmpty(ConsumableItemInfo::Type type);
    void AddNewConsumableItemData(const ConsumableItemDetail& more);

  private:
    void LoadDefault();  // none of each that there is
};

}  // namespace game
