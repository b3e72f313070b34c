// The week's prizes for tickets. Pets and ships that the player lacks, or buys parts of, are more likely.

#include <algorithm>
#include <functional>
#include <numeric>

#include "engine/scene/World.h"
#include "game/core/DateTimeHelper.h"
#include "game/core/RandomProvider.h"
#include "game/player/progress/rewards/Chances.h"
#include "game/player/progress/rewards/CreateReward.h"
#include "game/player/progress/shop/ShopData.h"
#include "game/player/save/DataManager.h"
#include "game/player/save/inventory/InventoryData.h"
#include "game/player/save/pets/KinnadexData.h"
#include "game/player/save/ships/MountData.h"

namespace game {

// Later than today even on a Monday, when it gives the Monday a week ahead.
static DateTime NextMonday() {
    return DateTimeHelper::MondayOf(DateTimeHelper::GetTimeNow().Date()) + TimeSpan::Days(7);
}

// ---- drawing them

// Of a copy of the pool, whose rows may get other weights. None where nothing is likely.
template <class Row, class Weigh>
static std::optional<Row> DrawFavoured(std::vector<Row> pool, SeededRandom* sequence, Weigh weigh) {
    // The pool came by value, so the bonuses last for this draw only and do not pile up in the
    // catalogue.
    for (Row& row : pool) weigh(row);
    const Row* drawn = PickByWeight(pool, sequence);
    return drawn ? std::optional(*drawn) : std::nullopt;
}

static std::optional<WSRewardData> DrawPet(const ShopSuperBonusInfo& info, SeededRandom& sequence) {
    const auto& known = Kinnadex().myKinnadex;
    const auto drawn = DrawFavoured(info.poolPets, &sequence, [&](PetTypeAndWeight& row) {
        // Both bonuses can apply to one pet: it is missing from the Kinnadex, and at least 100 of
        // its shards were bought.
        if (!std::ranges::count(known, row.petType)) row.weight += info.petNotUnlockedBonusWeight;
        if (ShopToday().BoughtPetShards(row.petType) > 99) row.weight += info.petPlayerBuyShardBonusWeight;
    });
    return drawn ? CreateRewardPet(drawn->petType, 5, &sequence) : std::nullopt;
}

static std::optional<WSRewardData> DrawEquipment(const ShopSuperBonusInfo& info, SeededRandom& sequence) {
    const auto& known = Inventory().unlockedEquipments;
    const auto drawn = DrawFavoured(info.poolEquipments, &sequence, [&](ItemIdAndWeight& row) {
        // Multiplied rather than added, so a row with weight 0 stays out of the draw.
        if (std::ranges::count(known, row.itemId)) row.weight *= info.unlockedEquipmentWeightMultiplier;
    });
    return drawn ? CreateRewardEquipment(drawn->itemId, Rarity::Legendary, &sequence) : std::nullopt;
}

static std::optional<WSRewardData> DrawSoulStones(const ShopSuperBonusInfo& info) {
    // Without a sequence, unlike pets and equipment, so this draw does not advance the seeded one.
    const auto drawn = DrawFavoured(info.poolMountSoulstones, nullptr, [&](MountTypeAndWeight& row) {
        const auto ship = Ships().GetMountDetail(row.mountType);
        // A ship not yet summoned gets no bonus once there are enough stones to summon it.
        if (!ship || (!ship->hasSummoned && ship->soulStone < ship->NumSoulStonesNeedToSummon()))
            row.weight += info.mountNotUnlockedBonusWeight;
        // From 30 bought soulstones on.
        if (ShopToday().BoughtSoulstones(row.mountType) > 29)
            row.weight += info.mountPlayerBuySoulstoneBonusWeight;
    });
    return drawn ? std::optional(WSRewardData(ItemIdFromMountType(drawn->mountType), 100)) : std::nullopt;
}

static std::optional<WSRewardData> DrawPrize(ShopSuperBonusRewardType type, SeededRandom& sequence) {
    const ShopSuperBonusInfo& info = ShopSuperBonusInfo::Instance();
    switch (type) {
        case ShopSuperBonusRewardType::Pet5Star:
            return DrawPet(info, sequence);
        case ShopSuperBonusRewardType::Equipment5Star:
            return DrawEquipment(info, sequence);
        case ShopSuperBonusRewardType::LegendaryChestOrEgg:
            return WSRewardData(sequence.Below(2) ? ItemID::equipmentLegendaryEgg : ItemID::petLegendaryEgg,
                                1);
        case ShopSuperBonusRewardType::Varrow:
            return CreateRewardPet(PetType::PetFoodSkill, 5, &sequence);
        case ShopSuperBonusRewardType::Soulstone:
            return DrawSoulStones(info);
        case ShopSuperBonusRewardType::Sorvick:
            return CreateRewardPet(PetType::PetFoodExp, 5, &sequence);
        case ShopSuperBonusRewardType::DiamondX100:
            return WSRewardData(ItemID::diamond, 100);
        case ShopSuperBonusRewardType::Gold:
            return WSRewardData(ItemID::gold, 20'000);
        case ShopSuperBonusRewardType::DiamondX50:
            return WSRewardData(ItemID::diamond, 50);
    }
    // No prize for a type not handled above. Its row still enters the week's list, but IsLeft is
    // false for it and its weight is 0.
    return std::nullopt;
}

// Filling the week and taking a prize draw from this same sequence, so one more or one fewer draw
// in either place shifts the results that follow.
static SeededRandom& Sequence() {
    return DataManager::Instance().randomProvider->Get(RandomProvider::shopSuperBonus);
}

namespace {
struct PresentWeek final : Module {
    explicit PresentWeek(World&) {}
    Holds kept;
};
}  // namespace
// As long as a hold is kept, CheckAndRefreshRewardForNewWeek does nothing, so the cards before the
// player are not swapped. The week begins with the first call after the hold is gone.
Hold SuperBonusData::KeepWeek() { return World::Current().Get<PresentWeek>().kept.Take(); }

void SuperBonusData::CheckAndRefreshRewardForNewWeek() {
    if (DateTimeHelper::GetTimeNow() <= refreshTime || World::Current().Get<PresentWeek>().kept) return;
    // Prices start again from the first step, while the tickets are left alone.
    numberOfRewardCollected = 0;
    refreshTime = std::max(refreshTime, NextMonday());
    rewards.clear();
    // Prizes are drawn once here and stored, so what is on show stays the same all week.
    for (const ShopSuperBonusRewardInfo& row : ShopSuperBonusInfo::Instance().rewardInfos)
        rewards.push_back({row.rewardType, DrawPrize(row.rewardType, Sequence())});
}

// A week ends by next Monday at the latest. A date saved under a clock that ran months ahead is
// pulled back to it, while an earlier date stays.
void SuperBonusData::CheckAndFixDateTimeBug() { refreshTime = std::min(refreshTime, NextMonday()); }

// ---- taking them

int SuperBonusData::TicketRequired() const {
    const auto& prices = ShopSuperBonusInfo::Instance().ticketRequiredForRolling;
    if (prices.empty()) return 0;
    // The last price holds for all further prizes: with three prices and five prizes taken, the
    // index is 2. A negative count is read as 0.
    return prices[std::min(static_cast<size_t>(std::max(numberOfRewardCollected, 0)), prices.size() - 1)];
}

// One weight for each reward, in the same order, because callers use the index for both lists.
// Taken or empty rewards therefore get 0 instead of being left out, and so do those the catalogue
// no longer lists.
std::vector<float> SuperBonusData::Weights() const {
    const auto& rows = ShopSuperBonusInfo::Instance().rewardInfos;
    std::vector<float> weights;
    for (const SuperBonusRewardData& reward : rewards) {
        const auto row = std::ranges::find(rows, reward.rewardType, &ShopSuperBonusRewardInfo::rewardType);
        weights.push_back(reward.IsLeft() && row != rows.end() ? std::max(row->weight, 0.0f) : 0);
    }
    return weights;
}

std::vector<ChanceOf> SuperBonusData::Chances() const {
    const std::vector<float> weights = Weights();
    const double total = std::accumulate(weights.begin(), weights.end(), 0.0);
    std::vector<ChanceOf> chances;
    for (size_t i = 0; i < rewards.size(); ++i) {
        // Also keeps the division below sound: when the total is 0, every weight is 0 and none
        // gets that far. Weights 1 and 3 give shares of 0.25 and 0.75.
        if (weights[i] == 0) continue;
        const WSRewardData& prize = *rewards[i].rewardData;
        ChanceOf& chance = chances.emplace_back(ChanceOf{.share = weights[i] / total});
        if (prize.pet) chance.pet = prize.pet->petType;
        if (prize.equipment) chance.item = prize.equipment->infoId;
        if (prize.item) chance.item = prize.item->infoId, chance.quantity = prize.item->quantity;
    }
    std::ranges::sort(chances, std::greater(), &ChanceOf::share);
    return chances;
}

// Those that were taken stay where they are.
static void Deal(std::vector<SuperBonusRewardData>& rewards, size_t drawn, size_t card) {
    // Both lists skip one of the rewards that are left, so they are equally long. With prizes A,
    // B, C at 0, 1, 2, drawn 2 and card 0, C goes to place 0, while A and B are spread over places
    // 1 and 2.
    std::vector<size_t> cards, prizes;
    for (size_t i = 0; i < rewards.size(); ++i) {
        if (!rewards[i].IsLeft()) continue;
        if (i != card) cards.push_back(i);
        if (i != drawn) prizes.push_back(i);
    }
    Shuffle(cards);
    // Read from a copy, as the assignments overwrite places whose prizes are still to be dealt.
    const std::vector<SuperBonusRewardData> before = rewards;
    rewards[card] = before[drawn];
    for (size_t i = 0; i < cards.size(); ++i) rewards[cards[i]] = before[prizes[i]];
}

const SuperBonusRewardData* SuperBonusData::Take(std::optional<size_t> card) {
    // Read before the count goes up, since the count decides the price.
    const int price = TicketRequired();
    // A refusal comes before the draw, so it neither costs tickets nor moves the sequence on.
    if (!CanTake() || (card && (*card >= rewards.size() || !rewards[*card].IsLeft()))) return nullptr;
    auto drawn = DrawIndexByWeight(Weights(), &Sequence());
    if (!drawn) return nullptr;
    // The weights have already decided the prize, and the card only decides where it lies. From
    // here on the index must follow the prize to its new place.
    if (card) {
        Deal(rewards, *drawn, *card);
        drawn = card;
    }
    ticket -= price;
    ++numberOfRewardCollected;
    rewards[*drawn].isReceived = true;
    DataManager::MarkChanged();
    // Points into the list, so it is good only until a new week clears the rewards.
    return &rewards[*drawn];
}

}  // namespace game
