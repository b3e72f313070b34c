// A month of somebody who looks in every morning: there are treasures and full jars, and the teams leave
// again. The game is closed in between, killed while it pays, open at midnight, and the
// clock runs ahead now and then: each treasure is the player's once, and there are always new lands.

#include "engine/files/Background.h"
#include "game/core/DateTimeHelper.h"
#include "game/player/progress/hunt/Hunts.h"
#include "game/player/progress/hunt/TreasureHuntV2Data.h"
#include "game/player/progress/patrol/ShipPatrol.h"
#include "game/player/progress/patrol/ShipPatrolStorage.h"
#include "game/player/save/pets/PetData.h"
#include "game/shell/panels/TabbarPanelController.h"
#include "tests/game/ui/menu/MenuTest.h"

namespace game {
namespace {

namespace fs = std::filesystem;
using State = TreasureLandV2State;

class MonthAtTheQuay : public MenuTest {
  protected:
    const fs::path folder = testing::TempDir() + "menu", kept = testing::TempDir() + "kept";
    int gold = 0, diamonds = 0;  // that the player should have

    static TreasureHuntV2Data& Hunt() { return *Save().treasureHuntV2Data; }
    static int InJar() { return ShipPatrol::Data().GetItemWithId(ItemID::gold)->CurrentQuantity(); }

    void Start() {
        world.emplace();
        DateTimeHelper::Instance().send = [](const HttpRequest&) { return HttpReply(); };  // it is offline
        ApplicationManager::Instance();
        Pass(0.1);
    }
    void Visit() {
        Start();
        Open(0.5);
        Menu().tabBar->SelectPage(*Menu().Page("TreasureHunt"));
        Pass(0.2);
    }
    void Leave() {
        DataManager::SaveNow();
        StorageHelper::SaveData();
        world.reset();
    }
    void KeepDisk() {
        Background::Current().Finish();
        fs::remove_all(kept);
        fs::copy(folder, kept, fs::copy_options::recursive);
    }
    // Whatever was not on the disk by then never was.
    void BeKilledWithKeptDisk() {
        world.reset();
        fs::remove_all(folder);
        fs::copy(kept, folder, fs::copy_options::recursive);
        Start();
    }

    void SendTeams() {
        for (const auto& land : Hunt().treasureLandDatas) {
            std::vector<PetData::Pet> team;
            for (auto& wish : land->requirementData) wish = {};
            for (const auto& pet : Save().petData->listPetDetail)
                if (team.size() < land->requirementData.size() && Hunts::MayHunt(*pet)) team.push_back(pet);
            ASSERT_EQ(Hunts::Start(land->landId, team).TakeAnswer().status, HuntResult::Status::Successful);
            gold += land->locationData.rewards.gold;
            diamonds += land->locationData.rewards.diamonds;
        }
    }
    void TakeAll() {
        for (int landId = 0; landId < 3; ++landId) Hunts::Claim(landId).TakeAnswer();
        ShipPatrol::Collect();
    }
    void ExpectAllOnce(const std::string& when) {
        EXPECT_EQ(Player().gold, gold) << when;
        EXPECT_EQ(Player().diamond, diamonds) << when;
        EXPECT_TRUE(Hunt().participatedDronesList.empty()) << when;
        EXPECT_EQ(
            std::ranges::count(Hunt().treasureLandDatas, State::ReadyToHunt, &TreasureLandV2Data::state), 3)
            << when;
    }
};

TEST_F(MonthAtTheQuay, BringsEverythingOnce) {
    const DateTime midnight = DateTime(2026, 6, 16) + (Clock::Utc() - DateTimeHelper::GetTimeNow());
    Clock::Set(midnight - TimeSpan::Hours(2));
    Player().level = 12;
    Hunt().RefreshNewTreasureLandsIfNeeded();
    ShipPatrol::Update();
    for (int i = 0; i < 12; ++i) Save().petData->AddNewPet(PetType::Pet_00, 3);
    gold = Player().gold, diamonds = Player().diamond;
    SendTeams();
    Leave();
    for (int day = 0; day < 30 && !HasFailure(); ++day) {
        const std::string today = "day " + std::to_string(day);
        const DateTime morning = midnight + TimeSpan::Days(day) + TimeSpan::Hours(8);
        Clock::Set(morning);
        Visit();
        EXPECT_EQ(InJar(), day == 0 ? 200 : 240) << today;
        gold += InJar();
        const bool isKilledBefore = day % 6 == 0, isKilledAfter = day % 6 == 3;
        if (isKilledBefore) KeepDisk();  // nothing of what follows will be saved
        TakeAll();
        ExpectAllOnce(today);
        if (isKilledAfter) {
            Pass(1.1);
            KeepDisk();
        }
        if (isKilledBefore || isKilledAfter) {
            BeKilledWithKeptDisk();
            TakeAll();
            ExpectAllOnce(today + ", after it was killed");
        }
        SendTeams();
        if (day % 6 == 1) {  // the page stays open until the next day
            const int refreshes = Hunt().numberOfRefreshes;
            Clock::Pass(17 * 3600);
            Pass(11);
            EXPECT_EQ(Hunt().numberOfRefreshes, refreshes + 1) << today;
        }
        Leave();

        if (day % 6 == 2) {  // somebody tries what next month brings
            Clock::Set(morning + TimeSpan::Days(45));
            Visit();
            Leave();
            Clock::Set(morning + TimeSpan::Hours(1));
            Visit();
            EXPECT_EQ(InJar(), 240) << today << ": full, and not fuller";
            Leave();
        }
    }
}

}  // namespace
}  // namespace game
