#pragma once
// The player's pets: those owned, those that fly beside a ship, and the shards of those to come.

#include <algorithm>
#include <array>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "game/save/Balance.h"
#include "game/save/ExtendSlot.h"
#include "game/save/PetDetail.h"

namespace game {

struct PetShard {
    PetType petType{};
    Balance quantity;
    int shardRequired = 0;  // for one pet
    FIELDS(PetShard, petType, quantity, shardRequired)
};

struct PetData {
    static constexpr const char* nobody = "-1";
    using Squads = std::array<std::string, 3>;  // the pet of each squad on one side; empty for none

    bool isDirty = false;
    std::vector<PetShard> petShards;
    std::vector<std::shared_ptr<PetDetail>> listPetDetail;
    BasicSlotInfo basicSlotPetInfo;
    int countTimeExtendSlotPet = 0;
    int currentIdCreated = 0;                                 // of the next pet
    std::string petOnLeftId = nobody, petOnRightId = nobody;  // who fly in a run
    Squads leftPetDetails, rightPetDetails;
    FIELDS(PetData, Key(isDirty, "IsDirty"), Key(petShards, "_petShards"), listPetDetail, basicSlotPetInfo,
           countTimeExtendSlotPet, currentIdCreated, petOnLeftId, petOnRightId, leftPetDetails,
           rightPetDetails)

    void InitData();  // for a new player
    void ValidateData();

    std::shared_ptr<PetDetail> AddNewPet(PetType type, int levelEvolution = 1);
    void AddNewPet(const std::shared_ptr<PetDetail>& pet);               // which gets its id
    std::shared_ptr<PetDetail> GetPetDetail(std::string_view id) const;  // null for none
    bool RemovePet(const std::shared_ptr<PetDetail>& pet);               // not a locked one
    PetShard& ShardsOf(PetType type);

    std::shared_ptr<PetDetail> CurrentPetOnLeftDetail() const { return GetPetDetail(petOnLeftId); }
    std::shared_ptr<PetDetail> CurrentPetOnRightDetail() const { return GetPetDetail(petOnRightId); }
    void SetCurrentPetOnLeft(const PetDetail* pet);  // null for none
    void SetCurrentPetOnRight(const PetDetail* pet);
    std::shared_ptr<PetDetail> GetLeftPetDetail(size_t squad) const {
        return GetPetDetail(leftPetDetails.at(squad));
    }
    std::shared_ptr<PetDetail> GetRightPetDetail(size_t squad) const {
        return GetPetDetail(rightPetDetails.at(squad));
    }

    int LimitPetSlot() const;
    Request<ExtendSlotResult> ExtendPetSlot();
    int TotalPetSlotsEmpty() const { return LimitPetSlot() - static_cast<int>(listPetDetail.size()); }
    bool PetSlotHasExtendedMax() const { return basicSlotPetInfo.priceInfoNeedToExtend.price < 0; }

    // ---- through the service, for screens
    using Pet = std::shared_ptr<PetDetail>;
    // Puts a pet beside the ship of a squad, from wherever it was; whoever flew there goes home. False for
    // food, and for a refusal, which is shown to the player.
    Request<bool> SetPetOnLeftSlot(const Pet& pet, size_t squad);
    Request<bool> SetPetOnRightSlot(const Pet& pet, size_t squad);
    // A pet grows by others, which are gone then.
    Request<LevelingPetResult> Leveling(const Pet& pet, const Pets& sacrifices);
    Request<EvolvePetResult> Evolve(const Pet& pet, const Pets& sacrifices);

    // ---- what all pets have in common; -1 outside the tables
    static constexpr int levelMax = 60, levelEvolutionMax = 6;
    static int ExpNeedToUpLevel(int level) { return level >= 0 && level < levelMax ? 200 * level : -1; }
    static int64_t TotalExpEarned(int level, int exp);  // since its first level
    static int NextLvToEvolve(int levelEvolution);
    static bool CanEvolve(int levelEvolution, int level) { return level == NextLvToEvolve(levelEvolution); }
    static int GoldNeedToEvolve(int levelEvolution);
    static int PetsSacrificeNeedToEvolve(int levelEvolution);
    static int GoldNeedToUpgradePassiveSkill(int level);
    static int DiamondNeedToRerollPassiveSkill(int numSkillLocked);
    static int MaxSkillCanBeLocked(int levelEvolution) { return std::min(levelEvolution - 1, 3); }

  private:
    Request<bool> SetPetOnSlot(const Pet& pet, Squads PetData::*side, size_t squad);
    void Grown(PetDetail& pet, int gold, const Pets& sacrifices);
};

}  // namespace game
