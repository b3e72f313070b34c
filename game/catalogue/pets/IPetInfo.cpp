/*
 * Finds pets by their type, works out their damage and builds the keys of their texts. The check
 * on the pet tables logs what a pet lacks, and asks less of food than of pets that fight. Lookups
 * go through two indexes, one of pets with stars and one without that filter. Both are built at
 * the first call, so the pet list has to be readable by then.
 */
#include "game/catalogue/pets/IPetInfo.h"

#include <algorithm>
#include <ranges>

#include "engine/base/Log.h"
#include "engine/base/Texts.h"
#include "game/catalogue/Terms.h"
#include "game/catalogue/skills/IPassiveSkillInfo.h"
#include "game/core/Index.h"

namespace game {

static const TablesAt<IPetInfo> pets("pets/", [](const IPetInfo& pet) {
    CheckTerms({pet.PetNameTerm(), pet.DescriptionTerm()});
    // Food stops here, so it needs no attack texts, book entry, model or skills.
    if (pet.IsFood()) return;
    CheckTerms({pet.BasicAttackNameTerm(), pet.BasicAttackDescriptionTerm(), pet.BookTerm()});
    if (!pet.Model(1) || !pet.Model(1)->prefab)
        LogError("assets/tables/pets: " + NameOf(pet.petType) + " has no template");
    for (const PassiveSkillType skill : pet.poolSkill)
        if (!IPassiveSkillInfo::OfPet(skill))
            LogError("assets/tables/pets: " + NameOf(pet.petType) + ": no pet learns " + NameOf(skill));
    // A pet knows up to six skills, and may change three of them at once for others.
    if (pet.poolSkill.size() < 9) LogError("assets/tables/pets: " + NameOf(pet.petType) + " needs 9 skills");
});
static const TablesAt<DOListPet> list("pets");
const DOListPet& DOListPet::Instance() { return Table<DOListPet>("pets"); }

float PetStat::AdditionalDamage(int levelEvolution) const {
    // Evolution levels count from 1 and rows from 0; levels outside the table take the nearest
    // row, so 0 reads the first and 9 the sixth.
    const int row = std::clamp(levelEvolution, 1, static_cast<int>(grownRate.size())) - 1;
    return basicDamage * grownRate[row] / 100;
}
float PetStat::GetValue(int levelEvolution, int level) const {
    // Level 1 adds nothing. With basicDamage 20 at evolution level 2, each level adds 20 * 60 /
    // 100 = 12 by the default rates, so level 5 gives 20 + 12 * 4 = 68.
    return std::max(0.0f, basicDamage + AdditionalDamage(levelEvolution) * static_cast<float>(level - 1));
}

std::string IPetInfo::TermOf(std::string_view what) const {
    return "PetInfo/" + NameOf(petType) + "_Info_" + std::string(what);
}
std::string IPetInfo::DescriptionTerm() const {
    // Food has a text for each kind; the other pets share a single one.
    return IsFood() ? TermOf("Description") : "PetInfo/Pet_General_Info_Description";
}
std::string IPetInfo::BookTerm() const { return "PetBook/" + NameOf(petType); }
std::string IPetInfo::PetName() const { return Texts::Of(PetNameTerm()); }
std::string IPetInfo::Description() const { return Texts::Of(DescriptionTerm()); }

std::vector<const IPetInfo*> DOListPet::ListPetData() {
    std::vector<const IPetInfo*> valid;
    for (const auto& pet : Instance().listPetData)
        if (pet && pet->rarityValue > 0) valid.push_back(&*pet);
    return valid;
}

const IPetInfo* DOListPet::GetPetInfo(PetType type) {
    static const Index pets(
        Instance().listPetData | std::views::reverse,  // later records replace earlier ones
        &IPetInfo::petType, [](const IPetInfo& pet) { return pet.rarityValue > 0; });
    const IPetInfo* found = pets.Find(type);
    // A pet with 0 stars also ends up here, since the index leaves it out; GetPetInfoForDataCheck
    // finds such a pet and logs nothing for a missing one.
    if (!found) LogError("there is no pet " + NameOf(type) + " in the game");
    return found;
}

const IPetInfo* DOListPet::GetPetInfoForDataCheck(PetType type) {
    static const Index pets(Instance().listPetData, &IPetInfo::petType);
    return pets.Find(type);
}

}  // namespace game
