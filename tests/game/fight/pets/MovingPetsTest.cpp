// Pets whose flight decides how they fight.

#include "game/fight/combat/BattleArea.h"
#include "game/fight/guns/lightning/GunLightningController.h"
#include "game/fight/guns/patterns/GunSpreadController.h"
#include "game/fight/pets/moving/PetTail.h"
#include "tests/game/fight/pets/PetInFlight.h"

namespace game {

using MovingPets = PetInFlight;

TEST_F(MovingPets, LookBackAlongTheirWay) {
    const IPetController& pet = Fly(86);
    const auto angle = [&] { return AngleBetween(0, pet.GetObject().Angle()); };
    // The picture hangs on a child of its own, which makes up for the turn of the pet: the pet can
    // stand at 180 while what is drawn stays near 0.
    const auto drawn = [&] { return AngleBetween(0, pet.GetObject().FindChild("look")->Angle()); };
    Move({0, 2}, 1);
    // A half turn may come out as 180 or -180, so the sign is dropped.
    EXPECT_NEAR(std::abs(angle()), 180, 2);
    EXPECT_NEAR(drawn(), 0, 2) << "nobody sees it upside down";
    Move({2, 0}, 1);
    EXPECT_NEAR(angle(), 90, 6) << "to the left, where it came from";
    EXPECT_NEAR(drawn(), 20, 2) << "it leans there";
    Pass(1);
    EXPECT_NEAR(angle(), 90, 6) << "also at rest";
    Hide();
    EXPECT_NEAR(angle(), 0, 0.01f);
}

TEST_F(MovingPets, CircleTheirShip) {
    const IPetController& pet = Fly(15);
    const auto across = [&] { return pet.Position() - Flying().Position(); };
    float farthestRight = 0, highest = 0;
    // Eighty steps of 0.05 make four seconds, enough for a pet that begins on the left to be seen
    // both far right and high up.
    for (int i = 0; i < 80; ++i) {
        Pass(0.05);
        farthestRight = std::max(farthestRight, across().x);
        highest = std::max(highest, across().y);
        EXPECT_NEAR(across().Length(), 1.13f, 0.2f);
    }
    EXPECT_GT(farthestRight, 0.9f);
    EXPECT_GT(highest, 0.9f);
    EXPECT_NEAR(Flying().GetObject().Angle(), 0, 0.01f) << "the ship doesn't turn";
    Hide();
    // Hiding puts it back in its place on the left. With the height of -0.25 used below, that is
    // sqrt(1.1² + 0.25²) = 1.13 from the ship, the radius of the circle.
    EXPECT_NEAR(across().x, -1.1f, 0.01f);
    Revive();
    Pass(0.5);
    EXPECT_GT(std::abs(across().y + 0.25f), 0.3f) << "it goes on";
}

TEST_F(MovingPets, SpreadTheirShotsAsTheyClimb) {
    Fly(42);
    const auto& gun = GunOf<GunSpreadController>();
    const float wholeClimb = BattleArea().Size().y / 5;
    EXPECT_NEAR(gun.dDegree, 40, 0.5f);
    // Two thirds of the climb and a little more are enough to go all the way from 40 down to 1.
    Move({0, -wholeClimb / 1.5f - 0.1f}, 0.5);
    Pass(0.5);
    EXPECT_NEAR(gun.dDegree, 1, 0.5f) << "down is faster than up";
    // Half a climb upwards ends midway between the two limits: (1 + 40) / 2 = 20.5.
    Move({0, wholeClimb / 2}, 0.5);
    Pass(0.5);
    EXPECT_NEAR(gun.dDegree, 20.5f, 2);
    Hide();
    EXPECT_NEAR(gun.dDegree, 40, 0.01f);
}

TEST_F(MovingPets, NeedToKeepStillForTheirLightning) {
    Fly(49);
    Pass(1);
    const auto& gun = GunOf<GunLightningController>();
    const float whole = gun.Basic(GunValue::damage), width = gun.widthLightning;
    EXPECT_GT(whole, 1);
    Move({5, 0}, 0.6);
    EXPECT_EQ(gun.Basic(GunValue::damage), 0);
    EXPECT_EQ(gun.widthLightning, 0);
    Pass(0.9);
    EXPECT_FLOAT_EQ(gun.Basic(GunValue::damage), whole);
    EXPECT_FLOAT_EQ(gun.widthLightning, width);
    // The level rises while the lightning is whole. The half second after it would show a pet that
    // puts back the damage it remembered from before.
    Pet().GetItemLevelUp();
    const float grown = gun.Basic(GunValue::damage);
    Pass(0.5);
    EXPECT_GT(grown, whole);
    EXPECT_FLOAT_EQ(gun.Basic(GunValue::damage), grown) << "it doesn't fall back to what it was";
}

TEST_F(MovingPets, SwingTheirTails) {
    IPetController& pet = Fly(59);
    auto& tail = GunOf<PetTail>();
    ASSERT_TRUE(tail.IsActive());
    Pass(1);
    Dummy& beside = Enemy(pet.Position() + Vec2(1.7f, -0.4f));
    EXPECT_EQ(beside.hits, 0);
    pet.SetUpSilent();
    // Right, left, right, left by 1.5 each, so the ship ends where it began and only the swing can
    // bring the tail to the dummy.
    for (int i = 0; i < 4; ++i) Move({i % 2 ? -1.5f : 1.5f, 0}, 0.25);
    EXPECT_GT(beside.hits, 0) << "nothing silences a tail";
    EXPECT_NEAR(Distance(tail.Position(), pet.Position()), 1, 1) << "it holds on to its pet";
    const float before = tail.bulletInfo.valueDetail.damageBasic;
    pet.GetItemLevelUp();
    EXPECT_GT(tail.bulletInfo.valueDetail.damageBasic, before);
    Hide();
    EXPECT_FALSE(tail.IsActive());
    Revive();
    EXPECT_TRUE(tail.IsActive());
    // The silence from above was never ended: the tail is back with the ship, but the gun found
    // here stays at rest.
    EXPECT_EQ(GunOf<IGunController>().state, IGunController::State::none);
}

}  // namespace game
