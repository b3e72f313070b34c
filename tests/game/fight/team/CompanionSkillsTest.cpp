// What ships have learnt to bring along, at work beside them: guns, mini pets, souls, a shield, sharks.
// Figures are worked out by hand from assets/tables/passiveSkills.json.

#include "engine/base/Log.h"
#include "engine/input/Input.h"
#include "game/catalogue/skills/IPassiveSkillInfo.h"
#include "game/fight/guns/base/IGunController.h"
#include "game/fight/guns/bullets/BulletController.h"
#include "game/fight/guns/contact/ButtBody.h"
#include "game/fight/pets/mini/MiniPetController.h"
#include "game/fight/pets/mini/MiniPetShark.h"
#include "game/fight/team/skills/passive/PassiveSkillController.h"
#include "game/fight/team/skills/passive/SkillGoldenFleeceController.h"
#include "game/player/save/ships/MountData.h"
#include "tests/game/fight/team/Flight.h"

namespace game {

using Skill = PassiveSkillType;

// Flies ships that know a single passive skill and checks what it adds beside them: its strength
// measured against the ship's own gun, and how it reacts to level-ups, silence, touches, loss and
// return. Begin builds the squad and takes off; afterwards the helpers look the companion up among
// the live components at each call. Touches go through the world's input step, so they reach the
// skill as a player's would. SharkSkills launches its companions by hand and fires the ship's
// callbacks itself.
struct CompanionSkills : Flight {
    // Ships with all their stars know all that their kind can learn, this one at that level.
    void Begin(MountType kind, Skill skill, int level = 1, int ships = 1) {
        for (int i = 0; i < ships; ++i) {
            const auto ship = std::make_shared<MountDetail>(kind, MountData::levelEvolutionMax);
            std::erase_if(ship->passiveSkills, [&](const auto& other) { return other.myType != skill; });
            // Throws if this kind of ship can't learn the skill at all, so a wrong pairing in a
            // test shows at once.
            ship->passiveSkills.at(0).level = level;
            run.plan.formation.push_back({ship, {}, {}});
        }
        TakeOff(0);
    }
    void LevelUp() { Flying().GetItemLevelUp(1, 1); }
    // The measure for all companions: what the ship's active gun does now, after level-ups and
    // bonuses.
    float Attack() { return Flying().guns->Active()->Current(GunValue::damage); }
    PassiveSkillController& Companion() { return *All<PassiveSkillController>().at(0); }
    IGunController& Gun() { return *Companion().GetObject().FindBelow<IGunController>(); }
    // Only leaves a note; the input step picks it up in the next frame. The 0.04 seconds give the
    // press and the release time to go through, so that two calls make two separate touches.
    void Touch() {
        touches = true;
        Pass(0.04);
    }

  private:
    bool touches = false;

