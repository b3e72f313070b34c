/*
 * Takes payments from the player's balances and turns reward data into things the player has. In
 * ReceiveReward a gift passes through a fixed order: what can't be given is dropped, the caller's
 * mark is set, the rest is opened, each result goes to the part of the save that holds it, and the
 * save is written. SendReward is the other way out, by mail, and ReceiveParcel divides a pack
 * between the two. Gifts for levels gained on the way gather in tmpLevelUpRewards, not in the
 * returned list.
 */
#include "game/player/save/Wallet.h"

#include <algorithm>

#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "game/catalogue/offers/VipInfo.h"
#include "game/catalogue/progress/LevelUpInfo.h"
#include "game/core/EventSystemServiceStatic.h"
#include "game/core/Names.h"
#include "game/player/progress/MailBoxData.h"
#include "game/player/save/Balance.h"
#include "game/player/save/DataManager.h"
#include "game/player/save/PlayerData.h"
#include "game/player/save/inventory/InventoryData.h"
#include "game/player/save/pets/PetData.h"
#include "game/player/save/ships/MountData.h"

namespace game {

// ---- paying

int BalanceOf(PriceInfo::Currency currency) {
    const PlayerData& player = Player();
    switch (currency) {
        case PriceInfo::Currency::gold:
            return player.gold;
        case PriceInfo::Currency::socialPoint:
            return player.socialPoint;
        case PriceInfo::Currency::medal:
            return player.medal;
        // Besides diamonds, ads, free and iap land here too, so the number means nothing for
        // those: ask IsFromBalance first.
        default:
            return player.diamond;
    }
}

bool IsFromBalance(PriceInfo::Currency currency) {
    return currency != PriceInfo::Currency::ads && currency != PriceInfo::Currency::free &&
           currency != PriceInfo::Currency::iap;
}

bool CanBuyWithPrice(const PriceInfo& price) {
    // A price below 0 passes as well, since a balance of 0 covers it. ConsumeCash and ExtendSlot
    // test for that themselves.
    return !IsFromBalance(price.currency) || BalanceOf(price.currency) >= price.price;
}

bool ConsumeCash(const PriceInfo& price) {
    if (!CanBuyWithPrice(price)) return false;
    // Leaves before the save is marked and the event goes out, as no balance has changed.
    if (!IsFromBalance(price.currency) || price.price == 0) return true;
    // Subtracting such a price would add to the balance: 100 gold less -30 would be 130.
    if (price.price < 0) {
        LogError("a price below 0 is none");
        return false;
    }
    PlayerData& player = Player();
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
    PlayerData& player = Player();
    // Both must be read before the points are added, because that may raise the level and the
    // maximum with it.
    const int before = player.vipData.vipLevel, stamina = player.MaxStamina();
    InventoryData::AddStackableItem(ItemID::vipPoint, points);
    // From level 2 to 4 this mails the gifts of 3 and 4. When no level was reached the loop
    // doesn't run.
    for (int level = before + 1; level <= player.vipData.vipLevel; ++level)
        for (const StackableItemData& gift : VipInfo::Instance().GetVipInfoForLevel(level)->gift)
            SendReward({gift.infoId, gift.quantity}, MailDetail::MailType::Vip);
    // Adds the growth of the maximum, not a full refill: with 15 left and a maximum going from 60
    // to 70, the player has 25.
    player.staminaInfo.stamina += player.MaxStamina() - stamina;
}

void ReceiveShip(ItemID item) {
    // The distance from the first star item is carried over to the ship types, so both enums must
    // keep the same order without gaps: the item two after SHIP_03_03_STAR gives the type two
    // after Tamblet_03.
    const auto type =
        static_cast<MountType>(static_cast<int>(MountType::Tamblet_03) + static_cast<int>(item) -
                               static_cast<int>(ItemID::SHIP_03_03_STAR));
    if (const auto ship = Ships().GetMountDetail(type)) ship->BeGiven();
}

// Tells what it became: "any ship's soul stones" are those of one.
ItemID ReceiveItem(ItemID item, int quantity) {
    if (IsItemWithin(item, ItemID::SHIP_03_03_STAR, ItemID::SHIP_06_01_STAR)) {
        ReceiveShip(item);
    } else if (IsItemAPerk(item)) {
        Player().UnlockPerk(item);
    } else if (item == ItemID::SeasonPoint) {
        Season().AddPoints(quantity);
    } else if (item == ItemID::battlePass) {
        Season().paid = true;
    } else if (item == ItemID::vipPoint) {
        // Must not fall through to AddStackableItem below, which adds the points but sends no
        // gifts for the levels.
        ReceiveVipPoints(quantity);
    } else if (IsItemTimeEggChest(item)) {
        // The empty nests are counted before they fill up. With 3 chests and 1 empty nest, one is
        // added and two go out as letters.
        const int nests = Nests().Count(EggStatus::Empty);
        InventoryData::AddStackableItem(item, std::min(quantity, nests));
        if (quantity > nests) SendOneByOne({item, quantity - nests}, MailDetail::MailType::Event);
    } else {
        return InventoryData::AddStackableItem(item, quantity);
    }
    return item;
}

// Changes the reward in place, so that whoever shows it names what the player really got, such as
// the ship whose soul stones were drawn.
void Receive(WSRewardData& reward) {
    switch (reward.Kind()) {
        case WSRewardData::RewardType::item:
            reward.item->infoId = ReceiveItem(reward.item->infoId, reward.item->quantity);
            break;
        case WSRewardData::RewardType::equipment:
            // Each piece is one of its own: what a table or a mail gives may be given again.
            for (int i = 0; i < std::max(reward.equipmentCount, 1); ++i) {
                // AddEquipment writes a new id into the piece, so a shared one would lose its own.
                // With a count of 3 the reward ends up pointing at the third copy; a count of 0
                // still gives one.
                reward.equipment = std::make_shared<EquipmentItemData>(*reward.equipment);
                Inventory().AddEquipment(reward.equipment);
            }
            break;
        case WSRewardData::RewardType::pet:
            for (int i = 0; i < std::max(reward.petCount, 1); ++i)
                OwnPets().AddNewPet(std::make_shared<PetDetail>(*reward.pet));
            break;
        case WSRewardData::RewardType::none:
            break;
    }
}

}  // namespace

