#pragma once
// The pet book: which pets there are, and which of them the player has met.

#include <vector>

#include "game/core/Kinds.h"

namespace game {

struct DODroneRarity {
    std::vector<PetType> listPetId;
    int baseEvolution = 0;  // of a new pet: as many as it has stars
    FIELDS(DODroneRarity, listPetId, baseEvolution)
};

struct KinnadexData {
    bool isDirty = false;
    std::vector<PetType> globalKinnadexInfo;  // all that the book shows
    std::vector<PetType> myKinnadex;          // those that the player ever owned, the first one first
    std::vector<DODroneRarity> listRarity;    // by their stars, from one on
    FIELDS(KinnadexData, Key(isDirty, "IsDirty"), globalKinnadexInfo, myKinnadex,
           Key(listRarity, "_listRarity"))

    void InitData() { CheckForNewPet(); }
    void CheckForNewPet();              // after loading: the book of this version
    void AddToMyKinnaDex(PetType pet);  // which the player got; a new one is an achievement
    bool Enter(PetType pet);            // without a word; false for food, and for who was in there
    void SetNewMyKinnaDex(std::vector<PetType> pets);  // as the service knows it
};
KinnadexData& Kinnadex();

}  // namespace game
