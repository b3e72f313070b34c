/*
 * Fills one cart with a stage of a dungeon. SetData joins three sources: the catalogue's stage
 * detail, the player's record with the stars won, and the reward places drawn for it. The dungeon
 * and stage must exist in both catalogue and record, for the lookups throw otherwise.
 */
#include "game/ui/menu/dungeon/DungeonCart.h"

#include <algorithm>

#include "engine/base/Format.h"
#include "engine/ui/ImageView.h"
#include "engine/ui/Label.h"
#include "game/catalogue/items/ItemInfo.h"
#include "game/catalogue/maps/DOShipDungeonV2Info.h"
#include "game/player/progress/dungeon/ShipDungeonV2Storage.h"
#include "game/ui/cards/squads/StarsHelper.h"

namespace game {

DESCRIBE(DungeonCart) { AUTHORED(face, number, amount, stars, lock, flag, goods); }

// Three stars bring the most.
void DungeonCart::SetData(int dungeon, int ofStage) {
    stage = ofStage;
    const ShipDungeonV2Data& data = ShipDungeonV2Storage::Current().data;
    const auto index = static_cast<size_t>(ofStage);
    const auto& info = DOShipDungeonV2Info::Instance().listDungeonTypeInfo.at(static_cast<size_t>(dungeon));
    const DOShipDungeonV2StageDetail& detail = info.ListStageDetail().at(index);
    const ShipDungeonV2DungeonData& reached = data.listDungeon.at(static_cast<size_t>(dungeon));
    const ShipDungeonV2DungeonStageData& record = reached.listStage.at(index);
    // A cleared index of 3 opens the stages 0 to 3; the cart shows them as 1 to 4.
    const bool isOpen = reached.currentClearedStageIndex >= ofStage;
    number->SetText(std::to_string(ofStage + 1));
    face->color = isOpen ? Color() : Color{0.54f, 0.5f, 0.78f, 1};
    lock->SetActive(!isOpen);
    stars->SetStar(record.star, 3);
    const auto& quantities = detail.rewardQuantityByStar;
    flag->SetActive(isOpen && !quantities.empty());
    // With quantities 1, 2 and 4, no star or one star shows x1, two show x2 and three show x4.
    // Stars beyond the list take its last entry.
    if (!quantities.empty())
        amount->SetText(Format(
            "x{0}",
            quantities[std::min(static_cast<size_t>(std::max(record.star, 1)), quantities.size()) - 1]));
    for (size_t i = 0; i < goods.size(); ++i) {
        // Pictures beyond the number of rewards start over: two rewards on four pictures give 0,
        // 1, 0, 1. The max keeps the remainder from dividing by zero when there are no rewards.
        const size_t slot = i % std::max<size_t>(detail.listReward.size(), 1);
        const ItemInfo* item = nullptr;
        if (slot < detail.listReward.size() && slot < record.listRewardIndexGenerated.size()) {
            const auto& pool = detail.listReward[slot].rewardPool;
            // A negative place becomes a huge number through the cast, fails the test against the
            // pool and leaves the picture empty.
            const auto drawn = static_cast<size_t>(record.listRewardIndexGenerated[slot]);
            if (drawn < pool.size()) item = DOListItem::GetItemInfo(pool[drawn]);
        }
        goods[i]->GetObject().SetActive(isOpen && item);
        goods[i]->Show(item ? item->icon : nullptr);
    }
}

}  // namespace game
