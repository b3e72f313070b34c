/*
 * Turns a reward into the things that the player really gets. OpenReward first asks CanBeGiven,
 * then unpacks parcels by calling itself, draws eggs and chests once for each piece, and makes
 * pets and equipment that are only named; what is left goes out unchanged. The Source travels
 * along all the way, since it picks the saved random sequence, lets sales change an egg and
 * decides whether a chest counts towards the guarantee. The checks at the end put the same
 * CanBeGiven to rewards that tables name, so both must agree on what can be opened.
 */
#include "game/player/progress/rewards/OpenReward.h"

#include <algorithm>

#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "game/catalogue/Terms.h"
#include "game/catalogue/items/EquipmentInfo.h"
#include "game/catalogue/items/ItemInfo.h"
#include "game/catalogue/offers/PremiumCardInfo.h"
#include "game/catalogue/pets/IPetInfo.h"
#include "game/catalogue/progress/MissionInfomation.h"
#include "game/catalogue/rewards/ShipShardGuarantee.h"
#include "game/catalogue/ships/IMountInfo.h"
#include "game/catalogue/shop/ShopSuperBonusInfo.h"
#include "game/core/Chance.h"
#include "game/core/CheckEach.h"
#include "game/core/EventSystemServiceStatic.h"
#include "game/core/RandomProvider.h"
#include "game/player/progress/missions/SeasonPassData.h"
#include "game/player/progress/rewards/Chances.h"
#include "game/player/progress/rewards/CreateReward.h"
#include "game/player/progress/rewards/RewardCollectInfo.h"
#include "game/player/progress/shop/ShopData.h"
#include "game/player/progress/shop/offers/StorePackages.h"
#include "game/player/save/DataManager.h"

