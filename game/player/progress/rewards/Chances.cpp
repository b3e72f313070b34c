/*
 * Works out the odds that are shown for an egg, a trunk or a chest. InsideToday takes the table
 * and lets running events change it; ChancesIn then picks the calculation that fits the contents:
 * equipment, plain items, pets by stars, or pets on sale. Weights are turned into shares of their
 * sum, grouped by stars, and each calculation ends in SortByShare, which drops what can't come and
 * puts the best first. These sums have to follow the way rewards are really drawn, or players read
 * wrong odds.
 */
#include "game/player/progress/rewards/Chances.h"

#include <algorithm>
#include <map>

#include "engine/base/Format.h"
#include "game/catalogue/Terms.h"
#include "game/catalogue/items/ItemInfo.h"
#include "game/catalogue/pets/IPetInfo.h"
#include "game/player/progress/events/MetaEvents.h"
#include "game/player/progress/rewards/PetGacha.h"
#include "game/player/save/DataManager.h"

namespace game {

ContentsToday InsideToday(ItemID egg) {
    const DataManager& save = DataManager::Instance();
    ContentsToday inside{RewardCollectInfo::Of(egg)};
    // This event comes first, so a sale loads its weights into the table as the event left it. It
    // doesn't set isOnSale, so pets are still grouped by their stars.
    if (const auto& event = save.eggContentsEvent; event && event->IsOn())
        event->SetUpRewardCollectInfoAgain(inside.table, egg);
    const auto takePart = [&inside](const auto& sale) {
        // Only the two kinds of egg named below can be on sale, and a sale that leaves eggs alone
        // changes neither the table nor the flag.
        if (!sale || !sale->ChangesEggs()) return;
        sale->ApplyWeightModifier();
        sale->LoadWeightData(inside.table);
        inside.isOnSale = true;
    };
    if (egg == ItemID::petEgg3) takePart(save.petEggEvent);
    if (egg == ItemID::equipmentEgg3) takePart(save.equipmentEggEvent);
    return inside;
}

std::string ChanceOf::Name() const {
    // A pet without an entry in the catalogue falls through to the item's name.
    if (const IPetInfo* info = pet == PetType::None ? nullptr : DOListPet::GetPetInfo(pet))
        return info->PetName();
    const ItemInfo* info = DOListItem::GetItemInfo(item);
    const std::string name = info ? info->MyName() : NameOf(item);
    const int least = static_cast<int>(quantity.min), most = static_cast<int>(quantity.max);
    // The amount is shown only when it can be more than one: 1 to 1 gives just the name, 5 to 5
    // gives x5, and 2 to 4 gives x2–4. Fractions were cut off above.
    return most <= 1       ? name
           : least == most ? Format("{0} x{1:N0}", name, most)
                           : Format("{0} x{1}–{2}", name, least, most);
}

// ---- shares

template <class Rows, class Weight>
static double Sum(const Rows& rows, Weight weight) {
    double total = 0;
    // A negative weight counts as 0, so it can't make the other shares larger. Its own share comes
    // out at 0 or less and is removed by SortByShare.
    for (const auto& row : rows) total += std::max<double>(weight(row), 0);
    return total;
}

static void SortByShare(std::vector<ChancesOfStars>& chances) {
    std::erase_if(chances, [](const ChancesOfStars& group) { return group.share <= 0; });
    std::ranges::sort(chances, std::greater(), &ChancesOfStars::stars);
    for (ChancesOfStars& group : chances) {
        std::erase_if(group.things, [](const ChanceOf& thing) { return thing.share <= 0; });
        // The likeliest comes first. The numbers of pet and item are negated, so among equal
        // shares the lower one leads and the order stays the same each time.
        std::ranges::sort(group.things, std::greater(), [](const ChanceOf& thing) {
            return std::pair(thing.share, -static_cast<int>(thing.pet) - static_cast<int>(thing.item));
        });
    }
}

std::vector<ChancesOfStars> ChancesIn(const PetGacha& pets) {
    std::vector<ChancesOfStars> chances;
    // Two draws in a row: first the stars, then a pet among those. With groups of weight 30 and 10
    // the second has 0.25; a pet with 1 of the 4 in it gets 0.25 * 0.25 = 0.0625.
    const double all = Sum(pets.groups, [](const auto& group) { return group.weight; });
    for (const PetGacha::Group& group : pets.groups) {
        ChancesOfStars& made = chances.emplace_back(ChancesOfStars{group.star, group.weight / all, {}});
        const double total = Sum(group.pets, [](const auto& pet) { return pet.weight; });
        for (const RewardPetCollectInfo& pet : group.pets)
            made.things.push_back({.pet = pet.petType, .share = made.share * pet.weight / total});
    }
    SortByShare(chances);
    return chances;
}

// Any of them, whatever its stars.
static std::vector<ChancesOfStars> ChancesOnSale(const std::vector<RewardPetCollectInfo>& pets) {
    // Here the pets are drawn in one go, and the groups only gather them for display. With weights
    // 1 and 1 for two pets of 3 stars and 2 for one of 5, each group ends up with 0.5. The map
    // creates a group at its first pet.
    std::map<int, ChancesOfStars> groups;
    const double total = Sum(pets, [](const auto& pet) { return pet.weight; });
    for (const RewardPetCollectInfo& pet : pets)
        if (const IPetInfo* info = DOListPet::GetPetInfo(pet.petType)) {
            ChancesOfStars& group = groups[info->rarityValue];
            group.stars = info->rarityValue;
            // Clamped here because it is added to the group's share at once, before SortByShare
            // could drop a negative one.
            const double share = std::max<double>(pet.weight, 0) / total;
            group.share += share;
            group.things.push_back({.pet = pet.petType, .share = share});
        }
    std::vector<ChancesOfStars> chances;
    for (auto& [stars, group] : groups) chances.push_back(std::move(group));
    SortByShare(chances);
    return chances;
}

// First what, then how good it is.
static std::vector<ChancesOfStars> ChancesOfEquipment(const RewardCollectInfo& trunk) {
    // The place in levelValue is the grade, shown as stars from 1. Piece and grade don't depend on
    // each other, so each piece appears under each grade: a grade of 0.1 and a piece with 1 of 4
    // in weight give 0.025.
    const auto& grades = trunk.gradeEquipmentRateInfo.levelValue;
    const double allGrades = Sum(grades, [](float weight) { return weight; });
    const double total = Sum(trunk.poolRewardEquipment, [](const auto& piece) { return piece.weight; });
    std::vector<ChancesOfStars> chances;
    for (size_t i = 0; i < grades.size(); ++i) {
        ChancesOfStars& made =
            chances.emplace_back(ChancesOfStars{static_cast<int>(i) + 1, grades[i] / allGrades, {}});
        for (const RewardEquipmentCollectInfo& piece : trunk.poolRewardEquipment)
            made.things.push_back({.item = piece.equipmentType, .share = made.share * piece.weight / total});
    }
    SortByShare(chances);
    return chances;
}

static std::vector<ChancesOfStars> ChancesOfItems(const std::vector<RewardItemCollectInfo>& rows) {
    // Items have no stars, so they share one group that is certain. Their drop rates count
    // relative to their sum: two rows of 60 are 0.5 each.
    std::vector<ChancesOfStars> chances{{.share = 1}};
    const double total = Sum(rows, [](const auto& row) { return row.rewardItemDropRate; });
    for (const RewardItemCollectInfo& row : rows)
        chances[0].things.push_back({.item = row.itemType,
                                     .quantity = row.rewardItemRdValue,
                                     .share = row.rewardItemDropRate / total});
    SortByShare(chances);
    return chances;
}

std::vector<ChancesOfStars> ChancesIn(ItemID egg) {
    const auto [inside, isOnSale] = InsideToday(egg);
    // Equipment is asked for first, by the kind of egg. For the rest an empty pool of pets means
    // that the main items are what can come.
    if (IsItemAnEquipmentEgg(egg)) return ChancesOfEquipment(inside);
    if (inside.poolRewardPet.empty()) return ChancesOfItems(inside.mainRewardItem);
    return isOnSale ? ChancesOnSale(inside.poolRewardPet)
                    : ChancesIn(PetGacha(inside.poolRewardPet, inside.groupRarity));
}

}  // namespace game
