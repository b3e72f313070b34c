/*
 * Turns what a run has collected into progress of missions and achievements. CountRun may be
 * called more than once for the same run: CountOf builds all totals anew, and CountForMissions
 * reports only what has grown since the last call, by the totals kept in run.countedForMissions.
 * Achievements that are set to a value get it at each call, while those that are added to are kept
 * to the first. Missions hear of it mainly through ProgressReports, achievements directly.
 */
#include "game/fight/run/RunProgress.h"

#include <algorithm>
#include <utility>

#include "engine/base/Log.h"
#include "game/catalogue/modes/GamePlayModeInfo.h"
#include "game/catalogue/progress/MissionInfomation.h"
#include "game/fight/run/GamePlayManager.h"
#include "game/fight/run/end/RunResults.h"
#include "game/player/progress/ProgressReports.h"
#include "game/player/progress/StoryModeData.h"
#include "game/player/progress/missions/AchievementData.h"
#include "game/player/progress/missions/MissionData.h"
#include "game/player/progress/runs/DataSubmitScore.h"
#include "game/player/save/PlayerData.h"
#include "game/player/save/pets/PetData.h"
#include "game/player/save/ships/MountData.h"
#include "game/player/save/ships/MountDetail.h"

namespace game {

// Relies on the bosses being numbered from 1001 in TypeEnemy: Boss(6) is 1006.
static constexpr TypeEnemy Boss(int number) { return static_cast<TypeEnemy>(1000 + number); }
// The values of PetType lie one above the number given here: Pet(36) is 37.
static constexpr PetType Pet(int number) { return static_cast<PetType>(1 + number); }

static int Killed(const CollectionInfo& info, TypeEnemy kind) {
    // A kind of which none was killed may have no entry, which reads as 0.
    const auto found = info.numKilledOfType.find(kind);
    return found == info.numKilledOfType.end() ? 0 : found->second;
}

// ---- missions

using enum MissionValueType;

// What the run's record has as it is reported: of every run, and of those that count in full.
struct Counted {
    MissionValueType type;
    // A pointer to a member, so that one loop can read any whole number of the record with
    // info.*count; a further mission of this sort needs only a row in a table.
    int CollectionInfo::* count;
};
// Reported even in modes whose rules keep canAddMissionStatitics off.
static constexpr Counted countedAlways[] = {
    {KillMonstersWithMonster21Bomb, &CollectionInfo::numMonsterKilledUsingMonster21Bomb},
    {DestroyEnemyBullets, &CollectionInfo::numBulletsDestroyed},
};
// A counter may serve several missions: numBossesKilled stands in two rows, so one boss counts for
// both.
static constexpr Counted counted[] = {
    {CollectTeamPowerUp, &CollectionInfo::teamPowerUpCollectedCount},
    {CollectDualShotPowerUp, &CollectionInfo::dualShotCollectedCount},
    {CollectDoubleScorePowerUp, &CollectionInfo::doubleScoreCollectedCount},
    {CollectSpecialSkill, &CollectionInfo::specialSkillCollectedCount},
    {UseSpecialSkill, &CollectionInfo::specialSkillUsedCount},
    {KillMonster, &CollectionInfo::numMonstersKilled},
    {KillMonsterWithSuperShot, &CollectionInfo::numMonstersKilledUsingSuperShot},
    {KillMonsterWithSpecialSkill, &CollectionInfo::numMonstersKilledUsingSpecialSkill},
    {KillMonsterWithPet, &CollectionInfo::numMonstersKilledUsingPet},
    {KillMonstersWithMeleeX3, &CollectionInfo::numMonstersKilledUsingMelee},
    {DoPoison, &CollectionInfo::numMonstersPoisoned},
    {KillBoss, &CollectionInfo::numBossesKilled},
    {KillKitoroPrerequisite, &CollectionInfo::numBossesKilled},
    {KillBossWithSpecialSkill, &CollectionInfo::numBossKilledUsingSpecialSkill},
    {KillBossWithPet, &CollectionInfo::numBossKilledUsingPet},
    {LeaveEnemiesAlive, &CollectionInfo::numEnemiesAlived},
    {LeaveChestsAlive, &CollectionInfo::numMonsterMagicChestAlived},
    {CollectDuringDoubleScore, &CollectionInfo::numScoreCollectedDuringDoubleScore},
    {CollectEggDuringEndless, &CollectionInfo::numberOfEgg},
};

// What has to be done in one run counts while the season has its weekly mission: some of them only when it is
// enough for that.
static constexpr struct {
    MissionValueType type;
    // The id under which the weekly mission is looked up; while there is none, the row reports
    // nothing.
    int weeklyMission;
    int CollectionInfo::* count;
    // If true, nothing is reported until the run reaches the target of the weekly mission, and
    // then the whole count. With a target of 3 bosses, 2 report nothing and 3 report 3. If false,
    // the count is reported as it grows.
    bool isAllOrNothing;
} countedInOneRun[] = {
    {CollectGoldPerSession, 3019, &CollectionInfo::basicGold, true},
    {KillBossPerSession, 3014, &CollectionInfo::numBossesKilled, true},
    {KillBossWithoutTakingDamage, 3026, &CollectionInfo::maxStageWithoutLosingHealth, true},
    {KillBossWithoutPowerUp, 3023, &CollectionInfo::maxStageWithoutAnyPowerUp, false},
    {KillMonsterWith1SpecialSkillPerSession, 3021, &CollectionInfo::numMonstersKilledWith1SpecialSkillMax,
     false},
};

static int LevelsGained(const PetDetail* pet, const CollectionInfo::PetBefore& before) {
    // An empty place gains nothing, and a level below the one before counts as 0: from 10 to 12
    // makes 2, from 10 to 7 makes 0.
    return pet ? std::max(pet->level - before.level, 0) : 0;
}

// All that the run has done so far, as it is reported.
static std::map<MissionValueType, int> CountOf(const GamePlayManager& run) {
    const CollectionInfo& info = run.collectionInfo;
    MissionData& missions = Missions();
    std::map<MissionValueType, int> counts;
    // Sums up when a type is added twice, and takes negative values as 0. A value of 0 still makes
    // an entry, so after the first report countedForMissions isn't empty even if nothing was
    // achieved; CountRun tells the first call by that.
    const auto add = [&counts](MissionValueType type, int value) { counts[type] += std::max(value, 0); };

    for (const auto& [type, count] : countedAlways) add(type, info.*count);
    add(PlayEndless, run.plan.mode == GamePlayMode::Endless);
    const auto result = RunResults::Last();
    // Without a result yet, both missions for boxes get 0; a later call that finds one with
    // rewards reports them then.
    const bool hasOpenedBox = result && !result->endlessModeRewardData.rewards.empty();
    for (const MissionValueType box : {OpenGameChest, OpenBattleGiftBox}) add(box, hasOpenedBox);
    // The counts gathered up to here are all that such a mode reports.
    if (!run.Rules().canAddMissionStatitics) return counts;

    add(UseFriendHelp, !info.requestFriend.empty());
    for (const auto& used : info.listConsumableItemUseInGame) add(BuyConsumableItem, used.quantity);
    const float perk = Player().GetBonusGold();
    // The bonus is a share of the basic gold, cut down to whole coins: with a perk of 0.15 and 250
    // gold it is 37, which makes 287.
    const int gold = info.basicGold + static_cast<int>(perk * static_cast<float>(info.basicGold));
    add(CollectGold, gold);
    for (const auto& [type, count] : counted) add(type, info.*count);
    // The same four counts have gone to missions of their own through the table; here they count
    // together, so 2, 1, 0 and 3 make 6.
    add(CollectPowerUp, info.teamPowerUpCollectedCount + info.doubleScoreCollectedCount +
                            info.specialSkillCollectedCount + info.dualShotCollectedCount);

    for (const auto& [type, id, count, isAllOrNothing] : countedInOneRun)
        if (const auto weekly = missions.GetWeeklyMission(id))
            if (!isAllOrNothing || info.*count >= weekly->GetRealTargetValue())
                add(type, type == CollectGoldPerSession ? gold : info.*count);

    const int chests = Killed(info, TypeEnemy::Monster_MagicChest);
    add(KillMacicalChest, chests);
    // In this mode a chest counts for both missions.
    if (run.plan.mode == GamePlayMode::Endless) add(KillMagicalChestInLeague, chests);
    // The order has to follow the numbers of the bosses, since bosses[i] is paired with Boss(i +
    // 1), from 1001 to 1008.
    constexpr MissionValueType bosses[] = {KillBoss01Bee,    KillBoss02Owl,    KillBoss03Cat,
                                           KillBoss04Crap,   KillBoss05Dragon, KillBoss06Splitter,
                                           KillBoss07Rabbit, KillBoss08Ox};
    for (int i = 0; i < 8; ++i) add(bosses[i], Killed(info, Boss(i + 1)));
    // The sixth and the eighth boss each count for a second mission besides the one in the list.
    add(KillMetallica, Killed(info, Boss(6)));
    add(KillKitoro, Killed(info, Boss(8)));

    if (!run.Rules().canSummonMyPets) return counts;  // they stayed at home and learned nothing
    // Both places add to one type: 2 levels on the left and 1 on the right report 3.
    add(LevelUpPetInBattle, LevelsGained(OwnPets().CurrentPetOnLeftDetail().get(), info.petOnLeft));
    add(LevelUpPetInBattle, LevelsGained(OwnPets().CurrentPetOnRightDetail().get(), info.petOnRight));
    return counts;
}

// Totals, such as stages passed, stars or the score, are sent whole at each call; the counts at
// the end are sent as differences.
static void CountForMissions(GamePlayManager& run) {
    const CollectionInfo& info = run.collectionInfo;
    auto& reports = ProgressReports::Current();
    if (run.plan.mode == GamePlayMode::StoryMode) {
        // The map counts from 0 and the total from 1. With a progress of 12, winning map 12
        // reports 13, while winning map 5 again reports 12 and not 6.
        if (run.hasWon)  // a map that is played again passes nothing
            reports.onMissionTotal(PassStage, std::max(run.plan.storyProgress, run.plan.map + 1));
        reports.onMissionTotal(CollectStars, Story().GetTotalStars());
    }
    if (run.Rules().canAddMissionStatitics) {
        Missions().AddValueToOrderedMission(KillXTypeOfMonster, 0, info.typeMonstersKilled);
        reports.onMissionTotal(GetHighScore, info.Score());
    }
    for (const auto& [type, count] : CountOf(run)) {
        // Stores the new total and takes out the old one, which is 0 for a new type: 30 kills at
        // the first call report 30, and 34 at the next report 4. A total that has sunk reports
        // nothing but is stored, so a later rise is measured from there.
        const int more = count - std::exchange(run.countedForMissions[type], count);
        if (more > 0) reports.onMissionValue(type, more);
    }
}

// ---- achievements

static void CountForAchievements(const GamePlayManager& run, bool isFirstTime) {
    using enum AchievementValueType;
    const CollectionInfo& info = run.collectionInfo;
    AchievementData& achievements = Achievements();
    const auto best = [&](AchievementValueType type, int value) {
        // A run that did nothing towards an achievement doesn't touch its value.
        if (value > 0) achievements.SetValueToAchievement(type, value);
    };

    // Pets and ship are those selected in the save at the moment of the report, not those in the
    // plan's formation.
    const auto left = OwnPets().CurrentPetOnLeftDetail(), right = OwnPets().CurrentPetOnRightDetail();
    const auto areBoth = [&](PetType type) {
        // Needs the same type in both places; one empty place is enough to fail.
        return left && right && left->petType == type && right->petType == type;
    };
    best(KillBossIn1Game, info.numBossesKilled);
    // Only with both places empty; a single pet rules it out.
    if (!left && !right) best(KillBossWithoutPet, info.numBossesKilled);
    if (const auto ship = Ships().CurrentMountDetail(); ship && ship->GetListStatFromEquipment().empty())
        best(KillBossWithoutEquipment, info.numBossesKilled);
    if (areBoth(Pet(2))) best(KillBossWith2PlatyBird, info.numBossesKilled);
    if (areBoth(Pet(1))) best(KillBossWith2Sumophant, info.numBossesKilled);
    if (areBoth(Pet(36))) best(KillKitoroWith2Caprystal, Killed(info, Boss(8)));

    best(KillBossWithoutSpecialSkill, info.maxStageWithoutSpecialSkill);
    best(DontKillChest, info.numMonsterMagicChestAlived);
    best(EatDoubleGunConinuously, info.maxDualShotContinuouslyCollectedCount);
    best(KamelionSwitchElement, info.kamelionSwitchElementCount);
    best(AntabaEatBullet, info.antabaEatBulletCount);
    best(UsePetStarDuckCreateCoin, info.starDuckGoldCount);
    best(UsePetDevilhartKillBoss, info.bossKilledByDevilHartCount);
    // What follows adds to a value, and would count twice when the run is reported again after its
    // last scene.
    if (!isFirstTime) return;
    if (run.plan.mode == GamePlayMode::Endless) achievements.AddValueToAchievement(PlayLeagueIn1Day, 1);
    // Only this very score counts: 9998 and 10000 both miss it.
    if (info.Score() == 9999) achievements.AddValueToAchievement(Get9999Score, 1);
    if (info.Score() == 4999) achievements.AddValueToAchievement(Get4999Score, 1);
}

void CountRun(GamePlayManager& run) {
    // Has to be read before CountForMissions, which fills the map; after that it would be false
    // even in the first call.
    const bool isFirstTime = run.countedForMissions.empty();
    Guarded("counting a run for missions", [&] { CountForMissions(run); });
    if (!run.Rules().canAddMissionStatitics) return;
    Guarded("counting a run for achievements", [&] { CountForAchievements(run, isFirstTime); });
}

}  // namespace game
