#pragma once
// The shop as the player finds it: what is on sale today, when the next egg is free, and which offers were
// already bought.

#include <algorithm>
#include <memory>
#include <optional>
#include <vector>

#include "engine/base/Date.h"
#include "engine/base/Hold.h"
#include "game/catalogue/PriceInfo.h"
#include "game/catalogue/rewards/WSRewardData.h"
#include "game/catalogue/shop/ShopSuperBonusInfo.h"
#include "game/player/progress/shop/FrameData.h"

namespace game {

struct ChanceOf;
struct ChapterPackInfo;

// ---- today's offers

// A row sells its packs one after the other, each at its own price.
struct DailyShopItemData {
    std::vector<WSRewardData> listItems;
    std::vector<PriceInfo> listPrices;
    int numberOfPacks = 0;  // still there
    int maxPacks = 0;
    FIELDS(DailyShopItemData, listItems, listPrices, numberOfPacks, maxPacks)

    size_t NextPack() const {  // the one on sale; of a row that is sold out, the last
        return static_cast<size_t>(std::clamp(maxPacks - numberOfPacks, 0, std::max(maxPacks - 1, 0)));
    }
};

// How much was ever bought here: the super bonus favours it.
struct BuyMountSoulstoneHistory {
    MountType mountType{};
    int quantity = 0;
    FIELDS(BuyMountSoulstoneHistory, mountType, quantity)
};
struct BuyPetShardHistory {
    PetType petType{};
    int quantity = 0;
    FIELDS(BuyPetShardHistory, petType, quantity)
};

struct DailyShopData {
    static constexpr int version = 1;  // rows of an older one are replaced

    DateTime refreshTime;  // from then on new rows are free
    std::vector<DailyShopItemData> items;
    std::vector<BuyMountSoulstoneHistory> buyMountSoulstoneHistories;
    std::vector<BuyPetShardHistory> buyPetShardHistories;
    int versionCode = 0;
    FIELDS(DailyShopData, refreshTime, items, buyMountSoulstoneHistories, buyPetShardHistories, versionCode)

    void LogBuyMountSoulstoneHistory(MountType ship, int quantity);
    void LogBuyPetShardHistory(PetType pet, int quantity);
    int BoughtSoulstones(MountType ship) const;
    int BoughtPetShards(PetType pet) const;
};
DailyShopData& ShopToday();

// ---- the week's prizes for tickets

struct SuperBonusRewardData {
    ShopSuperBonusRewardType rewardType{};
    std::optional<WSRewardData> rewardData;
    bool isReceived = false;
    FIELDS(SuperBonusRewardData, rewardType, rewardData, isReceived)

    bool IsLeft() const { return !isReceived && rewardData; }
};

struct SuperBonusData {
    int ticket = 0;                   // these stay from week to week
    int numberOfRewardCollected = 0;  // this week
    DateTime refreshTime;
    std::vector<SuperBonusRewardData> rewards;
    FIELDS(SuperBonusData, ticket, numberOfRewardCollected, refreshTime, rewards)

    void CheckAndRefreshRewardForNewWeek();
    static Hold KeepWeek();  // none begins while somebody picks a prize
    void CheckAndFixDateTimeBug();
    bool DidReceiveAllReward() const { return std::ranges::none_of(rewards, &SuperBonusRewardData::IsLeft); }
    int TicketRequired() const;  // for the next one: each is dearer
    bool CanTake() const { return !DidReceiveAllReward() && ticket >= TicketRequired(); }
    // One of those that are left, paid with tickets and marked as taken; whoever asks gives it to the player.
    // Null: there are too few tickets, or no prizes. The prizes lie face down when the player picks one: the
    // drawn one was under that card, the others are dealt to the other cards.
    const SuperBonusRewardData* Take(std::optional<size_t> card = {});
    std::vector<ChanceOf> Chances() const;  // of each that is left to be the next one; the likeliest first

  private:
    std::vector<float> Weights() const;
};
SuperBonusData& SuperBonus();

// ---- the shop

struct ShopData {
    enum class GoldEggRowType : int32_t { PetEgg, EquipmentEgg };
    MEMBER_ENUM_NAMES(GoldEggRowType, PetEgg, EquipmentEgg)

    std::unique_ptr<FrameData>
        frameData;  // that came with an account from the server, until it is taken over
    std::unique_ptr<DailyShopData> dailyShopV2;
    GoldEggRowType goldEggRowType{};
    std::unique_ptr<SuperBonusData> superBonusData;
    DateTime nextFreeChestTime;
    ItemID currentFreeEggId = ItemID::petEgg1;
    DateTime nextFreeDroneChest;
    ItemID freeDroneId = ItemID::petEgg1;
    DateTime nextFreeEquipmentChest;
    ItemID freeEquipmentId = ItemID::equipmentEgg1;
    DateTime nextFreePremiumEquipmentChest, nextFreePremiumDroneChest;  // for a video
    std::vector<int> boughtChapterPack;
    int lastSawChapterPack = -1;
    int loseBattleCountToShowChapterPack = 0;  // defeats left until they are offered
    int currentShipShardGuarantee = 0;         // chests since the last guaranteed shard
    FIELDS(ShopData, frameData, dailyShopV2, goldEggRowType, superBonusData, nextFreeChestTime,
           currentFreeEggId, nextFreeDroneChest, freeDroneId, nextFreeEquipmentChest, freeEquipmentId,
           nextFreePremiumEquipmentChest, nextFreePremiumDroneChest, boughtChapterPack, lastSawChapterPack,
           loseBattleCountToShowChapterPack, currentShipShardGuarantee)

    void InitData();      // for a new player
    void ValidateData();  // what an older version left out, and times that a changed clock left far ahead

    void ResetFreeEgg(ItemID taken);  // was free; the next one is another kind, and comes later

    // ---- packs that each chapter of the story brings
    void AddBoughtChapterPack(int chapter);
    bool BoughtChapterPack(int chapter) const { return std::ranges::count(boughtChapterPack, chapter) > 0; }
    std::vector<ChapterPackInfo> GetCurrentChapterPacks() const;  // that the player may buy
    void RefreshLoseBattleToShowChapterPack();                    // they were offered; not again soon
};
ShopData& Shop();

}  // namespace game
