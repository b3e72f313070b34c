// Short sights in a fight, and those that stay while they are renewed.

#include "engine/draw/DrawGroup.h"
#include "engine/scene/Pool.h"
#include "game/fight/combat/effects/EffectAuraController.h"
#include "game/fight/combat/effects/EffectFreezeAuraController.h"
#include "game/fight/combat/effects/EffectManager.h"
#include "game/fight/combat/effects/ExplosionController.h"
#include "game/fight/combat/effects/FloatingText.h"
#include "game/fight/combat/effects/HitEffects.h"
#include "tests/game/fight/guns/GunRange.h"

namespace game {

class EffectTest : public GunRange {
  protected:
    template <class T>
    static T& Effect(std::string_view xml, Vec2 position = {}) {
        // The cast is unchecked, so the xml must hold an effect component of type T or of a type
        // derived from it.
        return static_cast<T&>(*EffectManager::CreateEffect(&Template::Define("test effect", xml), position));
    }
};

TEST_F(EffectTest, EndsOnTimeAndComesBackAsNew) {
    static constexpr auto spark =
        "<object name='spark'><EffectController autoDestroy='true' selfDestructionTime='0.3'/></object>";
    auto& first = Effect<EffectController>(spark, {1, 2});
    Object& target = Object::Create("target");
    // The offset is added to the target's place: a target at (3, 3) puts the effect at (3, 4).
    first.SetFollow(target, {0, 1});
    target.SetPosition({3, 3});
    Pass(0.1);
    EXPECT_EQ(first.Position(), Vec2(3, 4));
    target.SetActive(false);
    target.SetPosition({0, 0});
    Pass(0.1);
    EXPECT_EQ(first.Position(), Vec2(3, 4)) << "it stays where it last followed";
    // Now 0.1 + 0.1 + 0.15 = 0.35 seconds have passed, more than its 0.3.
    Pass(0.15);
    EXPECT_FALSE(first.IsActive());
    // The target is active again at (0, 0), so a link left over from the first life would pull the
    // second effect to (0, 1) instead of leaving it at (1, 2).
    target.SetActive(true);
    auto& second = Effect<EffectController>(spark, {1, 2});
    ASSERT_EQ(&first, &second);
    Pass(0.1);
    EXPECT_EQ(second.Position(), Vec2(1, 2)) << "it followed that in its last life";
}

TEST_F(EffectTest, PointsOfAGroupBecomeOneNumber) {
    // Joins the texts of all active numbers, each closed by a semicolon, so one comparison checks
    // both how many there are and what they say.
    const auto seen = [this] {
        std::string all;
        world.Scene().ForEachBelow<FloatingText>([&](const FloatingText& text) {
            if (text.IsActive()) all += text.GetObject().FindBelow<TextMesh>()->text + ";";
        });
        return all;
    };
    FloatingText::AddPoints({0, 0}, 900, 1);
    Pass(0.4);
    // Close to the 900 and soon after it, so both become one number, 1,100. The points at (-2, 3)
    // are too far away and get a text of their own.
    FloatingText::AddPoints({0.8f, 0.3f}, 200, 1);
    FloatingText::AddPoints({-2, 3}, 10, 2);
    Pass(0.4);
    EXPECT_EQ(seen(), "+1,100;+10\n<color=#7CFF23FF>x2</color>;");
    // Here the factor differs from that of the number it joins, so the product is added: 1,100 +
    // 10 * 3 = 1,130. The other text keeps its factor of 2, so its points are added as they are,
    // 10 + 10, and the factor is shown below them.
    FloatingText::AddPoints({0.8f, 0.3f}, 10, 3);
    FloatingText::AddPoints({-2, 3}, 10, 2);
    Pass(0.4);
    EXPECT_EQ(seen(), "+1,130;+20\n<color=#7CFF23FF>x2</color>;") << "some came from near by, some did not";
    Pass(1);
    EXPECT_EQ(seen(), "");
    FloatingText::AddPoints({0, 0}, 5, 1);
    Pass(0.2);
    EXPECT_EQ(seen(), "+5;") << "it begins again";
}

TEST_F(EffectTest, ALostShipIsNeverSeenWholeAgain) {
    for (const char* ship : {"narwhal", "emberray", "stag", "heron"}) {
        SCOPED_TRACE(ship);
        Object& lost =
            EffectManager::CreateEffect(Template::Load(std::string("ships/lost/") + ship), {})->GetObject();
        const DrawGroup& figure = *lost.FindBelow<DrawGroup>();
        EXPECT_EQ(figure.opacity, 1);
        Pass(0.9);
        ASSERT_TRUE(lost.IsActive()) << "its feathers still fall";
        // Looks at every frame until the effect is over, since a figure that came back for a
        // single frame would be missed by a check at the end.
        for (; lost.IsActive(); world.Frame(false)) ASSERT_EQ(figure.opacity, 0);
    }
}

TEST_F(EffectTest, HitsFlareOnceInEachPlace) {
    // These flares have no autoDestroy, so none returns to the pool during the test and each new
    // flare raises the count by one.
    const Template *usual = &Template::Define("flare", "<object name='flare'><EffectController/></object>"),
                   *critical =
                       &Template::Define("big flare", "<object name='big'><EffectController/></object>");
    const HitEffects effects{.effectHit = usual, .effectCritical = critical};
    const auto seen = [](const Template* what) { return Pool::Named(PoolName::effect).Count(what); };
    for (int i = 0; i < 5; ++i) effects.Hit(nullptr, {0, 1});
    // This position stands for a hit without a place, and the count below shows that it makes no
    // flare.
    effects.Hit(nullptr, posOfHitNull);
    EXPECT_EQ(seen(usual), 1u);
    effects.Hit(nullptr, {1, 1});
    EXPECT_EQ(seen(usual), 2u) << "somebody else is hit as well";
    for (int i = 0; i < 5; ++i) effects.Critical(nullptr, {0, 1});
    EXPECT_EQ(seen(critical), 1u) << "over the usual one";
    // After this pause the same place may flare again, which makes the third usual one.
    Pass(0.15);
    effects.Hit(nullptr, {0, 1});
    EXPECT_EQ(seen(usual), 3u);
}

TEST_F(EffectTest, NoFlashIsMadeInTheMiddleOfAFight) {
    const Template* flash = &Template::Define(
        "flash",
        "<object name='flash'><EffectController autoDestroy='true' selfDestructionTime='0.24'/></object>");
    const HitEffects effects{.effectHit = flash};
    // Three guns share one effect and ask for it in the same frame, yet only one copy is made at
    // once. The rest follow during the second that passes below.
    for (int gun = 0; gun < 3; ++gun) effects.Preload();
    const Pool& pool = Pool::Named(PoolName::effect);
    EXPECT_EQ(pool.Count(flash), 1u) << "one each frame";
    Pass(1);
    const size_t ready = pool.Count(flash);
    EXPECT_EQ(pool.IdleCount(flash), ready);
    size_t mostSeen = 0;
    for (int frame = 0; frame < 60; ++frame) {
        for (int i = 0; i < 4; ++i)
            effects.Hit(nullptr, {static_cast<float>(i), static_cast<float>(frame % 30)});
        mostSeen = std::max(mostSeen, ready - pool.IdleCount(flash));
        world.Frame(false);
    }
    // Every prepared flash must have been in use at some moment. Otherwise the unchanged count
    // below would not show that hits make no new flash when the pool has none left.
    EXPECT_EQ(mostSeen, ready);
    EXPECT_EQ(pool.Count(flash), ready);
}

TEST_F(EffectTest, AurasStayWhileTheyAreRenewed) {
    static constexpr auto shell = R"(<object name='shell'>
        <EffectAuraController autoDestroy='true' selfDestructionTime='0.3' sizeMin='0.8,0.8'/></object>)";
    // The handlers add 1 and 10, so the sum tells which of them ran. The expected 1 means that the
    // first ran once, although the aura was told to disappear twice, and that the second Install
    // did not replace it; that would have given 10.
    int ends = 0;
    auto& aura = Effect<EffectAuraController>(shell);
    aura.Install(0.5f, [&] { ++ends; });
    aura.Install(3, [&] { ends += 10; });
    EXPECT_EQ(aura.GetObject().LocalScale(), Vec2(0.8f, 0.8f));
    // Ten steps of 0.2 make 2 seconds, far beyond the 0.3 the aura lives without renewal, while no
    // single step is longer than that.
    for (int i = 0; i < 10; ++i) {
        Pass(0.2);
        aura.ResetCountTime();
    }
    EXPECT_TRUE(aura.IsActive());
    aura.ForcedToDisappear();
    aura.ForcedToDisappear();
    Pass(0.5);
    EXPECT_FALSE(aura.IsActive());
    EXPECT_EQ(ends, 1);
}

