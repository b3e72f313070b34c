#pragma once
// The player's pets: those owned, those that fly beside a ship, and the shards of those to come. Whatever is
// done with them counts for missions and achievements right here: no page reports it again.

#include <algorithm>
#include <array>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "game/player/save/Balance.h"
#include "game/player/save/inventory/ExtendSlot.h"
#include "game/player/save/pets/PetDetail.h"

namespace game {

struct WSPetData;

struct SellPetResult {
    enum class Status : int32_t { Unknown, PetIsBeingLocked, Successful, ErrorFromServer, PetIsAway };
    MEMBER_ENUM_NAMES(Status, Unknown, PetIsBeingLocked, Successful, ErrorFromServer, PetIsAway)
    Status status{};
    WSError error{};
};

struct SummonPetResult {
    enum class Status : int32_t { Unknown, Successful, ErrorFromServer, NotEnoughShards, NotEnoughGold };
    MEMBER_ENUM_NAMES(Status, Unknown, Successful, ErrorFromServer, NotEnoughShards, NotEnoughGold)
    Status status{};
    std::shared_ptr<PetDetail> pet{};
    WSError error{};
};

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
    std::string petOnLeftId = nobody, petOnRightId = nobody;  // who learn in runs: as in the first squad
    Squads leftPetDetails, rightPetDetails;
    std::vector<std::shared_ptr<PetDetail>> ofLaterVersions;  // see SetAside
    FIELDS(PetData, Key(isDirty, "IsDirty"), Key(petShards, "_petShards"), listPetDetail, basicSlotPetInfo,
           countTimeExtendSlotPet, currentIdCreated, petOnLeftId, petOnRightId, leftPetDetails,
           rightPetDetails, ofLaterVersions)

    void InitData();      // for a new player
    void ValidateData();  // after loading
    void ReplaceBy(const WSPetData& account);

    using Pet = std::shared_ptr<PetDetail>;
    Pet CreateNewPet(PetType type, int levelEvolution = 1);  // as the next one would be, to be looked at
    Pet AddNewPet(PetType type, int levelEvolution = 1);
    void AddNewPet(const Pet& pet);               // which gets its id
    Pet GetPetDetail(std::string_view id) const;  // null for none
    bool RemovePet(const Pet& pet);               // not a locked one
    PetShard& ShardsOf(PetType type);

    // ---- who flies. A pet is in one place at most.
    Pet CurrentPetOnLeftDetail() const { return GetPetDetail(petOnLeftId); }
    Pet CurrentPetOnRightDetail() const { return GetPetDetail(petOnRightId); }
    // With the first ship; null for nobody.
    void SetCurrentPetOnLeft(const PetDetail* pet) { Place(pet, &PetData::leftPetDetails, 0); }
    void SetCurrentPetOnRight(const PetDetail* pet) { Place(pet, &PetData::rightPetDetails, 0); }
    Pet GetLeftPetDetail(size_t squad) const { return GetPetDetail(leftPetDetails.at(squad)); }
    Pet GetRightPetDetail(size_t squad) const { return GetPetDetail(rightPetDetails.at(squad)); }
    void LeaveSquads(std::string petId);

    int LimitPetSlot() const;
    Request<ExtendSlotResult> ExtendPetSlot();
    int TotalPetSlotsEmpty() const { return LimitPetSlot() - static_cast<int>(listPetDetail.size()); }

    // ---- through the service, for screens
    // Puts a pet beside the ship of a squad, from wherever it was; whoever flew there goes home. False for
    // food, and for a refusal, which is shown to the player.
    Request<bool> SetPetOnLeftSlot(const Pet& pet, size_t squad);
    Request<bool> SetPetOnRightSlot(const Pet& pet, size_t squad);
    // Sends one home, whatever squad it flies in. False for none, and when there is no room at home, which
    // the player is told.
    Request<bool> SetUnEquipPet(const Pet& pet);
    Request<bool> SetUnEquipPetOnLeft() { return SetUnEquipPet(CurrentPetOnLeftDetail()); }
    Request<bool> SetUnEquipPetOnRight() { return SetUnEquipPet(CurrentPetOnRightDetail()); }
    Request<bool> SetLockStatus(const Pet& pet);  // the other way round; false for a refusal, which is shown
    Request<SellPetResult> Sell(const Pet& pet);
    Request<SummonPetResult> Summon(PetType type);  // a new one, out of shards and gold
    // A pet grows by others, which are gone then.
    Request<LevelingPetResult> Leveling(const Pet& pet, const Pets& sacrifices);
    Request<EvolvePetResult> Evolve(const Pet& pet, const Pets& sacrifices);
    Request<UpgradePassiveSkillPetResult> UpgradePassiveSkill(const Pet& pet, size_t skill,
                                                              const Pets& sacrifices);
    // Other skills in place of these, which the service draws.
    Request<RerollPassiveSkillPetResult> RerollPassiveSkill(const Pet& pet, const std::vector<size_t>& skills,
                                                            const Pets& sacrifices);

    // ---- what all pets have in common; -1 outside the tables
    static constexpr int levelMax = 60, levelEvolutionMax = 6;
    static constexpr size_t petsSacrificeNeedToUpgradePassiveSkill = 1,
                            petsSacrificeNeedToRerollPassiveSkill = 1;  // or more
    static bool IsMaxLevel(int level) { return level >= levelMax; }
    static bool IsMaxLevelEvolution(int levelEvolution) { return levelEvolution >= levelEvolutionMax; }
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
    void Place(const PetDetail* pet, Squads PetData::* side, size_t squad);
    void FollowFirstSquad();
    Request<bool> SetPetOnSlot(const Pet& pet, Squads PetData::* side, size_t squad);
    void Pay(PetDetail& pet, const PriceInfo& price, const Pets& sacrifices);
};
PetData& OwnPets();

}  // namespace game
