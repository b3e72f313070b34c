// Whatever a pet can learn changes what it does: the same fight ends otherwise with the skill than without.

#include <set>

#include "engine/scene/Pool.h"
#include "game/catalogue/Terms.h"
#include "game/catalogue/pets/IPetInfo.h"
#include "game/core/Names.h"
#include "game/fight/combat/items/ItemController.h"
#include "game/fight/guns/bullets/BulletController.h"
#include "tests/game/fight/pets/PetInFlight.h"

namespace game {

using enum PassiveSkillType;

// Is hurt, weakened and beaten over and over again, unless it is a boss, and counts what that takes on
// average.
class Sparring : public Dummy {
    COMPONENT(Sparring, Dummy)
  public:
    // Static, so hits on any of the enemies go into one sum; Bout::Damage sets it to zero before
    // each fight.
    static inline double damage = 0;
    bool isBoss = false;
    bool IsBoss() const override { return isBoss; }
    // The number of hits so far picks the element and the life left, so that skills which look at
    // either get their chance. With 7 hits that is elements[7 % 3], water, and lives[7 % 5], 0.6
    // of the full life. Three and five have no common divisor, so 15 hits in a row go through
    // every pair.
    void SetUpHit(IBulletInfo& shot, Vec2 posOfHit) override {
        constexpr Element elements[]{Element::fire, Element::water, Element::wood};
        constexpr float lives[]{1, 1, 0.6f, 0.2f, 0.05f};
        element = elements[hits % std::size(elements)];
        hp = maxHp * lives[hits % std::size(lives)];
        constexpr uint8_t rolls = 20;
        Random& random = World::Current().random;
        // The trial calculations below may draw random numbers. The generator is kept here and put
        // back before the real hit, so that measuring doesn't change how the fight goes on.
        const Random before = random;
        for (uint8_t roll = 0; roll < rolls; ++roll) {
            random = Random();
            IBulletInfo one = shot;
            one.hasSetCritical = true;
            // Twenty rolls from 0 to 95 stand in for chance: roll 7 gives 7 * 100 / 20 = 35. Each
            // adds a twentieth of its damage, so the sum is an average and doesn't hang on one
            // lucky hit.
            one.criticalRoll = static_cast<uint8_t>(roll * 100 / rolls);
            damage += one.GetTotalDamage(*this, posOfHit) / rolls;
        }
        random = before;
        Dummy::SetUpHit(shot, posOfHit);
        // Whenever the count comes to a multiple of five, the run hears that this enemy was
        // destroyed, though nothing here takes it out of the fight.
        if (hits % std::size(lives) == 0 && !isBoss)
            GamePlayManager::Current()->callbackManager.callbackDestroyEnemy(*this);
    }
};
DESCRIBE(Sparring) {}

// Everything happens that a skill may wait for.
class Bout : public PetInFlight {
  public:
    static double Damage(int pet, PassiveSkillType skill) {
        Bout bout;
        Sparring::damage = 0;
        bout.Fight(pet, skill);
        return Sparring::damage;
    }

  private:
    // A gtest fixture can't be created without a body. The empty one lets Damage make a Bout as a
    // plain object, as often as it likes within one test.
    void TestBody() override {}

