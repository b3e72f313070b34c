#pragma once
// One pet of the player.

#include <memory>
#include <string>
#include <vector>

#include "game/player/save/SkillDetails.h"
#include "game/player/save/pets/PetGrowth.h"

namespace game {

struct IPetInfo;
struct WSPetDetail;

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

    PetDetail() = default;
    explicit PetDetail(const WSPetDetail& given, bool newToPlayer = true);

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

    void AddNewPassiveSkill(PassiveSkillType skill, int atLevel = 1);

    // ---- what giving up other pets would bring, and whether it is allowed; PetData does it. Skills are
    // named by their places.
    static int64_t CalculateExpLeveling(const Pets& sacrifices);
    LevelingPetResult CheckLeveling(const Pets& sacrifices) const;
    EvolvePetResult CheckEvolve(const Pets& sacrifices) const;
    UpgradePassiveSkillPetResult CheckUpgradePassiveSkill(size_t skill, const Pets& sacrifices) const;
    RerollPassiveSkillPetResult CheckRerollPassiveSkill(const std::vector<size_t>& skills,
                                                        const Pets& sacrifices) const;
    int PriceOfReroll(size_t changed) const;  // in diamonds: the more skills stay, the more; -1 for too many
};

}  // namespace game
