// A month of players who come twice a day and play well, each with a luck of their own, with the tables and
// the rules of the game: what the month gives must neither run dry nor pile up. Every other one saves for
// pets. A run is only worth what `build/trials good` says that one brings. SEASON_DIARY=1 shows every day.

#include <algorithm>
#include <cmath>
#include <cstdlib>
#include <iostream>
#include <numeric>

#include "engine/base/Format.h"
#include "game/catalogue/GameInformation.h"
#include "game/catalogue/maps/MapStoryModeInfo.h"
#include "game/catalogue/offers/DailyLoginRewardInfo.h"
#include "game/catalogue/progress/DOListMission.h"
#include "game/catalogue/remote/RemoteConfig.h"
#include "game/catalogue/shop/LuckyWheelInfo.h"
#include "game/core/RandomProvider.h"
#include "game/day/ServerDay.h"
#include "game/net/WebserviceHelper.h"
#include "game/progress/DailyRewards.h"
#include "game/progress/Features.h"
#include "game/progress/StoryModeData.h"
#include "game/progress/events/LiveEvents.h"
#include "game/progress/events/WrittenEvents.h"
#include "game/progress/hunt/TreasureHuntV2Data.h"
#include "game/progress/missions/MissionData.h"
#include "game/progress/missions/SeasonPassRewardList.h"
#include "game/progress/missions/WeeklyMissions.h"
#include "game/progress/rewards/CreateReward.h"
#include "game/progress/rewards/PetGacha.h"
#include "game/progress/rewards/RewardCollectInfo.h"
#include "game/progress/shop/DailyShopInfo.h"
#include "game/progress/shop/GachaData.h"
#include "game/progress/shop/LuckyWheelData.h"
#include "game/progress/shop/ShopData.h"
#include "game/save/Wallet.h"
#include "game/save/inventory/InventoryData.h"
#include "game/save/pets/PetData.h"
#include "game/save/ships/MountData.h"
#include "game/services/RotatingBanners.h"
#include "tests/game/save/ProfileTest.h"

namespace game {
namespace {

class SeasonWalk : public ProfileTest, public testing::WithParamInterface<int> {
  protected:
    void LiveThroughAMonth(int luck);
    bool savesForPets = false, pays = false;
    std::string diary;
    int dungeonOpened = 0, towerOpened = 0;  // on which day
    int longestWait = 0, mostGold = 0, mostDiamonds = 0;

    static constexpr int days = 30;
    int paidLevel = 1, chestsOpened = 0, hunts = 0, bestPets = 0;
    static constexpr int goldOfMap = 400, goldOfEndless = 3000, beatenInEndless = 350;

    // ---- being given something: eggs are opened at once

    void Take(const std::vector<WSRewardData>& rewards) {
        for (const WSRewardData& reward : rewards) {
            const ItemID item = reward.item ? reward.item->infoId : ItemID::none;
            if (item == ItemID::SeasonPoint)
                ClimbSeason(reward.item->quantity);
            else if (ItemTypeForId(item) != ItemType::Egg)
                ReceiveReward({reward});
            else
                for (int i = 0; i < reward.item->quantity; ++i) Open(item);
        }
    }

    void ClimbSeason(int points) {
        SeasonPassData& season = Player().seasonPassData;
        const int before = season.currentStep;
        season.AddPoints(points);
        const auto& steps = SeasonPassRewardList::Instance().rewards;
        for (int step = before; step < std::min(season.currentStep, static_cast<int>(steps.size())); ++step)
            if (const auto& gift = steps[static_cast<size_t>(step)].freeReward)
                Take({{gift->reward, gift->quantity}});
    }

