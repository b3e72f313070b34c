// Bullets that leave something behind, and those that wind.

#include "engine/draw/Sprite.h"
#include "game/fight/combat/effects/areas/PoisonGasController.h"
#include "game/fight/combat/items/ItemGoldController.h"
#include "game/fight/guns/patterns/GunNormalController.h"
#include "game/fight/pets/PuppetController.h"
#include "game/fight/team/PlayerManager.h"
#include "tests/game/fight/guns/BulletGuns.h"

namespace game {

class Remains : public BulletGuns {
  protected:
    Remains() {
        run.playerManager = &Object::Create("team").Add<PlayerManager>();
        Template::Define("coin", "<object name='coin'><ItemGoldController/></object>");
        Template::Define("burst", "<object name='burst'><ExplosionController/></object>");
        Template::Define("puppet", R"(<object name='puppet' tag='Player' layer='Player'><PuppetController/>
            <CircleCollider radius='0.3'/></object>)");
        Template::Define("gas", R"(<object name='gas' tag='PoisonGas' layer='BulletOfPlayer'>
            <PoisonGasController myCollider='reach' timeDuration='1'/>
            <object name='reach'><CircleCollider/></object></object>)");
    }
    // Straight up from below, at two units a second, for four units.
    BulletController& Fire(const std::string& kind, const std::string& attributes,
                           const std::string& inside = "") {
        const Template& made = Template::Define(
            kind, "<object name='b' tag='BulletOfPlayer' layer='BulletOfPlayer'><" + kind + " " + attributes +
                      ">" + inside + "</" + kind +
                      "><CircleCollider radius='0.1'/><object name='look'><Sprite/></object></object>");
        auto& gun = Gun<GunNormalController>("rangeShot='4'");
        gun.whoShot = &Object::Create("pet").Add<ICharacterController>();
        BulletController& bullet = gun.CreateBullet(&made, 0, {0, -2}, 0);
        // The poison is written into this one bullet's own values, after CreateBullet has returned
        // and before it starts to move.
        bullet.bulletInfo.valueDetail.timePoison = 1;
        bullet.bulletInfo.valueDetail.damagePoison = 5;
        bullet.SetUpMove();
        return bullet;
    }
    // The default place is one unit ahead of the muzzle: with radii of 0.3 and 0.1 the bullet
    // touches after 0.6 units, or 0.3 seconds, so passing 0.6 is enough.
    IEnemyController& Victim(int hp, Vec2 at = {0, -1}) {
        auto& enemy = Make<IEnemyController>(
            "<object name='enemy' tag='Enemy' layer='Enemy'><IEnemyController baseHp='" + std::to_string(hp) +
                "'/><CircleCollider radius='0.3'/></object>",
            at);
        enemy.Install(0, 100, 0);
        enemy.Run();
        return enemy;
    }
};

TEST_F(Remains, AreItemsAndDecoysOfWhomTheyKill) {
    // Each victim is destroyed before the next one is made, so that one kind of bullet can't meet
    // the victim of the other. Both rates are 1, which leaves the number of coins, 2 or 3, to
    // chance.
    const auto fire = [&](int hpOfVictim) {
        IEnemyController& victim = Victim(hpOfVictim);
        Fire("BulletCreateItemController", "itemDropRate='1' numItemCanDrop='2..3'",
             "<listItemCanDrop item='coin' weight='1'/>");
        Pass(0.6);
        victim.GetObject().Destroy();
        IEnemyController& next = Victim(hpOfVictim);
        Fire("BulletCreatePuppetController", "createPuppetRate='1' puppetPrefab='puppet' hpOfPuppet='2'");
        Pass(0.6);
        next.GetObject().Destroy();
    };
    fire(10000);
    EXPECT_EQ(All<ItemController>().size() + All<PuppetController>().size(), 0u) << "they live";
    fire(1);
    const size_t coins = All<ItemController>().size();
    EXPECT_TRUE(coins == 2 || coins == 3) << coins;
    EXPECT_EQ(All<PuppetController>().size(), 1u);
}

TEST_F(Remains, DecoysAreAimedAtUntilTheyAreGone) {
    run.ship = &Object::Create("ship").Add<ICharacterController>();
    run.ship->SetPosition({0, -4});
    auto& eye = Make<FindTargetController>("<object name='eye'><FindTargetController/></object>", {0, 3});
    auto& puppet = Template::Load("puppet")->Create(nullptr, Vec2(1, 1)).Get<PuppetController>();
    // The puppet already exists, nearer to the eye than the ship, but doesn't count as a target
    // before SetUpAppear.
    EXPECT_EQ(eye.FindTarget(), &run.ship->GetObject());
    puppet.Install(1, 2);
    puppet.SetUpAppear();
    Pass(0.1);
    EXPECT_EQ(eye.FindTarget(), &puppet.GetObject());
    // An enemy right on top of the puppet costs it one of its two hit points.
    Victim(100, {1, 1});
    Pass(0.1);
    EXPECT_TRUE(puppet.IsActive()) << "one hit point is left";
    Pass(1.3);
    EXPECT_TRUE(All<PuppetController>().empty()) << "its time is over";
    EXPECT_EQ(eye.FindTarget(), &run.ship->GetObject());
}

TEST_F(Remains, ArePoisonousClouds) {
    IEnemyController &struck = Victim(10000), &beside = Victim(10000, {1.5f, -1}),
                     &far = Victim(10000, {0, 3});
    // The bullet bursts at about y = -1.4 after 0.3 seconds. A cloud of radius 1.5 from there
    // reaches the edge of the enemy beside, 1.55 away with a radius of 0.3, but not the one at y =
    // 3.
    Fire("BulletCreatePoisonGasController", "basicRadiusToxicSmoke='1.5'",
         "<shot canExplode='true'/><effects explosionBonus='gas'/>");
    Pass(0.6);
    EXPECT_TRUE(struck.IsPoisoned() && beside.IsPoisoned());
    EXPECT_FALSE(far.IsPoisoned());
    // The cloud lives from about 0.3 to 1.3 seconds; a poison time of 1 carries on to about 2.3,
    // so it still holds at 1.8 and has worn off at 2.8.
    Pass(1.2);
    EXPECT_TRUE(beside.IsPoisoned()) << "for its own time after the cloud";
    Pass(1);
    EXPECT_FALSE(beside.IsPoisoned());
    EXPECT_TRUE(All<PoisonGasController>().empty());
}

TEST_F(Remains, AreBurstsWhereTheyLand) {
    const auto bursts = [&] { return All<ExplosionController>().size(); };
    BulletController& bomb = Fire("BulletBombController", "", "<effects explosionBonus='burst'/>");
    EXPECT_NE(bomb.destination.x, 0);
    EXPECT_LE(std::abs(bomb.destination.x), 1);
    // Four units at two a second take about 2 seconds, and the bomb bursts there without having
    // met an enemy.
    Pass(2.3);
    EXPECT_EQ(bursts(), 1u);
    EXPECT_FALSE(bomb.IsActive());
    Pass(0.5);

    BulletController& hole =
        Fire("BulletDarkHoleController", "bodySpriteRenderer='look'", "<effects explosionBonus='burst'/>");
    Pass(0.5);
    // Self-destruction starts a fade during which the hole stands still. The second call below
    // adds no further burst, so the count is the bomb's one plus this one.
    hole.SelfDestruction();
    const Vec2 at = hole.Position();
    Pass(0.1);
    EXPECT_EQ(hole.Position(), at);
    EXPECT_LT(hole.GetObject().FindBelow<Sprite>()->color.a, 1);
    hole.SelfDestruction();
    EXPECT_EQ(bursts(), 2u);
    Pass(0.15);
    EXPECT_FALSE(hole.IsActive());
    // The colour is opaque again once the hole is gone, as the same object would otherwise stay
    // faded if it were used again.
    EXPECT_EQ(hole.GetObject().FindBelow<Sprite>()->color.a, 1);
}

TEST_F(Remains, NothingOfThoseThatWindToTheirDestination) {
    BulletController& snake = Fire("BulletControllerMoveSin", "sinFrequency='3'");
    float widest = 0;
    // A hundred steps of 0.05 allow 5 seconds, more than twice the 2 seconds that four units take,
    // so a snake that doesn't arrive still ends the loop and fails the last check.
    for (int i = 0; i < 100 && snake.IsActive(); ++i) {
        Pass(0.05);
        if (snake.IsActive()) widest = std::max(widest, std::abs(snake.Position().x));
    }
    EXPECT_GT(widest, 0.3f);
    EXPECT_FALSE(snake.IsActive());
}

}  // namespace game
