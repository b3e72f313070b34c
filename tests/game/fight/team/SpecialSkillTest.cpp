/*
 * Flies ships with their active skills and checks what a burst does: how many strikes it throws,
 * where, how hard they hit, what happens to enemy shots and when it reports its end. The fixture
 * offers two ways in. Begin puts real ships through the intro into play, so their own skills can
 * be fired, while Plain builds a bare skill on the flying ship, so timing and placement can be
 * measured alone. Plain therefore needs Begin first. Results are read by searching the world for
 * live bullets, so tests that fire several times must clear away what is left between rounds.
 */
#include "game/catalogue/Terms.h"
#include "game/fight/combat/items/ItemController.h"
#include "game/fight/guns/bullets/BulletController.h"
#include "game/fight/team/skills/active/ActiveSkillController.h"
#include "tests/game/fight/team/Flight.h"

namespace game {

struct SpecialSkillTest : Flight {
    int finished = 0;

    SpecialSkillTest() {
        // Counts ends reported to the whole run, unlike onFinished, which belongs to a single
        // skill.
        run.callbackManager.callbackActiveSkillFinished.Add(&run, [this] { ++finished; });
    }
    static std::shared_ptr<MountDetail> Skilled(MountType type, int level = 1) {
        auto ship = Ship(type);
        ship->level = level;
        ship->levelEvolution = 1;
        ship->BuildSkills();
        return ship;
    }
    // The ships are moved into the formation before Install. The intro's callback lets the ship
    // take off, and the four seconds give the intro time to end before a test acts.
    void Begin(std::vector<std::shared_ptr<MountDetail>> ships) {
        for (auto& ship : ships) run.plan.formation.push_back({std::move(ship), {}, {}});
        team.Install();
        team.SetUpIntro([this] { squad.TakeOff(Flying()); });
        run.currentState = GamePlayManager::State::play;
        Pass(4);
    }
    // Filters by style, so shots of enemies and of ordinary guns don't count as strikes.
    std::vector<BulletController*> Strikes() const {
        std::vector<BulletController*> strikes;
        for (BulletController* one : All<BulletController>())
            if (one->bulletInfo.style == BulletKind::BulletStyle::skill) strikes.push_back(one);
        return strikes;
    }
    static void EnemyShot(Vec2 at) {
        Make<BulletController>(R"(<object name="shot" tag="BulletOfEnemy" layer="BulletOfEnemy">
            <BulletController/><CircleCollider radius="0.1"/></object>)",
                               at)
            .Install(IBulletInfo(), at);
    }
    // One that throws a plain strike each wave, and nothing else.
    ActiveSkillController& Plain(int waves, const std::string& more) {
        // The template has to be defined before the skill is made, as the skill's prefab refers to
        // it by name.
        Template::Define("test strike", R"(<object name="strike"><BulletController/></object>)");
        auto& skill = Make<ActiveSkillController>(
            "<object name=\"skill\"><ActiveSkillController sfx=\"hit\" " + more +
            "><bulletPrefabs prefab=\"test strike\"/></ActiveSkillController></object>");
        skill.Install(Flying(), 1, 10, waves);
        return skill;
    }
    // Waits 0.1 s for each wave and 0.1 s more, so the skill passed in must use a delay of at most
    // 0.1. Eight waves take 0.9 s.
    std::vector<Vec2> PlacesOfPlain(int waves, const std::string& more) {
        Plain(waves, more).SetUpShot();
        Pass(0.1 * waves + 0.1);
        std::vector<BulletController*> strikes = All<BulletController>();
        // The places are wanted in the order of throwing, and earlier strikes lie deeper, so the
        // greatest depth comes first.
        std::ranges::sort(strikes, std::greater(), [](auto* one) { return one->GetObject().Depth(); });
        std::vector<Vec2> places;
        for (BulletController* one : strikes) {
            places.push_back(one->Position());
            // Strikes go back at once, or the next call would find them among its own.
            one->GetObject().Return();
        }
        return places;
    }
};

