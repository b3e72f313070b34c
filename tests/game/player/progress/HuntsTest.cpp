// Teams are sent to lands that ask for them, and bring home what these hold.

#include "game/player/progress/hunt/Hunts.h"

#include "game/catalogue/Terms.h"
#include "game/player/progress/hunt/TreasureHuntData.h"
#include "game/player/progress/hunt/TreasureHuntV2Data.h"
#include "game/player/save/pets/PetData.h"
#include "game/player/save/ships/MountData.h"
#include "tests/game/player/save/ProfileTest.h"

namespace game {
namespace {

// Hunts are started, waited for, claimed and cut short, in the newer form with a team of pets and
// in the older with a single ship. The fixture gives a player without money a team that suits the
// first land, and the tests then spoil one condition at a time. Start sends whatever team holds,
// and statuses are compared by name. Moving the clock or the end of a hunt stands in for waiting.
class HuntsTest : public ProfileTest {
  protected:
    // Bound when the fixture is built, so it belongs to the save of that moment and mustn't be
    // used after another is installed.
    PetData& pets = *Save().petData;
    std::vector<PetData::Pet> team;

    HuntsTest() {
        Player().level = 50;
        // Starting from 0, the amounts checked later are just what a hunt brought or cost.
        Player().gold = Player().diamond = 0;
        Save().treasureHuntV2Data->RefreshNewTreasureLandsIfNeeded();
        for (size_t i = 0; i < Land().requirementData.size(); ++i) {
            // An emptied requirement suits any of the pets here. One pet is added per requirement,
            // so the team has the size the land wants.
            Land().requirementData[i] = {};
            team.push_back(pets.AddNewPet(PetType::Pet_00, 5));
        }
    }
    TreasureLandV2Data& Land() { return *Save().treasureHuntV2Data->treasureLandDatas.at(0); }
    std::string Start() { return NameOf(Hunts::Start(0, team).TakeAnswer().status); }
    static void Wait(double hours) { Clock::Set(Clock::Utc() + TimeSpan::Hours(hours)); }
};

TEST_F(HuntsTest, OnlyATeamThatSuitsAndIsFreeLeaves) {
    // Start reads the member team, so the given team is swapped in for the call and swapped out
    // again. The save must be the same text afterwards.
    const auto refused = [&](std::vector<PetData::Pet> without) {
        std::swap(team, without);
        // The order matters: before is filled first, and only then does Start run.
        const std::string before = Save().GenerateDataJsonString(), status = Start();
        EXPECT_EQ(Save().GenerateDataJsonString(), before) << status;
        std::swap(team, without);
        return status;
    };
    const auto tried = team;
    EXPECT_EQ(refused({}), "WrongTeam");
    EXPECT_EQ(refused(std::vector(team.size(), team[0])), "WrongTeam") << "nobody is in two places";
    // Only the second place asks for something, so a single pet that doesn't suit is enough to
    // refuse the team.
    Land().requirementData[1] = {.isCompareEvolution = true, .evolution = 6};
    EXPECT_EQ(refused(tried), "WrongTeam");
    Land().requirementData[1] = {};
    // A locked pet and one that is equipped both count as busy. Each state is undone before the
    // next try, so that one reason stands alone.
    team[0]->isLocked = true;
    EXPECT_EQ(refused(tried), "IsBusy");
    team[0]->isLocked = false;
    pets.SetCurrentPetOnLeft(team[0].get());
    EXPECT_EQ(refused(tried), "IsBusy");
    pets.SetCurrentPetOnLeft(nullptr);
    EXPECT_EQ(Start(), "Successful");
    EXPECT_EQ(refused(tried), "Unknown") << "they are away";
    EXPECT_FALSE(Hunts::MayHunt(*team[0]));
    EXPECT_EQ(NameOf(pets.Sell(team[0]).TakeAnswer().status), "PetIsAway");
    const auto hungry = pets.AddNewPet(PetType::Pet_00, 1);
    // A pet that is away can't be fed to another either, and the answer is the one for equipped
    // pets.
    EXPECT_EQ(NameOf(hungry->CheckLeveling({team[0]}).status), "PetSacrificeIsBeingEquipped");
}

TEST_F(HuntsTest, WhatATeamFoundIsThePlayersOnce) {
    // Three kinds of reward, hence the three entries expected from the claim.
    Land().locationData.rewards = {.diamonds = 3, .gold = 500, .shipParts = 2};
    const auto claim = [] { return Hunts::Claim(0).TakeAnswer(); };
    EXPECT_EQ(NameOf(claim().status), "Unknown") << "nobody is there";
    Start();
    EXPECT_EQ(NameOf(claim().status), "StillHunting");
    // Six minutes more than the duration, so that rounding can't leave the hunt unfinished.
    Wait(Land().duration.TotalSeconds() / 3600 + 0.1);
    EXPECT_EQ(claim().rewards.size(), 3u);
    EXPECT_EQ(Player().diamond, 3);
    EXPECT_EQ(Player().gold, 500);
    EXPECT_TRUE(Hunts::MayHunt(*team[0]));
    // The first claim emptied the land, so the answer is the same as before anybody was sent.
    EXPECT_EQ(NameOf(claim().status), "Unknown");
}

TEST_F(HuntsTest, WhoCantWaitPaysForTheTimeThatIsLeft) {
    // No diamonds among the rewards, so the player's diamonds change only by the price.
    Land().locationData.rewards = {.gold = 500};
    Land().duration = TimeSpan::Hours(8);
    Start();
    // Asked after the start, since the price is for the time that is left.
    const int price = Land().GetRefreshCost();
    ASSERT_GT(price, 0);
    Player().diamond = price - 1;
    EXPECT_EQ(NameOf(Hunts::FinishNow(0).TakeAnswer().status), "NotEnoughDiamond");
    EXPECT_EQ(Player().gold, 0);
    // One more than the price: the 1 left over shows that exactly the price was taken, and the
    // gold comes with the same call.
    Player().diamond = price + 1;
    EXPECT_EQ(Hunts::FinishNow(0).TakeAnswer().price, price);
    EXPECT_EQ(Player().diamond, 1);
    EXPECT_EQ(Player().gold, 500);
}

// ---- the older ones

TEST_F(HuntsTest, AShipHuntsAlone) {
    TreasureHuntData& hunt = *Save().treasureHuntData;
    hunt.RefreshData();
    // Copies, because a finished hunt gives its land a new id and the old one is still needed to
    // ask for it.
    const std::string id = hunt.treasureLandDatas.at(0).id, locked = hunt.treasureLandDatas.at(1).id;
    const auto start = [](const std::string& land, MountType ship) {
        return NameOf(ShipHunts::Start(land, ship).TakeAnswer().status);
    };
    EXPECT_EQ(start(locked, MountType::Tamblet_00), "Unknown");
    EXPECT_EQ(start(id, MountType::Tamblet_01), "WrongTeam") << "nobody has it";
    EXPECT_EQ(start(id, MountType::Tamblet_00), "Successful");
    EXPECT_GE(hunt.treasureLandDatas[0].miningPower, 100);
    EXPECT_EQ(NameOf(ShipHunts::Claim(id).TakeAnswer().status), "StillHunting");

    // A little over ten minutes are left, and the player has no diamonds, so any price above 0 is
    // too much.
    hunt.treasureLandDatas[0].endTime = DateTimeHelper::GetTimeNow() + TimeSpan::Seconds(601);
    EXPECT_EQ(NameOf(ShipHunts::FinishNow(id).TakeAnswer().status), "NotEnoughDiamond");
    // Long past its end. The time left is negative, but the price has to stop at 0 instead of
    // giving diamonds back.
    hunt.treasureLandDatas[0].endTime = DateTimeHelper::GetTimeNow() - TimeSpan::Seconds(5000);
    EXPECT_EQ(ShipHunts::FinishNow(id).TakeAnswer().price, 0) << "nobody is paid for being late";
    EXPECT_NE(hunt.treasureLandDatas[0].id, id);
    EXPECT_EQ(NameOf(ShipHunts::Claim(id).TakeAnswer().status), "Unknown");

    // Plenty of both, and the sum is compared, so the test holds whether gold or diamonds are
    // asked for.
    Player().gold = Player().diamond = 1'000'000;
    EXPECT_EQ(NameOf(ShipHunts::Unlock(locked).TakeAnswer().status), "Successful");
    EXPECT_LT(Player().gold + Player().diamond, 2'000'000);
    EXPECT_EQ(NameOf(ShipHunts::Unlock(locked).TakeAnswer().status), "Unknown") << "it is open";

    EXPECT_EQ(start(locked, MountType::Tamblet_00), "Successful");
    // A price handed in is the one that is taken, whatever time is left by then.
    EXPECT_EQ(ShipHunts::FinishNow(locked, 7).TakeAnswer().price, 7) << "as the player was told";
}

}  // namespace
}  // namespace game
