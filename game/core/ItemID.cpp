/*
 * Names items and pets, sorts item ids into types, and converts ships to soul stones and pets to
 * shards and back. The two name tables are built on first use from numbered runs plus single
 * entries, and stay for the life of the program because they hold bare pointers to text. Sorting
 * and converting are arithmetic on the number, with exceptions named one by one, so they hold only
 * while the enumerations keep their numbers.
 */
#include "game/core/ItemID.h"

#include <deque>
#include <string>

#include "engine/base/Format.h"

namespace game {

namespace {

// Names that differ in a number only: `pattern` with first, first + 1 ... for the values from `value` on.
struct Run {
    const char* pattern;
    // The value and the number in the name advance together: value 2091, first 91, count 4 names
    // 2091 to 2094 as Shard_Kinnabel_91 to Shard_Kinnabel_94.
    int value, first, count;
};

EnumNames WithRuns(std::initializer_list<Run> runs, std::initializer_list<EnumNames::Entry> single) {
    // Static, since the entries keep only the character pointers after this returns. A deque never
    // moves its elements when it grows at the end; a vector would, and the pointers to short
    // strings would dangle. Both name tables share it.
    static std::deque<std::string> texts;  // which the names point to
    EnumNames names{single};
    for (const Run& run : runs)
        for (int i = 0; i < run.count; ++i)
            names.entries.push_back(
                {texts.emplace_back(Format(run.pattern, run.first + i)).c_str(), run.value + i});
    return names;
}

int Number(ItemID id) { return static_cast<int>(id); }

// Both ends count as within.
bool IsWithin(ItemID id, int first, int last) { return Number(id) >= first && Number(id) <= last; }

}  // namespace

// The text comes from the constant's own spelling, so the two can't differ. A constant added to
// ItemID gets a name only if it is listed below or covered by a run.
#define ONE(name) {#name, static_cast<int64_t>(ItemID::name)},
const EnumNames& NamesOf(ItemID) {
    static const EnumNames names = [] {
        // Runs and single names must not claim the same number. Daily offers take 20001 to 20008,
        // so login packs begin at 20009; the six diamond packs end at 20017, just before the piggy
        // bank at 20018.
        EnumNames all = WithRuns(
            {
                {"SoulStone_Tamblet_{0:D2}", 10, 0, 10},
                {"Equipment_Weapon_{0:D2}", 100, 0, 19},
                {"Equipment_Clothes_{0:D2}", 200, 0, 15},
                {"Equipment_Jewelry_{0:D2}", 300, 0, 21},
                {"Shard_Kinnabel_{0:D2}", 2000, 0, 89},
                {"Shard_Kinnabel_{0:D2}", 2091, 91, 4},
                {"IAP_PACKAGE_DAILY_OFFER_{0}", 20001, 1, 8},
                {"IAP_PACKAGE_LOGIN_PACK_{0}", 20009, 1, 3},
                {"IAP_PACKAGE_DIAMOND_PACK_{0}", 20012, 1, 6},
                {"IAP_PACKAGE_GAME_OFFER_{0}", 20019, 1, 6},
                {"IAP_PACKAGE_STARTER_PACK_{0}", 20030, 1, 3},
                {"IAP_PACKAGE_WEEKLY_OFFER_{0}", 20033, 1, 8},
            },
            {FOR_EACH(ONE, none, gold, diamond, bronzeKey, exp, socialPoint, stamina, vipPoint, battlePass,
                      trophy, medal, SoulStone_Tamblet_Bluetooth, GenericShipPart, RandomSoultone,
                      mountLegendary00SoulStone, originalMountSoulStone, EQUIPMENT_RANDOM, petEgg1, petEgg2,
                      equipmentEgg1, equipmentEgg2, socialEgg, petLegendaryEgg, equipmentLegendaryEgg,
                      petEggFire, petEggWood, petEggWater, silverEgg, goldEgg, MagicalEgg, SuperMagicalEgg,
                      petEgg3, equipmentEgg3, shipShardChest1, goldCollected, endlessModeTicket, equipmentBox,
                      ConsumableSpecialSkill, ConsumableX2Exp, Shard_Kinnabel_PetFoodExp,
                      Shard_Kinnabel_PetFoodSkill, RemoveAds, Sorvick, PetRare10, SeasonPoint, GoldPerk,
                      RevivePerk, EggHatchPerk, EggChangeDropRatePerk, DoublePetEXPPerk,
                      FreeDailyShopRefreshPerk, IncreaseUpgradeEquipmentSuccessRatePerk, Velloc,
                      IAP_PACKAGE_PIGGY_BANK, IAP_PACKAGE_BATTLE_PASS, IAP_PACKAGE_SHIP_03_03STAR,
                      IAP_PACKAGE_SHIP_04_02STAR, IAP_PACKAGE_SHIP_05_02STAR, IAP_PACKAGE_SHIP_06_01STAR,
                      IAP_MAX_VALUE_ENUM, SHIP_MIN_VALUE, SHIP_03_03_STAR, SHIP_04_02_STAR, SHIP_05_02_STAR,
                      SHIP_06_01_STAR, SHIP_MAX_VALUE, SPEED_UP_PATROL_LIMIT, REMOVE_RV_ADS, DailyDiamond)});
        // Static for the same reason as the texts of the runs. Nine characters, the letter and the
        // terminator need 11 of the 12 bytes; copy writes no terminator, but static storage starts
        // as zeros and the last byte is never written.
        static char letters[26][12];
        for (int i = 0; i < 26; ++i) {
            const std::string name = std::string("EventItem") + static_cast<char>('A' + i);
            name.copy(letters[i], sizeof letters[i] - 1);
            // Follows the alphabet from 500, so EventItemC is 502 and EventItemZ is 525.
            all.entries.push_back({letters[i], Number(ItemID::EventItemA) + i});
        }
        return all;
    }();
    return names;
}
#undef ONE

const EnumNames& NamesOf(PetType) {
    // The number in a pet's name is one less than its value: Pet_00 is 1 and Pet_99 is 100, which
    // leaves 0 for None.
    static const EnumNames names = WithRuns({{"Pet_{0:D2}", 1, 0, 100}},
                                            {{"None", 0},
                                             {"PetFoodExp", static_cast<int64_t>(PetType::PetFoodExp)},
                                             {"PetFoodSkill", static_cast<int64_t>(PetType::PetFoodSkill)}});
    return names;
}

// Goes by whole bands, wider than the ids in use, so a new id inside a band gets its type without
// a change here. That also takes in neighbours: GenericShipPart (95) counts as a soul stone, and
// socialEgg (1004) and shipShardChest1 (1052) as eggs, though IsItemAnEgg says no to both.
ItemType ItemTypeForId(ItemID id) {
    if (IsWithin(id, 10, 99)) return ItemType::MountSoulStone;
    if (IsWithin(id, 100, 199)) return ItemType::Weapon;
    if (IsWithin(id, 200, 299)) return ItemType::Clothes;
    if (IsWithin(id, 300, 399)) return ItemType::Jewelry;
    if (IsWithin(id, 500, 599)) return ItemType::Letter;
    if (IsWithin(id, 1000, 1099)) return ItemType::Egg;
    // The two foods lie far from the other shards and need a range of their own.
    if (IsWithin(id, 2000, 2099) || IsWithin(id, 11000, 11001)) return ItemType::PetShard;
    return ItemType::Other;
}

// The two ships numbered from 10000 are matched by name first. The others shift by 9: Tamblet_00
// is 1 and gives 10, Tamblet_09 is 10 and gives 19. None and unknown numbers give the first soul
// stone.
ItemID ItemIdFromMountType(MountType ship) {
    if (ship == MountType::TambletLegendary_06) return ItemID::mountLegendary00SoulStone;
    if (ship == MountType::Ship_Bluetooth) return ItemID::SoulStone_Tamblet_Bluetooth;
    const int number = static_cast<int>(ship);
    return number >= 1 && number <= 10 ? ItemID(number + 9) : ItemID::SoulStone_Tamblet_00;
}

// Undoes ItemIdFromMountType for real ships. None does not survive the round trip: it becomes soul
// stone 10, which comes back as Tamblet_00. Only GenericShipPart gives None.
MountType MountTypeFromItemId(ItemID soulStone) {
    if (IsWithin(soulStone, 10, 19)) return MountType(Number(soulStone) - 9);
    if (soulStone == ItemID::SoulStone_Tamblet_Bluetooth) return MountType::Ship_Bluetooth;
    if (soulStone == ItemID::mountLegendary00SoulStone) return MountType::TambletLegendary_06;
    return soulStone == ItemID::GenericShipPart ? MountType::None : MountType::Tamblet_00;
}

// Pet_00 is 1 and gives shard 2000; Pet_94 is 95 and gives 2094. The range is not checked: None
// gives 1999, which is no item of the enumeration.
ItemID ItemIdFromPetType(PetType pet) {
    if (pet == PetType::PetFoodExp) return ItemID::Shard_Kinnabel_PetFoodExp;
    if (pet == PetType::PetFoodSkill) return ItemID::Shard_Kinnabel_PetFoodSkill;
    return ItemID(static_cast<int>(pet) + 1999);
}

// Expects a shard. Any other id is shifted all the same, so gold (0) would give -1999.
PetType PetTypeFromItemId(ItemID shard) {
    if (shard == ItemID::Shard_Kinnabel_PetFoodExp) return PetType::PetFoodExp;
    if (shard == ItemID::Shard_Kinnabel_PetFoodSkill) return PetType::PetFoodSkill;
    return PetType(Number(shard) - 1999);
}

}  // namespace game
