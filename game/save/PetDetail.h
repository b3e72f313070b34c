#pragma once
// One pet of the player.

#include <memory>
#include <string>
#include <vector>

#include "game/net/WSError.h"
#include "game/save/SkillDetails.h"

namespace game {

struct PetDetail;
using Pets = std::vector<std::shared_ptr<PetDetail>>;

struct LevelingPetResult {
    enum class Status : int32_t {
        Unknown,
        Successful,
        ErrorFromServer,
        NotEnoughGold,
        NotEnoughPetSacrifice,
        PetSacrificeIsBeingEquipped,
        PetSacrificeIsBeingLocked,
        CanEvolve,
    };
    MEMBER_ENUM_NAMES(Status, Unknown, Successful, ErrorFromServer, NotEnoughGold, NotEnoughPetSacrifice,
                      PetSacrificeIsBeingEquipped, PetSacrificeIsBeingLocked, CanEvolve)
    Status status{};
    int newLevel = 0, newExp = 0;
    int goldNeedToLeveling = 0;
    WSError error{};
};

struct EvolvePetResult {
    enum class Status : int32_t {
        Unknown,
        Successful,
        ErrorFromServer,
        NotEnoughGold,
        CanNotEvolve,
        NotEnoughPetSacrifice,
        PetSacrificeIsBeingEquipped,
        PetSacrificeIsBeingLocked,
        PetSacrificeIsNotEqualLevelEvolution,
    };
    MEMBER_ENUM_NAMES(Status, Unknown, Successful, ErrorFromServer, NotEnoughGold, CanNotEvolve,
                      NotEnoughPetSacrifice, PetSacrificeIsBeingEquipped, PetSacrificeIsBeingLocked,
                      PetSacrificeIsNotEqualLevelEvolution)
    Status status{};
    int newLevel = 0, newLevelEvolution = 0, newLevelCap = 0;
    WSError error{};
};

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
    explicit PetDetail(const WSPetDetail& given);  // new to the player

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

    // ---- growing by giving up other pets; locked ones, and those that fly, stay
    static int64_t CalculateExpLeveling(const Pets& sacrifices);
    LevelingPetResult CheckLeveling(const Pets& sacrifices) const;
    EvolvePetResult CheckEvolve(const Pets& sacrifices) const;
};

}  // namespace game
