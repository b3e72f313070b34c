/*
 * Draws and upgrades equipment at random, many times over, and holds the results against the
 * catalogue's own ranges. UpgradedEquipment returns a changed copy, which is fed back in to climb
 * level by level. As the draws are random, the checks give bounds and counts of different stats.
 * The last two tests walk through the catalogue itself: the flat attack of pieces stays below that
 * of a beginner's ship, and each stat has a text.
 */
#include <gtest/gtest.h>

#include <set>

#include "engine/base/Texts.h"
#include "engine/scene/World.h"
#include "game/catalogue/GameInformation.h"
#include "game/catalogue/items/ItemInfo.h"
#include "game/player/save/ships/MountDetail.h"

namespace game {
namespace {

struct EquipmentTest : testing::Test {
    World world;
};

TEST_F(EquipmentTest, RarePiecesHaveMoreStatsAllOfThemDifferent) {
    const EquipmentInfo& kind = *DOListItem::GetItemInfo(ItemID::Equipment_Clothes_00)->equipment;
    SeededRandom generator(3);
    for (const Rarity rarity : {Rarity::Common, Rarity::Magical, Rarity::Legendary})
        for (int i = 0; i < 50; ++i) {
            // Odd rounds draw from the seeded generator and even ones pass none, so both ways of
            // drawing must keep the same rules.
            const auto piece =
                CreateNewEquipmentDetail(ItemID::Equipment_Clothes_00, rarity, i % 2 ? &generator : nullptr);
            ASSERT_TRUE(piece);
            EXPECT_EQ(piece->rarity, rarity);
            EXPECT_EQ(piece->primaryStat.id, kind.primaryStat.id);
            std::set<EquipmentItemStatId> ids;
            for (const EquipmentItemStatData& stat : piece->substats) {
                ids.insert(stat.id);
                const auto drawn =
                    std::ranges::find(kind.poolSecondaryStats, stat.id, &EquipmentItemStatInfo::id);
                ASSERT_NE(drawn, kind.poolSecondaryStats.end());
                EXPECT_GE(stat.value, drawn->rdValue.min);
                EXPECT_LE(stat.value, drawn->rdValue.max);
                EXPECT_EQ(stat.value, stat.baseValue);
            }
            // The set drops repeats, so a stat drawn twice leaves it smaller than the number
            // behind the rarity.
            EXPECT_EQ(ids.size(), static_cast<size_t>(rarity));
        }
    EXPECT_EQ(CreateNewEquipmentDetail(ItemID::gold, Rarity::Common), nullptr);
}

TEST_F(EquipmentTest, UpgradesMakeAPieceRarerWithEveryThirdLevel) {
    using enum EquipmentItemStatId;
    for (int i = 0; i < 50; ++i) {
        EquipmentItemData piece = *CreateNewEquipmentDetail(ItemID::Equipment_Clothes_00, Rarity::Common);
        const float found = piece.primaryStat.value;
        for (int level = 1; level <= EquipmentItemData::levelMax; ++level) {
            piece = UpgradedEquipment(piece);
            EXPECT_EQ(piece.level, level);
            // The division drops the remainder: levels 1 and 2 give 0, level 3 gives 1 and level
            // 12 gives 4.
            EXPECT_EQ(piece.rarity, Rarity(level / 3));
            EXPECT_EQ(piece.substats.size(), static_cast<size_t>(level / 3));
        }
        // A piece found with 10 has to end between 18.3 and 22.1.
        EXPECT_GE(piece.primaryStat.value, found * 1.84f - 0.1f);
        EXPECT_LE(piece.primaryStat.value, found * 2.2f + 0.1f);
        std::set<EquipmentItemStatId> ids;
        for (const EquipmentItemStatData& stat : piece.substats) ids.insert(stat.id);
        EXPECT_EQ(ids.size(), 4u) << "no stat comes twice";
    }

    // The next level is 12, a third one, but all four stats are there already, so one of them
    // grows instead. The sum starts at 40 and must gain 3 to 7, which it wouldn't if the growth
    // were spent on Immune.
    EquipmentItemData best{.level = 11, .rarity = Rarity::Legendary};
    best.substats = {
        {Immune, 10, 10}, {IncreaseGold, 10, 10}, {IncreaseScore, 10, 10}, {IncreasePetExp, 10, 10}};
    for (int i = 0; i < 50; ++i) {
        const EquipmentItemData grown = UpgradedEquipment(best);
        float sum = 0;
        for (const EquipmentItemStatData& stat : grown.substats) sum += stat.value;
        EXPECT_EQ(grown.substats[0].value, 10) << "being immune doesn't grow";
        EXPECT_GE(sum, 43);
        EXPECT_LE(sum, 47);
    }
}

// It is added to each shot, however weak the ship still is.
TEST_F(EquipmentTest, NoPieceDoesTheFightingForABeginner) {
    const auto& [least, most] = GameInformation::Instance().equipmentInfos;
    EXPECT_LT(most, MountDetail(MountType::Tamblet_00).AtkPowerAt(1, 1));
    // Items that aren't equipment go through as a default EquipmentInfo. value_or hands out a
    // copy, and looping over its member directly keeps that copy alive until the loop ends.
    for (const ItemInfo& item : DOListItem::Instance().listItemData)
        for (const auto& [stat, range] : item.equipment.value_or(EquipmentInfo()).poolSecondaryStats) {
            if (stat != EquipmentItemStatId::IncreaseMountFlatAttack) continue;
            EXPECT_EQ(range.min, least) << item.NameTerm();
            EXPECT_EQ(range.max, most) << item.NameTerm();
        }
}

TEST_F(EquipmentTest, EveryStatSaysWhatItDoes) {
    for (const auto& stat : NamesOf(EquipmentItemStatId{}).entries)
        EXPECT_TRUE(Texts::Has(TermOfStat(EquipmentItemStatId(stat.value)))) << stat.name;
}

}  // namespace
}  // namespace game