    void Open(ItemID egg) {
        const RewardCollectInfo& table = RewardCollectInfo::Of(egg);
        std::vector<WSRewardData> found;
        if (IsShipShardChest(egg)) {
            std::vector<float> weights;
            for (const auto& row : table.mainRewardItem) weights.push_back(row.rewardItemDropRate);
            const auto& row = table.mainRewardItem.at(*DrawIndexByWeight(weights));
            found.emplace_back(row.itemType, DrawWhole(row.rewardItemRdValue));
        } else {
            for (const auto& row : table.mainRewardItem)
                if (Chance().Between(0, 100) < row.rewardItemDropRate)
                    found.emplace_back(row.itemType, DrawWhole(row.rewardItemRdValue));
        }
        if (Chance().Between(0, 100) < table.rewardSoulStoneDropRate)
            found.emplace_back(ItemIdFromMountType(Save().mountData->listSelectedMount[0]),
                               DrawWhole(table.rewardSoulStoneRdValue));
        if (const auto pet = table.GetPetType())
            if (const auto made = CreateRewardPet(pet->petType, pet->levelEvolution)) found.push_back(*made);
        const ItemID kind = table.GetEquipmentType();
        if (kind != ItemID::none)
            if (const auto made =
                    CreateRewardEquipment(kind, Rarity(table.gradeEquipmentRateInfo.GetGrade() - 1)))
                found.push_back(*made);
        ReceiveReward(found);
    }

    // ---- a day

    void LogIn(int day) {
        Clock::Set(DateTime(2026, 6, 1, 16) + TimeSpan::Days(day));
        ServerDay::ApplyNewServerDate(DateTimeHelper::GetTimeNow().Date());
        ServerDay::RefreshData();
        const auto& gifts = DailyLoginRewardInfo::Instance().rewards;
        Take({gifts[static_cast<size_t>(day) % gifts.size()]});
    }

    // One week after the other: all that is ready.
    void BeginEvents() {
        for (const auto& [key, value] : WrittenEvents(Clock::Local(), 7))
            RemoteConfig::Current().Set(key, value);
        LiveEvents::InitEventData(LiveEvents::InRemoteConfig());
        DateTimeHelper::Instance().send = [](const HttpRequest&) { return HttpReply(); };
        GachaData::GachaDataInit(RemoteConfig::Get<RotatingBanners>().All());
    }

    void Play() {
        Player().RecalculateStamina();
        const int atOnce = GameInformation::Instance().endlessModeInfo.energyCost;
        for (int runs = 0; runs < 6; ++runs) {
            StoryModeData& story = *Save().storyModeData;
            const MapInfo* map = runs < 4 ? story.MapInfoSelected() : nullptr;
            const int cost = map ? map->staminaCost : atOnce;
            if (Player().staminaInfo.stamina < cost) return;
            Player().ConsumeStamina(cost);
            if (!map) {
                Take({{ItemID::goldCollected, goldOfEndless}});
                Save().endlessModeRewardData->Count(beatenInEndless);
                Take({{PickByWeight(GameInformation::Instance().endlessModeInfo.eggDropInfos)->eggId, 1}});
                continue;
            }
            Take({{ItemID::goldCollected, goldOfMap}});
            if (Chance().Share() > ChanceToWin(*map) || story.currentMap >= std::ssize(story.stars)) continue;
            Take(map->rewards);
            story.stars[static_cast<size_t>(story.currentMap)] = 2;  // on some easy, on some hard
            story.SetCurrentMap(story.currentMap + 1);
            story.SelectMap(story.currentMap);
            OpenChapterChests();
        }
    }

    // Each level that the best ship lacks makes it harder.
    float ChanceToWin(const MapInfo& map) const {
        int best = 0;
        for (const auto& ship : DataManager::Instance().mountData->listMountDetail)
            if (ship->hasSummoned) best = std::max(best, ship->level);
        return 0.6f * std::pow(0.8f, static_cast<float>(std::max(map.recommendedShipLevel - best, 0)));
    }

    void OpenChapterChests() {
        const auto& stars = Save().storyModeData->stars;
        const int total = std::accumulate(stars.begin(), stars.end(), 0);
        for (int chest = 0; const auto& chapter : MapStoryModeInfo::Instance().listStageInfo)
            for (const RewardUnlockInfo& info : chapter->listRewardChest)
                if (chest++ == chestsOpened && total >= info.starNeedUnlockReward) {
                    ++chestsOpened;
                    Take(info.rewards);
                }
    }

