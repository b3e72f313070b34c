/*
 * Follows a whale through her opening waves, the game of three bubbles and the pushing down of
 * anchors. She hides in one of the bubbles: her scale drops to zero and she leaves the list of
 * enemies that can be aimed at. The tests then burst the right bubble, burst empty ones, wait, or
 * remove them all, and check that she returns visible, aimable and with the right health. Helpers
 * recognise the moment of choice and her own bubble from the state of the scene. The last test
 * drives an anchor and a water jet directly, without a boss.
 */
#include "game/fight/bosses/base/BossBulletController.h"
#include "game/fight/bosses/moonwhale/Anchor.h"
#include "game/fight/bosses/moonwhale/Bubble.h"
#include "game/fight/bosses/moonwhale/WaterJet.h"
#include "tests/game/fight/bosses/WrittenBosses.h"

namespace game {

class MoonWhales : public WrittenBosses {
  protected:
    // Until she hides in a bubble and lets the player choose; false if that never comes.
    bool WaitForChoice(const IBossController& whale) {
        // The count is checked first, so that looking at the first bubble is valid. Bubbles that
        // can be damaged and a whale scaled to zero then show that the choice is open.
        return PassUntil(150, [&] {
            const auto bubbles = All<Bubble>();
            return bubbles.size() == 3 && bubbles[0]->canBeDamaged && whale.GetObject().LocalScale().x == 0;
        });
    }
    // Her bubble is the one within 0.01 of her own position; without such a bubble the result is
    // null.
    Bubble* Hers(const IBossController& whale) const {
        for (Bubble* one : All<Bubble>())
            if (Distance(one->Position(), whale.Position()) < 0.01f) return one;
        return nullptr;
    }
    // Asks for exactly one entry, so a whale listed twice fails as well as one that is missing.
    bool IsAimedAt(const IBossController& whale) const {
        return std::ranges::count(run.enemyContainer.listEnemies, &whale, &Ref<IEnemyController>::Get) == 1;
    }
};

TEST_F(MoonWhales, BeginWithWavesThatGrow) {
    size_t before = 0;
    for (const float health : {1.0f, 0.5f, 0.01f}) {
        IBossController& whale = SendBoss("moonwhale", health);
        ASSERT_TRUE(PassUntil(10, [&] { return !All<BossBulletController>().empty(); }));
        // The last count is carried over, so each lower health must bring strictly more bullets
        // than the one before; the first only has to bring some.
        EXPECT_GT(All<BossBulletController>().size(), before) << "at " << health;
        before = All<BossBulletController>().size();
        whale.SetUpDie();
        // No time passes after SetUpDie, so the bullets must vanish within that call.
        EXPECT_TRUE(All<BossBulletController>().empty());
        Pass(3);
    }
}

TEST_F(MoonWhales, LoseAFifthWhenTheirBubbleBursts) {
    IBossController& whale = SendBoss("moonwhale");
    ASSERT_TRUE(WaitForChoice(whale));
    EXPECT_FALSE(IsAimedAt(whale));
    ASSERT_TRUE(Hers(whale));
    Hers(whale)->SetUpDie();
    Pass(0.5);
    EXPECT_FLOAT_EQ(whale.RatioCurrentHp(), 0.8f);
    EXPECT_TRUE(All<Bubble>().empty()) << "the others burst as well";
    EXPECT_TRUE(IsAimedAt(whale));
    EXPECT_EQ(whale.GetObject().LocalScale(), Vec2(1, 1));
    EXPECT_LT(whale.Position().y, 3) << "the whole of her can be seen";
}

TEST_F(MoonWhales, KeepTheirAnchorsWhileTheyAreEasy) {
    // The comma sends the whale first and then yields the result of the wait. Her reference is
    // dropped on the way, which is why the next line looks her up again.
    EXPECT_TRUE((SendBoss("moonwhale"), PassUntil(150, [&] { return !All<Anchor>().empty(); })));
    All<IBossController>().front()->DestroyEnemy();
    SendBoss("moonwhale/easy");
    EXPECT_FALSE(PassUntil(150, [&] { return !All<Anchor>().empty(); }));
}

TEST_F(MoonWhales, AnswerFromEmptyBubbles) {
    IBossController& whale = SendBoss("moonwhale");
    ASSERT_TRUE(WaitForChoice(whale));
    // Each empty bubble answers with five bullets: 5 after the first, 10 after the second. The
    // scale is checked at the start of a turn, so in the second turn it shows that one wrong
    // bubble has not brought her out.
    for (int emptyOnes = 1; emptyOnes <= 2; ++emptyOnes) {
        EXPECT_EQ(whale.GetObject().LocalScale().x, 0) << "the first mistake is forgiven";
        // Bursts one empty bubble per turn. A bubble burst earlier may still be listed while it
        // dies, so its state is checked too.
        for (Bubble* one : All<Bubble>())
            if (one != Hers(whale) && one->state != IEnemyController::State::die) {
                one->SetUpDie();
                break;
            }
        Pass(0.1);
        EXPECT_EQ(All<BossBulletController>().size(), 5u * emptyOnes);
    }
    Pass(1);
    EXPECT_EQ(whale.hp, whale.maxHp);
    EXPECT_EQ(whale.GetObject().LocalScale().x, 1);
}

TEST_F(MoonWhales, ComeOutByThemselves) {
    IBossController& whale = SendBoss("moonwhale");
    ASSERT_TRUE(WaitForChoice(whale));
    Pass(5);
    EXPECT_EQ(All<Bubble>().size(), 3u) << "there is time to choose";
    // Together with the five seconds above, this puts the end of the choice between 5 and 11
    // seconds after it opened.
    EXPECT_TRUE(PassUntil(6, [&] { return All<Bubble>().empty(); }));
    Pass(0.5);
    EXPECT_TRUE(IsAimedAt(whale));
    EXPECT_EQ(whale.hp, whale.maxHp);
}

// Another boss falls, and takes all parts along.
TEST_F(MoonWhales, ComeOutWhenTheirBubblesAreSweptAway) {
    IBossController& whale = SendBoss("moonwhale");
    for (const float size : {1.0f, 0.0f}) {  // before she hides, and while she does
        ASSERT_TRUE(PassUntil(
            150, [&] { return All<Bubble>().size() == 3 && whale.GetObject().LocalScale().x == size; }));
        for (Bubble* one : All<Bubble>()) one->DestroyEnemy();
        // In the first turn she is still visible and aimable when the bubbles go. Waiting for her
        // to leave the list and then to return proves that she really went through hiding.
        EXPECT_TRUE(PassUntil(3, [&] { return !IsAimedAt(whale); }));
        EXPECT_TRUE(PassUntil(3, [&] { return IsAimedAt(whale); }));
        EXPECT_EQ(whale.GetObject().LocalScale().x, 1);
        EXPECT_EQ(whale.hp, whale.maxHp);
    }
}

TEST_F(MoonWhales, CanBeBeatenInTheirBubble) {
    // She has less than the fifth that a burst bubble costs: 0.15 - 0.2 is below zero, so this
    // burst must kill her.
    IBossController& whale = SendBoss("moonwhale", 0.15f);
    ASSERT_TRUE(WaitForChoice(whale));
    Hers(whale)->SetUpDie();
    Pass(0.4);
    EXPECT_EQ(whale.state, IEnemyController::State::die);
    EXPECT_NEAR(whale.GetObject().LocalScale().x, 1, 0.1) << "everybody sees her fall";
    Pass(3);
    EXPECT_FALSE(whale.IsActive());
    EXPECT_TRUE(run.enemyContainer.listEnemies.empty());
    EXPECT_EQ(run.collectionInfo.numBossesKilled, 1);
}

TEST_F(MoonWhales, PushTheirAnchorsDown) {
    auto& anchor = Bring<Anchor>("moonwhale/anchor", {0, 3});
    anchor.MoveDown(1);
    Pass(1);
    EXPECT_NEAR(anchor.Position().y, 2, 0.1);
    // Even a penetrating shot must leave the anchor's health untouched.
    shot.canPenetrated = true;
    anchor.SetUpHit(shot, {0, 2});
    EXPECT_EQ(anchor.hp, anchor.maxHp);

    auto& jet =
        Pool::Named(PoolName::boss).Take(Template::Load("bosses/moonwhale/jet"), {2, 2}).Get<WaterJet>();
    jet.ShootAt(anchor, 10, 6);
    Pass(0.3);
    EXPECT_FALSE(jet.IsActive());
    // The jet is used up on reaching the anchor, and the push comes after that: about 3 units down
    // within the next half second, then out of play.
    const float before = anchor.Position().y;
    Pass(0.5);
    EXPECT_NEAR(before - anchor.Position().y, 3, 0.2);
    Pass(2);
    EXPECT_FALSE(anchor.IsActive());

    // One whose anchor is gone flies on, out of the screen.
    auto& other = Bring<Anchor>("moonwhale/anchor", {0, 3});
    jet.GetObject().SetActive(false);
    auto& late =
        Pool::Named(PoolName::boss).Take(Template::Load("bosses/moonwhale/jet"), {2, 3}).Get<WaterJet>();
    late.ShootAt(other, 10, 6);
    // The anchor goes after the jet has taken aim, so the jet loses its target in flight. It must
    // still be there 0.1 s later and gone one second after that.
    other.DestroyEnemy();
    Pass(0.1);
    EXPECT_TRUE(late.IsActive());
    Pass(1);
    EXPECT_FALSE(late.IsActive());
}

}  // namespace game
