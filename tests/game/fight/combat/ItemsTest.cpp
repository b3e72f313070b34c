/*
 * Follows items from their creation until the ship takes them or they fall out of view, and checks
 * what they change in the run's counters. They are made through ItemManager and move as frames
 * pass, and the fixture tells from the pool how many are still in play. Tests that ask for the
 * ship have to let it take off first.
 */
#include "engine/draw/pictures/Picture.h"
#include "engine/draw/text/TextMesh.h"
#include "engine/scene/Pool.h"
#include "game/core/Names.h"
#include "game/fight/combat/BattleArea.h"
#include "game/fight/combat/effects/EffectManager.h"
#include "game/fight/combat/items/ItemGoldController.h"
#include "game/fight/combat/items/ItemManager.h"
#include "game/fight/combat/items/PowerUpController.h"
#include "tests/game/fight/team/Flight.h"

namespace game {

struct Items : Flight {
    // The names under which both templates are defined matter: the holder in the last test refers
    // to its contents by them.
    const Template& coin = Template::Define("test coin", R"(<object name="coin">
        <ItemGoldController goldBonus="10" size="0.4,0.4" mass="14"/></object>)");
    const Template& powerUp = Template::Define("test power-up", R"(<object name="power-up">
        <PowerUpController typePowerUp="DoubleScore" size="0.6,0.6" gravity="1"/></object>)");

    static size_t InPlay(const Template& of) {
        Pool& pool = Pool::Named(PoolName::item);
        // The pool's count includes idle copies, which have to be taken off.
        return pool.Count(&of) - pool.IdleCount(&of);
    }
};

TEST_F(Items, FallUntilTheShipTakesThem) {
    TakeOff();
    const Vec2 ship = Flying().Position();
    ItemManager::CreateItem(&coin, ship + Vec2(0, 3), {}, 1)->AddForce({0, 3});
    Pass(0.1);
    EXPECT_EQ(run.itemGoldContainer.items.size(), 1u);
    EXPECT_GT(run.itemGoldContainer.items[0]->Position().y, ship.y + 3) << "it is thrown first";
    Pass(3);
    EXPECT_EQ(InPlay(coin), 0u);
    EXPECT_EQ(run.collectionInfo.Gold(), 10);
    EXPECT_EQ(run.collectionInfo.gold10Count, 1);

    // Set above zero so that the check below can show that taking another kind of power-up resets
    // it.
    run.collectionInfo.dualShotContinuouslyCollectedCount = 2;
    ItemManager::CreateItem(&powerUp, ship + Vec2(0.8f, 1.2f), {}, 1);  // the magnet's, not the body's
    Flying().currentState = IMountController::State::intro;
    Pass(0.3);
    EXPECT_EQ(InPlay(powerUp), 1u) << "not before the ship flies";
    Flying().currentState = IMountController::State::fly;
    Pass(0.7);
    EXPECT_EQ(InPlay(powerUp), 0u);
    EXPECT_TRUE(run.IsUsingDoubleScore());
    EXPECT_EQ(run.collectionInfo.doubleScoreCollectedCount, 1);
    EXPECT_EQ(run.collectionInfo.dualShotContinuouslyCollectedCount, 0);

    // Far enough to the side for the ship not to reach it. The unchanged counter below shows that
    // it fell past and was not taken.
    ItemManager::CreateItem(&powerUp, {2.5f, 0}, {}, 1);
    Pass(6);
    EXPECT_EQ(InPlay(powerUp), 0u) << "out of view";
    EXPECT_EQ(run.collectionInfo.doubleScoreCollectedCount, 1);
}

TEST_F(Items, CantBeTakenOnTheWayToTheirFirstPoint) {
    TakeOff();
    const Vec2 ship = Flying().Position();
    // Starts right on the ship, where it would be taken at once if it could be, and heads for a
    // point 20 units to the side.
    ItemController& item = *ItemManager::CreateItem(&powerUp, ship, ship + Vec2(20, 4), 1);
    Pass(0.1);
    EXPECT_TRUE(item.IsActive());
    Pass(0.6);
    // The item is 0.6 wide, so its centre stops 0.3 short of the edge at 2.88.
    EXPECT_NEAR(item.Position().x, 2.88f - 0.3f, 0.001f) << "within the view";
}

TEST_F(Items, AreNamedWithinTheView) {
    const TemplateRef notice = Template::Load("effects/notice");
    for (const float side : {-1.0f, 0.0f, 1.0f}) {
        const EffectController* said =
            EffectManager::CreateNotice(notice, {2.6f * side, 1}, {"Run/TakenSpecialSkill"});
        // Half the width of the text, turned from picture units into world units. A notice with a
        // half width of 1 may have its centre no farther out than max.x - 1.
        const float half = said->GetObject().FindBelow<TextMesh>()->Layout().size.x * Picture::worldUnit / 2;
        EXPECT_GT(half, 0.5f);
        EXPECT_LE(std::abs(said->Position().x) + half, BattleArea().max.x + 0.001f);
        // Only the notices at the sides are shifted, never to the middle, and the one in the
        // middle stays exactly there.
        EXPECT_EQ(said->Position().x == 0, side == 0);
    }
}

TEST_F(Items, BringTheFirstGunWhereTheShipHasNoSuchGun) {
    TakeOff();
    for (const int wrong : {99, -1}) {
        // Switches away from the first gun, so that index 0 afterwards proves a change.
        Flying().GetItemGun(1, false);
        ASSERT_EQ(Flying().guns->ActiveIndex(), 1);
        Flying().GetItemGun(wrong, false);
        EXPECT_EQ(Flying().guns->ActiveIndex(), 0);
    }
}

TEST_F(Items, ComeOneByOneUnlessTheyAreGold) {
    // Five are asked for each time. A list of power-ups gives only one, a list of gold gives all
    // 5, and an entry of weight 0 gives none, so the coins stay at 5.
    const std::vector<ItemTypeDrop> onlyPowerUps{{&powerUp, 1}}, onlyGold{{&coin, 1}}, nothing{{&coin, 0}};
    ItemManager::CreateItems(onlyPowerUps, 5, {}, 1);
    ItemManager::CreateItems(onlyGold, 5, {}, 1);
    ItemManager::CreateItems(nothing, 5, {}, 1);
    EXPECT_EQ(InPlay(powerUp), 1u);
    EXPECT_EQ(InPlay(coin), 5u);
}

TEST_F(Items, OfAHolderGrowWithTheLevelOfTheWave) {
    const Template& holder = Template::Define("test holder", R"(<object name="holder"><ItemHolderController>
        <listItemInfo prefab="test coin" baseWeight="1"/>
        <listItemInfo prefab="test power-up" baseWeight="0" ratioValueBonusPerHpLevel="1000"/>
        </ItemHolderController></object>)");
    // At level 1 the power-up still has its base weight of 0, so all 20 draws must be coins.
    for (int i = 0; i < 20; ++i) ItemManager::CreateItem(&holder, {}, {}, 1);
    EXPECT_EQ(InPlay(coin), 20u);
    for (int i = 0; i < 20; ++i) ItemManager::CreateItem(&holder, {}, {}, 6);
    // By level 6 the bonus of 1000 per level far outweighs the coin's 1. The draw stays random, so
    // the limit of 15 out of 20 leaves room for a few coins.
    EXPECT_GE(InPlay(powerUp), 15u);
}

}  // namespace game
