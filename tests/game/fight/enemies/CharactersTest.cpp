// Monsters with a temper: the thief, the one that wants its peace, the guest of live events.

#include "game/fight/combat/BattleArea.h"
#include "game/fight/combat/items/ItemController.h"
#include "game/fight/enemies/characters/CoinThief.h"
#include "game/fight/enemies/characters/EventMonster01Controller.h"
#include "game/fight/enemies/characters/Grumbler.h"
#include "game/fight/guns/bullets/BulletController.h"
#include "tests/game/fight/enemies/Enemies.h"

namespace game {

class Characters : public Enemies {
  protected:
    // Takes a monster by the name of its template, where Send of the base class takes its text.
    // Install comes before Run, as it does there.
    template <class T>
    T& Written(const char* name, Vec2 place = {0, 2}) {
        auto& monster = Pool::Named(PoolName::monster).Take(Template::Load(name), place).template Get<T>();
        monster.Install(0, 100, 0);
        monster.Run();
        return monster;
    }
    void DropCoin(Vec2 at) {
        auto& coin = Pool::Named(PoolName::item).Take(Template::Load("items/coin"), at).Get<ItemController>();
        coin.Install();
        // Keeps the coin where the test put it, so that only a thief can take it away.
        coin.StopFalling();
    }
    size_t Coins() const { return All<ItemController>().size(); }
    size_t Shots() const { return All<BulletController>().size(); }
};

TEST_F(Characters, StealGoldAndGiveItBackTwice) {
    for (int i = 0; i < 3; ++i) DropCoin({static_cast<float>(i) - 1, 0});
    auto& thief = Written<CoinThief>("monsters/piggybank");
    Pass(6);
    EXPECT_EQ(Coins(), 0u);
    EXPECT_TRUE(thief.IsActive()) << "there is room for more";
    EXPECT_GT(thief.GetObject().LocalScale().x, 1.1f);
    // Its own drops are switched off, so the six coins counted below are the three stolen ones,
    // each given back twice.
    thief.numItemCanDrop = 0;
    thief.SetUpDie();
    Pass(0.1);
    EXPECT_EQ(Coins(), 6u);
}

TEST_F(Characters, LeaveWithTheSixthCoin) {
    // Two rows of three: i % 3 gives the columns -1, 0 and 1, and the whole-number division i / 3
    // the rows 0 and 1.
    for (int i = 0; i < 6; ++i) DropCoin({static_cast<float>(i % 3) - 1, static_cast<float>(i / 3)});
    auto& thief = Written<CoinThief>("monsters/piggybank");
    Pass(1.2);
    // Frozen in the middle of its theft. The position is compared within the one second of ice,
    // and the theft has to go on once that is over.
    thief.SetUpFreeze(1);
    Pass(0.1);
    const Vec2 frozen = thief.Position();
    Pass(0.8);
    EXPECT_EQ(thief.Position(), frozen);
    Pass(9);
    EXPECT_FALSE(thief.IsActive());
    EXPECT_EQ(Coins(), 0u) << "and nothing comes back";
    // Coins that were taken must also leave the list of colliders the run checks, not just the
    // screen.
    EXPECT_TRUE(run.itemGoldContainer.colliderNeedToCheck.empty());
    EXPECT_EQ(run.collectionInfo.numEnemiesAlived, 0) << "thieves are not spared, they get away";
}

TEST_F(Characters, GetAngryWhenTheyWereHitOften) {
    auto& monster = Written<Grumbler>("monsters/volcano");
    Pass(3);
    const auto hit = [&](int times) {
        for (int i = 0; i < times; ++i) monster.SetUpHit(shot, monster.Position());
    };
    // Eight hits are one too few. The wait after them shows that they neither anger it late nor
    // are forgotten, as the ninth alone is enough.
    hit(8);
    Pass(1);
    EXPECT_FALSE(monster.IsAngry());
    EXPECT_EQ(Shots(), 0u);
    hit(1);
    EXPECT_TRUE(monster.IsAngry());
    const Vec2 at = monster.Position();
    Pass(0.6);
    EXPECT_GE(Shots(), 11u) << "the first ring";
    EXPECT_EQ(monster.Position(), at);
    // The ice falls into the anger: at 3.4 after the ninth hit it is still angry, and by 5.9 it
    // has calmed down.
    monster.SetUpFreeze(3);
    Pass(2.8);
    EXPECT_TRUE(monster.IsAngry()) << "ice doesn't cool it down";
    Pass(2.5);
    EXPECT_FALSE(monster.IsAngry());
    Pass(1);
    EXPECT_NE(monster.Position(), at) << "it flies on";
    hit(9);
    EXPECT_TRUE(monster.IsAngry()) << "again";
    // Told to leave while angry, it must still get away instead of staying for ever.
    monster.Retreat();
    Pass(6);
    EXPECT_FALSE(monster.IsActive());
}

TEST_F(Characters, HopAboutAndThrowWhenSomebodyShootsAtThem) {
    auto& guest = Written<EventMonster01Controller>("monsters/monkey");
    Pass(4);
    EXPECT_FALSE(guest.IsAttacking());
    guest.SetUpHit(shot, {});
    ASSERT_TRUE(guest.IsAttacking());
    // While it attacks, neither ice nor a knock may take hold, since either would break off its
    // hops.
    guest.SetUpFreeze(5);
    guest.SetUpKnockBack(1, {3, 3});
    EXPECT_FALSE(guest.IsFreeze() || guest.IsKnockBack());
    const Rect view = BattleArea();
    // The upper half of the view, kept 1 unit from the sides and 1.5 from the top. Each limit is
    // 0.01 wider to allow for rounding.
    const Rect room{{view.min.x + 0.99f, view.Centre().y - 0.01f}, {view.max.x - 0.99f, view.max.y - 1.49f}};
    // Bullets can be gone again before the loop ends, so the highest count is kept, not the last.
    size_t most = 0;
    for (int i = 0; i < 20; ++i) {
        Pass(0.1);
        EXPECT_TRUE(room.Contains(guest.Position()));
        most = std::max(most, Shots());
        // The order to leave comes about halfway through the attack, which has to run to its end
        // first.
        if (i == 10) guest.Retreat();
    }
    EXPECT_GE(most, 5u);
    EXPECT_TRUE(guest.IsAttacking()) << "it leaves when it has done";
    Pass(12);
    EXPECT_FALSE(guest.IsActive());

    auto& next = Written<EventMonster01Controller>("monsters/monkey");
    Pass(4);
    next.SetUpHit(shot, {});
    Pass(1);
    // Dying during an attack ends it at once, before another frame, and the body is gone soon
    // after.
    next.SetUpDie();
    EXPECT_FALSE(next.IsAttacking());
    Pass(1);
    EXPECT_FALSE(next.IsActive());
}

}  // namespace game
