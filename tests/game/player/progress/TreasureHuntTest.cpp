/*
 * Puts both treasure hunts of a save to the test: the V2 lands, whose slots open with the player's
 * level, and the older lands that renew themselves by periods of hours. A typical test raises the
 * level or starts a hunt, moves the clock with Wait, calls a refreshing or validating method and
 * compares the lands with what they were. That order matters, since the clock alone changes no
 * land: states and refresh times are read after such a call. The last test loads a second save
 * beside the one that is played, to see what a hunt from before the V2 data pays.
 */
#include "game/catalogue/GameInformation.h"
#include "game/catalogue/Terms.h"
#include "game/catalogue/pets/IPetInfo.h"
#include "game/core/Chance.h"
#include "game/player/progress/hunt/TreasureHuntData.h"
#include "game/player/progress/hunt/TreasureHuntInfo.h"
#include "game/player/progress/hunt/TreasureHuntV2Data.h"
#include "game/player/progress/hunt/TreasureHuntV2Rules.h"
#include "game/player/save/inventory/InventoryData.h"
#include "game/player/save/pets/PetData.h"
#include "game/player/save/ships/MountData.h"
#include "tests/game/player/save/ProfileTest.h"

namespace game {
namespace {

using State = TreasureLandV2State;
using Land = TreasureHuntV2Data::Land;

class TreasureHuntTest : public ProfileTest {
  protected:
    TreasureHuntV2Data& Hunt() { return *Save().treasureHuntV2Data; }
    // Gives the experience of one level at a time and reads the level again after each gift. A
    // level that is already reached gives nothing, so the calls in a test have to go upwards.
    void ReachLevel(int level) {
        while (Player().level < level) Player().AddExp(Levels().GetExpForLevel(Player().level));
    }
    // Writes each land as its number and the first letter of its state, in the order of the list:
    // two lands ready to hunt read "0R 1R ". One comparison so checks how many there are, their
    // numbers, their order and their states.
    std::string Lands() {
        std::string lands;
        for (const Land& land : Hunt().treasureLandDatas)
            lands += std::to_string(land->landId) + NameOf(land->state)[0] + " ";
        return lands;
    }
    // A negative span turns the clock back, which is how a test plays a clock that was wrong.
    void Wait(TimeSpan time) { Clock::Set(Clock::Utc() + time); }
};

TEST_F(TreasureHuntTest, OpensWithTheLevelsOfThePlayer) {
    const int unlock = GameInformation::Instance().treasureHuntUnlockLevel;
    // One level short, even an explicit refresh must bring nothing. At the unlock level the land
    // is there without another refresh, so gaining the level opens the slot by itself.
    ReachLevel(unlock - 1);
    Hunt().CheckAndRefreshTreasureHuntIfNeeded();
    EXPECT_EQ(Lands(), "");
    ReachLevel(unlock);
    EXPECT_EQ(Lands(), "0R ");
    EXPECT_EQ(Hunt().nextHuntingSlotUnlockLevel, 11);

    // Empties the list while number 0 has been used. The land that level 11 brings must then be
    // number 1, though 0 is free again.
    Hunt().treasureLandDatas[0]->StartHunt({});
    Hunt().RemoveLand(0);
    ReachLevel(11);
    EXPECT_EQ(Lands(), "1R ") << "a new slot never takes the number of one that is there, or was";
    ReachLevel(13);
    EXPECT_EQ(Lands(), "1R 2R ");
    ReachLevel(35);
    // With all six slots open there is no next level to name, and -1 says so.
    EXPECT_EQ(Hunt().nextHuntingSlotUnlockLevel, -1);
    EXPECT_EQ(Hunt().numberOfUnlockedSlots, 6);
}

TEST_F(TreasureHuntTest, MidnightBringsNewLandsButNobodyHome) {
    ReachLevel(12);
    ASSERT_EQ(Lands(), "0R 1R 2R ");
    const auto pet = Save().petData->AddNewPet(PetType::Pet_00, 3);
    // Both are held across the refreshes below, so that comparing them with FindLand tells a land
    // that was kept from a new one under the same number.
    const Land away = Hunt().FindLand(1), untouched = Hunt().FindLand(0);
    // Twenty hours make the hunt last over midnight and end before the following one.
    away->duration = TimeSpan::Hours(20);
    EXPECT_TRUE(away->StartHunt({*pet}));
    EXPECT_TRUE(Hunt().IsAway(pet->id));
    {
        const LogCapture log;
        EXPECT_FALSE(away->StartHunt({})) << "somebody is there";
    }
    const DateTime home = away->timeEnd;

    Hunt().CheckAndRefreshTreasureHuntIfNeeded();
    EXPECT_EQ(Hunt().FindLand(0), untouched) << "it is still the same day";
    Wait(TimeSpan::Hours(12) + TimeSpan::Seconds(1));
    Hunt().CheckAndRefreshTreasureHuntIfNeeded();
    EXPECT_NE(Hunt().FindLand(0), untouched);
    EXPECT_EQ(Hunt().FindLand(1), away);
    EXPECT_EQ(away->timeEnd, home);

    // Together with the first wait this makes 20 hours and 1 second, one second more than the hunt
    // takes, so the refresh finds it completed and the pet at home.
    Wait(TimeSpan::Hours(8));
    Hunt().RefreshData();
    EXPECT_EQ(away->state, State::Completed);
    EXPECT_FALSE(Hunt().IsAway(pet->id));
    // A land that is out at midnight keeps its place, and its successor comes when it is left.
    // That successor belongs to the new day already, so leaving it too empties the slot.
    Hunt().LeaveLand(1);
    ASSERT_TRUE(Hunt().FindLand(1)) << "midnight owed it a new land";
    EXPECT_EQ(Hunt().FindLand(1)->state, State::ReadyToHunt);
    Hunt().LeaveLand(1);
    EXPECT_FALSE(Hunt().FindLand(1)) << "the next one comes at midnight";
    // The empty slot is filled under its old number: the list is 0, 1, 2 again, not 0, 2, 3.
    Wait(TimeSpan::Days(1));
    Hunt().CheckAndRefreshTreasureHuntIfNeeded();
    EXPECT_EQ(Lands(), "0R 1R 2R ");
}

TEST_F(TreasureHuntTest, AClockThatWasAheadDelaysNoMidnight) {
    ReachLevel(14);
    // The refresh below happens 400 days ahead. Once the clock is back, validating the loaded save
    // must restore exactly this time, or the player would wait more than a year for new lands.
    const DateTime midnight = Hunt().refreshTime;
    Wait(TimeSpan::Days(400));
    Hunt().CheckAndRefreshTreasureHuntIfNeeded();
    Wait(TimeSpan::Days(-400));
    Save().ValidateDataAfterLoading();
    EXPECT_EQ(Hunt().refreshTime, midnight);
}

TEST_F(TreasureHuntTest, EachDifficultyAsksForItsTeam) {
    // A row for each difficulty, found by the number of the enum, so the rows must keep its order.
    // {5, 3, 4, 4} means five places that ask for three to four stars, four of them also for an
    // element.
    struct Team {
        int places, leastStars, mostStars, ofElement;
    };
    constexpr Team teams[] = {{2, 2, 2, 0}, {3, 0, 0, 3}, {3, 2, 2, 3}, {4, 2, 3, 4},
                              {5, 3, 4, 4}, {7, 3, 4, 5}, {8, 4, 5, 5}};
    for (const TreasureHuntV2LocationData& location : TreasureHuntV2Rules::Instance().listLocations)
        for (int i = 0; i < 10; ++i) {
            // A fresh land each time: the team has to come out right in ten of ten tries for each
            // location.
            TreasureLandV2Data land;
            ASSERT_TRUE(land.Initialize(location));
            const Team& team = teams[static_cast<size_t>(location.difficulty)];
            const auto& places = land.requirementData;
            ASSERT_EQ(std::ssize(places), team.places) << NameOf(location.difficulty);
            EXPECT_EQ(std::ssize(places), location.numberOfDrones) << "the page shows so many places";
            EXPECT_EQ(std::ranges::count_if(places, &HuntRequirementData::isCompareElement), team.ofElement);
            // Needs at least one place, since minmax of an empty range is undefined. The assertion
            // on the number of places ends the test before that could happen.
            const auto [least, most] = std::ranges::minmax(places, {}, &HuntRequirementData::evolution);
            EXPECT_EQ(least.evolution, team.leastStars);
            EXPECT_EQ(most.evolution, team.mostStars);
            EXPECT_EQ(MountTypeFromItemId(land.shipPartsType) == MountType::None, false);
        }
    const HuntRequirementData place{
        .isCompareEvolution = true, .evolution = 3, .isCompareElement = true, .element = Element::fire};
    const auto takes = [&place](int stars, Element element) {
        LightweightDroneInfo pet;
        pet.evolution = stars;
        pet.element = element;
        return place.IsDroneMeetRequirement(pet);
    };
    // Stars are a minimum, so five will do where three are asked for, while the element must be
    // the same. Both conditions have to hold: three stars of water fail as surely as two of fire.
    EXPECT_TRUE(takes(3, Element::fire) && takes(5, Element::fire));
    EXPECT_FALSE(takes(2, Element::fire) || takes(3, Element::water));
    // With neither comparison switched on, a place takes any drone, even one without values.
    EXPECT_TRUE(HuntRequirementData().IsDroneMeetRequirement({}));
}

TEST_F(TreasureHuntTest, TheLastHourIsFree) {
    TreasureLandV2Data land;
    // Holds the land by reference, so the end it sets stays there after the call. The last check
    // depends on that.
    const auto cost = [&land](double minutes) {
        land.timeEnd = DateTimeHelper::GetTimeNow() + TimeSpan::Minutes(minutes);
        return land.GetRefreshCost();
    };
    // The price doesn't begin at 1: a minute beyond the free hour costs 11 at once.
    EXPECT_EQ(cost(61), 11);
    EXPECT_EQ(cost(60), 0);
    EXPECT_EQ(cost(-600), 0) << "nobody is paid for being late";
    land.duration = TimeSpan::Hours(4);
    // Called for the end it sets, not for the price. Ten hours to go can't be true of a hunt of
    // four, so the fix brings the end back to four hours from now.
    cost(600);
    land.CheckAndFixDateTimeBug();
    EXPECT_EQ(land.timeEnd, DateTimeHelper::GetTimeNow() + land.duration);
}

// ---- as it was before

TEST_F(TreasureHuntTest, OldLandsKeepTheirRhythm) {
    TreasureHuntData& hunt = *Save().treasureHuntData;
    const TreasureHuntInfo& info = TreasureHuntInfo::Instance();
    ASSERT_EQ(std::ssize(hunt.treasureLandDatas), info.maxNumberOfLand);
    EXPECT_EQ(hunt.treasureLandDatas[0].id, "1");
    EXPECT_TRUE(hunt.treasureLandDatas[0].isUnlocked);
    EXPECT_FALSE(hunt.treasureLandDatas[1].isUnlocked);

    EXPECT_TRUE(hunt.treasureLandDatas[0].StartHunting(MountType::Tamblet_00, 1000, 3600));
    EXPECT_TRUE(hunt.IsTambletHunting(MountType::Tamblet_00));
    Wait(TimeSpan::Hours(28));  // three and a half periods of eight hours
    hunt.RefreshData();
    // Periods keep their grid however late the refresh comes: the fourth ends at 32 hours, 4 after
    // the 28 that have passed. Counting anew from now would give 8.
    EXPECT_EQ(hunt.refreshTime, DateTimeHelper::GetTimeNow() + TimeSpan::Hours(4));
    EXPECT_EQ(hunt.treasureLandDatas[0].id, "1");
    // Several missed periods renew the lands just once. The first land is hunting and keeps its
    // number, so the second gets the first number after those the hunt began with, and stays
    // locked.
    EXPECT_EQ(hunt.treasureLandDatas[1].id, std::to_string(info.maxNumberOfLand + 1));
    EXPECT_FALSE(hunt.treasureLandDatas[1].isUnlocked);
    hunt.RefreshTreasureLand();
    EXPECT_EQ(hunt.treasureLandDatas[0].status, TreasureLandData::Status::FinishHunting);
    // What a land holds is left to chance, so the limits are checked over many draws. Items other
    // than gold and diamonds pass unchecked.
    for (int i = 0; i < 50; ++i)
        for (const WSRewardData& found : hunt.treasureLandDatas[0].DrawTreasures()) {
            const int amount = found.item->quantity;
            if (found.item->infoId == ItemID::gold) EXPECT_TRUE(amount >= 200 && amount <= 500);
            if (found.item->infoId == ItemID::diamond) EXPECT_LE(amount, 2);
        }
    EXPECT_EQ(TreasureHuntData::ElementBonus(Element::fire, Element::wood), 0.3f);
    EXPECT_EQ(TreasureHuntData::ElementBonus(Element::wood, Element::fire), -0.3f);
}

TEST_F(TreasureHuntTest, WhatAShipWearsBringsItHomeSooner) {
    TreasureHuntData& hunt = *Save().treasureHuntData;
    const auto jewel = std::make_shared<EquipmentItemData>();
    jewel->infoId = ItemID::Equipment_Jewelry_00;
    jewel->primaryStat = {EquipmentItemStatId::DecreaseMiningTimeByMinune, 5};
    jewel->substats = {{EquipmentItemStatId::DecreaseMiningTimeByPercent, 10}};
    Save().inventoryData->AddEquipment(jewel);
    Save().mountData->GetMountDetail(MountType::Tamblet_00)->EquipEquipment(*jewel);
    const int whole = hunt.treasureLandDatas[0].Info()->time;
    EXPECT_EQ(hunt.GetTimeTimeMining("1", MountType::Tamblet_01), whole);
    // The percentage is taken from the whole time, and the five minutes, 300 seconds, come off
    // after it. A whole of 3600 would become 3600 - 360 - 300 = 2940; the other way round it would
    // be 2970.
    EXPECT_EQ(hunt.GetTimeTimeMining("1", MountType::Tamblet_00), whole - whole / 10 - 300);
    // A land that isn't found counts as a full day, and what the ship wears takes nothing off it.
    EXPECT_EQ(hunt.GetTimeTimeMining("nowhere", MountType::Tamblet_00), 86'400);
    // The ship wears this same piece, so the change counts without equipping it again. The minutes
    // now exceed the whole time by far, and the result stops at 0 instead of going below.
    jewel->primaryStat.value = 100'000;
    EXPECT_EQ(hunt.GetTimeTimeMining("1", MountType::Tamblet_00), 0);
}

TEST_F(TreasureHuntTest, ShipsThatWereStillOutArePaidOnce) {
    auto old = DataManager::Load(Save().GenerateDataJsonString());
    // Without V2 data the copy looks like a save from before it, with one ship still out. The hunt
    // is started on the copy, so the player's own save has none to be paid for.
    old->treasureHuntV2Data = {};
    old->treasureHuntData->treasureLandDatas[0].StartHunting(MountType::Tamblet_00, 1000, 3600);
    const int before = old->playerData->gold, mine = Player().gold;
    old->ValidateDataAfterLoading();
    const int after = old->playerData->gold;
    EXPECT_GE(after, before + 200);
    EXPECT_EQ(Player().gold, mine) << "the save that is played is another one";
    // Validation belongs to loading and so happens again and again. The second time there must be
    // no hunt left to pay for.
    old->ValidateDataAfterLoading();
    EXPECT_EQ(old->playerData->gold, after);
}

}  // namespace
}  // namespace game
