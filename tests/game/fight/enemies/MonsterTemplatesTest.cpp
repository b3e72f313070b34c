// Every monster that designers have written flies in, attacks, suffers and dies without a complaint.

#include "engine/base/Log.h"
#include "tests/game/fight/enemies/Enemies.h"
#include "tests/game/fight/enemies/WrittenMonsters.h"

namespace game {

// Sends each written monster through two lives taken from the same pool and gathers whatever is
// logged on the way. The first life runs twelve seconds with ice and a blow in between, then ends
// by death; the second ends by a retreat. The pool has to return the very same object, so state
// left over from the first life would show in the second.
TEST_F(Enemies, OfAllKindsComeAttackAndDie) {
    const std::vector<std::string> names = WrittenMonsters();
    EXPECT_GE(names.size(), 25u);
    std::map<TypeEnemy, std::string> kinds;
    for (const std::string& name : names) {
        // A new capture for each name, so a logged line is blamed on the right monster.
        LogCapture log;
        const TemplateRef what = Template::Load("monsters/" + name);
        auto& monster = Pool::Named(PoolName::monster).Take(what, {0.5f, 2}).Get<IMonsterController>();
        // Names with a slash may share a type with another monster; the rest must each have their
        // own, and emplace fails on a duplicate.
        if (name.find('/') == std::string::npos)
            EXPECT_TRUE(kinds.emplace(monster.typeEnemy, name).second)
                << name << " counts as " << kinds[monster.typeEnemy];
        monster.Install(0, 100, 0);
        monster.Run();
        bool wasSeen = false;
        for (int second = 0; second < 12; ++second) {
            Pass(1);
            wasSeen |= monster.state == IEnemyController::State::attack;
            if (second == 5) monster.SetUpFreeze(1);
            if (second == 7) monster.SetUpKnockBack(0.3f, {0, 0.5f});
        }
        EXPECT_TRUE(wasSeen) << name << " never comes into view";
        // Read before the death, to compare the colliders' layers with it afterwards.
        const uint8_t ofEnemies = monster.GetObject().layer;
        monster.SetUpDie();
        // Waits for the last act to end, for two seconds at most.
        for (int i = 0; i < 40 && monster.IsInLastAct(); ++i) Pass(0.05);
        const bool isDying = monster.IsActive();  // some have left by now
        monster.GetObject().ForEachBelow<Collider>([&](const Collider& part) {
            EXPECT_FALSE(isDying && part.Layer() == ofEnemies)
                << name << " hurts while it dies: " << part.GetObject().name;
        });
        Pass(1);
        EXPECT_FALSE(monster.IsActive()) << name;

        auto& next = Pool::Named(PoolName::monster).Take(what, {0.5f, 2}).Get<IMonsterController>();
        EXPECT_EQ(&next, &monster) << "from its pool, and as new";
        next.Install(0, 100, 0);
        next.Run();
        Pass(5);
        next.Retreat();
        Pass(20);
        EXPECT_FALSE(next.IsActive()) << name << " does not retreat";
        for (const LogCapture::Line& line : log.lines) ADD_FAILURE() << name << ": " << line.message;
    }
    // Both ways out, death and retreat, must have taken the monsters off the list.
    EXPECT_TRUE(run.enemyContainer.listEnemies.empty());
}

}  // namespace game
