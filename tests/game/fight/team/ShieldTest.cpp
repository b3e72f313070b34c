// What stops bullets: the shield that a pet holds up for its ship, stones, and decoys.

#include "game/fight/guns/bullets/BulletController.h"
#include "game/fight/pets/PuppetController.h"
#include "game/fight/team/shields/BulletproofShieldController.h"
#include "tests/game/fight/team/Flight.h"

namespace game {

// Puts bullets in the way of a clam shield and of a stone, and looks a moment later at which of
// them still fly. Shot makes a bullet that is live at once, with the tag and layer of the side it
// belongs to. The tests keep bullets as Ref and ask whether one is there before asking whether it
// is active, so a bullet that is gone counts as stopped. The other tests follow the way a shield
// turns and the depth at which decoys stand.
struct Shields : Flight {
    using Style = BulletKind::BulletStyle;
    // The side serves as both tag and layer. The last parameter is put into the markup as it is,
    // so it has to be written as attributes, such as style='bubble'.
    static BulletController& Shot(Vec2 at, const std::string& side, const std::string& kind = "") {
        auto& shot = Make<BulletController>(
            "<object name='shot' tag='" + side + "' layer='" + side + "'><BulletController><shot " + kind +
                "/></BulletController><CircleCollider radius='0.1'/></object>",
            at);
        IBulletInfo damage;
        // Only the BulletKind part is copied, so what the markup says about the shot goes along
        // into Install. All other figures stay as a new IBulletInfo has them.
        static_cast<BulletKind&>(damage) = shot.bulletInfo;
        shot.Install(damage, at);
        return shot;
    }
};

TEST_F(Shields, BreakWithTheFirstShot) {
    TakeOff();
    auto& shield =
        Template::Load("ships/shields/clam")->Create(nullptr, Vec2()).Get<BulletproofShieldController>();
    shield.Install(Flying());
    int broken = 0;
    shield.callbackBreakShield.Add([&] { ++broken; });
    const Vec2 before = Flying().Position() + Vec2{0, 0.5f};
    const Ref<BulletController> first = &Shot(before, "BulletOfEnemy");
    Pass(0.1);
    EXPECT_FALSE(first && first->IsActive());
    // It starts from the same point as the first one, so the only difference is that the shield
    // has been broken in between.
    const Ref<BulletController> second = &Shot(before, "BulletOfEnemy");
    Pass(0.1);
    EXPECT_TRUE(second && second->IsActive()) << "nothing stands there";
    EXPECT_EQ(broken, 1);
    // If it stayed, it could meet the renewed shield before the sharp one does and be the one that
    // breaks it.
    second->GetObject().Destroy();

    shield.SetUpCreateShield();
    // A shot that penetrates breaks the shield like any other, but is not used up by it.
    const Ref<BulletController> sharp = &Shot(before, "BulletOfEnemy", "canPenetrated='true'");
    Pass(0.1);
    EXPECT_EQ(broken, 2);
    EXPECT_TRUE(sharp && sharp->IsActive()) << "it goes on";
}

TEST_F(Shields, PointBackToWhereTheShipCameFrom) {
    TakeOff();
    auto& shield =
        Template::Load("ships/shields/clam")->Create(nullptr, Vec2()).Get<BulletproofShieldController>();
    shield.Install(Flying());
    shield.SetUpTurnAround();
    // Thirty steps of 0.12 units, each followed by 0.02 seconds, carry the ship 3.6 units to the
    // right in 0.6 seconds. The angle is read right after the last step.
    const auto fly = [&](Vec2 way) {
        for (int i = 0; i < 30; ++i) {
            Flying().SetPosition(Flying().Position() + way);
            Pass(0.02);
        }
        return shield.GetObject().Angle();
    };
    Flying().SetPosition({-2, -3});
    // This second lets the jump to the starting point pass, so that only the flight itself counts.
    Pass(1);
    EXPECT_NEAR(AngleBetween(fly({0.12f, 0}), 90), 0, 1) << "to the right: it looks left";
}

TEST_F(Shields, StonesStopBulletsOfBothSides) {
    // The stone has two colliders in the same place, one on the layer of each side.
    Make<StoneBulletproofController>(R"(<object name="stone"><StoneBulletproofController/>
        <object name="here" layer="Pet"><CircleCollider radius="0.5"/></object>
        <object name="there" layer="Enemy"><CircleCollider radius="0.5"/></object></object>)");
    // All four start at most 0.2 from the centre of a stone with a radius of 0.5, so each touches
    // it from the start and only side and style differ.
    const Ref<BulletController> own = &Shot({}, "BulletOfPlayer"), foe = &Shot({0.2f, 0}, "BulletOfEnemy"),
                                bubble = &Shot({-0.2f, 0}, "BulletOfEnemy", "style='bubble'"),
                                blast = &Shot({0, 0.2f}, "BulletOfEnemy", "style='explosion'");
    Pass(0.1);
    EXPECT_FALSE(own && own->IsActive());
    EXPECT_FALSE(foe && foe->IsActive());
    EXPECT_TRUE(bubble && bubble->IsActive());
    EXPECT_TRUE(blast && blast->IsActive());
    // Only the two that were stopped are counted, the player's own among them.
    EXPECT_EQ(run.collectionInfo.numBulletsDestroyed, 2);
}

TEST_F(Shields, DecoysStandOneBehindTheOther) {
    // The earlier decoys are not destroyed, so each new one finds the others there and stands 0.2
    // deeper.
    for (const float depth : {0.0f, 0.2f, 0.4f}) {
        auto& decoy = Make<PuppetController>("<object name='decoy'><PuppetController/></object>");
        decoy.Install(5, 5);
        EXPECT_FLOAT_EQ(decoy.GetObject().Depth(), depth);
    }
}

}  // namespace game
