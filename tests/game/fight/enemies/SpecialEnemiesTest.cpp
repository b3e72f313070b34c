// Enemies with a trick of their own.

#include "game/fight/combat/items/ItemController.h"
#include "game/fight/combat/items/PowerUpController.h"
#include "game/fight/enemies/monsters/HealsOthers.h"
#include "game/fight/enemies/monsters/MagicChestController.h"
#include "game/fight/enemies/monsters/MeteorController.h"
#include "game/fight/enemies/movement/Lunges.h"
#include "game/fight/enemies/movement/MonsterWithIntroPathController.h"
#include "game/fight/team/CharactorParameterBonus.h"
#include "game/player/progress/events/EventInGameData.h"
#include "tests/game/fight/enemies/Enemies.h"

namespace game {

// Breaks, heals, drops and flings enemies that have rules of their own, and compares what they
// leave behind. Chests take their contents from settings of the run, which the tests change
// between one chest and the next, so the order of breaking matters. Meteors, healers, lunging and
// leaping monsters are checked by state, hp and position after set times. Dropped items are told
// apart by their templates, counted in the item pool, and the counts add up over a test.
TEST_F(Enemies, MagicChestsHoldWhatTheRunSays) {
    const auto item = [](const char* name) -> const Template* {
        return &Template::Define(name, "<object name='" + std::string(name) + "'><ItemController/></object>");
    };
    const Template *coin = item("chest coin"), *egg = item("egg"), *reward = item("reward"),
                   *gunItem = item("gun item"), *lastGunItem = item("last gun item"),
                   *lesson = item("lesson");
    const auto dropped = [&](const Template* what) { return Pool::Named(PoolName::item).Count(what); };
    const auto breakOne = [&] {
        Send<MagicChestController>(
            "<object name='chest'><MagicChestController typeEnemy='Monster_MagicChest' baseHp='10' "
            "itemDropRate='1' "
            "numItemCanDrop='1'><listItemCanDrop item='chest coin' weight='1'/></MagicChestController>"
            "<PathFollower/></object>")
            .SetUpDie();
        Pass(1);
    };
    // The coin count stays at one for the first chest, so the multiplier is not applied.
    run.plan.enemies.goldDropMultiplier = 3;  // not for chests
    MagicChestContents& chests = run.magicChests;
    // Chests are numbered from zero: this is the second one to be broken.
    chests.chestWithEgg = 1;
    chests.eggItem = egg;
    // The third chest, number 2, still gives a coin; the reward comes with the fourth, and not
    // again although offersReward keeps saying yes.
    chests.rewardNotBefore = 2;
    chests.offersReward = [] { return true; };
    chests.additionalRewardChestItem = reward;
    breakOne();
    EXPECT_EQ(dropped(coin), 1u);
    breakOne();
    EXPECT_EQ(dropped(egg), 1u);
    breakOne();
    EXPECT_EQ(dropped(reward), 0u) << "only after the third";
    breakOne();
    // Row 5 doesn't exist in a table of two rows, so the last row is used and its item drops.
    chests.gunOfShip = {0, 5};  // above the last row
    chests.gunItems.listDropRatePerGunLevel = {{.weightCurrentGun = 1, .listItemGun = {gunItem}},
                                               {.weightCurrentGun = 1, .listItemGun = {lastGunItem}}};
    breakOne();
    EXPECT_EQ(dropped(reward), 1u) << "once";
    EXPECT_EQ(dropped(lastGunItem), 1u);
    EXPECT_EQ(dropped(gunItem), 0u);
    // The rows for the gun are still set, yet the chest gives the scripted item.
    chests.scriptedItem = [&] { return TemplateRef(lesson); };
    breakOne();
    EXPECT_EQ(dropped(lesson), 1u);
    EXPECT_EQ(dropped(coin), 2u) << "the first and the third";
}

// The weights in the template are all 2, so each change can be read off directly. The ship's bonus
// and the event change the chest's own list as it is installed, and the same changes reach the
// separate list used beside the guns.
TEST_F(Enemies, EventsAndEquipmentWeighWhatIsInMagicChests) {
    const char* names[] = {"DualGun",     "DoubleScore", "TambletSpecialSkill",
                           "TeamLevelUp", "IceBall",     "SuperShot"};
    std::string items;
    for (const std::string name : names) {
        Template::Define("power " + name,
                         "<object name='p'><PowerUpController typePowerUp='" + name + "'/></object>");
        items += "<listItemCanDrop item='power " + name + "' weight='2'/>";
    }
    const std::string xml =
        "<object name='chest'><MagicChestController baseHp='10' itemDropRate='1' numItemCanDrop='1'>" +
        items + "</MagicChestController><PathFollower/></object>";
    const auto weights = [&](MagicChestController& chest) {
        std::vector<float> all;
        for (const ItemTypeDrop& drop : chest.listItemCanDrop) all.push_back(drop.weight);
        return all;
    };
    run.shipBonus = std::make_shared<CharactorParameterBonus>();
    run.shipBonus->percentIncreaseChangeToDropSpecialSkillPowerUp = 50;
    // The bonus of 50 percent concerns the special skill only: 2 becomes 3, the rest stay.
    EXPECT_EQ(weights(Send<MagicChestController>(xml)), (std::vector<float>{2, 2, 3, 2, 2, 2}));

    auto event = std::make_shared<EventInGameData>();
    event->weightDropPowerUpInfoOfMagicChest = std::make_unique<WeightDropPowerUpData>(
        WeightDropPowerUpData{.specialSkill = 1, .attackPowerUp = 4, .doubleScore = 1.5f, .levelUp = 2});
    run.plan.event = event;
    auto& chest = Send<MagicChestController>(xml);
    // The event's values replace the written ones in proportion: double score 1.5, special skill 1
    // and level up 2 appear nine times as large, as 13.5, 13.5 and 18. The special skill also has
    // the ship's 50 percent in it, 1 x 1.5 x 9. SuperShot keeps its 2.
    EXPECT_EQ(weights(chest), (std::vector<float>{0, 13.5f, 13.5f, 18, 4, 2}));
    chest.DestroyEnemy();
    chest.Install(0, 100, 0);
    // Install has to start from the written weights again. Raising the last life's 13.5 by the
    // bonus once more would give 20.25.
    EXPECT_EQ(weights(chest)[2], 13.5f) << "not more with each life";

    // The same goes for what lies beside the guns.
    const TemplateRef dualGun = Template::Load("power DualGun"),
                      levelUp = Template::Load("power TeamLevelUp");
    run.magicChests.gunOfShip = {0, 1};
    run.magicChests.gunItems.listDropRatePerGunLevel = {
        {.listWeightOtherItem = {{dualGun, 5}, {levelUp, 0}}}};
    Send<MagicChestController>(xml).SetUpDie();
    Pass(1);
    EXPECT_EQ(Pool::Named(PoolName::item).Count(levelUp), 1u);
    EXPECT_EQ(Pool::Named(PoolName::item).Count(dualGun), 0u);
}

// Damage far above the meteor's health does nothing when it comes from an ordinary shot; the same
// shot with the skill style kills it. At speed 4 it falls from y = 8 to 4 in the first second, and
// the hit doesn't stop it.
TEST_F(Enemies, MeteorsFallUntilASkillBreaksThem) {
    const char* xml = "<object name='m'><MeteorController baseHp='1' baseSpeed='4'/></object>";
    auto& meteor = Send<MeteorController>(xml, {0, 8});
    shot.valueDetail.damageBasic = 1000;
    Pass(1);
    meteor.SetUpHit(shot, {});
    EXPECT_EQ(meteor.state, IEnemyController::State::attack);
    EXPECT_NEAR(meteor.Position().y, 4, 0.1f);
    shot.style = IBulletInfo::BulletStyle::skill;
    meteor.SetUpHit(shot, {});
    EXPECT_EQ(meteor.state, IEnemyController::State::die);
    auto& other = Send<MeteorController>(xml, {0, 0});
    Pass(2);
    EXPECT_FALSE(other.IsActive());
    // The sum is zero only if both counts are: a meteor is neither expected nor credited as an
    // enemy, whether it is broken or falls out of view.
    EXPECT_EQ(run.collectionInfo.totalNumberOfEnemies + run.collectionInfo.numEnemiesKilled, 0);
}

// The healer leaves itself out, though it stands in the middle of its own aura. One unit away is
// inside the radius of 2, four units away is outside.
TEST_F(Enemies, HealersHelpOthersNearThemOnly) {
    const char* xml =
        "<object name='m'><MonsterWithIntroPathController baseHp='100'/><PathFollower/><CircleCollider/>"
        "<HealsOthers healAmount='30' radiusOfAuraHealing='2'/></object>";
    auto& healer = Send<MonsterWithIntroPathController>(xml, {0, 0});
    auto& near = Send<MonsterWithIntroPathController>(xml, {1, 0});
    auto& far = Send<MonsterWithIntroPathController>(xml, {4, 0});
    Pass(0.1);
    for (auto* hurt : {&healer, &near, &far}) hurt->TakeDamage(nullptr, 50);
    healer.GetObject().Get<HealsOthers>().Heal();
    EXPECT_EQ(healer.hp, 50);
    EXPECT_EQ(near.hp, 80);
    EXPECT_EQ(far.hp, 50);
    healer.GetObject().Get<HealsOthers>().Heal();
    // 80 + 30 would be 110; healing stops at full health.
    EXPECT_EQ(near.hp, 100);
}

// The lunge goes down to about the ship's height and back to the place where it began. Ice in the
// middle only interrupts it: the monster stays where it is and afterwards completes the way.
TEST_F(Enemies, LungeAtTheShipAndReturn) {
    auto& monster = Send<MonsterWithIntroPathController>(
        "<object name='m'><MonsterWithIntroPathController baseHp='100'/><PathFollower/>"
        "<FindTargetController targetType='player'/><Lunges jumpSpeed='10'/></object>");
    const auto& lunges = monster.GetObject().Get<Lunges>();
    Pass(0.1);
    monster.GetObject().Get<Lunges>().Lunge();
    EXPECT_TRUE(lunges.IsLunging());
    Pass(0.6);
    monster.SetUpFreeze(0.5f);
    Pass(0.05);
    const Vec2 frozen = monster.Position();
    Pass(0.4);
    EXPECT_EQ(monster.Position(), frozen);
    float lowest = 2;
    for (int i = 0; i < 30; ++i) {
        Pass(0.1);
        lowest = std::min(lowest, monster.Position().y);
    }
    // Positions are read every 0.1 s, in which a lunge of speed 10 covers a lot of ground, so the
    // lowest reading may miss the turning point; hence the wide tolerance.
    EXPECT_NEAR(lowest, -4, 0.9f);
    EXPECT_NEAR(monster.Position().y, 2, 0.01f);
}

// Every hit asks for a lunge. The intro path takes two seconds, so the hit at 1.2 s finds the
// monster still on its way and is ignored, while the one at 2.4 s starts the lunge.
TEST_F(Enemies, LungeOnlyOnceTheyAreInTheirPlace) {
    const FlightPaths paths{.introPath = {{0, 4}, {0, 2}}};
    auto& monster = Send<MonsterWithIntroPathController>(
        "<object name='m'><MonsterWithIntroPathController baseHp='100'><onHit operation='Lunge'/>"
        "</MonsterWithIntroPathController><PathFollower speed='1'/>"
        "<FindTargetController targetType='player'/><Lunges jumpSpeed='10'/></object>",
        {0, 2}, 0, &paths);
    const auto& lunges = monster.GetObject().Get<Lunges>();
    for (const bool isThere : {false, true}) {
        Pass(1.2);
        monster.SetUpHit(shot, {});
        EXPECT_EQ(lunges.IsLunging(), isThere);
    }
}

// Leaps makes the monster rest for a second at each point of the idle path. It arrives at 0.25 s,
// rests until 1.25, takes 0.5 s for the two units, rests from 1.75 to 2.75 and is back at 3.25.
// The places are read at 0.9, 2, 2.5 and 3.5 s.
TEST_F(Enemies, LeapAndRestOnTheirWay) {
    const FlightPaths paths{.movePath = {{0, 3}, {0, 2}},
                            .idlePath = {{0, 2}, {2, 2}, {0, 2.1f}},
                            .retreatPath = {{0, 8}},
                            .idlePathLoopType = PathLoop::Loop,
                            .pathType = PathCurve::Straight};
    auto& monster = Send<MonsterWithCustomPathController>(
        "<object name='m'><MonsterWithCustomPathController baseHp='100'/><PathFollower speed='4'/>"
        "<Leaps rest='1'/></object>",
        {}, 0, &paths);
    const std::pair<double, float> places[] = {{0.9, 0}, {1.1, 2}, {0.5, 2}, {1, 0}};
    for (const auto& [seconds, x] : places) {
        Pass(seconds);
        EXPECT_NEAR(monster.Position().x, x, 0.1f);
    }
    monster.Retreat();
    Pass(1);
    // Four units at speed 4 bring it from about 2 to 6; with a rest of one second first it would
    // not have moved.
    EXPECT_GT(monster.Position().y, 5) << "it leaves without a rest";
}

// Without countedAs a kill is booked under the monster's own type, otherwise under the type named
// there. Unknown keeps it out of the count by type, while the total of killed monsters still goes
// up.
TEST_F(Enemies, CountAsTheKindThatTheirTemplateSays) {
    const std::pair<const char*, TypeEnemy> cases[] = {{"", Monster(53)},
                                                       {"countedAs='Monster_13'", Monster(13)},
                                                       {"countedAs='Unknown'", TypeEnemy::Unknown}};
    for (const auto& [countedAs, kind] : cases) {
        // The run's counts carry over from case to case, so they are cleared to see one kill at a
        // time.
        run.collectionInfo.numKilledOfType.clear();
        run.collectionInfo.numMonstersKilled = 0;
        auto& monster =
            Send<IMonsterController>(std::string("<object name='m'><IMonsterController baseHp='1' "
                                                 "typeEnemy='Monster_53' ") +
                                     countedAs + "/></object>");
        monster.SetUpDie();
        Pass(1);
        EXPECT_EQ(run.collectionInfo.numMonstersKilled, 1);
        const auto& killed = run.collectionInfo.numKilledOfType;
        EXPECT_EQ(killed.size(), kind == TypeEnemy::Unknown ? 0u : 1u);
        if (kind != TypeEnemy::Unknown) EXPECT_TRUE(killed.contains(kind));
    }
}

}  // namespace game
