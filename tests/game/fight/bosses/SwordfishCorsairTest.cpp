/*
 * Takes a swordfish corsair from the monster pool, steps the world frame by frame and checks where
 * his dives and climbs turn. Each test places or hides the ship first and then waits for the next
 * bottom or top, since the sideways aim of a dive or climb depends on the ship.
 */
#include "game/fight/enemies/movement/IMonsterController.h"
#include "tests/game/fight/bosses/WrittenBosses.h"

namespace game {

class Corsairs : public WrittenBosses {
  protected:
    IMonsterController& SendCorsair() {
        auto& corsair = Pool::Named(PoolName::monster)
                            .Take(Template::Load("bosses/minis/swordfishcorsair"), {0, 6})
                            .Get<IMonsterController>();
        corsair.Install(0, 100, 0);
        corsair.Run();
        return corsair;
    }
    // Where he turns back, at the end of his next way up or down.
    Vec2 NextEnd(const IMonsterController& corsair, bool below) {
        constexpr float reach = 3;
        float before = corsair.Position().y;
        EXPECT_TRUE(PassUntil(20, [&] {
            const float now = corsair.Position().y, end = below ? -reach : reach;
            // The product is zero or negative once the end lies between the last two heights, so a
            // frame that jumps over it still counts: from -2.9 to -3.1 the product is 0.1 * -0.1.
            // The second condition rejects a crossing in the other direction.
            const bool isThere = (before - end) * (now - end) <= 0 && below == (now < before);
            before = now;
            return isThere;
        }));
        return corsair.Position();
    }
};

TEST_F(Corsairs, DiveAndClimbAtTheShip) {
    const IMonsterController& corsair = SendCorsair();
    const float startX = corsair.Position().x;
    EXPECT_GE(startX, -3);
    EXPECT_LE(startX, 2);
    run.ship->SetPosition({startX / 2, 1.5f});
    // The expected line runs through the ship and goes as far sideways again: from 2, with the
    // ship at 1, he ends at 0.
    EXPECT_NEAR(NextEnd(corsair, true).x, startX + (startX / 2 - startX) * 2, 0.1f);
    for (const float far : {-9.0f, 9.0f}) {
        run.ship->SetPosition({far, 0});
        NextEnd(corsair, false);  // whatever he was on
        EXPECT_NEAR(std::abs(NextEnd(corsair, true).x), 2.5f, 0.1f) << "he stays in sight";
    }
}

TEST_F(Corsairs, SurviveAShipAtTheirOwnHeightOrNone) {
    const IMonsterController& corsair = SendCorsair();
    // At 3 and -3 the ship is level with a turning point, so there is no height left between them
    // to aim along.
    for (const float height : {6.0f, 4.0f, -4.0f, 3.0f, -3.0f}) {
        run.ship->SetPosition({1, height});
        NextEnd(corsair, true);
        EXPECT_LE(std::abs(NextEnd(corsair, false).x), 2.6f);
    }
    run.ship->GetObject().SetActive(false);
    NextEnd(corsair, true);
    EXPECT_NEAR(NextEnd(corsair, false).x, 0, 0.1f);
}

TEST_F(Corsairs, DontRetreat) {
    IMonsterController& corsair = SendCorsair();
    NextEnd(corsair, true);
    corsair.Retreat();
    // Waits for top, bottom, top, bottom: two whole rounds after the retreat.
    for (int i = 0; i < 4; ++i) NextEnd(corsair, i % 2 != 0);
    EXPECT_TRUE(corsair.IsActive());
    corsair.SetUpDie();
    Pass(1);
    EXPECT_TRUE(All<IEnemyController>().empty());
}

}  // namespace game
