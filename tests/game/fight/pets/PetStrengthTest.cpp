// Who chooses a pet chooses a way to fight: with the same stars, none hits far harder than the others.

#include "game/catalogue/Terms.h"
#include "game/catalogue/pets/IPetInfo.h"
#include "game/core/Names.h"
#include "tests/game/fight/pets/PetInFlight.h"

namespace game {

// Never falls, and knows what pets did to it, poison included.
class Punchbag : public IEnemyController {
    COMPONENT(Punchbag, IEnemyController)
  public:
    double taken = 0;
    void OnCreated() override {
        IEnemyController::OnCreated();
        isInstalled = canBeDamaged = true;
        hp = maxHp = 1e6f;
    }
    void TakeDamage(IBulletInfo* from, float hpLost) override {
        if (from && from->whoShot && from->whoShot->GetObject().tag == Tag::pet) taken += hpLost;
    }
};
DESCRIBE(Punchbag) {}

static std::vector<const IPetInfo*> Fighters() {
    std::vector<const IPetInfo*> pets = DOListPet::ListPetData();
    std::erase_if(pets, [](const IPetInfo* pet) { return pet->IsFood(); });
    return pets;
}

class PetStrength : public PetInFlight, public testing::WithParamInterface<const IPetInfo*> {};

TEST_P(PetStrength, IsThatOfItsStars) {
    constexpr double usual[] = {76, 88, 96, 99, 158};  // damage each second, for each number of stars
    const IPetController& pet =
        Fly(static_cast<int>(GetParam()->petType) - static_cast<int>(PetType::Pet_00));
    auto& target = Make<Punchbag>(R"(<object name="target" tag="Enemy" layer="Enemy"><Punchbag/>
        <object name="body"><CircleCollider radius="0.35"/></object></object>)",
                                  pet.Position() + Vec2(0, 1.6f));
    run.enemyContainer.AddEnemy(target);
    Pass(2);
    target.taken = 0;
    constexpr double seconds = 10;
    Pass(seconds);
    EXPECT_LT(target.taken / seconds, 2 * usual[GetParam()->rarityValue - 1]);
}

INSTANTIATE_TEST_SUITE_P(Written, PetStrength, testing::ValuesIn(Fighters()),
                         [](const auto& pet) { return NameOf(pet.param->petType); });

}  // namespace game
