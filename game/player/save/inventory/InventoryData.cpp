/*
 * Puts what the player gets by item id into its place in the save, and looks after equipment: ids,
 * upgrades, room and the repair of loaded saves. AddStackableItem tries a plain stock first, then
 * soul stones and pet shards, then a switch for items with an effect of their own. An upgrade is
 * checked by CheckUpgrade, agreed with the service and carried out by Upgrade. ValidateData works
 * in order: room and ids first, then unknown pieces are set aside, then the stats of the remaining
 * ones are repaired.
 */
#include "game/player/save/inventory/InventoryData.h"

#include <algorithm>
#include <set>

#include "engine/base/Log.h"
#include "engine/scene/World.h"
#include "game/catalogue/GameInformation.h"
#include "game/catalogue/items/ItemInfo.h"
#include "game/catalogue/offers/VipInfo.h"
#include "game/core/DateTimeHelper.h"
#include "game/core/EventSystemServiceStatic.h"
#include "game/player/net/WebserviceHelper.h"
#include "game/player/net/replies/GrowthReplies.h"
#include "game/player/progress/ProgressReports.h"
#include "game/player/progress/shop/offers/StoreOffers.h"
#include "game/player/save/Agreed.h"
#include "game/player/save/DataManager.h"
#include "game/player/save/PlayerData.h"
#include "game/player/save/Session.h"
#include "game/player/save/SetAside.h"
#include "game/player/save/Wallet.h"
#include "game/player/save/inventory/Stock.h"
#include "game/player/save/pets/PetData.h"
#include "game/player/save/ships/MountData.h"
#include "platform/BannerAd.h"

