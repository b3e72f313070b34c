// Guns that strike with more than bullets: rams, jaws, streams, and second guns.

#include "engine/base/Log.h"
#include "game/fight/guns/bullets/clinging/SlashController.h"
#include "game/fight/guns/contact/ButtBody.h"
#include "game/fight/guns/contact/ButtController.h"
#include "game/fight/guns/contact/SlashLauncher.h"
#include "game/fight/guns/contact/SprayGunController.h"
#include "game/fight/guns/particles/SuperGunController.h"
#include "game/fight/pets/IPetController.h"
#include "tests/game/fight/guns/BulletGuns.h"

namespace game {

// Exercises guns that strike by contact or alongside another gun, and judges them by counters,
// positions and states after simulated time has passed. The first half builds its pet through Ram,
// whose gun flies the pet itself out and back. Enemies are Dummies, whose SetUpHit hands a strike
// on to the shot and so to the gun's callbacks. Time moves on in Pass, so a check right after a
// call sees just what that call did. The later tests put sprays, slashes and pairs of guns on the
// same range.
class Rams : public GunRange {
  protected:
    using SubState = ButtController::SubState;

    // A pet beside its place at the origin, whose ram needs half a second for two units, and the same back.
    ButtController& Ram(const std::string& attributes, const std::string& shot = {}) {
        // Defined again under the same name with each call, while Make numbers its own templates,
        // so a test can build several rams one after the other.
        Template::Define("bang", R"(<object name="bang" tag="Explosion" layer="BulletOfPlayer">
            <ExplosionController/><CircleCollider radius="0.3"/></object>)");
        pet = &Make<IPetController>(
            "<object name='pet' tag='Pet'><IPetController/><object name='gun'><FindTargetController "
            "targetType='enemy'/>"
            "<ButtController rangePush='2' speedPush='4' speedComeback='4' " +
            attributes +
            "><values atkSpeed='2'><gunsLevelDetail damage='10'/></values></ButtController>"
            "<object name='body' tag='Pet' layer='Pet'><ButtBody><effects explosionBonus='bang'/><shot " +
            shot + "/></ButtBody><CircleCollider radius='0.2'/></object></object></object>");
        // What the pet follows, and the place a ram comes back to. It is kept in a member because
        // a test destroys it in mid-flight.
        slot = &Object::Create("slot");
        pet->SetUpFollow(*slot);
        auto& ram = *pet->GetObject().FindBelow<ButtController>();
        ram.Install(pet, 1);
        ram.callbackShotMiss.Add([this] { ++misses; });
        ram.callbackStartPush.Add([this] { ++pushes; });
        return ram;
    }
    IPetController* pet = nullptr;
    Object* slot = nullptr;
    // These go on counting over all rams of one test, so a test that builds several has to reset
    // what it compares.
    int misses = 0, pushes = 0;
};

// At speed 4 the pet is about 1.8 units out after 0.45 s, turns at 2 units after 0.5 s and is home
// after 1 s. The check at 1.1 s therefore falls into the rest before the second push. With nobody
// in the way, the finished ram counts as one miss.
TEST_F(Rams, PushComeBackAndRest) {
    ButtController& ram = Ram("numButtLoop='2'");
    int returns = 0;
    ram.callbackComeBackFinished.Add([&] { ++returns; });
    // Neither a second installation nor a second SetUpShot may start another ram beside the first:
    // pushes and returns are both still 1 after the first round.
    ram.InstallAgain(pet, 1);
    ram.SetUpShot();
    ram.SetUpShot();
    Pass(0.45);
    EXPECT_GT(pet->Position().y, 1.5f) << "the pet itself flies";
    EXPECT_FALSE(pet->canFollow);
    Pass(0.65);
    EXPECT_EQ(pet->Position(), Vec2());
    EXPECT_TRUE(pet->canFollow);
    EXPECT_EQ(std::pair(pushes, returns), std::pair(1, 1));
    EXPECT_EQ(misses, 1);
    Pass(3);
    EXPECT_EQ(std::pair(pushes, returns), std::pair(2, 2));
    EXPECT_EQ(ram.state, IGunController::State::none) << "two were all";
}

TEST_F(Rams, StopAtWhomTheyStrikeUnlessTheyGoThrough) {
    for (const bool goesThrough : {false, true}) {
        Dummy &first = Enemy({0, 0.3f}), &second = Enemy({0, 2});
        misses = 0;
        ButtController& ram = Ram("numButtLoop='1'", goesThrough ? "canPenetrated='true'" : "");
        ram.SetUpShot();
        Pass(2);
        EXPECT_EQ(first.hits, 1) << "though it touched that one before";
        EXPECT_EQ(second.hits, goesThrough ? 1 : 0);
        EXPECT_EQ(misses, 0);
        // Clears the range, so that the next round's ram meets only its own two enemies.
        pet->GetObject().Destroy();
        first.GetObject().Destroy();
        second.GetObject().Destroy();
        Pass(0.05);
    }
}

// Each ram strikes twice: once with the body, whose hit makes the Dummy call CreateExplosion, and
// once with the blast. Two rams give four hits in that order, and a blast sets off no further
// blast, or the list would be longer.
TEST_F(Rams, GoOnBurstingFromPushToPush) {
    Dummy& struck = Enemy({0, 1.2f});
    ButtController& ram = Ram("numButtLoop='2'", "canExplode='true'");
    std::vector<IBulletInfo::BulletStyle> styles;
    ram.callbackHitEnemy.Add([&](Object&, IBulletInfo& shot) { styles.push_back(shot.style); });
    ram.SetUpShot();
    Pass(4);
    using Style = IBulletInfo::BulletStyle;
    EXPECT_EQ(styles, (std::vector<Style>{Style::pet, Style::explosion, Style::pet, Style::explosion}));
    EXPECT_EQ(struck.hits, 4);
}

TEST_F(Rams, ChargeWhoIsNearEnough) {
    ButtController& ram = Ram("pushAtTarget='true' numButtLoop='3'");
    ram.SetUpShot();
    // Three rests would take far longer than 0.1 s, so a try that finds nobody uses up one of the
    // three loops without waiting.
    Pass(0.1);
    EXPECT_EQ(ram.state, IGunController::State::none) << "nobody there, three times";
    EXPECT_EQ(pushes, 0);

    Dummy& target = Enemy({3, 0});
    // Makes the target known to the run, where the gun's finder can pick it; the tests that ram
    // straight ahead do without this.
    run.enemyContainer.AddEnemy(target);
    ram.SetUpShot();
    Pass(0.2);
    EXPECT_EQ(pushes, 0) << "too far away";
    // No new SetUpShot is needed: a target out of the 2 units of reach leaves the ram waiting, and
    // it charges once the target is 1.5 away.
    target.SetPosition({-1.5f, 0});
    Pass(1);
    EXPECT_EQ(pushes, 1);
    EXPECT_EQ(target.hits, 1);
    EXPECT_EQ(misses, 0);
}

TEST_F(Rams, FindTheirWayWhateverHappensMeanwhile) {
    ButtController& ram = Ram("");
    ram.SetUpShot();
    Pass(0.3);
    // Stopped and started again while the pet is on its way out. The flight is neither cut short
    // nor doubled, and the next push follows after the return.
    ram.SetUpStopShot();
    ram.SetUpShot();
    Pass(0.1);
    EXPECT_EQ(pushes, 1) << "the one under way ends first";
    Pass(0.9);
    EXPECT_EQ(pushes, 2);
    // The second push is under way here. With the slot gone there is no way back, so the sub-state
    // falls to none as soon as the half second outwards is over.
    slot->Destroy();
    Pass(0.45);
    EXPECT_EQ(ram.CurrentSubState(), SubState::none) << "without a place to go it stays where it is";
    Pass(0.5);
    EXPECT_EQ(pushes, 3) << "and goes on";
    // The third push began less than half a second ago, so the pet is still flying. The reset has
    // to break that off and let the pet follow again.
    ram.ResetData();
    EXPECT_EQ(ram.CurrentSubState(), SubState::none);
    EXPECT_TRUE(pet->canFollow);
}

TEST_F(Rams, AreStraightAgainAfterTheyWereHidden) {
    ButtController& ram = Ram("pushAtTarget='true'");
    run.enemyContainer.AddEnemy(Enemy({1.5f, 0}));
    ram.SetUpShot();
    Pass(0.1);
    // Angles count from straight up and turn negative clockwise, so a target to the right means
    // about -90.
    EXPECT_LT(pet->GetObject().Angle(), -80);
    // Hiding the pet in mid-ram drops the ram. It must leave neither the tilt nor a blocked
    // canFollow behind, and the next SetUpShot pushes at once.
    pet->GetObject().SetActive(false);
    pet->GetObject().SetActive(true);
    EXPECT_EQ(pet->GetObject().Angle(), 0);
    EXPECT_TRUE(pet->canFollow);
    ram.SetUpShot();
    Pass(0.5);
    EXPECT_EQ(pushes, 2);
}

// ---- the others

using ContactGuns = BulletGuns;

TEST_F(ContactGuns, SprayInBursts) {
    struct Case {
        const char* attributes;
        size_t bullets;
        int bursts;
    };
    // One second at 0.25 s per hit makes 4 drops, and two bursts 8; with a second of rest between
    // them they end after 3 s. A time of -1 sprays without end: a drop at the start and 16 more up
    // to 4 s make 17, and no wave is ever reported.
    const Case cases[] = {{"timeSpray='1' timePerHit='0.25' numShotLoop='2'", 8, 2},
                          {"timeSpray='-1' timePerHit='0.25'", 17, 0},
                          {"timeSpray='0'", 0, 0}};
    Template::Define("drop", "<object name='drop'><BulletController/></object>");
    for (const Case& one : cases) {
        auto& gun = Make<SprayGunController>("<object name='gun'><SprayGunController rangeSpray='100' " +
                                             std::string(one.attributes) +
                                             "><values atkSpeed='1'><gunsLevelDetail damage='10' "
                                             "bulletPrefab='drop'/></values></SprayGunController></object>");
        gun.Install(nullptr, 1);
        int bursts = 0;
        gun.callbackStartWaveShot.Add([&] { ++bursts; });
        gun.SetUpShot();
        Pass(4.1);
        // The endless spray may be one drop off, depending on where the frames fall; counted
        // bursts must match exactly.
        EXPECT_NEAR(static_cast<double>(Bullets().size()), static_cast<double>(one.bullets),
                    one.bursts == 0 ? 1 : 0)
            << one.attributes;
        EXPECT_EQ(bursts, one.bursts) << one.attributes;
        for (BulletController* bullet : Bullets()) {
            // The template of the drop doesn't ask for this, so it is the gun that makes its drops
            // go through enemies.
            EXPECT_TRUE(bullet->bulletInfo.canPenetrated);
            bullet->SelfDestruction();
        }
        gun.GetObject().Destroy();
    }
}

// The slash needs canPenetrated, or the Dummy would destroy it at the first hit, and nothing would
// be left to follow the victim.
TEST_F(ContactGuns, SlashesClingToTheirVictims) {
    Template::Define("slash", R"(<object name="slash" tag="BulletOfPlayer" layer="BulletOfPlayer">
        <SlashController mainCollider="claws" selfDestructionTime="0.5"><shot canPenetrated="true"/></SlashController>
        <object name="claws"><CircleCollider radius="0.2"/></object></object>)");
    auto& jaws = Make<SlashLauncher>(R"(<object name="gun"><SlashLauncher><values atkSpeed="1">
        <gunsLevelDetail damage="10" bulletPrefab="slash"/></values></SlashLauncher></object>)");
    Dummy& victim = Enemy({1, 2});
    const auto slashes = [&] { return All<SlashController>().size(); };
    {
        // Before Install a shot leaves one line in the log and no slash.
        LogCapture log;
        jaws.ShotAtTarget(victim.GetObject());
        EXPECT_EQ(log.lines.size(), 1u);
        EXPECT_EQ(slashes(), 0u);
    }
    jaws.Install(nullptr, 1);
    jaws.ShotAtTarget(victim.GetObject());
    // Moved after the shot, so the slash can only be found there if it follows its victim. Staying
    // in touch for 0.3 s still counts as one hit.
    victim.SetPosition({-1, 2});
    Pass(0.3);
    ASSERT_EQ(slashes(), 1u);
    EXPECT_NEAR(Distance(All<SlashController>()[0]->Position(), victim.Position()), 0, 0.05f);
    EXPECT_EQ(victim.hits, 1);
    Pass(0.3);
    EXPECT_EQ(slashes(), 0u) << "its time is over";
    jaws.ShotAtTarget(victim.GetObject());
    // Gone after 0.05 s, long before its own 0.5 s are over, so it is the hidden victim that ends
    // it.
    victim.GetObject().SetActive(false);
    Pass(0.05);
    EXPECT_EQ(slashes(), 0u) << "and with its victim";
}

TEST_F(ContactGuns, SecondGunsTakeOverFromTheFirst) {
    auto& host =
        Make<GunParticleController>(R"(<object name="host"><GunParticleController basicSizeBullet="0.3">
        <values atkSpeed="1"><gunsLevelDetail damage="10" sizeOfBulletIncrease="0.2"/></values></GunParticleController></object>)");
    auto& second = Make<SuperGunController>(R"(<object name="second"><SuperGunController/>
        <GunParticleController><values atkSpeed="1"><gunsLevelDetail damage="1"/></values></GunParticleController>
        <template path="guns/barrel" name="a"/><template path="guns/barrel" name="b"/>
        <template path="guns/barrel" name="c"/><template path="guns/barrel" name="d"/></object>)");
    host.Install(nullptr, 1);
    host.SetElementOfBullet(Element::wood);
    second.SetUpShot();
    EXPECT_FALSE(second.IsUsing()) << "not installed";
    second.Install(host);
    second.SetUpShot();
    auto& driven = second.GetObject().Get<GunParticleController>();
    // Its own table says 1; damage and element both come from the host it was installed with.
    EXPECT_EQ(driven.Current(GunValue::damage), 10);
    EXPECT_EQ(driven.CurrentElementOfBullet(), Element::wood);
    std::vector<float> across;
    second.GetObject().ForEachBelow<PlayerParticleSystemTrigger>(
        [&](PlayerParticleSystemTrigger& barrel) { across.push_back(barrel.GetObject().LocalPosition().x); });
    ASSERT_EQ(across.size(), 4u);
    // The barrels stand one bullet size apart, 0.3 basic plus 0.2 increase, centred on the gun:
    // -0.75, -0.25, 0.25 and 0.75.
    for (size_t i = 0; i < 4; ++i) EXPECT_NEAR(across[i], 0.5f * static_cast<float>(i) - 0.75f, 1e-4f);
    second.SetUpStopShot();
    EXPECT_EQ(driven.state, IGunController::State::shot) << "a stop only pauses it";
    EXPECT_FALSE(driven.canShot);
}

// Only the first gun is installed and given orders. The second has to pick up its start, its new
// damage and its pause from it, each within 0.1 s.
TEST_F(GunRange, ASecondGunThatFiresWithTheFirstGrowsWithIt) {
    Object& twins = Template::Load("guns/pet/twins")->Create();
    auto& first = twins.FindChild("first")->Get<GunParticleController>();
    auto& second = twins.FindChild("second")->Get<GunParticleController>();
    first.Install(nullptr, 1);
    first.SetUpShot();
    Pass(0.1);
    EXPECT_EQ(second.state, IGunController::State::shot);
    first.SetBasic(GunValue::damage, 70);
    Pass(0.1);
    EXPECT_EQ(second.Current(GunValue::damage), 70);
    first.PauseShot();
    Pass(0.1);
    EXPECT_FALSE(second.canShot);
}

}  // namespace game