    void Fight(int kind, PassiveSkillType skill) {
        if (!Fly(kind, 1, skill).TeachesItsShip()) Flying().StopShooting();
        Send({0.5f, 2.2f});  // the boss
        Send({-1, -1});
        for (const float x : {-2.0f, -1.0f, 0.0f, 1.0f, 2.0f})
            for (const float y : {0.0f, 1.5f, 3.0f, 4.0f}) Send({x, y});
        CallbackInGamePlay& happens = run.callbackManager;
        // The crowd follows a cycle of eight steps, three times over: at 4 all but the first
        // leave, at 6 the first goes too, at 7 everybody returns.
        for (int second = 0; second < 24; ++second) {
            if (second == 4) happens.callbackFightBoss();
            // One is left, then nobody, then all are back.
            if (second % 8 == 4) MoveAway(1, 20);
            if (second % 8 == 6) MoveAway(0, 20);
            if (second % 8 == 7) MoveAway(0, -20), MoveAway(1, -20);
            if (second % 8 == 2) Renew();
            if (second % 4 == 1) happens.callbackActiveSkillFinished();
            if (second % 3 == 0) Drop({-1, -1});
            EnemyShot(Pet().Position());
            for (const auto& enemy : run.enemyContainer.listEnemies) enemy->SetUpSlow(0.5f, 20);
            Touch();
            for (int i = 0; i < 4; ++i) happens.callbackEnemyDie();
            // Steps 3, 11 and 19 move with positive signs, steps 7, 15 and 23 with negative ones;
            // in the others time just passes.
            const float way = second % 8 == 3 ? 1 : -1;
            second % 4 == 3 ? Move({1.4f * way, 0.8f * way}, 0.9) : Pass(0.9);
        }
    }
    void Send(Vec2 to) {
        auto& one = Make<Sparring>(R"(<object name="enemy" tag="Enemy" layer="Enemy"><Sparring/>
            <object name="body"><CircleCollider radius="0.4"/></object></object>)",
                                   to);
        one.canBeDamaged = true;
        one.hp = one.maxHp = 10'000;
        one.isInstalled = true;
        // The list is empty for the first one sent, so the order of the calls in Fight decides who
        // is the boss.
        one.isBoss = run.enemyContainer.listEnemies.empty();
        run.enemyContainer.AddEnemy(one);
    }
    void Renew() {  // what counts the crowd hears of all of them again
        // A copy, because RemoveEnemy changes the list that the loop would be walking along.
        const auto enemies = run.enemyContainer.listEnemies;
        for (const auto& enemy : enemies) run.enemyContainer.RemoveEnemy(*enemy);
        for (const auto& enemy : enemies) run.enemyContainer.AddEnemy(*enemy);
    }
    // From 0 it moves the first enemy alone, from any other index all from there to the end.
    void MoveAway(size_t from, float by) {
        auto& enemies = run.enemyContainer.listEnemies;
        const size_t to = from == 0 ? 1 : enemies.size();
        for (size_t i = from; i < to; ++i) enemies[i]->SetPosition(enemies[i]->Position() + Vec2(by, 0));
    }
    static void Drop(Vec2 at) {
        auto& item =
            Pool::Named(PoolName::item).Take(Template::Load("items/dualGun"), at).Get<ItemController>();
        item.Install(at);
        item.StopFalling();
    }
    static void EnemyShot(Vec2 at) {
        auto& bullet =
            Make<BulletController>(R"(<object name="shot" tag="BulletOfEnemy" layer="BulletOfEnemy">
            <BulletController/><CircleCollider radius="0.1"/></object>)",
                                   at);
        bullet.bulletInfo.Init(IBulletInfo(), &bullet);
    }
};

class PetSkills : public testing::TestWithParam<PetType> {};

TEST_P(PetSkills, AllDoSomething) {
    // These help the whole team.
    const std::set<PassiveSkillType> ofTeam{TormentBoost,  TormentExtender, TormentReimburser, WealthyMagic,
                                            QuickCooldown, Alchemy,         Medalist};
    const int kind = static_cast<int>(GetParam()) - static_cast<int>(PetType::Pet_00);
    // The sums are compared exactly, so two fights without a skill have to give the same number.
    // Less damage than before counts as a difference, too.
    const double before = Bout::Damage(kind, {});
    for (const PassiveSkillType skill : DOListPet::GetPetInfo(GetParam())->poolSkill)
        if (!ofTeam.contains(skill)) EXPECT_NE(Bout::Damage(kind, skill), before) << NameOf(skill);
}

static std::vector<PetType> Fighting() {
    std::vector<PetType> types;
    for (const IPetInfo* pet : DOListPet::ListPetData())
        if (!pet->IsFood() && pet->mainStat.basicDamage > 0) types.push_back(pet->petType);
    return types;
}
INSTANTIATE_TEST_SUITE_P(Written, PetSkills, testing::ValuesIn(Fighting()),
                         [](const auto& pet) { return NameOf(pet.param); });

}  // namespace game
