/*
 * Keeps what is left today as a working copy of the configured rows, which Minus lowers and
 * GetFreeDailyRemain reads. A day that begins before the remote values are loaded also keeps its
 * starting numbers in assumed. TakeRemoteValues later compares the two, so that what was used is
 * carried over to the remote numbers.
 */
#include "game/player/save/FreeDailyData.h"

#include <algorithm>

#include "game/catalogue/remote/RemoteConfig.h"
#include "game/catalogue/remote/ShopConfig.h"
#include "game/player/save/DataManager.h"

namespace game {

namespace {

template <class Rows>
auto* RowOf(Rows& rows, FreeDailyType type) {
    const char* name = NamesOf(type).NameOf(static_cast<int>(type));
    const auto found = std::ranges::find(rows, name, &RowFreeDailyData::type);
    return found == rows.end() ? nullptr : &*found;
}

}  // namespace

void FreeDailyData::ResetOnNewDay() {
    lists = RemoteConfig::Get<ShopConfig>().freeDaily.lists;
    assumed = RemoteConfig::Current().IsLoaded() ? std::vector<RowFreeDailyData>() : lists;
}

void FreeDailyData::TakeRemoteValues() {
    if (assumed.empty() || !RemoteConfig::Current().IsLoaded()) return;
    // Emptying assumed makes every later call return at once, so the use is carried over once.
    const std::vector<RowFreeDailyData> before = std::exchange(assumed, {}), left = std::exchange(lists, {});
    lists = RemoteConfig::Get<ShopConfig>().freeDaily.lists;
    for (RowFreeDailyData& row : lists) {
        const auto was = std::ranges::find(before, row.type, &RowFreeDailyData::type);
        const auto is = std::ranges::find(left, row.type, &RowFreeDailyData::type);
        // With 3 assumed, 1 left and 5 remote, 2 were used and 3 remain.
        if (was != before.end() && is != left.end()) row.num = std::max(row.num - (was->num - is->num), 0);
    }
    DataManager::MarkChanged();
}

int FreeDailyData::GetFreeDailyRemain(FreeDailyType type) const {
    const RowFreeDailyData* row = RowOf(lists, type);
    return row ? std::clamp(row->num, 0, 1000) : 0;
}

void FreeDailyData::Minus(FreeDailyType type, int num) {
    RowFreeDailyData* row = RowOf(lists, type);
    if (row && row->num > 0) row->num -= num;
    DataManager::MarkChanged();
}

}  // namespace game
