#pragma once
// One ship of the player, owned once it is summoned: how far it has grown, what it has learned and what it
// wears. Whatever it does counts for missions and achievements right here: no page reports it again.

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "game/player/net/replies/WSError.h"
#include "game/player/save/Balance.h"
#include "game/player/save/SkillDetails.h"

namespace game {

struct EquipmentItemData;
struct EquipmentItemStatData;
struct IMountInfo;
struct PriceInfo;
struct WSMountDetail;

struct FeedMountResult {
    enum class Status : int32_t {
        Unknown,
        NotEnoughSoulStone,
        NotEnoughGold,
        NotBeSummonedYet,
        MaxLevel,
        Successful,
        ErrorFromServer,
    };
    MEMBER_ENUM_NAMES(Status, Unknown, NotEnoughSoulStone, NotEnoughGold, NotBeSummonedYet, MaxLevel,
                      Successful, ErrorFromServer)
    Status status{};
    int newLevel = 0, newExp = 0;
};

struct EvolveMountResult {
    enum class Status : int32_t {
        Unknown,
        Successful,
        ErrorFromServer,
        NotEnoughSoulStone,
        NotEnoughGold,
        NotEnoughDiamond,
        NotBeSummonedYet,
        MaxLevelEvolution,
    };
    MEMBER_ENUM_NAMES(Status, Unknown, Successful, ErrorFromServer, NotEnoughSoulStone, NotEnoughGold,
                      NotEnoughDiamond, NotBeSummonedYet, MaxLevelEvolution)
    Status status{};
    int newLevelEvolution = 0;
    float newAtkPower = 0;
    int newLevelCap = 0;
    std::vector<PassiveSkillDetail> listPassiveSkillUnlocked{};
    std::vector<BonusEffectDetail> listBonusEffectUnlocked{};
    WSError error{};
};

struct SummonMountResult {
    enum class Status : int32_t {
        Unknown,
        Successfull,
        Successful = Successfull,  // as everywhere else
        ErrorFromServer,
        NotEnoughSoulStone,
        NotEnoughGold,
        HasSummoned,
    };
    MEMBER_ENUM_NAMES(Status, Unknown, Successfull, ErrorFromServer, NotEnoughSoulStone, NotEnoughGold,
                      HasSummoned)
    Status status{};
    WSError error{};
};

// Of special and passive skills alike.
struct UpgradeSkillMountResult {
    enum class Status : int32_t {
        Unknown,
        Successful,
        ErrorFromServer,
        NotBeSummonedYet,
        NotEnoughGold,
        NotEnoughSoulStone,
        IndexSkillIsWrong,
        IndexSkillIsMax,
        IndexSkillIsNotUnlocked,
        SkillIsNull,
    };
    MEMBER_ENUM_NAMES(Status, Unknown, Successful, ErrorFromServer, NotBeSummonedYet, NotEnoughGold,
                      NotEnoughSoulStone, IndexSkillIsWrong, IndexSkillIsMax, IndexSkillIsNotUnlocked,
                      SkillIsNull)
    Status status{};
    int newLevel = -1;
    WSError error{};
};

struct MountDetail {
    int level = 0;
    int levelEvolution = 0;  // its stars, 0 to 5
    int exp = 0;             // inside the present level
    MountType mountType{};
    Balance soulStone;
    std::vector<int> levelSkills;  // of the active skills, then of the passive ones
    std::vector<ActiveSkillDetail> activeSkills;
    std::vector<PassiveSkillDetail> passiveSkills;
    std::vector<BonusEffectDetail> bonusEffects;
    bool hasSummoned = false;
    std::vector<int> stackFeed;                  // feeds that wait for their confirmation
    int tmpFeed = 0;                             // the next one
    std::string weaponId, clothesId, jewelryId;  // of equipment; empty or "-1" for an empty slot
    FIELDS(MountDetail, level, levelEvolution, exp, mountType, soulStone, levelSkills,
           Key(activeSkills, "_activeSkills"), Key(passiveSkills, "_passiveSkills"),
           Key(bonusEffects, "_bonusEffects"), hasSummoned, Unsaved(stackFeed), Unsaved(tmpFeed), weaponId,
           clothesId, jewelryId)

    MountDetail() = default;
    // One that is not owned yet, as its kind begins.
    explicit MountDetail(MountType type, int evolution = -1);
    explicit MountDetail(const WSMountDetail& ofAccount);

    const IMountInfo* Info() const;  // null for a kind that nobody has made

    // ---- growing: what the next step costs, -1 where there is none
    int LevelMax() const;  // at its evolution level
    bool IsMaxLevel() const { return level >= LevelMax(); }
    int ExpLimit() const;  // to leave its level
    int GoldNeedToUpLevel() const;
    int NumSoulStonesNeedToSummon() const;
    int GoldNeedToSummon() const;
    int NumSoulStoneNeedToEvolve() const;
    int GoldNeedToEvolve() const;
    float GrowthValue() const;  // in percent of its gun's damage, for each level
    float CurrentAtkPower() const { return AtkPowerAt(level, levelEvolution); }
    float AtkPowerAt(int atLevel, int atEvolution) const;  // 0 without a gun

    // Buys experience with gold; what is beyond the last level that it can have is lost. The service only
    // hears of it: when it objects, `onError` is called once for all feeds that wait.
    FeedMountResult Feed(int expBonus, const std::function<void()>& onError = {});
    bool CanFeedToUpLevel() const;
    void ResetStackFeed();  // nobody waits for a confirmation any more
    // What the next evolution would bring, and whether it is allowed. Parts of any ship stand in for missing
    // soul stones.
    EvolveMountResult CheckEvolve() const;
    bool CanFeedToEvolve() const { return CheckEvolve().status == EvolveMountResult::Status::Successful; }
    Request<EvolveMountResult> Evolve();
    SummonMountResult::Status CheckSummon() const;
    bool CanSummon() const { return CheckSummon() == SummonMountResult::Status::Successfull; }
    Request<SummonMountResult> Summon();
    Request<SummonMountResult> QuickSummon();    // costs nothing here
    void ForcedSummon() { hasSummoned = true; }  // nor here
    void BeGiven();  // won or paid for: it is the player's, and missions hear of it

    // ---- what it has learned
    void BuildSkills();  // all that its kind can learn, at the levels of levelSkills
    // For a ship that an earlier version saved: its kind may have other skills by now, in another order, with
    // more levels. What it had already keeps its level and stays unlocked.
    void RenewSkills();
    // The next level of one of its skills, special or passive, for gold and soul stones of its own.
    template <class Skill>
    UpgradeSkillMountResult CheckUpgradeSkill(const Skill& skill) const;
    template <class Skill>
    Request<UpgradeSkillMountResult> UpgradeSkill(const Skill& skill);

    // ---- what it wears
    void EquipEquipment(const EquipmentItemData& equipment);  // instead of what it wore there
    void UnEquipEquipment(const EquipmentItemData& equipment);
    std::vector<EquipmentItemStatData> GetListStatFromEquipment() const;  // of weapon, clothes and jewel
    bool IsEquipEquipment(std::string_view equipmentId) const {           // what nobody owns has no id
        return !equipmentId.empty() &&
               (weaponId == equipmentId || clothesId == equipmentId || jewelryId == equipmentId);
    }

  private:
    int GoldToFeed(int exp) const;  // -1 for a level that nobody sells
    void BeEvolved(EvolveMountResult& evolved);
    void BeSummoned(const PriceInfo& price);
    template <class Skill>
    void Learn(Skill& skill);
    void ConfirmFeed(int token, const std::function<void()>& onError);
};

}  // namespace game