// Whatever the experience came from, what its level brings waits for the menu to show it.
Received ReceiveReward(const std::vector<WSRewardData>& rewards, const Taking& take, Source from) {
    DataManager& save = DataManager::Instance();
    auto& toCome = save.tmpLevelUpRewards;
    // Kept from before the gift, to find out afterwards which levels it brought.
    const int level = Player().level;

    // Sorted out before take is called, so that a gift with nothing to give stays untaken. An item
    // with quantity 0 that is refused gets no entry in the log.
    std::vector<WSRewardData> possible;
    for (const WSRewardData& reward : rewards)
        if (CanBeGiven(reward))
            possible.push_back(reward);
        else if (!reward.item || reward.item->quantity != 0)
            LogError("a reward was left out: " + ToJson(reward) + " can't be given");
    Received given;
    if (possible.empty()) return given.answer = Received::Answer::Empty, given;
    // The last point at which nothing has been given yet. Without a take the gift goes ahead.
    if (take && !take()) return given.answer = Received::Answer::TakenBefore, given;

    for (const WSRewardData& reward : possible)
        std::ranges::move(OpenReward(reward, from), std::back_inserter(given));
    for (WSRewardData& reward : given) Guarded("giving the player a reward", [&] { Receive(reward); });
    DataManager::Save();
    EventSystemServiceStatic::DispatchAll(GameEvent::OnBalanceChanged);
    // One reward may bring more than one level: none of them is passed over.
    for (int reached = level + 1; reached <= Player().level; ++reached)
        for (const StackableItemData& gift :
             LevelUpInfo::Instance().GenerateLevelUpReward(reached, Ships().originalMountType)) {
            // The same item from several levels becomes one entry: 50 waiting and 30 more are 80.
            const auto same = std::ranges::find(toCome, gift.infoId, &StackableItemData::infoId);
            if (same == toCome.end())
                toCome.push_back(gift);
            else
                same->quantity = Balance(same->quantity) + gift.quantity;
        }
    return given;
}

Received ReceiveReward(const std::vector<WSRewardData>& rewards, bool& isTaken) {
    // The exchange sets the flag and hands back its old value: the first call finds false and lets
    // the gift through, the next finds true and is refused.
    return ReceiveReward(rewards, [&] { return !std::exchange(isTaken, true); });
}

void SendReward(const WSRewardData& reward, MailDetail::MailType kind) {
    // Counted in seconds: 8553600 of them.
    constexpr int days = 99 * 24 * 60 * 60;
    MailBox().CreateAndAddNewMail(std::string(appName), kind, reward, days);
    DataManager::MarkChanged();
}

// ---- packs of the shop

int Parcel::CountOf(ItemID item) const {
    int count = 0;
    for (const auto* part : {&rewards, &letters})
        for (const WSRewardData& reward : *part)
            if (reward.item && reward.item->infoId == item) count += reward.item->quantity;
    return count;
}

// Works on its own copy, because the count is moved out of the reward and 1 is left in its place.
// Three eggs become three letters with one each, while 500 of another item stay together in one
// letter.
void SendOneByOne(WSRewardData reward, MailDetail::MailType kind) {
    const bool isEgg = reward.item && ItemTypeForId(reward.item->infoId) == ItemType::Egg;
    int letters = std::exchange(reward.petCount, 1);
    if (reward.equipment) letters = std::exchange(reward.equipmentCount, 1);
    if (reward.item) letters = isEgg ? std::exchange(reward.item->quantity, 1) : 1;
    for (int i = 0; i < letters; ++i) SendReward(reward, kind);
}

Received ReceiveParcel(const Parcel& parcel, const Taking& take) {
    Received given;
    // Asked once for the whole pack, before the first letter leaves. ReceiveReward below therefore
    // gets an empty take: a second call would find the pack already taken.
    if (take && !take()) return given.answer = Received::Answer::TakenBefore, given;
    for (const WSRewardData& letter : parcel.letters) SendOneByOne(letter, MailDetail::MailType::SpecialPack);
    // With letters alone the answer stays Given; ReceiveReward would say Empty for a list without
    // rewards.
    return parcel.rewards.empty() ? given : ReceiveReward(parcel.rewards, {}, Source::Pack);
}

}  // namespace game
