// Pets that keep shots away from their ship.

#include "game/fight/pets/PuppetController.h"
#include "game/fight/team/shields/BulletproofShieldController.h"
#include "tests/game/fight/pets/PetInFlight.h"

namespace game {

using GuardingPets = PetInFlight;

TEST_F(GuardingPets, LeaveADecoyAfterEachSpecialSkill) {
    IPetController& pet = Fly(47);
    const auto decoys = [&] { return All<PuppetController>().size(); };
    auto& skillFinished = run.callbackManager.callbackActiveSkillFinished;
    // A skill that ends during the silence must leave no decoy, so the one counted further down
    // can only come from the call made after it.
    pet.SetUpSilent();
    skillFinished();
    EXPECT_EQ(decoys(), 0u);
    pet.SetUpFinishSilent();
    // Installing the pet again for the same ship must not make it listen twice: one
    // skillFinished() would then leave two decoys.
    pet.InstallAgainForNewMountInterChange(Flying());  // still one for each
    pet.InstallGun();
    pet.SetUpFly();
    skillFinished();
    ASSERT_EQ(decoys(), 1u);
    const Ref<PuppetController> decoy = All<PuppetController>().at(0);
    EXPECT_EQ(decoy->Position(), pet.Position());
    Dummy& beside = Enemy(pet.Position() + Vec2(-1.4f, 0));
    Pass(1);
    // The decoy may bump its neighbour while it stands, so those hits are noted first and only
    // further ones count as the bang.
    const int bumps = beside.hits;
    decoy->TakeDamage(nullptr, 4);
    EXPECT_EQ(decoys(), 1u);
    decoy->TakeDamage(nullptr, 1);
    EXPECT_EQ(decoys(), 0u) << "five hits";
    Pass(0.2);
    EXPECT_GT(beside.hits, bumps) << "it goes with a bang";
    skillFinished();
    Pass(10.5);
    EXPECT_EQ(decoys(), 0u) << "its time is over";
}

TEST_F(GuardingPets, GrowTheirShieldAgain) {
    IPetController& pet = Fly(50);
    const auto& shield = *Flying().GetObject().FindBelow<BulletproofShieldController>();
    const Object& shell = *shield.GetObject().FindDescendant("my sprite");
    auto& broken = const_cast<BulletproofShieldController&>(shield);
    ASSERT_TRUE(shell.IsActive()) << "it stands around the ship";
    broken.SetUpBreakShield();
    EXPECT_FALSE(shell.IsActive());
    // Five seconds count, the five of silence don't, and 2.8 more make 7.8 of the eight; the last
    // 0.4 brings it to 8.2.
    Pass(5);
    pet.SetUpSilent();
    Pass(5);
    pet.SetUpFinishSilent();
    EXPECT_FALSE(shell.IsActive());
    Pass(2.8);
    EXPECT_FALSE(shell.IsActive()) << "eight seconds, not counting those of silence";
    Pass(0.4);
    EXPECT_TRUE(shell.IsActive());

    for (int i = 0; i < 10; ++i) pet.GetItemLevelUp();
    broken.SetUpBreakShield();
    Pass(7.2);
    EXPECT_TRUE(shell.IsActive()) << "a second less";
    broken.SetUpBreakShield();
    Hide();
    // This is longer than the whole wait, yet the shell stays away while the ship is hidden and is
    // there as soon as it revives.
    Pass(8);
    EXPECT_FALSE(shell.IsActive());
    Revive();
    EXPECT_TRUE(shell.IsActive());
    pet.SelfDestruction();
    EXPECT_TRUE(shield.GetObject().IsWithin(pet.GetObject())) << "the next ship gets it";
}

TEST_F(GuardingPets, HaveAnotherShieldAtOnceWhenTheyAreOld) {
    Fly(50, 85);
    auto& shield = *Flying().GetObject().FindBelow<BulletproofShieldController>();
    // No time passes between breaking and looking, so the shell must be back within the call, and
    // three rounds show that it isn't a single spare.
    for (int i = 0; i < 3; ++i) {
        shield.SetUpBreakShield();
        EXPECT_TRUE(shield.GetObject().FindDescendant("my sprite")->IsActive());
    }
}

}  // namespace game
