/*
 * Keeps the patrol's level and jars up to date, hands out what the jars hold and sells quick
 * patrols. Update is the step that the others rest on: it books the time gone by and finds the
 * level from the ships' stars, and both Collect and a quick patrol run it first. Level and Next
 * only read what the last Update found. The jars and their clock live in ShipPatrolStorage, which
 * is saved here after a collection or a quick patrol.
 */
#include "game/player/progress/patrol/ShipPatrol.h"

#include <algorithm>

#include "engine/base/Log.h"
#include "game/catalogue/Terms.h"
#include "game/catalogue/items/EquipmentInfo.h"
#include "game/catalogue/remote/RemoteConfig.h"
#include "game/catalogue/remote/VideoConfig.h"
#include "game/core/Chance.h"
#include "game/core/LogEvent.h"
#include "game/player/progress/Features.h"
#include "game/player/progress/patrol/ShipPatrolStorage.h"
#include "game/player/save/DataManager.h"
#include "game/player/save/FreeDailyData.h"
#include "game/player/save/Wallet.h"
#include "game/player/save/inventory/InventoryData.h"
#include "game/player/save/ships/MountData.h"
#include "game/player/services/QVAdsHelper.h"

namespace game {

ShipPatrolData& ShipPatrol::Data() { return ShipPatrolStorage::Current().data; }
bool ShipPatrol::IsOpen() { return Features::IsOpen(Feature::ShipPatrol); }

// ---- its level

static const std::vector<DOShipPatrolLevel>& Levels() { return DOShipPatrol::Instance().listLevel; }

// The last row whose stars are reached wins, so the table has to be in rising order. With rows at
// 0, 10 and 30 stars, 12 stars give level 1. Too few for the first row is level 0 as well.
static int LevelOfStars(int stars) {
    int level = 0;
    for (size_t i = 0; i < Levels().size(); ++i)
        if (Levels()[i].numberOfStar <= stars) level = static_cast<int>(i);
    return level;
}

// The saved level may lie outside the present table, so it is clamped to it. For an empty table
// there is a static blank level, which keeps the returned reference valid.
const DOShipPatrolLevel& ShipPatrol::Level() {
    static const DOShipPatrolLevel none;
    const int last = static_cast<int>(Levels().size()) - 1;
    return last < 0 ? none : Levels()[static_cast<size_t>(std::clamp(Data().currentActiveLevel, 0, last))];
}

const DOShipPatrolLevel* ShipPatrol::Next() {
    const auto next = static_cast<size_t>(std::max(Data().currentActiveLevel, 0)) + 1;
    return next < Levels().size() ? &Levels()[next] : nullptr;
}

bool ShipPatrol::HasRisen() { return IsOpen() && Data().prevLevel < Data().currentActiveLevel; }
void ShipPatrol::AcceptLevel() { Data().prevLevel = Data().currentActiveLevel; }

void ShipPatrol::Update() {
    ShipPatrolData& data = Data();
    if (!IsOpen()) {
        // When patrols open again there are no jars, so the first AddItemToPool only makes empty
        // ones and moves the clock. The time in between brings nothing.
        data.DeleteAllShipPatrolData();
        data.unlockedStatusAccepted = false;
        return;
    }
    if (!data.isInit) data.BeginPatrols();
    data.ValidateShipPatrolDataAndFixInfomationBugs();
    // This has to come before the new level is set, or the hours already flown would be paid at
    // the new speed.
    data.AddItemToPool(Level());  // until now they flew as before
    data.currentStarsMount = Ships().TotalShipStar();
    const int level = LevelOfStars(data.currentStarsMount);
    // The exchange stores the new level and compares the old one. Hardly any time has passed since
    // the call above, so this second one is there to give the jars the new speed and brim, and to
    // add jars for new kinds.
    if (std::exchange(data.currentActiveLevel, level) != level) data.AddItemToPool(Level());
    // Who has lost ships to an older save isn't congratulated twice.
    data.prevLevel = std::clamp(data.prevLevel, 0, level);
}

// ---- what is in the jars

// Which piece it is shows only now.
static WSRewardData DrawEquipment() {
    // When nothing can be drawn from the pool, the player gets a common weapon instead of an empty
    // reward.
    const auto& pool = DOShipPatrol::Instance().equipmentsPool;
    const auto* drawn = DrawByWeight(pool);
    WSRewardData reward;
    reward.equipment = drawn ? CreateNewEquipmentDetail(drawn->id, drawn->rarity)
                             : CreateNewEquipmentDetail(ItemID::Equipment_Weapon_00, Rarity::Common);
    return reward;
}

ShipPatrol::Collected ShipPatrol::Collect() {
    using enum ItemID;
    Update();
    Collected collected;
    if (!IsOpen()) return collected;
    int golds = 0, diamonds = 0, pieces = 0;
    std::vector<WSRewardData> rewards;
    for (ShipPatrolItem& jar : Data().shipPatrolItem) {
        const int quantity = jar.CurrentQuantity();
        if (quantity < 1) continue;
        if (jar.itemId == EQUIPMENT_RANDOM) {
            // Equipment is taken whole or not at all: with 3 pieces and 2 free slots the jar stays
            // as it is. The other jars are still emptied.
            if (Inventory().TotalEquipmentSlotsEmpty() < quantity) {
                collected.lacksRoom = true;
                continue;
            }
            pieces = jar.TakeAll();
            for (int i = 0; i < pieces; ++i) rewards.push_back(DrawEquipment());
        } else if (jar.itemId == gold || jar.itemId == diamond || jar.itemId == GenericShipPart) {
            rewards.emplace_back(jar.itemId, jar.TakeAll());
            if (jar.itemId == gold) golds = quantity;
            if (jar.itemId == diamond) diamonds = quantity;
        } else {
            // The jar isn't emptied here, so what it holds stays in the save.
            LogError("ShipPatrol: Reward Item not support " + NameOf(jar.itemId));
        }
    }
    // Nothing was taken, so there is nothing to save or report, but lacksRoom still reaches the
    // caller.
    if (rewards.empty()) return collected;
    collected.rewards = ReceiveReward(rewards);
    ShipPatrolStorage::Current().Save();
    LogEvent("ship_patrol_collect_resources",
             {{"collected_gold", golds}, {"collected_diamond", diamonds}, {"collected_equipment", pieces}});
    return collected;
}

// ---- quick patrols

static bool HurryOnce(bool isFree) {
    // QuickClaimShipPatrol sets the clock to now without booking the time before. Without this
    // update those hours would be lost.
    ShipPatrol::Update();
    if (!ShipPatrol::IsOpen()) return false;
    const auto seconds = static_cast<float>(RemoteConfig::Get<VideoConfig>().secondsOfPatrol);
    if (!ShipPatrol::Data().QuickClaimShipPatrol(ShipPatrol::Level(), seconds, !isFree)) return false;
    ShipPatrolStorage::Current().Save();
    // A free turn is taken only after the patrol went through. One for a video was already counted
    // inside QuickClaimShipPatrol, which is told so by its last argument.
    if (isFree) FreeDaily().Minus(FreeDailyType::Patrol);
    DataManager::Save();
    return true;
}

int ShipPatrol::HurriesLeft() {
    return Data().RemainingQuickClaimTime() + FreeDaily().GetFreeDailyRemain(FreeDailyType::Patrol);
}

Request<bool> ShipPatrol::Hurry() {
    if (!IsOpen() || HurriesLeft() < 1) return false;
    // Free turns go first. For a video, HurryOnce checks everything again afterwards, since things
    // may have changed while it ran; one that wasn't watched to the end uses up no turn.
    if (FreeDaily().IsFreeDaily(FreeDailyType::Patrol)) return HurryOnce(true);
    return QVAdsHelper::WatchFor("speed_up_patrol").Then(DataManager::Life(), [](bool watched) {
        return watched && HurryOnce(false);
    });
}

}  // namespace game
