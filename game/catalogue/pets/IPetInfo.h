#pragma once
// What a kind of pet is, whoever owns it. Eggs, the pet screens and the run read it; what the player made of
// a pet is PetDetail. The tables are assets/tables/pets.

#include <array>
#include <string>
#include <string_view>
#include <vector>

#include "game/catalogue/Element.h"
#include "game/catalogue/pets/PetModels.h"
#include "game/core/Kinds.h"
#include "game/core/Table.h"

namespace game {

// How hard a pet hits: with each level by so many percent of its basic damage, which grow with its evolution.
struct PetStat {
    float basicDamage = 0;
    std::array<float, 6> grownRate{50, 60, 70, 80, 90, 100};  // from evolution level 1
    float basicAtkSpeed = 0;                                  // shots a second
    float basicArmorPierceDamage = 1;
    float numerOfBulletEachShot = 1;
    FIELDS(PetStat, basicDamage, grownRate, basicAtkSpeed, basicArmorPierceDamage, numerOfBulletEachShot)

    float AdditionalDamage(int levelEvolution) const;  // for each level
    float GetValue(int levelEvolution, int level) const;
};

struct IPetInfo {
    PetType petType = PetType::None;
    Element element = Element::unknown;
    bool canAddGlobalKinnadex = true;   // it is in the pet book
    int rarityValue = 0;                // stars; one with 0 is not in the game yet
    int maxItemLevelUpCanCollect = 10;  // in a run
    int shardRequired = 100;            // for one pet
    int summonPrice = 2000;             // in gold, to make it out of them
    PetModels models;
    const Picture* basicAttackSprite = nullptr;
    std::vector<PassiveSkillType> poolSkill;  // some of these are its own
    float controlDifficulty = 1;              // the higher, the less its shots count as power
    PetStat mainStat;
    FIELDS(IPetInfo, petType, element, canAddGlobalKinnadex, rarityValue, maxItemLevelUpCanCollect,
           shardRequired, summonPrice, models, basicAttackSprite, poolSkill, controlDifficulty, mainStat)

    // Only there to be given to others.
    static bool IsFood(PetType pet) { return pet >= PetType::PetFoodExp; }
    bool IsFood() const { return IsFood(petType); }
    const ModelInfo* Model(int levelEvolution) const { return models.At(levelEvolution, element); }
    std::string PetNameTerm() const { return TermOf("Name"); }
    std::string DescriptionTerm() const;
    std::string BookTerm() const;  // what the pet book says of it
    std::string BasicAttackNameTerm() const { return TermOf("BasicAtk_Name"); }
    std::string BasicAttackDescriptionTerm() const { return TermOf("BasicAtk_Description"); }
    std::string PetName() const;
    std::string Description() const;

  private:
    std::string TermOf(std::string_view what) const;
};

struct DOListPet {
    std::vector<TableRef<IPetInfo>> listPetData;
    FIELDS(DOListPet, listPetData)

    static const DOListPet& Instance();
    static std::vector<const IPetInfo*> ListPetData();  // those that are in the game
    static const IPetInfo* GetPetInfo(PetType type);    // one of those; null for none, with an error
    static const IPetInfo* GetPetInfoForDataCheck(PetType type);  // of all that were ever written
};

}  // namespace game