TEST_F(SpecialSkillTest, EveryShipStrikesEnemiesAndWipesTheirShotsAway) {
    // Who, how many strikes, and the damage of each for a ship of level 5 with 25 % more for its skill.
    static constexpr struct {
        MountType ship;
        int strikes;
        float damage, cooldown;
    } ships[]{
        {MountType::Tamblet_00, 6, 195, 14},     {MountType::Tamblet_01, 3, 390, 12},
        {MountType::Tamblet_02, 8, 162.5, 13.5}, {MountType::Tamblet_03, 10, 136.5, 14},
        {MountType::Tamblet_04, 1, 1332.5, 13},  {MountType::Tamblet_05, 5, 260, 13},
        {MountType::Tamblet_06, 3, 422.5, 12},   {MountType::Tamblet_07, 4, 325, 13},
        {MountType::Tamblet_08, 5, 260, 13},     {MountType::Tamblet_09, 12, 113.75, 14},
    };
    Begin({Skilled(MountType::Tamblet_00)});
    for (const auto& [ship, strikes, damage, cooldown] : ships) {
        SCOPED_TRACE(NameOf(ship));
        IMountController& flying = Flying();
        // The detail, level and bonus are set before InstallActiveSkill, so the new skill belongs
        // to this row of the table and not to the ship before it.
        flying.mountDetail = Skilled(ship);
        flying.currentLevelOfMount = 5;
        flying.parameterBonus->percentDamageSpecialSkillBonus = 25;
        flying.InstallActiveSkill();
        EXPECT_EQ(flying.currentActiveSkill->cooldown, cooldown);

        Dummy& enemy = Enemy({0.2f, 1});
        // The counter runs on through all ships, so each turn compares with its own start.
        const int wipedBefore = run.collectionInfo.numBulletsDestroyed;
        // Nine shots in a grid of three by three. Patterns differ from ship to ship, so only five
        // of the nine have to be wiped.
        for (const float y : {-1.0f, 1.0f, 3.0f})
            for (const float x : {-1.2f, 0.0f, 1.2f}) EnemyShot({x, y});
        finished = 0;
        flying.SetUpSkill();
        EXPECT_TRUE(flying.IsImmortal());
        std::vector<Spawned<BulletController>> seen;  // one that comes again counts again
        for (int frame = 0; frame < 300; ++frame) {
            // Stepping frame by frame catches strikes that live only briefly, which a single long
            // Pass would miss.
            world.Frame(false);
            for (BulletController* strike : Strikes())
                if (!std::ranges::count(seen, strike, &Spawned<BulletController>::Get)) {
                    seen.emplace_back(strike);
                    EXPECT_FLOAT_EQ(strike->bulletInfo.valueDetail.damageBasic, damage);
                }
        }
        EXPECT_EQ(static_cast<int>(seen.size()), strikes);
        EXPECT_GE(enemy.hits, 1);
        EXPECT_GE(run.collectionInfo.numBulletsDestroyed - wipedBefore, 5);
        // A burst reports its end once however many strikes it threw, and by then the ship can be
        // hurt again.
        EXPECT_EQ(finished, 1);
        EXPECT_FALSE(flying.IsImmortal());
        EXPECT_TRUE(Strikes().empty());
        // Enemy, bullets and gold are removed, so the next ship's hits and wiped shots are its
        // own.
        enemy.GetObject().Destroy();
        for (BulletController* left : All<BulletController>()) left->GetObject().Destroy();
        for (ItemController* gold : All<ItemController>()) gold->GetObject().Destroy();
    }
}