namespace game {

namespace {

ItemID AddSoulStones(MountData& ships, ItemID item, int quantity) {
    std::shared_ptr<MountDetail> ship;
    if (item == ItemID::RandomSoultone) {
        const auto& all = ships.listMountDetail;
        // Any ship in the list can be drawn, summoned or not. An empty list leaves ship null,
        // which ends in the error below.
        if (!all.empty()) ship = all[World::Current().random.Below(static_cast<uint32_t>(all.size()))];
    } else {
        ship = ships.GetMountDetail(item == ItemID::originalMountSoulStone ? ships.originalMountType
                                                                           : MountTypeFromItemId(item));
    }
    if (!ship) {
        LogError("Cant add mount item: " + std::to_string(static_cast<int>(item)));
        return item;
    }
    ship->soulStone += quantity;
    // The random stone alone changes its id, to that of the ship drawn; originalMountSoulStone is
    // returned as it came.
    return item == ItemID::RandomSoultone ? ItemIdFromMountType(ship->mountType) : item;
}

}  // namespace

// ---- what the player is given

ItemID InventoryData::AddStackableItem(ItemID item, int quantity, const Card& of) {
    DataManager& save = DataManager::Instance();
    PlayerData& player = Player();
    // Items that are a plain count end here; a null sends the item on to the kinds below.
    if (Balance* const stock = StockOf(item)) {
        *stock += quantity;
    } else if (ItemTypeForId(item) == ItemType::MountSoulStone) {
        item = AddSoulStones(Ships(), item, quantity);
    } else if (ItemTypeForId(item) == ItemType::PetShard) {
        OwnPets().ShardsOf(PetTypeFromItemId(item)).quantity += quantity;
    } else {
        switch (item) {
            case ItemID::diamond:
                player.SetDiamond(player.diamond + quantity);
                break;
            case ItemID::exp:
                player.AddExp(quantity);
                break;
            case ItemID::stamina:
                player.staminaInfo.stamina += quantity;
                player.RecalculateStamina();
                break;
            case ItemID::vipPoint:
                // Raises the level without sending its gifts: ReceiveVipPoints in Wallet.cpp
                // compares the levels before and after and mails them.
                player.vipData.AddPoints(quantity);
                break;
            case ItemID::endlessModeTicket:
                // Opens the mode in the session; the quantity plays no part.
                Session::Current().isEndlessModeUnlocked = true;
                break;
            case ItemID::RemoveAds:
                save.isPayingUser = true;
                platform::BannerAd::Current().Show(false);
                break;
            case ItemID::REMOVE_RV_ADS:
                EventSystemServiceStatic::DispatchAll(GameEvent::OnActiveSkipAd);
                break;
            case ItemID::DailyDiamond:
                // No diamonds are added now. The quantity goes into the reward list of a job,
                // which takes its end and its id from the card in `of`.
                save.listCronJobs.push_back(
                    {.jobId = "daily.diamond." + ValueText<DateTime>::ToText(DateTimeHelper::GetTimeNow()),
                     .excuteType = CronJobData::ExcuteType::ResetOnNewDay,
                     .startDate = DateTimeHelper::GetTimeNow(),
                     .expiredDate = of.expires,
                     .nextTask = DateTimeHelper::GetTimeNow().Date(),
                     .isActive = true,
                     .listRewards = {{ItemID::diamond, quantity}},
                     .extentData = of.id});
                break;
            case ItemID::silverEgg:
            case ItemID::goldEgg:
            case ItemID::MagicalEgg:
            case ItemID::SuperMagicalEgg:
                // Ends when the eggs or the nests run out. With 3 eggs and room for 2, two are
                // placed and the third is not kept, so a caller has to hold back what doesn't fit,
                // as ReceiveItem does for chests.
                for (EggStoreData& nests = Nests(); quantity > 0 && nests.CanAddEgg(); --quantity)
                    nests.AddEgg(item, Ships().listSelectedMount[0]);
                break;
            default:
                break;
        }
    }
    DataManager::MarkChanged();
    return item;
}

// ---- equipment

void InventoryData::InitData() {
    // The first row is the room of somebody who has bought none, the same row that ValidateData
    // compares with at a count of 0.
    const auto& steps = RoomSteps::Instance().equipments;
    if (!steps.empty()) basicSlotEquipmentInfo.Init(steps.front());
}

std::shared_ptr<EquipmentItemData> InventoryData::GetEquipmentData(std::string_view id) const {
    for (const auto& piece : equipments)
        if (piece->id == id) return piece;
    return nullptr;
}

void InventoryData::AddEquipment(const std::shared_ptr<EquipmentItemData>& piece) {
    // Replaces whatever id the piece had: with the counter at 41 it becomes "41" and the next
    // piece gets "42". The piece must therefore not be one that is already owned or shared with a
    // table.
    piece->id = std::to_string(currentEquipmentId++);
    equipments.push_back(piece);
    // Remembers the kind once, however many pieces of it come. RemoveEquipment leaves this list
    // alone.
    if (std::ranges::find(unlockedEquipments, piece->infoId) == unlockedEquipments.end())
        unlockedEquipments.push_back(piece->infoId);
}

void InventoryData::RemoveEquipment(const std::shared_ptr<EquipmentItemData>& piece) {
    // Compares pointers, not ids: a copy of an owned piece removes nothing.
    std::erase(equipments, piece);
}

// Changes nothing. The first reason that applies is the one the player sees, so the order of the
// tests is part of the result.
EquipmentItemData::UpgradeStatus InventoryData::CheckUpgrade(
    const EquipmentItemData& piece, const EquipmentItemData::Sacrifices& sacrifices) const {
    using UpgradeStatus = EquipmentItemData::UpgradeStatus;
    // Owned means the very object in the list; a copy with the same id doesn't count.
    const auto isOwned = [&](const EquipmentItemData& one) { return GetEquipmentData(one.id).get() == &one; };
    if (!isOwned(piece)) return UpgradeStatus::Unknown;
    if (piece.IsLevelMax()) return UpgradeStatus::MaxLevel;
    if (sacrifices.empty() || sacrifices.size() > 5) return UpgradeStatus::NotEnoughEquipmentSacrifice;
    // Starting with null and the piece itself lets one failed insert catch three cases: an empty
    // pointer, the piece offered up for itself, and the same piece offered twice. The insert must
    // stay ahead of isOwned, which dereferences the pointer.
    std::set<const EquipmentItemData*> given{nullptr, &piece};
    for (const auto& other : sacrifices)
        if (!given.insert(other.get()).second || !isOwned(*other))
            return UpgradeStatus::NotEnoughEquipmentSacrifice;
    // Both prices have to be covered, since Upgrade takes gold and diamonds together.
    if (!CanBuyWithPrice(Gold(piece.GoldNeedToUpgrade()))) return UpgradeStatus::NotEnoughGold;
    if (!CanBuyWithPrice(Diamonds(piece.DiamondNeedToUpgrade()))) return UpgradeStatus::NotEnoughDiamond;
    // Only a summoned ship counts as wearing a piece.
    for (const auto& other : sacrifices)
        for (const auto& ship : Ships().listMountDetail)
            if (ship->hasSummoned && ship->IsEquipEquipment(other->id))
                return UpgradeStatus::EquipmentSacrificeIsBeingEquipped;
    return UpgradeStatus::Successful;
}

Request<UpgradeEquipmentResult> InventoryData::UpgradeEquipment(
    const std::shared_ptr<EquipmentItemData>& piece, const EquipmentItemData::Sacrifices& sacrifices) {
    // The lambdas hold their own copies of the pointer and of the list of sacrifices, so the
    // caller's may go while the reply is on its way. The inventory itself is held by a plain
    // pointer and has to stay.
    return Agreed([=, this] { return UpgradeEquipmentResult{CheckUpgrade(*piece, sacrifices)}; }, {},
                  [=] { return WebserviceHelper::UpgradeEquipment(*piece, sacrifices); },
                  [=, this](UpgradeEquipmentResult& result, const WSUpgradeEquipmentResponse& reply) {
                      // A reply without a new piece is bad luck, not an error: Upgrade still runs
                      // and takes price and sacrifices.
                      result.upgradeSuccessfully = reply.newEquipment != nullptr;
                      Upgrade(*piece, reply.newEquipment.get(), sacrifices);
                  });
}

void InventoryData::Upgrade(EquipmentItemData& piece, const EquipmentItemData* upgraded,
                            const EquipmentItemData::Sacrifices& sacrifices) {
    // Worked out before the piece changes; further down they would be the prices of the level just
    // reached.
    const PriceInfo gold = Gold(piece.GoldNeedToUpgrade()), diamonds = Diamonds(piece.DiamondNeedToUpgrade());
    for (const auto& given : sacrifices) RemoveEquipment(given);
    if (upgraded) {
        // The values are copied into the existing object, whose id stays, so a ship that wears the
        // piece by that id still has it.
        piece.level = upgraded->level;
        piece.rarity = upgraded->rarity;
        piece.primaryStat = upgraded->primaryStat;
        piece.substats = upgraded->substats;
    }
    // ConsumeCash takes nothing for a price of 0, so an upgrade that costs no diamonds needs no
    // case of its own.
    ConsumeCash(gold);
    ConsumeCash(diamonds);
    ProgressReports& reports = ProgressReports::Current();
    // Each attempt counts for the first mission and a success for the second as well. The
    // achievement counts only the upgrade that reaches the highest level.
    reports.onMissionValue(MissionValueType::UpgradeEquipment, 1);
    if (upgraded) reports.onMissionValue(MissionValueType::UpgradeEquipmentSuccess, 1);
    if (upgraded && piece.IsLevelMax()) reports.onAchievementValue(AchievementValueType::UpEquipmentTo12, 1);
    DataManager::Save();  // whoever quits in a temper has paid all the same
}

int InventoryData::TotalEquipmentSlot() const {
    // The bonus is added on each call and never stored in currentSlot, so it follows the VIP level
    // at once: 29 places and a bonus of 10 make 39.
    return basicSlotEquipmentInfo.currentSlot + Vip().GetCurrentLevelInfo().inventoryLimitBonus;
}

Request<ExtendSlotResult> InventoryData::ExtendEquipmentSlot() {
    return ExtendSlot(basicSlotEquipmentInfo, countTimeExtendSlotEquipment, RoomSteps::Instance().equipments,
                      WebserviceHelper::ExtendEquipmentSlot);
}

// Tells whether the tables have this piece as equipment. A rarity below Common passes, because
// ValidateData raises it; one above Legendary does not.
static bool IsKnown(const std::shared_ptr<EquipmentItemData>& piece) {
    const ItemInfo* info = DOListItem::GetItemInfo(piece->infoId);
    return info && info->equipment && piece->rarity <= Rarity::Legendary;
}

void InventoryData::ValidateData() {
    basicSlotEquipmentInfo.Repair();
    // There is more to wear than there was once: whoever has bought room has it on top of what all have.
    const auto& steps = RoomSteps::Instance().equipments;
    const auto bought = static_cast<size_t>(std::max(countTimeExtendSlotEquipment, 0));
    // Raises the room to its row but never lowers it: with 2 steps bought, 35 places and 40 in row
    // 2, the player gets 40 and the price of that row, while 45 places would stay. A count beyond
    // the table changes nothing.
    if (bought < steps.size() && basicSlotEquipmentInfo.currentSlot < steps[bought].currentSlot)
        basicSlotEquipmentInfo.Init(steps[bought]);

    RenewIds(equipments, ofLaterVersions, currentEquipmentId);
    // The repairs below walk through equipments alone, so a piece in ofLaterVersions keeps its
    // values.
    SetAside(equipments, ofLaterVersions, IsKnown);
    for (const auto& piece : equipments) {
        // Only the lower end needs care here, as IsKnown has turned away what is above Legendary.
        piece->rarity = std::max(piece->rarity, Rarity::Common);
        piece->level = Within(0, piece->level, EquipmentItemData::levelMax, "level of piece " + piece->id);
    }
    constexpr float unbelievable = 10000;
    const auto& [flatAttackMin, flatAttackMax] = GameInformation::Instance().equipmentInfos;
    const auto roll = [](const Range& range) { return range.Draw(World::Current().random); };
    const auto repairFlatAttack = [&](auto&& isWrong, auto&& growthOf) {  // the first such stat of each piece
        for (const auto& piece : equipments)
            for (EquipmentItemStatData& stat : piece->substats) {
                if (stat.id != EquipmentItemStatId::IncreaseMountFlatAttack || !isWrong(stat)) continue;
                // Must be read before baseValue is overwritten, to keep what the upgrades had
                // added: a base of 10 with a value of 25 has grown by 2.5, so a new base of 40
                // gives 100.
                const float growth = growthOf(stat);
                stat.baseValue = roll({flatAttackMin, flatAttackMax});
                stat.value = growth * stat.baseValue;
                break;
            }
    };
    using Stat = EquipmentItemStatData;
    // A save goes through one of these two repairs at most. The first draws a new base where it is
    // below the minimum, and takes a growth of 1 for a base of 0, which can't be divided by. The
    // second is for saves that had the first already: a value above 10000 says nothing useful
    // about growth, so it starts again at the base.
    if (!didCheckFlatAttack)
        repairFlatAttack(
            [&](const Stat& stat) { return stat.baseValue < flatAttackMin; },
            [](const Stat& stat) { return stat.baseValue == 0 ? 1 : stat.value / stat.baseValue; });
    else if (!didCheckFlatAttackInfinity)
        repairFlatAttack([](const Stat& stat) { return stat.value > unbelievable; },
                         [](const Stat&) { return 1; });
    didCheckFlatAttack = didCheckFlatAttackInfinity = true;

    if (!didCheckZeroBaseValue)
        for (const auto& piece : equipments)
            for (EquipmentItemStatData& stat : piece->substats) {
                // The table is looked up only for a stat whose base is 0; for others info stays
                // null and the next line skips them.
                const ItemInfo* info = stat.baseValue == 0 ? DOListItem::GetItemInfo(piece->infoId) : nullptr;
                if (!info || !info->equipment) continue;
                for (const EquipmentItemStatInfo& possible : info->equipment->poolSecondaryStats)
                    if (possible.id == stat.id) {
                        // Draws from the range that the item's own pool has for this stat, and
                        // leaves value as it was. A stat that isn't in the pool keeps its 0.
                        stat.baseValue = roll(possible.rdValue);
                        break;
                    }
            }
    didCheckZeroBaseValue = true;

    // Starts the list from the pieces owned now; from then on AddEquipment keeps it up to date.
    if (!didGenerateUnlockedEquipments)
        for (const auto& piece : equipments)
            if (std::ranges::find(unlockedEquipments, piece->infoId) == unlockedEquipments.end())
                unlockedEquipments.push_back(piece->infoId);
    didGenerateUnlockedEquipments = true;
}

}  // namespace game
