/*
 * Adds up the damage dealt to an enemy, split by whether the shooter's object is tagged as a pet.
 * Hang creates one from a template and enters it in the enemy container of the current
 * GamePlayManager, so a manager has to be there first.
 */
#pragma once
// A target that never falls, and knows what it took: from ships or from pets, their poison included.

#include "game/core/Names.h"
#include "tests/game/fight/guns/GunRange.h"

namespace game {

class Punchbag : public IEnemyController {
    COMPONENT(Punchbag, IEnemyController)
  public:
    double takenFromShip = 0, takenFromPet = 0;

    void OnCreated() override {
        IEnemyController::OnCreated();
        isInstalled = canBeDamaged = true;
        hp = maxHp = 1e6f;
    }
    // Damage without a known shooter is left out of both sums, and hp is not touched, which is why
    // the bag doesn't fall.
    void TakeDamage(IBulletInfo* from, float hpLost) override {
        const ICharacterController* shooter = from ? from->whoShot.Get() : nullptr;
        if (shooter) (shooter->GetObject().tag == Tag::pet ? takenFromPet : takenFromShip) += hpLost;
    }

    static Punchbag& Hang(Vec2 at) {
        static const Template& bag =
            Template::Define("test/punchbag", R"(<object name="punchbag" tag="Enemy" layer="Enemy"><Punchbag/>
                <object name="body"><CircleCollider radius="0.35"/></object></object>)");
        auto& hung = bag.Create(nullptr, at).Get<Punchbag>();
        GamePlayManager::Current()->enemyContainer.AddEnemy(hung);
        return hung;
    }
};

}  // namespace game