    // Most of what is asked for gets done: about 70 %.
    void Finish(MissionData::Missions& missions) {
        for (const auto& mission : missions) {
            const MissionInfomation* info = mission->GetMissionInfo();
            if (!info || mission->isClaimedReward || Chance().Share() > 0.7f) continue;
            mission->isClaimedReward = true;
            for (const MissionRewardInfo& reward : info->rewards)
                Take({{reward.rewardItem, reward.numberOfRewardItem}});
        }
    }

    // The first steps are small: three of them fill a visit.
    void TakeFirstSteps() {
        MissionData& missions = *Save().missionData;
        missions.LoadStarterMissions();
        Finish(missions.currentStarterMissions);
    }

    void DoMissions(int day) {
        MissionData& missions = *Save().missionData;
        Finish(missions.dailyMissions);
        if (day % 7 == 6 && day / 7 < std::ssize(missions.currentWeeklyMissions))
            Finish(missions.currentWeeklyMissions[static_cast<size_t>(day) / 7]);
        for (; paidLevel < Player().level; ++paidLevel)
            for (const StackableItemData& gift :
                 Levels().GenerateLevelUpReward(paidLevel + 1, Save().mountData->originalMountType))
                Take({{gift.infoId, gift.quantity}});
    }

    void GoShopping() {
        LuckyWheelData& wheel = *Save().luckyWheelData;
        for (; wheel.numberOfFreeRoll > 0; --wheel.numberOfFreeRoll) {
            const auto& slots = LuckyWheelInfo::Instance().listSlot;
            const auto slot = static_cast<int>(PickByWeight(slots) - slots.data());
            const auto place = std::ranges::find(wheel.listSlotIndex, slot) - wheel.listSlotIndex.begin();
            const StackableItemData& prize = wheel.rewards.at(static_cast<size_t>(place));
            Take({{prize.infoId, prize.quantity}});
        }
        // What is free, and what makes ships and pets better as long as some diamonds stay.
        for (const DailyShopItemData& row : DailyShopInfo::Instance().GenerateListDailyItemData())
            for (size_t pack = 0; pack < row.listItems.size(); ++pack) {
                const PriceInfo& price = row.listPrices[pack];
                const bool isEnough =
                    row.listItems[pack].item->infoId == ItemID::gold && Player().gold > 60'000;
                const bool isForDiamonds = price.currency == PriceInfo::Currency::diamond;
                const bool spares =
                    !isForDiamonds || (!savesForPets && !isEnough && Player().diamond >= price.price + 100);
                if (!spares || !ConsumeCash(price)) break;  // and the later packs with it
                Take({row.listItems[pack]});
            }
        RollBanner();
    }

    // A small pack each week, and the piggy bank whenever it is full.
    void Buy(int day) {
        if (day % 7 == 0) Take({{ItemID::diamond, 420}});
        if (!Player().IsPiggyBankFull()) return;
        Take({{ItemID::diamond, static_cast<int>(Player().InPiggyBank().piggySpent)}});
        Player().OnPurchasePiggyBankSuccess();
    }

    // A banner is for what is left: rolls of it end with a pet of five stars, sooner or later.
    void RollBanner() {
        GachaData& gacha = *Save().gachaData;
        for (BannerData* banner : gacha.GetListActivatingBanner()) {
            std::vector<RewardPetCollectInfo> pool = RewardCollectInfo::Of(ItemID::petEgg2).poolRewardPet;
            for (const BannerDroneData& pet : banner->listDronesBanner) {
                std::erase_if(pool, [&pet](const auto& row) { return row.petType == pet.droneId; });
                pool.push_back({pet.droneId, pet.customWeight});
            }
            const PetGacha all(pool, {banner->rateRarity1, banner->rateRarity2, banner->rateRarity3,
                                      banner->rateRarity4, banner->rateRarity5}),
                best(pool, {0, 0, 0, 0, 1});
            while (Player().diamond >= banner->price + (savesForPets ? 0 : 300) &&
                   ConsumeCash(Diamonds(banner->price))) {
                const bool isSure = banner->currentPityPoint + 1 >= banner->maxPityPoint;
                const auto pet = (isSure ? best : all).Draw();
                banner->currentPityPoint = pet->levelEvolution == 5 ? 0 : banner->currentPityPoint + 1;
                bestPets += pet->levelEvolution == 5;
                Take({*CreateRewardPet(pet->petType, pet->levelEvolution)});
            }
        }
    }