TEST_F(EffectTest, IceCracksHalfASecondBeforeItsTimeIsOver) {
    auto& ice = static_cast<EffectFreezeAuraController&>(
        *EffectManager::CreateEffect(Template::Load("effects/auras/freeze"), {}));
    ice.Install(2, 1);
    // It lasts 2 seconds, so the cracking is due at 1.5. The checks fall at 1.45 and 1.55, and at
    // 2.05 it has gone.
    Pass(1.45);
    Animator& animator = ice.GetObject().Get<Animator>();
    EXPECT_FALSE(animator.IsPlaying("Disappear"));
    Pass(0.1);
    EXPECT_TRUE(animator.IsPlaying("Disappear"));
    Pass(0.5);
    EXPECT_FALSE(ice.IsActive());
}

TEST_F(EffectTest, ExplosionsHitEverybodyAroundOnceWithTheirShot) {
    // One dummy within reach of the blast and one outside it.
    Dummy &near = Enemy({0.6f, 0}), &far = Enemy({3, 0});
    IBulletInfo shot;
    shot.isInstalled = true;
    shot.canExplode = true;
    shot.valueDetail.damageBasic = 77;
    auto* explosion = ExplosionManager::CreateExplosion(Template::Load("effects/explosion"), {}, &shot);
    // The explosion takes the damage over from the shot but not canExplode, since its own hits
    // could otherwise set off further explosions.
    EXPECT_FALSE(explosion->bulletInfo.canExplode);
    EXPECT_EQ(explosion->bulletInfo.valueDetail.damageBasic, 77);
    Pass(1);
    EXPECT_EQ(near.hits, 1);
    EXPECT_EQ(far.hits, 0);
    EXPECT_FALSE(explosion->IsActive());
}

}  // namespace game