  public:
    CompanionSkills() {
        // The exchange reads the note and clears it in one go, so a touch is down for exactly one
        // frame and up in those that follow.
        world.Join(Moment::Input, [this, &input = world.Get<Input>()] {
            std::exchange(touches, false) ? input.Down(0, {200, 200}) : input.Up(0, {200, 200});
        });
    }
};

// ---- guns

struct GunSkill {
    const char* name;
    MountType ship;
    Skill skill;
    int level;
    // The damage as a multiple of the ship's own, which may well be above 1: 3.6 means 360
    // percent.
    float ofAttack, shotsPerSecond;
};
struct GunSkills : CompanionSkills, testing::WithParamInterface<GunSkill> {};

TEST_P(GunSkills, AreAsStrongAsAPartOfTheShip) {
    const GunSkill& expected = GetParam();
    Begin(expected.ship, expected.skill, expected.level);
    EXPECT_EQ(Gun().state, IGunController::State::shot);
    EXPECT_FLOAT_EQ(Gun().Current(GunValue::damage), Attack() * expected.ofAttack);
    EXPECT_FLOAT_EQ(Gun().Current(GunValue::attackSpeed), expected.shotsPerSecond);
    EXPECT_EQ(Gun().CurrentElementOfBullet(), Flying().element);
    const float before = Attack();
    LevelUp();
    // Makes sure that the attack really changed; otherwise the ratio below would hold even if the
    // companion had kept its old damage.
    EXPECT_GT(Attack(), before);
    EXPECT_FLOAT_EQ(Gun().Current(GunValue::damage), Attack() * expected.ofAttack);

    for (const Element favoured : {Element::fire, Element::wood, Element::water}) {
        // The bonus is already in Attack. If 50 raised it by half, a companion that applied it
        // again would stand at 1.5 x 1.5 = 2.25 times instead of 1.5, and the ratio would break.
        // LevelUp makes the values be worked out anew.
        run.plan.attackModifiers = {{favoured, 50}};
        LevelUp();
        EXPECT_FLOAT_EQ(Gun().Current(GunValue::damage), Attack() * expected.ofAttack)
            << "what the place gives counts once";
    }

    Flying().SetUpSilent();
    EXPECT_FALSE(Gun().canShot);
    Flying().SetUpFinishSilent();
    EXPECT_TRUE(Gun().canShot);
    // Taken before the ship is hidden, so the check doesn't depend on the lookup still finding the
    // gun afterwards.
    const IGunController& gun = Gun();
    Flying().HideAndWaitToRevive();
    EXPECT_EQ(gun.state, IGunController::State::none);
}
INSTANTIATE_TEST_SUITE_P(
    Ships, GunSkills,
    testing::Values(GunSkill{"Fireball", MountType::Tamblet_01, Skill::Fireball, 2, 3.6f, 1.1f},
                    GunSkill{"DiagonalIce", MountType::Tamblet_00, Skill::DiagonalIce, 1, 1.2f, 1.5f},
                    GunSkill{"HomingLeaves", MountType::Tamblet_03, Skill::HomingLeaves, 5, 1.9f, 2.6f}),
    [](const auto& info) { return std::string(info.param.name); });

TEST_F(CompanionSkills, ExtraGunsBeginWithTheEndOfASilence) {
    Begin(MountType::Tamblet_06, Skill::ExtraGuns);
    Flying().SetUpSilent();
    LevelUp();
    Pass(0.1);
    // Either will do during the silence: the guns haven't started, or they have and may not shoot.
    // Once it ends both must be right at once, without a frame in between.
    EXPECT_TRUE(Gun().state == IGunController::State::none || !Gun().canShot);
    Flying().SetUpFinishSilent();
    EXPECT_EQ(Gun().state, IGunController::State::shot);
    EXPECT_TRUE(Gun().canShot);
}

TEST_F(CompanionSkills, ExtraGunsWaitForTheFirstLevelUp) {
    Begin(MountType::Tamblet_06, Skill::ExtraGuns, 2);
    EXPECT_EQ(Gun().state, IGunController::State::none);
    for (int items = 1; items <= 2; ++items) {
        LevelUp();
        Pass(0.04);
        EXPECT_EQ(Gun().state, IGunController::State::shot);
        // Each item adds 0.06 to 1.2, which gives 1.26 and then 1.32.
        EXPECT_FLOAT_EQ(Gun().Basic(GunValue::attackSpeed), 1.2f + 0.06f * static_cast<float>(items));
        EXPECT_FLOAT_EQ(Gun().Current(GunValue::damage), Attack()) << "they are the ship's own";
    }
    Flying().StopShooting();
    EXPECT_EQ(Gun().state, IGunController::State::none);
}

// ---- those who trail behind

TEST_F(CompanionSkills, ADividedShipDrawsItsPartsBehindIt) {
    Begin(MountType::Tamblet_04, Skill::BodyDivision, 1, 2);
    const auto parts = All<MiniPetController>();
    ASSERT_EQ(parts.size(), 3u);
    for (MiniPetController* part : parts) {
        const IGunController& gun = *part->GetObject().FindBelow<IGunController>();
        EXPECT_FLOAT_EQ(gun.Current(GunValue::damage), Attack() * 0.7f);
        EXPECT_EQ(gun.state, IGunController::State::shot);
    }
    // Straight up, a tenth of a unit a frame: they are 10, 20 and 30 points late, and the moment of their
    // pace.
    Flying().SetPosition({0, -4});
    // Sixty frames are enough for the last part, which is about 37 behind, to follow a steady
    // flight.
    for (int i = 0; i < 60; ++i) {
        Flying().SetPosition(Flying().Position() + Vec2{0, 0.11f});
        world.Frame(false);
    }
    for (size_t i = 0; i < 3; ++i) {
        const float late = Flying().Position().y - parts[i]->Position().y;
        // Ten frames for each part and about 7 more for all: 17, 27 and 37 frames at 0.11 make
        // 1.87, 2.97 and 4.07 units.
        EXPECT_NEAR(late, 0.11f * (10 * static_cast<float>(i + 1) + 7), 0.4f) << i;
        EXPECT_NEAR(parts[i]->Position().x, 0, 0.1f);
    }
    const Ref<MiniPetController> first = parts[0];
    // The second ship takes over. Three parts in all, not six, shows that the lost ship's are gone
    // before the new ones are counted.
    Lose();
    EXPECT_FALSE(first) << "they go with their ship";
    EXPECT_EQ(All<MiniPetController>().size(), 3u) << "and the next one has its own";
    squad.ReviveOnSquad(0);
    Pass(4);
    EXPECT_EQ(All<MiniPetController>().size(), 3u) << "also one that comes back";
}

// ---- souls

TEST_F(CompanionSkills, SoulsCircleTheShipNearAndFar) {
    Begin(MountType::Tamblet_05, Skill::WanderingSouls, 3);
    const auto souls = All<ButtBody>();
    ASSERT_EQ(souls.size(), 4u);
    const auto distance = [&] { return Distance(souls[0]->Position(), Flying().Position()); };
    EXPECT_FLOAT_EQ(souls[0]->bulletInfo.valueDetail.damageBasic, Attack() * 2.25f);
    EXPECT_NEAR(distance(), 1.05f, 0.05f);
    Touch();
    // The way between the two circles, 1.05 and 2.1, takes less than 0.6 seconds; each touch
    // changes from one to the other.
    Pass(0.6);
    EXPECT_NEAR(distance(), 2.1f, 0.05f);
    Touch();
    Pass(0.6);
    EXPECT_NEAR(distance(), 1.05f, 0.05f);

    Dummy& enemy = Enemy(Flying().Position() + Vec2{1.5f, 0});
    Pass(0.5);
    // Drops the hits of the first half second, in which the enemy had just appeared, so that
    // exactly one turn is counted.
    enemy.hits = 0;
    // One full turn at 210 degrees a second, about 1.71 seconds.
    Pass(360.0 / 210);
    EXPECT_EQ(enemy.hits, 4) << "each soul, once in each turn";

    Flying().HideAndWaitToRevive();
    EXPECT_TRUE(All<ButtBody>().empty());
    Flying().PrepareToReturn({0, -3});
    Flying().SetUpFly();
    Pass(0.5);
    EXPECT_EQ(All<ButtBody>().size(), 4u);
    Flying().HideAndWaitToRevive();
    EXPECT_TRUE(All<ButtBody>().empty()) << "also while they are still on their way out";
}

// ---- elements

TEST_F(CompanionSkills, ATouchChangesTheElement) {
    Begin(MountType::Tamblet_09, Skill::ElementSwitch);
    // The ship shoots too, so a bullet counts only if its gun lies within the companion's object.
    // A bullet may have no gun, which is checked first.
    const auto bullets = [this] {
        size_t own = 0;
        for (const BulletController* bullet : All<BulletController>())
            own += bullet->bulletInfo.whichGun &&
                   bullet->bulletInfo.whichGun->GetObject().IsWithin(Companion().GetObject());
        return own;
    };
    EXPECT_EQ(Flying().element, Element::wood);
    Touch();
    EXPECT_EQ(Flying().element, Element::wood) << "the first touch takes the ship in hand";
    Touch();
    // The third touch falls into the change that the second began and is ignored; otherwise the
    // element would have moved on past fire.
    Touch();
    EXPECT_EQ(Flying().element, Element::fire) << "one at a time";
    EXPECT_EQ(Flying().guns->Active()->CurrentElementOfBullet(), Element::fire);
    EXPECT_FALSE(Flying().guns->Active()->canShot);
    EXPECT_EQ(bullets(), 0u);
    Pass(1);
    EXPECT_EQ(bullets(), 5u) << "balls of fire";
    EXPECT_TRUE(Flying().guns->Active()->canShot);
    // Counted when the change is complete, not at the touch, which is why the one cut short below
    // leaves it at 1.
    EXPECT_EQ(run.collectionInfo.kamelionSwitchElementCount, 1);

    Pass(3);
    Touch();
    EXPECT_EQ(Flying().element, Element::water);
    Flying().SetUpSilent();
    // Longer than the second that was enough for the balls of fire, so none can still be on the
    // way. The end of the silence must also give the ship its own gun back.
    Pass(1.2);
    EXPECT_EQ(bullets(), 0u);
    EXPECT_EQ(run.collectionInfo.kamelionSwitchElementCount, 1) << "silence has cut it short";
    Flying().SetUpFinishSilent();
    EXPECT_TRUE(Flying().guns->Active()->canShot);
}

// ---- a shield

TEST_F(CompanionSkills, AFleeceTakesAHitAndGrowsBack) {
    Begin(MountType::Tamblet_07, Skill::TheGoldenFleece, 5);  // 24 seconds
    const auto& fleece = static_cast<SkillGoldenFleeceController&>(Companion());
    ASSERT_TRUE(fleece.IsReady());
    const float hp = Flying().hp;
    Flying().SetUpHitByEnemy();
    EXPECT_EQ(Flying().hp, hp);
    EXPECT_FALSE(fleece.IsReady());
    Pass(10);
    Flying().SetUpSilent();
    Pass(5);
    Flying().SetUpFinishSilent();
    // The 5 seconds of silence don't count: 10 + 13.9 = 23.9 is just short of 24, and the next 0.2
    // bring it to 24.1.
    Pass(13.9);
    EXPECT_FALSE(fleece.IsReady());
    Pass(0.2);
    EXPECT_TRUE(fleece.IsReady());
    Flying().SetUpHitByEnemy();
    // Four seconds are far too few to grow back, so this last hit reaches the ship.
    Pass(4);
    Flying().SetUpHitByEnemy();
    EXPECT_EQ(Flying().hp, 0) << "it takes one at a time";
}

// ---- sharks

struct SharkSkills : CompanionSkills {
    // InitFirst ties the companion to the ship, so it must run before the two callbacks, which are
    // fired here by hand: first the guns are installed, then the shooting starts.
    void Call(Skill skill) {
        const IPassiveSkillInfo& info = *IPassiveSkillInfo::Of(skill);
        auto& companion = info.skillLauncher->Create(&Flying().GetObject(), Flying().Position())
                              .Get<PassiveSkillController>();
        companion.InitFirst(info, Flying(), 1);
        Flying().myCallbackManager.onInstallGun();
        Flying().myCallbackManager.onShot();
    }
    SharkSkills() {
        Begin(MountType::Tamblet_08, Skill::Leadership);
        run.currentState = GamePlayManager::State::play;
    }
};

TEST_F(SharkSkills, OnlyComeToShipsWithAPlaceForThem) {
    Call(Skill::SharkBite);
    EXPECT_TRUE(All<MiniPetShark>().empty());
    // The places are found by the names of objects below the ship. SharkBite swims to the left
    // one, SharkBite2 to the right one.
    Object::Create("left shark holder", &Flying().GetObject()).SetLocalPosition({-1, 0});
    Object::Create("right shark holder", &Flying().GetObject()).SetLocalPosition({1, 0});
    Call(Skill::SharkBite);
    Call(Skill::SharkBite2);
    Pass(1);
    const auto sharks = All<MiniPetShark>();
    ASSERT_EQ(sharks.size(), 2u);
    EXPECT_NEAR(sharks[0]->Position().x, Flying().Position().x - 1, 0.01f);
    EXPECT_NEAR(sharks[1]->Position().x, Flying().Position().x + 1, 0.01f);
}

TEST_F(SharkSkills, ABiterCirclesItsPreyAndComesBack) {
    Object::Create("right shark holder", &Flying().GetObject()).SetLocalPosition({1, 0});
    Call(Skill::SharkBite2);
    const MiniPetShark& shark = *All<MiniPetShark>().at(0);
    Dummy& prey = Enemy({0, 3});
    // Dummies aren't in the run's list by themselves; the prey is entered so that the shark can
    // find it.
    run.enemyContainer.listEnemies.emplace_back(&prey);
    Pass(2.5);
    EXPECT_LT(Distance(shark.Position(), prey.Position()), 1.6f);
    EXPECT_GE(prey.hits, 3);
    // Far out of reach but still alive and listed, so the shark has to give it up because of the
    // distance.
    prey.SetPosition({0, 30});
    Pass(2);
    EXPECT_LT(Distance(shark.Position(), Flying().Position() + Vec2{1, 0}), 0.1f);
}

TEST_F(SharkSkills, ARammerStrikesAndRests) {
    Object::Create("center shark holder", &Flying().GetObject()).SetLocalPosition({0, -1});
    Dummy& prey = Enemy({0, 2});
    run.enemyContainer.listEnemies.emplace_back(&prey);
    Call(Skill::SharkHead);
    const MiniPetShark& shark = *All<MiniPetShark>().at(0);
    Pass(1);
    EXPECT_GE(prey.hits, 1);
    Pass(6.5);
    EXPECT_LT(Distance(shark.Position(), Flying().Position() + Vec2{0, -1}), 0.1f);
    const int hits = prey.hits;
    // The prey is laid right onto the resting shark: contact alone must not hurt.
    prey.SetPosition(shark.Position());
    Pass(0.2);
    EXPECT_EQ(prey.hits, hits) << "it hurts nobody while it rests";
}

TEST_F(SharkSkills, ARammerStaysAtHomeUntilItsShipIsBack) {
    const Object& home = Object::Create("center shark holder", &Flying().GetObject());
    Call(Skill::SharkHead);
    const MiniPetShark& shark = *All<MiniPetShark>().at(0);
    Pass(1);
    ASSERT_GT(Distance(shark.Position(), home.Position()), 1);
    // Only the callback is fired and the ship stays where it is, so what follows is the shark's
    // own answer to it.
    Flying().myCallbackManager.onHideAndWaitToRevive();
    Pass(0.1);
    EXPECT_GT(Distance(shark.Position(), home.Position()), 0.5f) << "it swims, and doesn't jump";
    Pass(6);
    EXPECT_LT(Distance(shark.Position(), home.Position()), 0.1f);
    Flying().myCallbackManager.onShot();
    float farthest = 0;
    // Looks at each frame and keeps the largest distance, because a strike may be over again by
    // the end of the four seconds.
    for (int i = 0; i < 4 * 60; ++i, world.Frame(false))
        farthest = std::max(farthest, Distance(shark.Position(), home.Position()));
    EXPECT_GT(farthest, 1) << "it strikes again";
}

}  // namespace game
