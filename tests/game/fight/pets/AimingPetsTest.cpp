// Pets that wait for a finger, a mark or their turn before they strike.

#include "game/fight/guns/beams/GunLaserController.h"
#include "game/fight/guns/beams/LazerController.h"
#include "game/fight/guns/beams/PulseAmmoController.h"
#include "game/fight/guns/bullets/BulletController.h"
#include "game/fight/guns/contact/ButtController.h"
#include "game/fight/guns/patterns/GunSpiralController.h"
#include "tests/game/fight/pets/PetInFlight.h"

namespace game {

using AimingPets = PetInFlight;

// Flies numbered pets beside their ship and checks when they strike, by touching, marking enemies,
// silencing them, hiding the ship or changing the stage. Tests hook counters into the callbacks of
// the pet's gun, let time pass and compare. Begin does this for the pets that ram: it hooks the
// count of pushes before it lets a second go by. The first touch after that is spent on taking the
// ship in hand, so a push needs a second one.
struct RammingPets : PetInFlight, testing::WithParamInterface<int> {
    int pushes = 0;
    void Begin() {
        Fly(GetParam());
        GunOf<ButtController>().callbackStartPush.Add([this] { ++pushes; });
        Pass(1);
    }
};

TEST_P(RammingPets, GoOnceForEachTouch) {
    Begin();
    holds = true;
    Touch();
    Pass(1);
    EXPECT_EQ(pushes, 0) << "the first touch takes the ship in hand";
    Touch(1);
    holds = false;
    Pass(0.1);
    EXPECT_EQ(pushes, 0) << "nor does a second finger count";
    Touch();
    Pass(0.1);
    EXPECT_EQ(pushes, 1);
    EXPECT_GT(Pet().Position().y, Flying().Position().y + 0.3f) << "it is on its way";
    Touch();  // too early
    Pass(4);
    EXPECT_EQ(pushes, 1);
    EXPECT_LT(Distance(Pet().Position(), Pet().Slot()->Position()), 0.05f) << "and back";
    Touch();
    // Two touches in the same instant make one push, and the second isn't saved for later: after
    // four seconds the count has risen by one only.
    Touch();
    Pass(4);
    EXPECT_EQ(pushes, 2);
}

TEST_P(RammingPets, DontHearOfTouchesWhileTheyCannotGo) {
    Begin();
    Touch();
    Pet().SetUpSilent();
    Touch();
    Pet().SetUpFinishSilent();
    // The wait shows that a touch during the silence isn't made up for once the silence is over.
    // The touches during the stage change and while the ship is hidden are tested the same way.
    Pass(0.5);
    run.isChangingStage = true;
    Touch();
    run.isChangingStage = false;
    Hide();
    Touch();
    Revive();
    Pass(1);
    EXPECT_EQ(pushes, 0);
    Touch();
    Pass(0.2);
    EXPECT_EQ(pushes, 1) << "and there is no first touch to be lost again";
}

TEST_P(RammingPets, LeaveWithTheirShipWhereverTheyAre) {
    Begin();
    Touch();
    Touch();
    Pass(0.15);
    ASSERT_GT(Pet().Position().y, Flying().Position().y + 0.3f);
    Hide();
    // The pet was at least 0.3 ahead of its ship a moment ago. It must be in its slot from the
    // first frame on, not glide back to it.
    for (int i = 0; i < 60; ++i) {
        world.Frame(false);
        ASSERT_LT(Distance(Pet().Position(), Pet().Slot()->Position()), 0.05f);
    }
    Revive();
    Pass(1);
    EXPECT_EQ(pushes, 1);
    Touch();
    Pass(0.2);
    EXPECT_EQ(pushes, 2);
}
// The prefix is empty, so a test is called RammingPets.GoOnceForEachTouch/Pet36, with the pet's
// number at the end.
INSTANTIATE_TEST_SUITE_P(, RammingPets, testing::Values(36, 37, 54),
                         [](const auto& one) { return "Pet" + std::to_string(one.param); });

TEST_F(AimingPets, RamWhereTheirArrowPoints) {
    const IPetController& pet = Fly(37);
    const Object& arrow = *pet.GetObject().FindDescendant("my compass");
    // This touch only takes the ship in hand. The loop then waits until the swinging arrow has
    // reached 14 degrees, and the second touch must send the pet that way, give or take 3.
    Touch();
    while (arrow.Angle() < 14) Pass(0.02);
    const Vec2 from = pet.Position();
    Touch();
    EXPECT_NEAR(pet.GetObject().Angle(), 14, 3);
    Pass(0.2);
    EXPECT_NEAR(AngleOf(pet.Position() - from), 14, 3);
    EXPECT_NEAR(arrow.LocalScale().x, 0, 0.01f) << "it is out of sight";
    Pass(3);
    EXPECT_NEAR(arrow.LocalScale().x, 1, 0.01f);
}

TEST_F(AimingPets, FollowTheShotsOfTheirHeads) {
    Fly(35);
    const Object& head = *Pet().GetObject().FindDescendant("head");
    float angle = 0;
    GunOf<GunNormalAutoRotateController>().onShotWithRotation.Add([&](float to) { angle = to; });
    float leftmost = 0, rightmost = 0;
    for (int i = 0; i < 300; ++i) {
        Pass(0.02);
        // Angles grow counterclockwise, so the largest is the furthest to the left. Six seconds in
        // steps of 0.02 are enough to see both ends of the swing.
        leftmost = std::max(leftmost, head.LocalAngle());
        rightmost = std::min(rightmost, head.LocalAngle());
    }
    EXPECT_NEAR(leftmost, 35, 0.5f);
    EXPECT_NEAR(rightmost, -35, 0.5f);
    Pet().SetUpSilent();
    EXPECT_EQ(head.LocalAngle(), 0);
    Pass(1);
    EXPECT_EQ(head.LocalAngle(), 0);
}

TEST_F(AimingPets, HoldTheirFireUntilSomebodyIsMarked) {
    const IPetController& pet = Fly(67);
    int shots = 0;
    GunOf<IGunController>().callbackStartWaveShot.Add([&] { ++shots; });
    Pass(2);
    EXPECT_EQ(shots, 0);
    Dummy& marked = Enemy(pet.Position() + Vec2(0, 4));
    Pass(3);
    EXPECT_GT(shots, 2);
    EXPECT_GT(marked.hits, 0);
    marked.GetObject().SetActive(false);
    // A wave already begun may still come out in this second. The count is taken after it and must
    // then stand still.
    Pass(1);
    const int before = shots;
    Pass(1);
    EXPECT_EQ(shots, before);
}

TEST_F(AimingPets, TurnWhatIsOnItsWay) {
    const IPetController& pet = Fly(88);
    int shots = 0;
    GunOf<IGunController>().callbackStartWaveShot.Add([&] { ++shots; });
    Pass(1);
    EXPECT_GT(shots, 0) << "it doesn't wait for a mark";
    Dummy& marked = Enemy(pet.Position() + Vec2(0, 4));
    Pass(0.2);
    const auto turned = [&](const Dummy& to) {
        size_t count = 0;
        for (const BulletController* bullet : All<BulletController>())
            count += bullet->targetLocked.Get() == &to.GetObject();
        return count;
    };
    EXPECT_GT(turned(marked), 0u);
    // The bullets in the air lose their mark here. Within a tenth of a second some must have
    // locked on to the new one.
    marked.GetObject().SetActive(false);
    Dummy& next = Enemy(pet.Position() + Vec2(0, 5));
    Pass(0.1);
    EXPECT_GT(turned(next), 0u);
}

TEST_F(AimingPets, ChangeTheElementOfTheirBeam) {
    Fly(94);
    auto& beam = GunOf<GunLaserController>();
    std::vector<Element> elements;
    // Waits up to ten seconds for the beam to start, notes its element, and waits as long for it
    // to end. Of burning, poison and slowing, only the chance that belongs to the element may be
    // above zero.
    const auto burst = [&] {
        for (int i = 0; i < 500 && beam.state == IGunController::State::none; ++i) Pass(0.02);
        elements.push_back(beam.CurrentElementOfBullet());
        EXPECT_EQ(beam.Basic(GunValue::burnChance) > 0, elements.back() == Element::fire);
        EXPECT_EQ(beam.Basic(GunValue::poisonChance) > 0, elements.back() == Element::wood);
        EXPECT_EQ(beam.Basic(GunValue::slowChance) > 0, elements.back() == Element::water);
        for (int i = 0; i < 500 && beam.state != IGunController::State::none; ++i) Pass(0.02);
    };
    for (int i = 0; i < 7; ++i) burst();
    using E = Element;
    EXPECT_EQ(elements, (std::vector{E::water, E::water, E::wood, E::wood, E::fire, E::fire, E::water}));

    // The eighth burst is the second of water, so the ninth, begun below and cut off by the loss
    // of the ship, is of wood. Whether that one counts or not, the next must be of wood too.
    burst();
    for (int i = 0; i < 500 && beam.state == IGunController::State::none; ++i) Pass(0.02);
    Hide();
    const auto burns = [&] {
        return std::ranges::any_of(All<PulseAmmoController>(), &PulseAmmoController::isInstalled);
    };
    EXPECT_FALSE(burns());
    // The end of a stage change normally lets the beam go on, but it must not do so while the ship
    // is lost. Afterwards the ship is back and the stage is changing, and the beam must rest for
    // that reason alone.
    run.callbackManager.callbackFinishChangeStage();
    Pass(5);
    EXPECT_FALSE(burns()) << "its ship is lost";
    Revive();
    run.isChangingStage = true;
    run.callbackManager.callbackChangeStage();
    Pass(5);
    EXPECT_EQ(beam.state, IGunController::State::none);
    run.isChangingStage = false;
    run.callbackManager.callbackFinishChangeStage();
    burst();
    EXPECT_EQ(elements.back(), E::wood) << "it goes on where it was";
}

}  // namespace game
