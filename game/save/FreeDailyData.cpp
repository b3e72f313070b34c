/*
 * Keeps count of what is still free today: the day's start copies the configured rows, uses lower
 * them, and a type without a row has none left.
 */
#include "game/save/FreeDailyData.h"

#include <algorithm>

#include "game/catalogue/remote/RemoteConfig.h"
#include "game/catalogue/remote/ShopConfig.h"
#include "game/save/DataManager.h"

namespace game {

namespace {

// Returning auto* lets const and mutable lists share one search, which matches the enumerator's
// name as text.
template <class Rows>
auto* RowOf(Rows& rows, FreeDailyType type) {
    const char* name = NamesOf(type).NameOf(static_cast<int>(type));
    const auto found = std::ranges::find(rows, name, &RowFreeDailyData::type);
    return found == rows.end() ? nullptr : &*found;
}

}  // namespace

void FreeDailyData::ResetOnNewDay() { lists = RemoteConfig::Get<ShopConfig>().freeDaily.lists; }

int FreeDailyData::GetFreeDailyRemain(FreeDailyType type) const {
    const RowFreeDailyData* row = RowOf(lists, type);
    return row ? row->num : 0;
}

void FreeDailyData::Minus(FreeDailyType type, int num) {
    RowFreeDailyData* row = RowOf(lists, type);
    if (row && row->num > 0) row->num -= num;
    DataManager::MarkChanged();
}

}  // namespace game
