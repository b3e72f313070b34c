#pragma once
// One pet of the player.

#include <string>
#include <vector>

#include "game/save/SkillDetails.h"

namespace game {

struct IPetInfo;

struct PetDetail {
    bool isDirty = false;
    bool isNew = false;  // the player has not looked at it yet
    int level = 1;
    int levelEvolution = 1;
    std::string id;
    int exp = 0;  // inside the present level
    PetType petType{};
    std::vector<PassiveSkillDetail> passiveSkills;
    bool isLocked = false;  // neither sold nor given to another
    int salePriceDefault = 100;
    bool isSummoned = true;  // false for the preview of a pet that isn't owned yet
    FIELDS(PetDetail, Key(isDirty, "IsDirty"), isNew, level, levelEvolution, id, exp, petType,
           Key(passiveSkills, "_passiveSkills"), isLocked, salePriceDefault, isSummoned)

    const IPetInfo* Info() const;  // null for a kind that nobody has made
    int LevelCap() const;          // until it evolves
    int ExpLimit() const;          // to leave its level
    int GoldNeedToEvolve() const;
    int GetSalePrice() const;
    float AtkPower() const;  // 0 for an unknown kind

    struct Growth {
        int levels = 0;
        bool canEvolve = false;  // and learns nothing more until then
    };
    Growth AddExp(int64_t more);  // of a run
};

}  // namespace game
