/*
 * Holds four plain results, one for each way to grow: a status, an error and, except for the
 * reroll, numbers that tell what the pet or its skill has or would have afterwards. The checks
 * fill them by position, such as {status, level, exp, price}, so the order of the members must
 * stay. A result made without values has the status Unknown, which is number 0. MEMBER_ENUM_NAMES
 * repeats the names of each enum, so a new status belongs in both places.
 */
#pragma once
// What came of letting a pet grow by giving up others: for levels, for a star, for a better skill or another
// one. PetDetail tells beforehand whether it is allowed, PetData does it.

#include <memory>
#include <vector>

#include "game/player/net/replies/WSError.h"
#include "game/player/save/SkillDetails.h"

namespace game {

// The declaration is enough here, as a shared_ptr may point to an incomplete type.
struct PetDetail;
using Pets = std::vector<std::shared_ptr<PetDetail>>;

struct LevelingPetResult {
    enum class Status : int32_t {
        Unknown,
        Successful,
        ErrorFromServer,
        NotEnoughGold,
        // Given not only for an empty list but also for a null entry, one named twice, the pet
        // itself or one that is no longer owned.
        NotEnoughPetSacrifice,
        PetSacrificeIsBeingEquipped,
        PetSacrificeIsBeingLocked,
        CanEvolve,
    };
    MEMBER_ENUM_NAMES(Status, Unknown, Successful, ErrorFromServer, NotEnoughGold, NotEnoughPetSacrifice,
                      PetSacrificeIsBeingEquipped, PetSacrificeIsBeingLocked, CanEvolve)
    Status status{};
    // The values after feeding once the exp has been reckoned, which includes NotEnoughGold; the
    // present ones for earlier refusals.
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
    // Stays empty unless the service's answer brings a new skill.
    std::vector<PassiveSkillDetail> listPassiveSkillUnlocked{};
    WSError error{};
};

struct UpgradePassiveSkillPetResult {
    enum class Status : int32_t {
        Unknown,
        Successful,
        NotEnoughGold,
        ErrorFromServer,
        IndexSkillIsWrong,
        IndexSkillIsMax,
        IndexSkillIsNotUnlocked,
        PassiveSkillIsNull,
        NotEnoughPetSacrifice,
        PetSacrificeIsBeingEquipped,
        PetSacrificeIsBeingLocked,
        PetSacrificeIsNotSameType,
    };
    MEMBER_ENUM_NAMES(Status, Unknown, Successful, NotEnoughGold, ErrorFromServer, IndexSkillIsWrong,
                      IndexSkillIsMax, IndexSkillIsNotUnlocked, PassiveSkillIsNull, NotEnoughPetSacrifice,
                      PetSacrificeIsBeingEquipped, PetSacrificeIsBeingLocked, PetSacrificeIsNotSameType)
    Status status{};
    int newLevel = -1;  // of the skill; -1 where there is none to improve
    WSError error{};
};

struct RerollPassiveSkillPetResult {
    enum class Status : int32_t {
        Unknown,
        Successful,
        NotEnoughDiamond,
        ErrorFromServer,
        IndexSkillIsWrong,
        NotEnoughPetSacrifice,
        PassiveSkillIsNull,
        PetSacrificeIsBeingEquipped,
        PetSacrificeIsBeingLocked,
        PetSacrificeIsNotSameType,
    };
    MEMBER_ENUM_NAMES(Status, Unknown, Successful, NotEnoughDiamond, ErrorFromServer, IndexSkillIsWrong,
                      NotEnoughPetSacrifice, PassiveSkillIsNull, PetSacrificeIsBeingEquipped,
                      PetSacrificeIsBeingLocked, PetSacrificeIsNotSameType)
    Status status{};
    WSError error{};
};

}  // namespace game
