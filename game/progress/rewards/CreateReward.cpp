/*
 * Turns eggs, chests, mails and places of the wheel into concrete rewards by drawing from tables.
 * Draws that end in a pet or a piece of equipment choose its kind and its stars or rarity first,
 * then leave the making to CreateRewardPet or CreateRewardEquipment. The generator is handed down
 * all the way; with a saved one, a draw more or less shifts whatever is drawn after it, so the
 * order of draws matters. An empty optional means that nothing could be made, and the caller turns
 * that into an empty list, the egg itself or the mail as it came.
 */
#include "game/progress/rewards/CreateReward.h"

#include <algorithm>

#include "game/catalogue/items/EquipmentInfo.h"
#include "game/catalogue/pets/IPetInfo.h"
#include "game/catalogue/rewards/ShipShardGuarantee.h"
#include "game/core/Chance.h"
#include "game/core/EventSystemServiceStatic.h"
#include "game/core/RandomProvider.h"
#include "game/progress/events/MetaEvents.h"
#include "game/progress/rewards/RewardCollectInfo.h"
#include "game/progress/shop/LuckyWheelData.h"
#include "game/progress/shop/ShopData.h"
#include "game/save/DataManager.h"

namespace game {

std::optional<WSRewardData> CreateRewardPet(PetType pet, int levelEvolution, SeededRandom* randomizer) {
    const IPetInfo* info = DOListPet::GetPetInfo(pet);
    if (!info) return std::nullopt;
    // Any negative number, such as baseEvolution, stands for the stars of the kind. This has to be
    // settled before the level of food and the number of skills are worked out from it.
    if (levelEvolution < 0) levelEvolution = info->rarityValue;
    WSPetDetail made{.levelEvolution = levelEvolution, .petType = pet};
    // The level of food follows from its stars: 3 stars make level 30.
    if (info->IsFood()) made.level = levelEvolution * 10;
    // One skill for each star. A kind that hasn't enough for its best learns them otherwise.
    if (info->poolSkill.size() >= 5)
        for (const PassiveSkillType skill : PickSome(info->poolSkill, levelEvolution, randomizer))
            made.passiveSkills.push_back({skill, 1});
    return WSRewardData(std::move(made));
}

std::optional<WSRewardData> CreateRewardEquipment(ItemID equipment, Rarity rarity, SeededRandom* randomizer) {
    WSRewardData reward;
    reward.equipment = CreateNewEquipmentDetail(equipment, rarity, randomizer);
    return reward.equipment ? std::optional(std::move(reward)) : std::nullopt;
}

// ---- eggs from nests

static int DrawWhole(const Range& range, SeededRandom& randomizer) {
    // The + 1 lets the highest number be drawn, too: a range from 1 to 3 asks for Between(1, 4)
    // and can give 1, 2 or 3. Fractions of the bounds are cut off first.
    return randomizer.Between(static_cast<int32_t>(range.min), static_cast<int32_t>(range.max) + 1);
}

std::vector<WSRewardData> CreateRewardsWhenOpenEgg(ItemID egg, MountType foundBy, SeededRandom& randomizer) {
    const RewardCollectInfo& table = RewardCollectInfo::Of(egg);
    const auto isDrawn = [&](float percent) {
        // A chance of zero returns before Between is called, so such a row takes no number from
        // the generator.
        return percent > 0 && randomizer.Between(0.0f, 100.0f) < percent;
    };
    std::vector<WSRewardData> rewards;
    // Each row is drawn for itself, so an egg can give several of them or none.
    for (const RewardItemCollectInfo& row : table.mainRewardItem)
        if (isDrawn(row.rewardItemDropRate))
            if (const int quantity = DrawWhole(row.rewardItemRdValue, randomizer); quantity > 0)
                rewards.emplace_back(row.itemType, quantity);
    // The chance is drawn before foundBy is looked at, so the generator moves on even when no ship
    // is known.
    if (isDrawn(table.rewardSoulStoneDropRate) && foundBy != MountType::None) {
        const auto& [least, end] = table.rewardSoulStoneRdValue;
        rewards.emplace_back(ItemIdFromMountType(foundBy),
                             randomizer.Between(static_cast<int32_t>(least), static_cast<int32_t>(end)));
    }
    if (const auto drawn = table.GetPetType(&randomizer))
        if (auto pet = CreateRewardPet(drawn->petType, drawn->levelEvolution, &randomizer))
            rewards.push_back(std::move(*pet));
    return rewards;
}

// ---- eggs and trunks that are opened at once

static std::optional<WSRewardData> DrawEquipment(const RewardCollectInfo& trunk, ItemID kind,
                                                 SeededRandom* randomizer) {
    // Leaves before the grade is drawn when there is no kind to make.
    if (kind == ItemID::none) return std::nullopt;
    const int grade = trunk.gradeEquipmentRateInfo.GetGrade(randomizer);
    // Grades count from 1 and rarities from 0: grade 3 becomes Rarity(2).
    return CreateRewardEquipment(kind, Rarity(grade - 1), randomizer);
}

static std::optional<WSRewardData> DrawPet(const RewardCollectInfo& egg, SeededRandom* randomizer) {
    const auto pet = egg.GetPetType(randomizer);
    return pet ? CreateRewardPet(pet->petType, pet->levelEvolution, randomizer) : std::nullopt;
}

WSRewardData CreateRewardFromEgg(ItemID egg, SeededRandom* randomizer) {
    const RewardCollectInfo& inside = RewardCollectInfo::Of(egg);
    const auto reward = IsItemAnEquipmentEgg(egg)
                            ? DrawEquipment(inside, inside.GetEquipmentType(randomizer), randomizer)
                            : DrawPet(inside, randomizer);
    // The egg itself comes back as an item with quantity 1. GetRewardFromMailDetail tells by that
    // item that nothing was made.
    return reward.value_or(WSRewardData(egg, 1));
}

// ---- the shop

// One of its rows. After so many chests without the hearts that players wait for, those are all but certain.
static std::vector<WSRewardData> OpenShipShardChest(const RewardCollectInfo& chest, SeededRandom* randomizer,
                                                    bool addGuarantee) {
    // A reference into the shop's data, so counting up and setting back below change what is kept
    // there.
    int& chestsWithout = DataManager::Instance().shopData->currentShipShardGuarantee;
    const auto& guarantee = ChestShipShardGuaranteeData::Current();
    const std::vector<ItemID> awaited = guarantee.GetShipShardList();
    const auto isAwaited = [&](const RewardItemCollectInfo& row) {
        return std::ranges::count(awaited, row.itemType) > 0;
    };
    // The count goes up only where addGuarantee is set, because && stops before it otherwise. With
    // guaranteeNum 10 and 9 chests counted, this one makes 10 and is sure. It stays sure for later
    // chests until the count is set back.
    const bool isSure = addGuarantee && ++chestsWithout >= guarantee.guaranteeNum;
    std::vector<float> weights;
    // The addition outweighs the other rows without shutting them out: an awaited row of weight 2
    // against 98 for the rest becomes 100002 of 100100, about 99.9 percent.
    for (const RewardItemCollectInfo& row : chest.mainRewardItem)
        weights.push_back(row.rewardItemDropRate + (isSure && isAwaited(row) ? 100'000.0f : 0));

    std::vector<WSRewardData> rewards;
    if (const auto drawn = DrawIndexByWeight(weights, randomizer)) {
        const RewardItemCollectInfo& row = chest.mainRewardItem[*drawn];
        const int quantity =
            randomizer ? DrawWhole(row.rewardItemRdValue, *randomizer) : DrawWhole(row.rewardItemRdValue);
        if (quantity > 0) {
            rewards.emplace_back(row.itemType, quantity);
            // Set back only once an awaited item is really handed out, so a drawn quantity of 0
            // keeps the count. A lucky draw before the guarantee sets it back as well.
            if (addGuarantee && isAwaited(row)) chestsWithout = 0;
        }
    }
    // Sent after the count is settled, and also when nothing was drawn.
    EventSystemServiceStatic::DispatchAll(GameEvent::OnUpdateChestShipShardGuarantee);
    return rewards;
}

// The table is taken by value, because events rewrite its weights for this one opening and the
// shared table must keep its own.
static std::optional<WSRewardData> OpenWithEvents(RewardCollectInfo inside, ItemID egg,
                                                  SeededRandom* randomizer) {
    const DataManager& save = DataManager::Instance();
    if (const auto& event = save.metaEvent_06_Data; event && event->IsOn())
        event->SetUpRewardCollectInfoAgain(inside, egg);
    // More than a question: when the sale changes eggs, its weights are loaded into the copied
    // table. It therefore has to run before the draw, and its answer tells which getter fits the
    // table.
    const auto takesPart = [&inside](const auto& sale) {
        if (!sale || !sale->ChangesEggs()) return false;
        sale->ApplyWeightModifier();
        sale->LoadWeightData(inside);
        return true;
    };
    if (IsItemAnEquipmentEgg(egg)) {
        const bool isOnSale = takesPart(save.metaEvent_22_Data);
        return DrawEquipment(
            inside,
            isOnSale ? inside.GetEquipmentTypeEvent21(randomizer) : inside.GetEquipmentType(randomizer),
            randomizer);
    }
    // With the sale on, only the kind is drawn from the table, and the pet begins with the stars
    // of its kind. Otherwise the table decides on the stars, too.
    return takesPart(save.metaEvent_21_Data)
               ? CreateRewardPet(inside.GetPetTypeEvent21(randomizer), baseEvolution, randomizer)
               : DrawPet(inside, randomizer);
}

std::vector<WSRewardData> CreateRewardsWhenBuyEgg(ItemID egg, SeededRandom* randomizer, bool addGuarantee) {
    const RewardCollectInfo& inside = RewardCollectInfo::Of(egg);
    if (IsShipShardChest(egg)) return OpenShipShardChest(inside, randomizer, addGuarantee);
    const bool isSold = IsItemWithin(egg, ItemID::petEgg1, ItemID::equipmentEgg2) || egg == ItemID::petEgg3 ||
                        egg == ItemID::equipmentEgg3;
    // For what is not sold nothing is drawn, so the generator stays where it was.
    const auto reward = isSold ? OpenWithEvents(inside, egg, randomizer) : std::nullopt;
    return reward ? std::vector{*reward} : std::vector<WSRewardData>();
}

// ---- mails

bool IsPremiumReward(const WSRewardData& mailed) {
    if (mailed.Kind() == WSRewardData::RewardType::equipment) return true;
    // The kind is checked first, as mailed.item may only be read for an item.
    return mailed.Kind() == WSRewardData::RewardType::item && mailed.item->infoId != ItemID::socialEgg &&
           IsItemWithin(mailed.item->infoId, ItemID::petEgg1, ItemID::petEggWater);
}

// Rare ones are drawn from a sequence of their own, so that starting the game again changes nothing.
static SeededRandom* SequenceOfMails(const WSRewardData& mailed) {
    // The generators belong to the provider of the save; callers get a pointer to the original, so
    // that their draws move it on.
    const auto sequence = [](const char* name) { return &DataManager::Instance().randomProvider->Get(name); };
    if (mailed.Kind() == WSRewardData::RewardType::equipment)
        return sequence(RandomProvider::mailBoxLegendaryChest);
    if (mailed.Kind() == WSRewardData::RewardType::pet)
        return sequence(mailed.pet->levelEvolution < 5 ? RandomProvider::mailBoxNormalEgg
                                                       : RandomProvider::mailBoxLegendaryEgg);
    // Only items may come this far, since mailed.item is read unchecked. The caller keeps mails of
    // kind none away.
    switch (mailed.item->infoId) {
        case ItemID::petEgg2:
            return sequence(RandomProvider::mailBoxNormalEgg);
        case ItemID::equipmentEgg2:
            return sequence(RandomProvider::mailBoxNormalChest);
        case ItemID::petLegendaryEgg:
            return sequence(RandomProvider::mailBoxLegendaryEgg);
        case ItemID::equipmentLegendaryEgg:
            return sequence(RandomProvider::mailBoxLegendaryChest);
        default:
            // Without a sequence the draw is made with no saved generator.
            return nullptr;
    }
}

WSRewardData GetRewardFromMailDetail(const WSRewardData& mailed) {
    std::optional<WSRewardData> made;
    switch (mailed.Kind()) {
        case WSRewardData::RewardType::equipment:
            // The mail names only kind and rarity; the piece itself is made anew here.
            made = CreateRewardEquipment(mailed.equipment->infoId, mailed.equipment->rarity,
                                         SequenceOfMails(mailed));
            if (made) made->equipmentCount = mailed.equipmentCount;
            break;
        case WSRewardData::RewardType::pet:
            // Food keeps the stars of the mail, since its level depends on them. Other pets begin
            // with the stars of their kind.
            made = CreateRewardPet(
                mailed.pet->petType,
                IPetInfo::IsFood(mailed.pet->petType) ? mailed.pet->levelEvolution : baseEvolution,
                SequenceOfMails(mailed));
            if (made) made->petCount = mailed.petCount;
            break;
        case WSRewardData::RewardType::item:
            if (!IsPremiumReward(mailed)) break;
            made = CreateRewardFromEgg(mailed.item->infoId, SequenceOfMails(mailed));
            // The mail is returned rather than what was made, because it still has its full
            // quantity where the made one has 1.
            if (made->item) return mailed;  // it was empty
            // One draw stands for the whole stack: a mail of 3 eggs becomes a single drawn reward
            // with a count of 3.
            made->petCount = made->equipmentCount = mailed.item->quantity;
            break;
        case WSRewardData::RewardType::none:
            break;
    }
    // Items that are not premium, and kinds that could not be made, come back just as they were
    // mailed.
    return made.value_or(mailed);
}

// ---- the lucky wheel

std::optional<WSRewardData> CreateRewardRollRoulet(size_t place) {
    const auto& prizes = DataManager::Instance().luckyWheelData->rewards;
    // The bound is tested first, so a place past the end is never read.
    if (place >= prizes.size() || prizes[place].infoId == ItemID::none) return std::nullopt;
    const StackableItemData& prize = prizes[place];
    return prize.infoId == ItemID::equipmentEgg2 ? CreateRewardFromEgg(prize.infoId)
                                                 : WSRewardData(prize.infoId, prize.quantity);
}

}  // namespace game
