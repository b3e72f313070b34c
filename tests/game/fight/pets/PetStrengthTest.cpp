// Who chooses a pet chooses a way to fight: with the same stars, none hits far harder than the others.

#include "game/catalogue/Terms.h"
#include "game/catalogue/pets/IPetInfo.h"
#include "tests/game/fight/guns/Punchbag.h"
#include "tests/game/fight/pets/PetInFlight.h"

namespace game {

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
    Punchbag& target = Punchbag::Hang(pet.Position() + Vec2(0, 1.6f));
    Pass(2);
    target.takenFromPet = 0;
    constexpr double seconds = 10;
    Pass(seconds);
    EXPECT_LT(target.takenFromPet / seconds, 2 * usual[GetParam()->rarityValue - 1]);
}

INSTANTIATE_TEST_SUITE_P(Written, PetStrength, testing::ValuesIn(Fighters()),
                         [](const auto& pet) { return NameOf(pet.param->petType); });

}  // namespace game
