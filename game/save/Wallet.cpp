/*
 * Takes payments from the player's balances and hands out rewards. A payment is tested by
 * CanBuyWithPrice and then deducted by ConsumeCash. ReceiveReward and ReceivePremiumCard both end
 * in Give, which drops empty rewards, has Receive put the others where they belong, saves once and
 * then announces the balances. The list that comes back tells what the player really got, because
 * an item may turn into another on the way and its entry is updated.
 */
#include "game/save/Wallet.h"

#include "engine/base/Log.h"
#include "game/catalogue/offers/VipInfo.h"
#include "game/catalogue/progress/LevelUpInfo.h"
#include "game/core/EventSystemServiceStatic.h"
#include "game/core/Names.h"
#include "game/progress/MailBoxData.h"
#include "game/progress/shop/StoreOffers.h"
#include "game/save/DataHelper.h"
#include "game/save/DataManager.h"
#include "game/save/PlayerData.h"
#include "game/save/inventory/InventoryData.h"
#include "game/save/pets/PetData.h"
#include "game/save/ships/MountData.h"

namespace game {

// ---- paying

int BalanceOf(PriceInfo::Currency currency) {
    // Currencies that are no balance, such as ads, end up at diamond here, so IsFromBalance has to
    // be asked first, as CanBuyWithPrice does.
    const PlayerData& player = *DataManager::Instance().playerData;
    switch (currency) {
        case PriceInfo::Currency::gold:
            return player.gold;
        case PriceInfo::Currency::socialPoint:
            return player.socialPoint;
        case PriceInfo::Currency::medal:
            return player.medal;
        default:
            return player.diamond;
    }
}

bool IsFromBalance(PriceInfo::Currency currency) {
    return currency != PriceInfo::Currency::ads && currency != PriceInfo::Currency::free &&
           currency != PriceInfo::Currency::iap;
}

bool CanBuyWithPrice(const PriceInfo& price) {
    return !IsFromBalance(price.currency) || BalanceOf(price.currency) >= price.price;
}

bool ConsumeCash(const PriceInfo& price) {
    if (!CanBuyWithPrice(price)) return false;
    if (!IsFromBalance(price.currency) || price.price == 0) return true;
    // A negative price passes CanBuyWithPrice, and subtracting it would add to the balance.
    if (price.price < 0) {
        LogError("a price below 0 is none");
        return false;
    }
    PlayerData& player = *DataManager::Instance().playerData;
    switch (price.currency) {
        case PriceInfo::Currency::gold:
            player.gold -= price.price;
            break;
        case PriceInfo::Currency::socialPoint:
            player.socialPoint -= price.price;
            break;
        case PriceInfo::Currency::medal:
            player.medal -= price.price;
            break;
        default:
            player.SetDiamond(player.diamond - price.price);
    }
    DataManager::MarkChanged();
    EventSystemServiceStatic::DispatchAll(GameEvent::OnBalanceChanged);
    return true;
}

// ---- being given something

namespace {

// Each level that is reached sends its gifts, and brings more stamina at once.
void ReceiveVipPoints(int points) {
    DataManager& save = DataManager::Instance();
    PlayerData& player = *save.playerData;
    // Both are read before the points arrive, to be compared afterwards. Going from level 2 to 4
    // sends the gifts of 3 and 4; if the maximum stamina rises from 60 to 70 with it, the player
    // gets 10.
    const int before = player.vipData.vipLevel, stamina = player.MaxStamina();
    InventoryData::AddStackableItem(ItemID::vipPoint, points);
    // 99 days, in seconds.
    constexpr int days = 99 * 24 * 60 * 60;
    for (int level = before + 1; level <= player.vipData.vipLevel; ++level)
        for (const StackableItemData& gift : VipInfo::Instance().GetVipInfoForLevel(level)->gift)
            save.mailBoxData->CreateAndAddNewMail(std::string(appName), MailDetail::MailType::Vip,
                                                  {gift.infoId, gift.quantity}, days);
    player.staminaInfo.stamina += player.MaxStamina() - stamina;
}

// An egg that finds no free nest waits in the mail.
bool SendEgg(ItemID egg, int quantity) {
    DataManager& save = DataManager::Instance();
    // False means that nothing was sent and the caller still has to store the item. The eggs
    // aren't split: if there is no room for the whole quantity, all of it goes by mail.
    if (!IsItemTimeEggChest(egg) || save.inventoryData->eggStoreData.CanAddEgg(quantity)) return false;
    constexpr int days = 99 * 24 * 60 * 60;
    save.mailBoxData->CreateAndAddNewMail(std::string(appName), MailDetail::MailType::Event, {egg, quantity},
                                          days);
    return true;
}

// Returns the kind that the player really got, which AddStackableItem may have changed. SendEgg
// acts while it is being tested, so its branch has to stand before those that store the item.
ItemID ReceiveItem(ItemID item, int quantity, const PremiumCardDataElement* ofCard) {
    DataManager& save = DataManager::Instance();
    if (IsItemWithin(item, ItemID::SHIP_03_03_STAR, ItemID::SHIP_06_01_STAR)) {
        // Ships are matched by distance: the star after SHIP_03_03_STAR belongs to the type after
        // Tamblet_03. Within this range both enums must keep the same order and spacing.
        const auto type =
            static_cast<MountType>(static_cast<int>(MountType::Tamblet_03) + static_cast<int>(item) -
                                   static_cast<int>(ItemID::SHIP_03_03_STAR));
        if (const auto ship = save.mountData->GetMountDetail(type)) ship->ForcedSummon();
    } else if (item == ItemID::battlePass) {
        save.playerData->seasonPassData.paid = true;
    } else if (item == ItemID::vipPoint) {
        ReceiveVipPoints(quantity);
    } else if (SendEgg(item, quantity)) {
        return item;
    } else if (ofCard) {
        return InventoryData::AddStackableItem(item, quantity, {ofCard->expiredDate, ofCard->cardId});
    } else {
        return InventoryData::AddStackableItem(item, quantity);
    }
    return item;
}

void Receive(WSRewardData& reward, const PremiumCardDataElement* ofCard) {
    DataManager& save = DataManager::Instance();
    switch (reward.Kind()) {
        case WSRewardData::RewardType::item:
            reward.item->infoId = ReceiveItem(reward.item->infoId, reward.item->quantity, ofCard);
            break;
        case WSRewardData::RewardType::equipment:
            // Each piece is one of its own: what a table or a mail gives may be given again.
            for (int i = 0; i < std::max(reward.equipmentCount, 1); ++i) {
                reward.equipment = std::make_shared<EquipmentItemData>(*reward.equipment);
                save.inventoryData->AddEquipment(reward.equipment);
            }
            break;
        case WSRewardData::RewardType::pet:
            // A petCount of 0 still means one pet. Each is built anew from the description, so no
            // two share an object.
            for (int i = 0; i < std::max(reward.petCount, 1); ++i)
                save.petData->AddNewPet(std::make_shared<PetDetail>(*reward.pet));
            break;
        case WSRewardData::RewardType::none:
            break;
    }
}

std::vector<WSRewardData> Give(std::vector<WSRewardData> rewards,
                               const PremiumCardDataElement* ofCard = nullptr) {
    if (std::erase_if(rewards, [](const WSRewardData& reward) {
            return reward.Kind() == WSRewardData::RewardType::none;
        }))
        LogError("a reward without anything in it was left out");
    // The guard is around each reward, not around the loop, so that a failure in one need not cost
    // the player the others.
    for (WSRewardData& reward : rewards)
        Guarded("giving the player a reward", [&] { Receive(reward, ofCard); });
    DataManager::Save();
    EventSystemServiceStatic::DispatchAll(GameEvent::OnBalanceChanged);
    return rewards;
}

}  // namespace

// Whatever the experience came from, what its level brings waits for the menu to show it.
std::vector<WSRewardData> ReceiveReward(const std::vector<WSRewardData>& rewards, const Taking& take) {
    DataManager& save = DataManager::Instance();
    auto& toCome = save.tmpLevelUpRewards;
    // Level and length are noted before take runs: if take itself adds level rewards to toCome,
    // they must not be made a second time below.
    const int level = save.playerData->level;
    const size_t known = toCome.size();
    // An empty list ends here before take is asked, so nothing gets marked as taken.
    if (rewards.empty() || (take && !take())) return {};
    const bool isTold = toCome.size() > known;  // by the service, with its answer
    auto given = Give(rewards);
    if (const int reached = save.playerData->level; reached > level && !isTold) {
        const auto more =
            LevelUpInfo::Instance().GenerateLevelUpReward(reached, save.mountData->originalMountType);
        toCome.insert(toCome.end(), more.begin(), more.end());
    }
    return given;
}

std::vector<WSRewardData> ReceiveReward(const std::vector<WSRewardData>& rewards, bool& isTaken) {
    // The exchange sets the flag and returns its old value, so a first call gives true and a
    // second false. The flag is set before Give saves, so the save with the gift can hold the mark
    // as well.
    return ReceiveReward(rewards, [&] { return !std::exchange(isTaken, true); });
}

std::vector<WSRewardData> ReceivePremiumCard(std::string_view cardId) {
    // The purchase comes first, because the card looked up next supplies the expiry date and id
    // that go with the items.
    DataHelper::PurchasePremiumCard(cardId);
    const PremiumCardDataElement* card = DataHelper::GetPremiumCardData(cardId);
    const auto info = DOPremiumCardInfo::GetCardInfo(cardId);
    if (!card || !info) return {};
    std::vector<WSRewardData> rewards;
    for (const auto& [item, quantity] : info->rewards)
        if (item != ItemID::vipPoint) rewards.emplace_back(item, quantity);
    return Give(std::move(rewards), card);
}

}  // namespace game
