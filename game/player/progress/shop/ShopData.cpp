/*
 * Repairs and advances the saved state of the shop. ValidateData brings a loaded or new save into
 * a usable shape: it redraws free eggs that are no longer given away, drops rows that cannot be
 * sold, creates missing parts and pulls far-off times back. After that, ResetFreeEgg restarts the
 * countdowns when a free egg is taken, and the purchase histories and chapter packs record what
 * was bought. The parts behind pointers exist only once ValidateData has run, so it has to come
 * first.
 */
#include "game/player/progress/shop/ShopData.h"

#include <algorithm>
#include <functional>

#include "game/catalogue/offers/ChapterPackInfo.h"
#include "game/catalogue/remote/OfferConfig.h"
#include "game/catalogue/remote/RemoteConfig.h"
#include "game/catalogue/remote/ShopConfig.h"
#include "game/core/DateTimeHelper.h"
#include "game/player/progress/StoryModeData.h"
#include "game/player/progress/shop/DailyShopInfo.h"

namespace game {

// ValidateData then replaces the fifteen minutes if the configured countdown would end sooner.
void ShopData::InitData() {
    nextFreeChestTime = DateTimeHelper::GetTimeNow() + TimeSpan::Minutes(15);
    ValidateData();
}

// A pack that lacks its price would be free, and one without anything in it takes money for nothing.
static bool CanBeSold(const DailyShopItemData& row) {
    // Item and price belong together by index, so both lists must have the same length.
    return !row.listItems.empty() && row.listItems.size() == row.listPrices.size() &&
           std::ranges::none_of(row.listItems, [](const WSRewardData& pack) {
               return pack.Kind() == WSRewardData::RewardType::none;
           });
}

// As it was, where the catalogue has none of that kind.
template <class IsMeant>
static void DrawFreeEgg(ItemID& egg, IsMeant isMeant) {
    // Drawn from a copy, because the filter would otherwise remove rows from the catalogue itself.
    std::vector<ItemIdAndWeight> eggs = ShopInfo::Instance().freeEggIdAndWeights;
    std::erase_if(eggs, [&](const ItemIdAndWeight& row) { return !isMeant(row.itemId); });
    if (const ItemIdAndWeight* drawn = PickByWeight(eggs)) egg = drawn->itemId;
}

void ShopData::ValidateData() {
    currentShipShardGuarantee = std::max(currentShipShardGuarantee, 0);
    const auto isGivenAway = [](ItemID egg) {
        return std::ranges::count(ShopInfo::Instance().freeEggIdAndWeights, egg, &ItemIdAndWeight::itemId) >
               0;
    };
    // An egg still in the catalogue's list is kept, so loading again does not change what the
    // player was promised. Only one that has dropped out is drawn anew, within its own kind.
    if (!isGivenAway(freeDroneId)) DrawFreeEgg(freeDroneId, std::not_fn(IsItemAnEquipmentEgg));
    if (!isGivenAway(freeEquipmentId)) DrawFreeEgg(freeEquipmentId, IsItemAnEquipmentEgg);
    if (!isGivenAway(currentFreeEggId)) DrawFreeEgg(currentFreeEggId, isGivenAway);

    const DateTime now = DateTimeHelper::GetTimeNow();
    const DailyShopInfo& info = DailyShopInfo::Instance();
    const DateTime nextRows = now + TimeSpan::Seconds(info.refreshFreeTimeLeft);
    if (!dailyShopV2) {
        dailyShopV2 = std::make_unique<DailyShopData>();
        dailyShopV2->refreshTime = nextRows;
    }
    // Bad rows go before the list is tested for emptiness below, so a list with nothing sellable
    // left is replaced.
    std::erase_if(dailyShopV2->items, std::not_fn(CanBeSold));
    for (DailyShopItemData& row : dailyShopV2->items) {
        // Derived from the list, since NextPack counts from it. A row of 3 packs with 5 saved as
        // left is cut to 3, and NextPack then gives 0, the first pack.
        row.maxPacks = static_cast<int>(row.listItems.size());
        row.numberOfPacks = std::clamp(row.numberOfPacks, 0, row.maxPacks);
    }
    // If nothing could be generated, rows and version stay as they are, and the next call tries
    // again.
    if (dailyShopV2->versionCode < DailyShopData::version || dailyShopV2->items.empty())
        if (auto rows = info.GenerateListDailyItemData(); !rows.empty()) {
            dailyShopV2->items = std::move(rows);
            dailyShopV2->versionCode = DailyShopData::version;
        }
    // New rows are never further off than one full period, however far ahead the saved time lies.
    dailyShopV2->refreshTime = std::min(dailyShopV2->refreshTime, nextRows);

    // Frames that came with an account are the player's own from then on.
    if (const auto brought = std::move(frameData); brought && Frames().frames.empty())
        Frames() = std::move(*brought);

    if (!superBonusData) superBonusData = std::make_unique<SuperBonusData>();
    // The date is mended first: a refresh time far in the future would otherwise keep the new week
    // from starting.
    superBonusData->CheckAndFixDateTimeBug();
    superBonusData->CheckAndRefreshRewardForNewWeek();

    const ShopConfig& config = RemoteConfig::Get<ShopConfig>();
    const struct {
        DateTime& next;
        int countdown;
        bool beginsLater;
    } eggs[] = {
        {nextFreeChestTime, config.freeEgg, config.commonEggsBeginLater},
        {nextFreeDroneChest, config.freePetEgg, config.commonEggsBeginLater},
        {nextFreeEquipmentChest, config.freeEquipmentEgg, config.commonEggsBeginLater},
        {nextFreePremiumDroneChest, config.freePremiumPetEgg, config.premiumEggsBeginLater},
        {nextFreePremiumEquipmentChest, config.freePremiumEquipmentEgg, config.premiumEggsBeginLater},
    };
    // A time in the past stays, as that egg is simply free. One never set, or further off than a
    // full countdown, starts over. With a countdown of 3600 seconds, an egg due in two hours
    // becomes free now, or in one hour where it begins later. The members called next are
    // references, so the assignment reaches the shop's own fields.
    for (const auto& [next, countdown, beginsLater] : eggs) {
        const DateTime latest = now + TimeSpan::Seconds(countdown);
        if (next == DateTime() || next > latest) next = beginsLater ? latest : now;
    }
}

// ---- what was bought here

template <class History, class Kind>
static int& Bought(std::vector<History>& histories, Kind History::* kind, Kind of) {
    // An unknown kind gets a row with 0, so callers can add to the result straight away. The
    // reference holds only until the list grows again.
    const auto known = std::ranges::find(histories, of, kind);
    return (known == histories.end() ? histories.emplace_back(History{of, 0}) : *known).quantity;
}

// The reading counterpart: it answers 0 for an unknown kind and adds no row.
template <class History, class Kind>
static int BoughtSoFar(const std::vector<History>& histories, Kind History::* kind, Kind of) {
    const auto known = std::ranges::find(histories, of, kind);
    return known == histories.end() ? 0 : known->quantity;
}

void DailyShopData::LogBuyMountSoulstoneHistory(MountType ship, int quantity) {
    Bought(buyMountSoulstoneHistories, &BuyMountSoulstoneHistory::mountType, ship) += quantity;
}
void DailyShopData::LogBuyPetShardHistory(PetType pet, int quantity) {
    Bought(buyPetShardHistories, &BuyPetShardHistory::petType, pet) += quantity;
}
int DailyShopData::BoughtSoulstones(MountType ship) const {
    return BoughtSoFar(buyMountSoulstoneHistories, &BuyMountSoulstoneHistory::mountType, ship);
}
int DailyShopData::BoughtPetShards(PetType pet) const {
    return BoughtSoFar(buyPetShardHistories, &BuyPetShardHistory::petType, pet);
}

// ---- eggs and chests that are free now and then

void ShopData::ResetFreeEgg(ItemID taken) {
    const ShopConfig& config = RemoteConfig::Get<ShopConfig>();
    const auto in = [](int seconds) { return DateTimeHelper::GetTimeNow() + TimeSpan::Seconds(seconds); };
    // Only the countdown of the kind that was taken starts again; the other kind keeps its own
    // time.
    if (IsItemAnEquipmentEgg(taken)) {
        nextFreeEquipmentChest = in(config.freeEquipmentEgg);
        DrawFreeEgg(freeEquipmentId, IsItemAnEquipmentEgg);
    } else {
        nextFreeDroneChest = in(config.freePetEgg);
        DrawFreeEgg(freeDroneId, std::not_fn(IsItemAnEquipmentEgg));
    }
    nextFreeChestTime = in(config.freeEgg);
    // Excluding the present egg makes the next one differ. If the catalogue has no other,
    // DrawFreeEgg leaves this one in place.
    DrawFreeEgg(currentFreeEggId, [present = currentFreeEggId](ItemID egg) { return egg != present; });
}

// ---- chapter packs

void ShopData::AddBoughtChapterPack(int chapter) {
    // Each chapter is listed once, even when its purchase is reported twice.
    if (!BoughtChapterPack(chapter)) boughtChapterPack.push_back(chapter);
}

std::vector<ChapterPackInfo> ShopData::GetCurrentChapterPacks() const {
    std::vector<ChapterPackInfo> packs = ChapterPackInfoList::Instance().ChapterPackInfos();
    const int reached = Story().currentStage;
    // The chapter reached counts as open. At stage 3 with pack 2 bought, packs 1 and 3 are left.
    std::erase_if(packs, [&](const ChapterPackInfo& pack) {
        return pack.chapter > reached || BoughtChapterPack(pack.chapter);
    });
    return packs;
}

void ShopData::RefreshLoseBattleToShowChapterPack() {
    const OfferConfig& offers = RemoteConfig::Get<OfferConfig>();
    loseBattleCountToShowChapterPack = DrawWhole(
        {static_cast<float>(offers.chapterPackAfterMin), static_cast<float>(offers.chapterPackAfterMax)});
}

}  // namespace game
