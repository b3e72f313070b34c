/*
 * Turns weighted lists or given templates into items in the scene. Every way in ends in Drop,
 * which swaps a holder for one of its own items, takes the result from the item pool, installs it
 * and only then throws it. The list forms draw a row for each item, and the callers of Drop choose
 * between a flight to a first point and a throw. Items after a wave wait in a routine of the run
 * and come from above the view.
 */
#include "game/fight/combat/items/ItemManager.h"

#include "engine/scene/Pool.h"
#include "game/core/Names.h"
#include "game/fight/combat/BattleArea.h"
#include "game/fight/combat/items/ItemController.h"
#include "game/fight/run/GamePlayManager.h"

namespace game {

DESCRIBE(ItemHolderController) { AUTHORED(listItemInfo); }

TemplateRef ItemHolderController::GetCurrentPrefab(int hpLevel) const {
    static std::vector<float> weights;  // kept, since every death asks
    weights.clear();
    // Levels 0 and 1 add nothing: with a base of 2 and a ratio of 0.5, level 3 weighs 2 + 0.5 * 2
    // = 3.
    for (const ItemCanDropInfo& info : listItemInfo)
        weights.push_back(info.baseWeight +
                          info.ratioValueBonusPerHpLevel * static_cast<float>(std::max(hpLevel - 1, 0)));
    const auto drawn = DrawIndexByWeight(weights);
    return drawn ? listItemInfo[*drawn].prefab : TemplateRef();
}

// One alone is thrown less far than one of many.
struct Throw {
    Range aside, up;
};
static constexpr Throw alone{{-1, 1}, {2, 5}}, amongOthers{{-1.5f, 1.5f}, {3, 7}},
    fountain{{-2.2f, 2.2f}, {3, 9}};  // of coins

static ItemController* Drop(TemplateRef item, Vec2 position, std::optional<Vec2> firstPoint, int itemLevel,
                            const Throw* thrown) {
    if (!item) return nullptr;
    if (const auto* holder = item->Find<ItemHolderController>()) item = holder->GetCurrentPrefab(itemLevel);
    // The holder may have drawn nothing, so the item is tested again before the pool is asked.
    if (!item || !item->Find<ItemController>()) return nullptr;
    auto& dropped = Pool::Named(PoolName::item).Take(item, position).Get<ItemController>();
    dropped.Install(firstPoint);
    if (thrown && dropped.CanAddForce())
        dropped.AddForce({thrown->aside.Draw(Chance()), thrown->up.Draw(Chance())});
    return &dropped;
}

static const ItemTypeDrop* Draw(const std::vector<ItemTypeDrop>& list) {
    const ItemTypeDrop* row = DrawByWeight(list);
    return row && row->weight > 0 && row->item ? row : nullptr;
}

// Whatever can be thrown counts as gold; a holder is judged by its first entry alone, whatever it
// would draw.
static bool IsGold(TemplateRef item) {
    if (const auto* holder = item->Find<ItemHolderController>())
        return !holder->listItemInfo.empty() && holder->listItemInfo[0].prefab &&
               IsGold(holder->listItemInfo[0].prefab);
    const auto* controller = item->Find<ItemController>();
    return controller && controller->CanAddForce();
}

void ItemManager::CreateItems(const std::vector<ItemTypeDrop>& list, int count, Vec2 position, int itemLevel,
                              std::optional<Vec2> firstPoint, const DropSpread& spread) {
    bool droppedOther = false;
    for (int i = 0; i < count; ++i) {
        const ItemTypeDrop* row = Draw(list);
        // The flag is touched only for items that aren't gold. Each further one is left out
        // without a new draw: gun, coin, gun out of three gives one gun and one coin.
        if (!row || (!IsGold(row->item) && std::exchange(droppedOther, true))) continue;
        if (count == 1)
            Drop(row->item, position, firstPoint, itemLevel, &alone);
        else if (IsGold(row->item))
            Drop(row->item, position, {}, itemLevel, &fountain);
        else
            Drop(row->item, position, position + spread.Draw(), itemLevel, nullptr);
    }
}

ItemController* ItemManager::CreateItem(TemplateRef item, Vec2 position, std::optional<Vec2> firstPoint,
                                        int itemLevel) {
    return Drop(item, position, firstPoint, itemLevel, &alone);
}

void ItemManager::CreateItems(const std::vector<TemplateRef>& items, Vec2 position, int itemLevel,
                              const DropSpread& spread) {
    for (const TemplateRef item : items)
        Drop(item, position, position + spread.Draw(), itemLevel, &amongOthers);
}

static Routine DropFromAbove(std::vector<ItemTypeDrop> list, int count, int itemLevel, float delay,
                             DropSpread spread) {
    co_await Seconds(delay);
    const float top = BattleArea().max.y;
    const Vec2 above(0, top + 1.5f);
    for (int i = 0; i < count; ++i) {
        const ItemTypeDrop* row = Draw(list);
        if (!row) continue;
        Vec2 first = above + spread.Draw();
        // A point too low is replaced by one between 0.5 and 1.5 above the top edge, so the item
        // starts its fall above the view.
        if (first.y < top + 0.5f) first.y = top + 0.5f + Chance().Share();
        Drop(row->item, above, first, itemLevel, nullptr);
    }
}

// The list goes by value because the routine still reads it after this call has returned. Without
// a run nothing is dropped.
Routine ItemManager::CreateItemsAfterWaveLeaderFinished(std::vector<ItemTypeDrop> list, int count,
                                                        int itemLevel, float delay, DropSpread spread) {
    GamePlayManager* run = GamePlayManager::Current();
    return run ? run->StartRoutine(DropFromAbove(std::move(list), count, itemLevel, delay, spread))
               : Routine();
}

}  // namespace game