namespace game {

using Rewards = std::vector<WSRewardData>;

namespace {

bool IsParcel(ItemID item) { return IsItemWithin(item, ItemID::IAP_PACKAGE_DAILY_OFFER_1, ItemID{20040}); }

bool IsShip(ItemID item) { return IsItemWithin(item, ItemID::SHIP_03_03_STAR, ItemID::SHIP_06_01_STAR); }
// Who has the ship gets soul stones: the parcel that it comes in knows how many.
ItemID ParcelOfShip(ItemID ship) {
    // Parcel and ship ids run in parallel: the ship two places after SHIP_03_03_STAR has the
    // parcel two places after IAP_PACKAGE_SHIP_03_03STAR. Both runs must keep the same order and
    // gaps.
    return ItemID(static_cast<int>(ItemID::IAP_PACKAGE_SHIP_03_03STAR) + static_cast<int>(ship) -
                  static_cast<int>(ItemID::SHIP_03_03_STAR));
}

// Of a pet or a piece of equipment that is opened at once.
bool IsOpenedAtOnce(ItemID egg) {
    return IsItemAnEquipmentEgg(egg) || (IsItemAnEgg(egg) && !IsItemTimeEggChest(egg));
}

// Pets that the shop's big bonus has as its best ones.
std::vector<PetType> RarePets() {
    std::vector<PetType> pets;
    // The weight is cut to a whole number before it is compared, so 10.5 counts as 10 and 9.9
    // doesn't. Changing weights in that table therefore also changes which pets PetRare10 can
    // give.
    for (const PetTypeAndWeight& row : ShopSuperBonusInfo::Instance().poolPets)
        if (static_cast<int>(row.weight) == 10 && DOListPet::GetPetInfo(row.petType))
            pets.push_back(row.petType);
    return pets;
}

// Rare ones are drawn from a sequence of their own, so that starting the game again changes nothing.
SeededRandom* SequenceOf(ItemID egg, Source from) {
    const auto sequence = [](const char* name) { return &DataManager::Instance().randomProvider->Get(name); };
    const bool isMailed = from == Source::Mail;
    // For the two middle eggs a letter and the shop have separate sequences, so opening one leaves
    // the other's next result alone. Every source except Mail shares the shop's.
    switch (egg) {
        case ItemID::petEgg2:
            return sequence(isMailed ? RandomProvider::mailBoxNormalEgg : RandomProvider::shopEgg);
        case ItemID::equipmentEgg2:
            return sequence(isMailed ? RandomProvider::mailBoxNormalChest : RandomProvider::shopEquipment);
        case ItemID::petLegendaryEgg:
            return sequence(RandomProvider::mailBoxLegendaryEgg);
        case ItemID::equipmentLegendaryEgg:
            return sequence(RandomProvider::mailBoxLegendaryChest);
        case ItemID::shipShardChest1:
            return sequence(RandomProvider::shopShipShardChest);
        default:
            return nullptr;
    }
}

// ---- eggs and trunks

std::optional<WSRewardData> DrawEquipment(const RewardCollectInfo& trunk, ItemID kind,
                                          SeededRandom* randomizer) {
    // The kind was drawn before this call, the grade comes next and the stats last. A saved
    // sequence gives the same equipment again only while that order stays.
    if (kind == ItemID::none) return std::nullopt;
    const int grade = trunk.gradeEquipmentRateInfo.GetGrade(randomizer);
    // The first grade is 1 and the first Rarity value 0, hence the step down: grade 4 becomes
    // Rarity 3.
    return CreateRewardEquipment(kind, Rarity(grade - 1), randomizer);
}

std::optional<WSRewardData> DrawPet(const RewardCollectInfo& egg, SeededRandom* randomizer) {
    const auto pet = egg.GetPetType(randomizer);
    return pet ? CreateRewardPet(pet->petType, pet->levelEvolution, randomizer) : std::nullopt;
}

// Other chances, and what did not come for long is likelier.
std::optional<WSRewardData> DrawWithEvents(ItemID egg, SeededRandom* randomizer) {
    const auto [inside, isOnSale] = InsideToday(egg);
    if (IsItemAnEquipmentEgg(egg))
        return DrawEquipment(
            inside,
            isOnSale ? inside.GetEquipmentTypeEvent21(randomizer) : inside.GetEquipmentType(randomizer),
            randomizer);
    // A sale picks the pet without drawing stars, so the pet gets those that its kind begins with.
    // Otherwise the stars that were drawn become its evolution.
    return isOnSale ? CreateRewardPet(inside.GetPetTypeEvent21(randomizer), baseEvolution, randomizer)
                    : DrawPet(inside, randomizer);
}

std::optional<WSRewardData> OpenEgg(ItemID egg, Source from) {
    const RewardCollectInfo& inside = RewardCollectInfo::Of(egg);
    SeededRandom* const sequence = SequenceOf(egg, from);
    const bool isSold = IsItemWithin(egg, ItemID::petEgg1, ItemID::equipmentEgg2) || egg == ItemID::petEgg3 ||
                        egg == ItemID::equipmentEgg3;
    // Only eggs bought in the shop see today's changes. When that draw yields nothing, the egg's
    // own table below gets a turn, on the same sequence.
    if (from == Source::Shop && isSold)
        if (auto drawn = DrawWithEvents(egg, sequence)) return drawn;
    return IsItemAnEquipmentEgg(egg) ? DrawEquipment(inside, inside.GetEquipmentType(sequence), sequence)
                                     : DrawPet(inside, sequence);
}

// ---- chests of ships' hearts

// One of its rows. After so many bought chests without the hearts that players wait for, those are
// certain.
std::optional<WSRewardData> OpenShipShardChest(ItemID chest, Source from) {
    const std::vector<RewardItemCollectInfo>& rows = RewardCollectInfo::Of(chest).mainRewardItem;
    SeededRandom& sequence = *SequenceOf(chest, from);
    // This is a reference into the player's shop data, so counting up and resetting below change
    // the stored number directly.
    int& chestsWithout = Shop().currentShipShardGuarantee;
    const auto& guarantee = ChestShipShardGuaranteeData::Current();
    const std::vector<ItemID> awaited = guarantee.GetShipShardList();
    const auto isAwaited = [&](const RewardItemCollectInfo& row) {
        return std::ranges::count(awaited, row.itemType) > 0;
    };
    const bool counts = from == Source::Pack;
    // The count goes up before it is compared, and only for chests that count. With a guaranteeNum
    // of 10 and nine chests without luck, this one makes it 10 and is sure.
    const bool isSure = counts && ++chestsWithout >= guarantee.guaranteeNum;
    std::vector<float> weights;
    // A sure chest sets the rows that nobody waits for to 0 and leaves the others their weights:
    // an awaited row of 5 beside another of 95 becomes 5 and 0. The weights keep the order of the
    // rows, because the drawn index is used on rows.
    for (const RewardItemCollectInfo& row : rows)
        weights.push_back(isSure && !isAwaited(row) ? 0 : row.rewardItemDropRate);
    const auto drawn = DrawIndexByWeight(weights, &sequence);
    if (!drawn) return std::nullopt;
    const RewardItemCollectInfo& row = rows[*drawn];
    // A lucky draw before the guarantee also starts the count again. Chests from other sources
    // neither raise nor reset it.
    if (counts && isAwaited(row)) chestsWithout = 0;
    // Sent after the count has its final value, so that whoever listens reads the new one.
    EventSystemServiceStatic::DispatchAll(GameEvent::OnUpdateChestShipShardGuarantee);
    // A range that draws 0 or less still gives one piece.
    return WSRewardData(row.itemType, std::max(DrawWhole(row.rewardItemRdValue, sequence), 1));
}

// ---- pets and equipment

// A letter brings a new one of the kind, with all the stars that it was promised.
std::optional<WSRewardData> MakePet(const WSPetDetail& named, Source from) {
    const IPetInfo* info = DOListPet::GetPetInfo(named.petType);
    if (!info) return std::nullopt;
    // A pet never gets fewer stars than its kind begins with: 1 named for a kind of 3 makes 3,
    // while 5 named stays 5. Food keeps exactly the level that was named.
    const int stars =
        info->IsFood() ? named.levelEvolution : std::max(named.levelEvolution, info->rarityValue);
    SeededRandom* sequence = nullptr;
    // The sequence goes by the level in the letter, not by the raised stars. Pets from other
    // sources have no saved sequence.
    if (from == Source::Mail)
        sequence = &DataManager::Instance().randomProvider->Get(named.levelEvolution < 5
                                                                    ? RandomProvider::mailBoxNormalEgg
                                                                    : RandomProvider::mailBoxLegendaryEgg);
    return CreateRewardPet(named.petType, stars, sequence);
}

std::optional<WSRewardData> MakeEquipment(const EquipmentItemData& named, Source from) {
    // The sequence of the legendary trunk is the same for every source, so each piece made here
    // moves it on, whether it came by mail or not.
    return CreateRewardEquipment(named.infoId, named.rarity, SequenceOf(ItemID::equipmentLegendaryEgg, from));
}

// Whatever somebody has made already is given as it is, except by mail.
bool IsOnlyNamed(const WSRewardData& reward, Source from) {
    if (from == Source::Mail) return true;
    // A pet without passive skills or equipment with a primary stat of 0 hasn't been drawn yet.
    // Food is taken as finished even when its list of skills is empty.
    return reward.pet ? reward.pet->passiveSkills.empty() && !IPetInfo::IsFood(reward.pet->petType)
                      : reward.equipment && reward.equipment->primaryStat.value == 0;
}

// Opens a single piece. Items with a case of their own here must also be named in IsOpened, or
// OpenReward hands them on unopened.
std::optional<WSRewardData> OpenOnce(ItemID item, Source from) {
    switch (item) {
        case ItemID::Sorvick:
            return CreateRewardPet(PetType::PetFoodExp, 1);
        case ItemID::Velloc:
            return CreateRewardPet(PetType::PetFoodSkill, 1);
        case ItemID::PetRare10: {
            const std::vector<PetType> pets = RarePets();
            // The list can't be empty here: CanBeGiven refuses PetRare10 when RarePets finds
            // nobody, and OpenReward asks it first.
            return CreateRewardPet(PickOne(pets), 4);
        }
        default:
            return IsShipShardChest(item) ? OpenShipShardChest(item, from) : OpenEgg(item, from);
    }
}

bool IsOpened(ItemID item) {
    return IsOpenedAtOnce(item) || IsShipShardChest(item) || item == ItemID::Sorvick ||
           item == ItemID::Velloc || item == ItemID::PetRare10;
}

}  // namespace

// ---- whatever it is

Rewards OpenReward(const WSRewardData& reward, Source from) {
    using enum WSRewardData::RewardType;
    Rewards opened;
    if (!CanBeGiven(reward)) return opened;
    const auto add = [&opened](std::optional<WSRewardData> made) {
        if (made) opened.push_back(std::move(*made));
    };
    const WSRewardData::RewardType kind = reward.Kind();
    // Parcels and ships are looked for before other items, as each has a list of contents instead
    // of a draw.
    if (kind == item && IsParcel(reward.item->infoId)) {
        // The pieces are opened with the parcel's own source, so chests in a parcel from Pack
        // count towards the guarantee. A piece that can't be given adds nothing, and the rest
        // still arrives.
        for (const WSRewardData& packed : GetListRewardIAPPackage(reward.item->infoId))
            std::ranges::move(OpenReward(packed, from), std::back_inserter(opened));
    } else if (kind == item && IsShip(reward.item->infoId)) {
        // What the ship's parcel lists goes out as it is, without being opened in its turn.
        opened = GetListRewardIAPPackage(ParcelOfShip(reward.item->infoId));
    } else if (kind == item && IsOpened(reward.item->infoId)) {
        // Three eggs mean three draws and up to three separate rewards; a draw that fails is
        // skipped by add.
        for (int i = 0; i < reward.item->quantity; ++i) add(OpenOnce(reward.item->infoId, from));
    } else if (kind != item && IsOnlyNamed(reward, from)) {
        // Each copy is made anew, so two pets of one kind may come out with different skills.
        for (int i = 0; i < (kind == pet ? reward.petCount : reward.equipmentCount); ++i)
            add(kind == pet ? MakePet(*reward.pet, from) : MakeEquipment(*reward.equipment, from));
    } else {
        opened.push_back(reward);
    }
    return opened;
}

// The questions go from the special to the general: eggs, chests and parcels are settled by their
// contents before the item's type is looked at. Whatever no rule names is refused, so a new kind
// of item has to be added here before it can be given.
static bool CanBeGiven(ItemID item) {
    using enum ItemID;
    if (item == RandomSoultone || item == originalMountSoulStone || item == GenericShipPart) return true;
    if (IsOpenedAtOnce(item)) {
        const RewardCollectInfo& inside = RewardCollectInfo::Of(item);
        // A rate below 1 could leave the egg empty, so an egg with 0.9 for pets and 0.9 for
        // equipment is refused. An egg without a table has rates of 0 and is refused too.
        return inside.rewardPetDropRate >= 1 || inside.rewardEquipmentDropRate >= 1;
    }
    if (IsShipShardChest(item)) return !RewardCollectInfo::Of(item).mainRewardItem.empty();
    // Only that something is listed matters here; the pieces are judged one by one when the parcel
    // is opened.
    if (IsParcel(item)) return !GetListRewardIAPPackage(item).empty();
    switch (ItemTypeForId(item)) {
        case ItemType::MountSoulStone:
            // The id must survive the way to a ship and back. One that leads to a ship whose
            // stones have another id is refused, and so is one whose ship isn't known.
            return ItemIdFromMountType(MountTypeFromItemId(item)) == item &&
                   DOListShip::GetMountInfo(MountTypeFromItemId(item));
        case ItemType::PetShard:
            return DOListItem::GetItemInfo(item) != nullptr;
        default:
            break;
    }
    static constexpr ItemID others[] = {gold,
                                        diamond,
                                        exp,
                                        socialPoint,
                                        stamina,
                                        vipPoint,
                                        battlePass,
                                        medal,
                                        goldCollected,
                                        SeasonPoint,
                                        Sorvick,
                                        Velloc,
                                        RemoveAds,
                                        REMOVE_RV_ADS,
                                        endlessModeTicket,
                                        ConsumableSpecialSkill,
                                        ConsumableX2Exp};
    // A chest that opens with time is accepted unopened, since IsOpenedAtOnce leaves it out and
    // OpenReward passes it on whole.
    return IsItemTimeEggChest(item) || IsItemAPerk(item) || IsShip(item) ||
           std::ranges::count(others, item) > 0 || (item == PetRare10 && !RarePets().empty());
}

// An item needs a quantity above 0 as well, but the counts of pets and equipment aren't looked at:
// with a count of 0 the answer can be yes.
bool CanBeGiven(const WSRewardData& reward) {
    switch (reward.Kind()) {
        case WSRewardData::RewardType::item:
            return reward.item->quantity > 0 && CanBeGiven(reward.item->infoId);
        case WSRewardData::RewardType::pet:
            return DOListPet::GetPetInfo(reward.pet->petType) != nullptr;
        case WSRewardData::RewardType::equipment: {
            const ItemInfo* info = DOListItem::GetItemInfo(reward.equipment->infoId);
            return info && info->equipment;
        }
        default:
            return false;
    }
}

// ---- what tables name

static void CheckItem(ItemID item, int quantity, const std::string& file) {
    const bool isOfCard = IsItemWithin(item, ItemID::SPEED_UP_PATROL_LIMIT, ItemID::DailyDiamond);
    // Quantities below 1 are raised to 1, so a row is reported for its item and not for its
    // amount. Rows without an item and the range of card benefits are passed over.
    if (item != ItemID::none && !isOfCard && !CanBeGiven(WSRewardData(item, std::max(quantity, 1))))
        LogError(file + ": " + NameOf(item) + " can't be given to anybody");
}
static const CheckEach<StackableItemData> items([](const StackableItemData& named, const std::string& file) {
    CheckItem(named.infoId, named.quantity, file);
});
static const CheckEach<MissionRewardInfo> ofMissions([](const MissionRewardInfo& named,
                                                        const std::string& file) {
    CheckItem(named.rewardItem, named.numberOfRewardItem, file);
});
static const CheckEach<RewardInfo> ofSeasons([](const RewardInfo& named, const std::string& file) {
    CheckItem(named.reward, named.quantity, file);
});
static const CheckEach<WSItemNum> ofCards([](const WSItemNum& named, const std::string& file) {
    CheckItem(named.itemId, named.quantity, file);
});
// The row's amount is a range that is drawn later, so 1 stands in for it.
static const CheckEach<RewardItemCollectInfo> inEggs([](const RewardItemCollectInfo& named,
                                                        const std::string& file) {
    CheckItem(named.itemType, 1, file);
});
// Rewards that hold an item are passed over; this reports pets and equipment of unknown kinds, and
// rewards that hold nothing.
static const CheckEach<WSRewardData> rewards([](const WSRewardData& named, const std::string& file) {
    if (!named.item && !CanBeGiven(named))
        LogError(file + ": " + ToJson(named) + " can't be given to anybody");
});

bool IsPremiumReward(const WSRewardData& mailed) {
    if (mailed.Kind() == WSRewardData::RewardType::equipment) return true;
    // The social egg is excluded by name before the range of eggs is tested. A pet that is mailed
    // as a pet, not as an egg, doesn't count.
    return mailed.Kind() == WSRewardData::RewardType::item && mailed.item->infoId != ItemID::socialEgg &&
           IsItemWithin(mailed.item->infoId, ItemID::petEgg1, ItemID::petEggWater);
}

}  // namespace game