    // ---- hunts: whoever may go, goes

    void SendHunters() {
        TreasureHuntV2Data& hunt = *Save().treasureHuntV2Data;
        hunt.RefreshData();
        const auto lands = hunt.treasureLandDatas;
        for (const auto& land : lands)
            if (land->state == TreasureLandV2State::Completed) {
                const auto& [diamonds, gold, parts] = land->locationData.rewards;
                Take({{ItemID::diamond, diamonds}, {ItemID::gold, gold}, {land->shipPartsType, parts}});
                hunt.LeaveLand(land->landId);
                ++hunts;
            }
        for (const auto& land : hunt.treasureLandDatas) {
            if (land->state != TreasureLandV2State::ReadyToHunt) continue;
            std::vector<LightweightDroneInfo> team;
            for (const HuntRequirementData& place : land->requirementData)
                for (const auto& pet : Save().petData->listPetDetail)
                    if (!hunt.IsAway(pet->id) &&
                        !std::ranges::count(team, pet->id, &LightweightDroneInfo::id) &&
                        place.IsDroneMeetRequirement(*pet)) {
                        team.emplace_back(*pet);
                        break;
                    }
            if (team.size() == land->requirementData.size()) land->StartHunt(team);
        }
    }

    // ---- growing; tells how many steps there were

    int GrowShips() {
        int steps = 0;
        for (const auto& ship : Save().mountData->listMountDetail) {
            if (ship->CheckSummon() == SummonMountResult::Status::Successfull) ship->Summon(), ++steps;
            if (!ship->hasSummoned) continue;
            if (ship->CheckEvolve().status == EvolveMountResult::Status::Successful) ship->Evolve(), ++steps;
            for (; ship->CanFeedToUpLevel(); ++steps) ship->Feed(ship->ExpLimit() - ship->exp);
        }
        return steps;
    }

