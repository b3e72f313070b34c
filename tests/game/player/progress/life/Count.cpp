/*
 * Adds up what a player owns as one sum in diamonds: wallet, hearts, shards, pets and equipment.
 * Count takes that sum at its beginning and its end, so the difference is what a source brought.
 */
#include "tests/game/player/progress/life/Count.h"

#include <algorithm>

#include "game/catalogue/pets/IPetInfo.h"
#include "game/player/progress/shop/offers/Worth.h"
#include "game/player/save/inventory/InventoryData.h"
#include "game/player/save/pets/PetData.h"

namespace game::life {

// By stars and by rarity, so that eggs and trunks hold what they cost.
static float WorthOf(const PetDetail& pet) {
    // Evolution 1 is the first entry. Values outside 1 to 6 count as the nearest end, so 0 is
    // worth 20 as well. Food is sorted out below, whatever its evolution.
    constexpr float byStars[] = {20, 45, 150, 350, 1000, 3000};
    if (IPetInfo::IsFood(pet.petType)) return 10;
    return byStars[std::clamp(pet.levelEvolution, 1, 6) - 1];
}
static float WorthOf(const EquipmentItemData& piece) {
    constexpr float byRarity[] = {30, 50, 90, 170, 400};
    // The rarity is the index itself, so the table needs an entry for each rarity, in the order of
    // the enum.
    return byRarity[static_cast<size_t>(piece.rarity)];
}

double WorthOfAll() {
    const PlayerData& player = Player();
    float worth = WorthOf(ItemID::gold, player.gold) + WorthOf(ItemID::diamond, player.diamond) +
                  WorthOf(ItemID::RandomSoultone, player.genericShipPart) +
                  WorthOf(ItemID::ConsumableSpecialSkill, player.specialSkillItem) +
                  WorthOf(ItemID::ConsumableX2Exp, player.petDoubleExpItem);
    for (const auto& ship : Save().mountData->listMountDetail)
        worth += WorthOf(ItemID::RandomSoultone, ship->soulStone);
    for (const PetShard& shards : Save().petData->petShards) worth += 2 * static_cast<float>(shards.quantity);
    for (const auto& pet : Save().petData->listPetDetail) worth += WorthOf(*pet);
    for (const auto& piece : Save().inventoryData->equipments) worth += WorthOf(*piece);
    return worth;
}

}  // namespace game::life
