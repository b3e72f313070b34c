#pragma once
// Finds the rows of a long table by what they are known by. Tables never change, so one index is made when
// the first row is asked for.
//
//     const ItemInfo* DOListItem::GetItemInfo(ItemID id) {
//         static const Index items(Instance().listItemData, &ItemInfo::id);
//         return items.Find(id);
//     }

#include <type_traits>
#include <unordered_map>

#include "game/core/Table.h"

namespace game {

template <class Row, class Id>
class Index {
  public:
    // Rows may be tables of their own. Of several with the same id, the first counts.
    template <class Rows>
    Index(const Rows& rows, Id Row::* id, std::type_identity_t<bool (*)(const Row&)> isWanted = nullptr) {
        for (const auto& one : rows)
            if (const Row* row = RowOf(one); row && (!isWanted || isWanted(*row)))
                found.emplace(row->*id, row);
    }

    const Row* Find(Id id) const {  // null for none
        const auto row = found.find(id);
        return row == found.end() ? nullptr : row->second;
    }

  private:
    static const Row* RowOf(const Row& row) { return &row; }
    static const Row* RowOf(const TableRef<Row>& table) { return table.Get(); }

    std::unordered_map<Id, const Row*> found;
};

}  // namespace game
