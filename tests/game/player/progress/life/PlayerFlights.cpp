// What a player flies in a visit, and what that brings: as `build/maps` and `build/trials` measured it.

#include <algorithm>
#include <cmath>
#include <map>
#include <set>

#include "game/catalogue/GameInformation.h"
#include "game/catalogue/maps/DOShipDungeonV2Info.h"
#include "game/catalogue/progress/MissionInfomation.h"
#include "game/catalogue/remote/RemoteConfig.h"
#include "game/catalogue/remote/VideoConfig.h"
#include "game/core/Chance.h"
#include "game/player/progress/DailyRewards.h"
#include "game/player/progress/Features.h"
#include "game/player/progress/dungeon/ShipDungeonV2Storage.h"
#include "game/player/progress/events/DungeonEventData.h"
#include "game/player/progress/events/EventsInGame.h"
#include "game/player/progress/events/PiggyBanks.h"
#include "game/player/progress/missions/MissionData.h"
#include "game/player/progress/runs/PostedRun.h"
#include "game/player/progress/shop/offers/StoreOffers.h"
#include "game/player/save/Wallet.h"
#include "game/player/save/inventory/Stock.h"
#include "game/player/save/pets/PetData.h"
#include "tests/game/player/progress/life/Count.h"

namespace game {

using namespace life;

// Each level that the ship lacks makes it harder, each that it has ahead easier.
float PlayerLife::ChanceToWin(const MapInfo& map, StoryDifficulty difficulty) const {
    // Negative when the ship is behind what the map recommends.
    const auto ahead =
        static_cast<float>(Save().mountData->CurrentMountDetail()->level - map.recommendedShipLevel);
    // Works on odds, so the result stays between 0 and 1 without being cut; skill must be below 1.
    // A skill of 0.68 has odds of 2.125. Ten levels behind at difficulty 0, that is 2.125 *
    // e^-0.45 = 1.355, a chance of 0.58. At the right level the chance is the skill itself, and
    // each step of difficulty takes about 30% off the odds.
    const float odds =
        who.skill / (1 - who.skill) * std::exp(0.045f * ahead - 0.35f * static_cast<float>(difficulty));
    return odds / (1 + odds);
}

// Missions ask for some of what happens in a flight, and for feats that succeed now and then. What is done in
// the menu, the menu reports.
static void CountForMissions(int gold) {
    using enum MissionValueType;
    // How much of each an average flight adds, won or lost.
    static const std::map<MissionValueType, int> seen{{KillMonster, 250},
                                                      {CollectPowerUp, 8},
                                                      {CollectSpecialSkill, 2},
                                                      {KillBoss, 1},
                                                      {KillMonsterWithPet, 40},
                                                      {KillMacicalChest, 3},
                                                      {DestroyEnemyBullets, 40},
                                                      {UseSpecialSkill, 3},
                                                      {KillXTypeOfMonster, 12},
                                                      {KillMonsterWithSpecialSkill, 30},
                                                      {DoPoison, 20},
                                                      {CollectTeamPowerUp, 1},
                                                      {CollectDualShotPowerUp, 1},
                                                      {CollectDoubleScorePowerUp, 1}};
    // These are left out, or they would count twice: once here and once where they are reported. A
    // type that is in neither table is taken for a feat.
    static const std::set<MissionValueType> ofTheMenu{BuyInDailyShop,
                                                      EvolvePet,
                                                      FeedPet,
                                                      FeedTambletTillUpLevel,
                                                      FinishTreasureHunt,
                                                      HatchEgg,
                                                      LevelUpPet,
                                                      LevelUpPetInBattle,
                                                      LevelUpTamblet,
                                                      OpenBattleGiftBox,
                                                      OpenEgg,
                                                      OpenFreeGacha,
                                                      OpenVideoGiftBox,
                                                      PassStage,
                                                      PlayEndless,
                                                      RollLuckyWheel,
                                                      StartTreasureHunt,
                                                      SummonOrEvolveTamblet,
                                                      WatchAd,
                                                      UpgradeEquipment,
                                                      UpgradeEquipmentSuccess,
                                                      CollectStars,
                                                      BuyPet,
                                                      UseConsumableItem,
                                                      BuyEquipment,
                                                      BuyInGachaShop,
                                                      BuySoulstone,
                                                      EquipPet};
    MissionData& missions = *Save().missionData;
    const auto count = [&](const MissionData::Missions& running) {
        for (const auto& mission : running) {
            const MissionInfomation* info = mission->GetMissionInfo();
            // Comes before the lookups, so that a mission of the menu can't end up among the
            // feats, where one in ten flights completes a mission outright.
            if (!info || mission->isClaimedReward || ofTheMenu.contains(info->type)) continue;
            if (info->type == CollectGold)
                mission->Count(gold, {}, true);
            else if (const auto found = seen.find(info->type); found != seen.end())
                mission->Count(found->second, {}, true);
            else if (Chance().Share() < 0.1f)
                mission->Complete();
        }
    };
    // Starter missions run without the season pass; the daily and weekly ones need it.
    count(missions.currentStarterMissions);
    if (!MissionData::EnableSeasonPass()) return;
    count(missions.dailyMissions);
    std::ranges::for_each(missions.ReachedWeeks(), count);
}

// False means that the flight didn't take place, and nothing is spent or counted by then. Whoever
// calls this must change the progress of a mode only after true, which says that it was flown, not
// that it was won.
bool PlayerLife::Fly(PostedRun run, int stamina, int gold) {
    // Brings the stamina up to the present before it is compared, or what has come back since the
    // last flight would be missing.
    Player().RecalculateStamina();
    if (Player().staminaInfo.stamina < stamina) return false;
    // Whoever has potions takes one of each along.
    const int lessons = TakeFromStock(ItemID::ConsumableX2Exp, 1) ? 2 : 1;
    if (TakeFromStock(ItemID::ConsumableSpecialSkill, 1))
        Reports().onMissionValue(MissionValueType::UseConsumableItem, 1);
    // Begins after the potions are taken, so that their worth isn't charged to the flight, and
    // lives until the return, so that the rewards at the end are in the row too.
    const Count count{ledger["flights"]};
    Player().ConsumeStamina(stamina);
    ++Save().todayGamePlayCount;
    ++flown;
    won += run.isWin;
    CountForMissions(gold);
    // At least 1, as some maps bring no gold at all.
    Take({{ItemID::goldCollected, std::max(gold, 1)}});
    // A story flight can have its gold multiplied by a video, up to a limit. Otherwise a video may
    // open a chest, if one is waiting; a flight never gets both.
    if (run.mode == GamePlayMode::StoryMode && WatchesVideo() &&
        Save().videoAdData->coinDropRVCount < RemoteConfig::Get<VideoConfig>().maxGoldBonuses) {
        ++Save().videoAdData->coinDropRVCount;
        // The gold of the flight has been taken already, so only the rest is added: with a
        // multiplier of 3, 500 gold bring 1000 more.
        Take({{ItemID::gold, gold * (RemoteConfig::Get<VideoConfig>().goldBonusMultiplier - 1)}});
    } else if (Save().gamePlayAdditionalRewardData->HasReward() && WatchesVideo()) {
        int chests = 1;
        Save().gamePlayAdditionalRewardData->Open(chests, gold);
    }
    // Either side may be without a pet, which counts as no levels gained. The potion doubles the
    // 1500 experience for both.
    for (const auto& pet :
         {Save().petData->CurrentPetOnLeftDetail(), Save().petData->CurrentPetOnRightDetail()})
        if (const int levels = pet ? pet->AddExp(1500 * lessons).levels : 0; levels > 0)
            Reports().onMissionValue(MissionValueType::LevelUpPetInBattle, levels);
    for (const auto& bank : Save().stagePiggyBanks)
        if (bank->CanShow()) bank->Add(run.isWin ? bank->winScore : bank->loseScore);
    // Six letters for an endless flight and one for others. They are drawn from the word itself,
    // so a letter that stands in it twice comes twice as often.
    if (auto& word = Save().lettersEvent; word && word->IsOn())
        for (int letters = run.mode == GamePlayMode::Endless ? 6 : 1; letters > 0; --letters)
            word->SetWordItemCollected(std::string(1, PickOne(word->wordEvent)));
    const WSPostScoreResponse answer = AnswerOnDevice(run);
    Take(answer.rewards);
    // The egg isn't among the rewards of the answer and has to be taken separately.
    if (answer.egg != ItemID::none) Take({{answer.egg, 1}});
    return true;
}

// Grows by 35 a level up to level 20 and by 4 after that: 650 at level 10, 1000 at level 20, 1040
// at level 30.
static float GoldOf(int shipLevel) {
    return static_cast<float>(300 + 35 * std::min(shipLevel, 20) + 4 * std::max(shipLevel - 20, 0));
}

// Chooses a map, decides by chance whether it is won, and lets Fly spend and pay. Stars and the
// next map follow only from a flight that was won. False means there was nothing to fly or too
// little stamina.
bool PlayerLife::FlyStory() {
    StoryModeData& story = Story();
    story.UnlockStage();
    StoryModeData::Flight next = story.NextFlight();
    const MapInfo* map = StoryModeData::MapInfoOf(next.map, next.difficulty);
    // Who loses wins the easiest star elsewhere, and tries again: stars bring hearts. Who is too weak by far
    // does so at once.
    if (!map || lostInARow >= (ChanceToWin(*map, next.difficulty) < 0.3f ? 1 : 2)) {
        // Starts from nothing, so the first star with some chance is taken and then gives way to
        // better ones. If none is found, next and map stay as they were.
        float best = 0;
        for (int cleared = 0; cleared < std::min<int>(story.currentMap, std::ssize(story.stars)); ++cleared) {
            // The stars a map has are also the number of the difficulty to try next: with one
            // star, that is difficulty 1.
            const StoryModeData::Flight star{cleared, static_cast<StoryDifficulty>(story.StarsOf(cleared))};
            const MapInfo* there =
                StoryModeData::MapInfoOf(star.map, star.difficulty);  // null with all stars
            if (there && ChanceToWin(*there, star.difficulty) > best) {
                best = ChanceToWin(*there, star.difficulty);
                next = star;
                map = there;
            }
        }
        // Cleared even when no star was found, so that the flights after this one go to the newest
        // map again.
        lostInARow = 0;
    }
    // Without a map there is nothing to fly, and a cleared map with three stars has nothing left
    // to win.
    if (!map || (next.map < story.currentMap && story.StarsOf(next.map) >= 3)) return false;
    const bool isWin = Chance().Share() < ChanceToWin(*map, next.difficulty);
    // A lost flight brings 70% of the gold. At level 20 that is 700 to 1300 when won and 490 to
    // 910 when lost.
    const float luck = Chance().Between(0.7f, 1.3f) * (isWin ? 1 : 0.7f);
    const int gold = map->styleMap == MapInfo::StyleMap::BurningLife
                         ? 0
                         : static_cast<int>(luck * GoldOf(map->recommendedShipLevel));
    if (!Fly({.mode = GamePlayMode::StoryMode,
              .currentMap = next.map,
              .difficulty = next.difficulty,
              .isWin = isWin},
             map->staminaCost, gold))
        return false;
    // Comes after Fly, so that a flight refused for want of stamina isn't counted as a loss.
    lostInARow = isWin ? 0 : lostInARow + 1;
    if (!isWin) return true;
    int& stars = story.stars[static_cast<size_t>(next.map)];
    // Difficulty 0 is worth one star. The larger number stays, so an easier win takes no stars
    // away.
    stars = std::max(stars, static_cast<int>(next.difficulty) + 1);
    Reports().onMissionTotal(MissionValueType::CollectStars, story.GetTotalStars());
    // The current map moves on only further down, hence the + 1: winning map 7 as the newest
    // reports 8, while winning map 3 again still reports 7.
    Reports().onMissionTotal(MissionValueType::PassStage, std::max(story.currentMap, next.map + 1));
    // A star on an older map ends here; only a win on the newest one opens another. SelectMap
    // reads the number that SetCurrentMap has just raised, so the two can't change places.
    if (next.map < story.currentMap) return true;
    story.SetCurrentMap(story.currentMap + 1);
    story.SelectMap(story.currentMap);
    Save().OnIncreaseMap();
    Reports().onAchievementValue(AchievementValueType::ClearMapStory, 1);
    return true;
}

bool PlayerLife::FlyDungeon() {
    if (!Features::IsOpen(Feature::ShipDungeon)) return false;
    ShipDungeonV2Data& dungeons = ShipDungeonV2Storage::Current().data;
    // Must come before the attempts are read, or those of another day would decide.
    dungeons.CheckForRefreshDungeonOnNewDay();
    if (dungeons.TodayAttempt() < 1) return false;
    const auto& all = DOShipDungeonV2Info::Instance().listDungeonTypeInfo;
    const auto weekday = static_cast<DayOfWeek>((day) % 7);  // the first day of a life is a Monday
    const auto open = std::ranges::find_if(all, [=](const auto& one) { return one.IsOpenOn(weekday); });
    if (open == all.end()) return false;
    dungeons.currentDungeonIndex = static_cast<int>(open - all.begin());
    ShipDungeonV2DungeonData& dungeon = *dungeons.CurrentShipDungeonV2DungeonData();
    // The number of cleared stages is also the index of the next one. When all are cleared, the
    // last is flown again.
    dungeons.currentDungeonStageIndex =
        std::min(dungeon.currentClearedStageIndex, static_cast<int>(dungeon.listStage.size()) - 1);
    const DOShipDungeonV2StageDetail* stage = dungeons.CurrentStageDetail();
    const float chance = ChanceToWin(*stage, StoryDifficulty::Easy);
    // Three draws with the same chance, a star for each, and one star is enough to win. At a
    // chance of 0.5, one flight in eight is lost.
    const int stars = (Chance().Share() < chance) + (Chance().Share() < chance) + (Chance().Share() < chance);
    if (!Fly({.mode = GamePlayMode::ShipDungeon, .isWin = stars > 0, .stars = stars}, stage->staminaCost,
             500))
        return false;
    if (stars == 0) return true;
    // A flight without stars has returned by now, so it costs stamina but no attempt.
    dungeons.SetTodayAttempt(dungeons.TodayAttempt() - 1);
    int& best = dungeons.CurrentShipDungeonV2DungeonStageData()->star;
    best = std::max(best, stars);
    // Only a stage that is new moves the index on. With ten stages, winning index 3 makes it 4,
    // while index 9 flown again leaves it at 10.
    if (dungeons.currentDungeonStageIndex >= dungeon.currentClearedStageIndex)
        ++dungeon.currentClearedStageIndex;
    return true;
}

bool PlayerLife::FlyTower() {
    if (!Features::IsOpen(Feature::Tower)) return false;
    TowerOfTrials& tower = *TowerOfTrials::Current();
    tower.CheckTimeRegain();
    // Without a floor the tower can only begin again, and this player does so when it is free. The
    // floor is then asked for anew, as the reset chooses another.
    if (!tower.MapInfoSelected()) {
        if (!tower.CanReset() || tower.PriceOfReset() > 0) return false;
        tower.Reset();
    }
    const MapInfo* floor = tower.MapInfoSelected();
    if (!floor) return false;
    const float chance = ChanceToWin(*floor, StoryDifficulty::Easy);
    // Too small a chance isn't worth the stamina, so the floor waits until the ship is stronger.
    if (chance < 0.2f) return false;  // another day
    const bool isWin = Chance().Share() < chance;
    if (!Fly({.mode = GamePlayMode::TowerOfTrials, .isWin = isWin}, tower.staminaCost, 600)) return false;
    // After a loss the same floor is tried next time.
    if (isWin) tower.GoToFloor(tower.currentMap + 1);
    return true;
}

bool PlayerLife::FlyEndless() {
    if (!Features::IsOpen(Feature::Endless)) return false;
    PostedRun run{.mode = GamePlayMode::Endless};
    run.collectionInGame.numberOfEgg = 1;
    // The skill becomes the logarithm of its odds: 0 for 0.5, about 0.75 for 0.68, and it grows
    // faster towards 1. One luck serves gold, chest and score alike, so a good flight is good in
    // all three.
    const float luck = Chance().Between(0.5f, 1.5f), skill = std::log(who.skill / (1 - who.skill));
    const auto level = static_cast<float>(std::min<int>(Save().mountData->CurrentMountDetail()->level, 70));
    // With a skill of 0.68, level 10 and a luck of 1, that is 872 * 2.63, about 2290 gold. Levels
    // above 70 add nothing.
    const float gold = (450 + 560 * skill) * std::pow(level, 0.42f) * luck;
    if (!Fly(run, GameInformation::Instance().endlessModeInfo.energyCost, static_cast<int>(gold)))
        return false;
    // Counted only once the flight has taken place. No rewards means that no box was opened, so
    // there is none to report.
    const auto box = Save().endlessModeRewardData->Count(static_cast<int>((40 + 420 * skill) * luck));
    if (!box.rewards.empty()) Reports().onMissionValue(MissionValueType::OpenBattleGiftBox, 1);
    const auto score = static_cast<int>((5000 + 31'000 * skill) * std::pow(level, 0.6f) * luck);
    // A worse flight leaves the best score of the week as it is.
    Save().bestScoreInWeek2 = std::max(Save().bestScoreInWeek2, score);
    Reports().onMissionValue(MissionValueType::PlayEndless, 1);
    Reports().onAchievementValue(AchievementValueType::PlayLeagueIn1Day, 1);
    return true;
}

}  // namespace game