    int GrowPets() {
        PetData& pets = *Save().petData;
        for (PetShard& shards : pets.petShards)
            for (; shards.shardRequired > 0 && shards.quantity >= shards.shardRequired;
                 shards.quantity -= shards.shardRequired)
                pets.AddNewPet(shards.petType, 3);
        // Two fly along; whoever isn't strong enough gives itself to them.
        Pets flying = pets.listPetDetail;
        std::ranges::sort(flying, std::greater(), &PetDetail::AtkPower);
        if (flying.size() > 2) flying.resize(2);
        int steps = 0;
        for (const auto& pet : flying) steps += Grow(pet, flying);
        return steps;
    }
    int Grow(const PetData::Pet& best, const Pets& flying) {
        PetData& pets = *Save().petData;
        int steps = 0;
        for (size_t before = 0; before != pets.listPetDetail.size();) {
            before = pets.listPetDetail.size();
            Pets equals, others;
            for (const auto& pet : pets.listPetDetail)
                if (!std::ranges::count(flying, pet) && !pet->isLocked &&
                    !Save().treasureHuntV2Data->IsAway(pet->id))
                    (pet->levelEvolution == best->levelEvolution ? equals : others).push_back(pet);
            const auto needed =
                static_cast<size_t>(std::max(PetData::PetsSacrificeNeedToEvolve(best->levelEvolution), 0));
            if (equals.size() > needed) equals.resize(needed);
            if (best->CheckEvolve(equals).status == EvolvePetResult::Status::Successful)
                pets.Evolve(best, equals), ++steps;
            else if (best->CheckLeveling(others).status == LevelingPetResult::Status::Successful)
                pets.Leveling(best, others), ++steps;
        }
        return steps;
    }
};

void SeasonWalk::LiveThroughAMonth(int luck) {
    Chance() = Random(static_cast<uint64_t>(luck));
    for (auto& eggs : Save().randomProvider->randomAndIds) eggs.random.Seed(luck);  // not by the device
    savesForPets = luck % 2 == 0;
    Clock::Set(DateTime(2026, 6, 1, 16));
    Player().seasonPassData.Reset([] {}, [] {});
    RepopulateWeeklyMissionCache();
    int idleDays = 0;
    for (int day = 0; day < days; ++day) {
        LogIn(day);
        int ships = 0, pets = 0;
        if (day % 7 == 0) BeginEvents();
        if (pays) Buy(day);
        for (int visit = 0; visit < 2; ++visit) {
            Play();
            SendHunters();
            if (visit == 0) GoShopping();
            TakeFirstSteps();
            if (visit == 1) DoMissions(day);
            ships += GrowShips();
            pets += GrowPets();
            Clock::Set(Clock::Utc() + TimeSpan::Hours(6));
        }
        idleDays = ships + pets ? 0 : idleDays + 1;
        for (const auto& [feature, opened] :
             {std::pair(Feature::ShipDungeon, &dungeonOpened), {Feature::Tower, &towerOpened}})
            if (*opened == 0 && Features::IsOpen(feature)) *opened = day + 1;
        diary += Format(
            "day {0}: map {1}, level {2}, gold {3}, diamonds {4}, ship steps {5}, pet steps {6}, pets {7}, "
            "pieces {8}, hunts {9}, best pets {10} |",
            day + 1, Save().storyModeData->currentMap, Player().level, int{Player().gold},
            int{Player().diamond}, ships, pets, static_cast<int>(Save().petData->listPetDetail.size()),
            static_cast<int>(Save().inventoryData->equipments.size()), hunts, bestPets);
        for (const auto& ship : Save().mountData->listMountDetail)
            diary += Format(" {0}*{1} ({2})", ship->hasSummoned ? ship->level : 0, ship->levelEvolution,
                            int{ship->soulStone});
        diary += "\n";
        longestWait = std::max(longestWait, idleDays);
        mostGold = std::max<int>(mostGold, Player().gold);
        mostDiamonds = std::max<int>(mostDiamonds, Player().diamond);
    }
    if (std::getenv("SEASON_DIARY")) std::cout << diary;
}

TEST_P(SeasonWalk, NeitherRunsDryNorPilesUp) {
    LiveThroughAMonth(GetParam());
    EXPECT_LE(longestWait, 3) << "days on which nothing could grow";
    EXPECT_LT(mostGold, 100'000) << "there is nothing to spend it on";
    EXPECT_LT(mostDiamonds, 1000);
    EXPECT_GE(Save().mountData->TotalShipUnlocked(), 3);
    EXPECT_LE(dungeonOpened, 7) << "missions open it in the first week, whoever does 70 % of them";
    EXPECT_LE(towerOpened, 7);
    EXPECT_GE(Player().level, GameInformation::Instance().tourTheSkyUnlockLevel)
        << "a month opens every way to play";
    for (const auto& ship : Save().mountData->listMountDetail)
        EXPECT_LT(ship->soulStone, MountData::NumSoulStonesNeedToEvolve(ship->mountType, 4))
            << "more hearts than even the last evolution takes";
    EXPECT_LE(Save().petData->listPetDetail.size(), static_cast<size_t>(Save().petData->LimitPetSlot()));
    // Nobody here sells a piece or makes another one better with it: a third would go that way.
    EXPECT_LE(Save().inventoryData->equipments.size(),
              static_cast<size_t>(Save().inventoryData->TotalEquipmentSlot()) * 3 / 2);
}
INSTANTIATE_TEST_SUITE_P(Players, SeasonWalk, testing::Range(1, 9));

// Money buys days, and nothing that others never see.
TEST_F(SeasonWalk, WhoPaysIsNeitherBehindNorFarAhead) {
    int maps[2] = {};
    for (const bool isPaying : {false, true})
        for (const int luck : {11, 13, 15, 17, 19, 21, 23, 25}) {
            DataManager::ResetToDefault();
            pays = isPaying;
            paidLevel = 1;
            chestsOpened = 0;
            LiveThroughAMonth(luck);
            maps[isPaying] += Save().storyModeData->currentMap;
        }
    EXPECT_GT(maps[true], maps[false] * 0.95);
    EXPECT_LT(maps[true], maps[false] * 1.5);
}

}  // namespace
}  // namespace game