TEST_F(SpecialSkillTest, ALockedSkillAndAnUnknownOneMakeNothing) {
    auto locked = Skilled(MountType::Tamblet_00);
    locked->activeSkills[0].unLocked = false;
    Begin({locked});
    EXPECT_FALSE(Flying().currentActiveSkill);

    // The test shares this detail with the formation, so the change reaches the flying ship.
    // Unlocking it leaves the empty type as the one reason for having no skill.
    locked->activeSkills[0].unLocked = true;
    locked->activeSkills[0].myType = {};
    Flying().InstallActiveSkill();
    EXPECT_FALSE(Flying().currentActiveSkill);
}

TEST_F(SpecialSkillTest, OnlyTheSkillOfTheShipInPlayStays) {
    Begin({Skilled(MountType::Tamblet_00), Skilled(MountType::Tamblet_05)});
    // The Ref turns false once its object is destroyed, which lets the test watch the old skill
    // go.
    const Ref<ActiveSkillController> first = All<ActiveSkillController>().at(0);
    first->SetUpShot();
    // Installing a new skill in the middle of a burst must not cut the old one short: it is still
    // there after 0.2 s and gone 3 s later.
    Flying().InstallActiveSkill();
    Pass(0.2);
    EXPECT_TRUE(first) << "its burst isn't over";
    Pass(3);
    EXPECT_FALSE(first);
    Lose();
    // Once the first ship is lost, its skill has to go with it, leaving just that of the second.
    EXPECT_EQ(All<ActiveSkillController>().size(), 1u);
    EXPECT_EQ(Flying().mountDetail->mountType, MountType::Tamblet_05);
    EXPECT_TRUE(Flying().currentActiveSkill);
}

TEST_F(SpecialSkillTest, OverlappingBurstsFinishOnce) {
    Begin({Skilled(MountType::Tamblet_00)});
    ActiveSkillController& skill = Plain(3, R"(delay="0.1")");
    int over = 0;
    skill.onFinished = [&over] { ++over; };
    skill.SetUpShot();
    // Each burst throws its first wave at once, so two strikes are out after 0.05 s. With three
    // waves each, 2 x 3 = 6 are out at the end, and the end is reported once for both.
    skill.SetUpShot();
    Pass(0.05);
    EXPECT_EQ(All<BulletController>().size(), 2u);
    Pass(1);
    EXPECT_EQ(All<BulletController>().size(), 6u);
    EXPECT_EQ(over, 1);
}

TEST_F(SpecialSkillTest, RowsClimbFromTheFirstToTheLast) {
    Begin({Skilled(MountType::Tamblet_00)});
    const std::string rows = R"(rows="-3..4" posRange="0,0" delay="0.1")";
    const std::vector<Vec2> eight = PlacesOfPlain(8, rows);
    ASSERT_EQ(eight.size(), 8u);
    // Wave i lands on row i - 3: the first at -3, the last, i = 7, at 4. A posRange of 0,0 keeps
    // the places exact.
    for (int i = 0; i < 8; ++i) EXPECT_NEAR(eight[i].y, i - 3, 1e-4);
    // A single wave has no distance to spread over the rows and must land on the first one.
    const std::vector<Vec2> one = PlacesOfPlain(1, rows);
    ASSERT_EQ(one.size(), 1u);
    EXPECT_EQ(one[0].y, -3);
}

TEST_F(SpecialSkillTest, EachShotThatAlchemyTouchesBecomesGoldOnce) {
    run.itemGoldContainer = {};
    EnemyShot({0, 0});
    // Two bangs go off one after the other. The first turns the shot into gold, and the second
    // must find nothing left to turn, so both counts stay at 1.
    for (int bang = 0; bang < 2; ++bang) {
        Make<BulletController>(R"(<object name="bang"><AlchemyBangController itemGoldHolder="items/gold"/>
            <object name="reach" tag="Skill" layer="Skill"><CircleCollider radius="1"/></object></object>)");
        Pass(0.1);
    }
    EXPECT_EQ(All<ItemController>().size(), 1u);
    EXPECT_EQ(run.collectionInfo.numBulletsDestroyed, 1);
}

}  // namespace game
