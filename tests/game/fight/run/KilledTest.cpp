// The game is killed while a run ends: on its last pictures, on its result, on the panel of a new level.
// Whoever starts it again has everything that the run brought, or nothing of it, and nothing twice.

#include <algorithm>
#include <fstream>
#include <map>
#include <sstream>

#include "engine/base/Format.h"
#include "game/app/ApplicationManager.h"
#include "game/catalogue/progress/AchievementInfomation.h"
#include "game/catalogue/progress/LevelUpInfo.h"
#include "game/fight/run/end/RunResults.h"
#include "game/player/net/WebserviceHelper.h"
#include "game/player/progress/DailyRewards.h"
#include "game/player/progress/MailBoxData.h"
#include "game/player/progress/StoryModeData.h"
#include "game/player/progress/dungeon/ShipDungeonV2Storage.h"
#include "game/player/progress/events/DungeonEventData.h"
#include "game/player/progress/missions/AchievementData.h"
#include "game/player/progress/runs/PostedRun.h"
#include "game/player/save/DataManager.h"
#include "game/player/save/GameStart.h"
#include "game/player/save/PlayerData.h"
#include "game/player/save/inventory/InventoryData.h"
#include "game/player/save/pets/PetData.h"
#include "game/player/save/ships/MountData.h"
#include "game/shell/PressBackKeyController.h"
#include "game/shell/popups/PopupManager.h"
#include "tests/game/fight/run/PlayedRun.h"

namespace game {
namespace {

using Disk = std::map<std::string, std::string>;  // what is in each file

// The paths are kept relative to the data folder, so that AfterARestartWith can write the same
// files back after it has emptied the folder.
Disk ReadDisk() {
    Disk disk;
    for (const auto& file : std::filesystem::recursive_directory_iterator(DataFolder::Path())) {
        if (!file.is_regular_file()) continue;
        std::ostringstream bytes;
        bytes << std::ifstream(file.path(), std::ios::binary).rdbuf();
        disk[std::filesystem::relative(file.path(), DataFolder::Path()).string()] = bytes.str();
    }
    return disk;
}

class KilledWhileItEnds : public PlayedRun, public testing::WithParamInterface<GamePlayMode> {
  protected:
    static DataManager& Save() { return DataManager::Instance(); }

    // The greatest value among the achievements of this type, or 0 if there is none. Entries
    // without an info are passed over.
    static int BossesIn(AchievementData& achievements) {
        int most = 0;
        for (const WSAchievementDetail& one : achievements.achievements)
            if (const auto* info = one.GetAchievementInfo();
                info && info->type == AchievementValueType::KillBossIn1Game)
                most = std::max(most, one.currentValue);
        return most;
    }

    // All that a run may bring.
    static std::string Belongings() {
        // All goes into one text, so that a single comparison covers everything and a failed one
        // shows what differs.
        DataManager& save = Save();
        const PlayerData& player = *save.playerData;
        const int gold = player.gold, diamonds = player.diamond, exp = player.exp;
        int hearts = 0, learnt = 0;
        for (const auto& ship : save.mountData->listMountDetail) hearts += ship->soulStone;
        // A pet of level 3 with 250 points counts 300'250, so a new level shows even if its points
        // start again from zero.
        for (const auto& pet : save.petData->listPetDetail) learnt += pet->level * 100'000 + pet->exp;
        const auto& tower = save.dungeonTowerOfTrialsData;
        ShipDungeonV2Data& dungeons = ShipDungeonV2Storage::Current().data;
        return Format("gold {0}, diamonds {1}, hearts {2}, ", gold, diamonds, hearts) +
               Format("level {0} and {1}, pets {2}, ", player.level, exp, learnt) +
               Format("map {0} with {1} stars, ", save.storyModeData->currentMap,
                      save.storyModeData->GetTotalStars()) +
               Format("floor {0}, eggs {1}, letters {2}, ", tower ? tower->currentMap : 0,
                      save.inventoryData->eggStoreData.NumberOfEggs(), save.mailBoxData->listMails.size()) +
               Format("flights in dungeons {0}, gift box {1}, bosses {2}", dungeons.TodayAttempt(),
                      save.endlessModeRewardData->currentPoint, BossesIn(*save.achievementData));
    }

    // The player leaves whatever opens, until home is there.
    void GoHome() {
        auto& back = PressBackKeyController::Instance();
        // Home has to be seen three times in a row, 0.7 seconds apart, because something may still
        // open after the first look. Anything else on the screen sets the count back to zero.
        for (int quiet = 0; quiet < 3;) {
            Pass(0.7);
            const bool isHome = Scenes::Current().Name() == SceneName::mainMenu && back.IsOnHomeScreen() &&
                                !RunResults::Last() && PopupManager::Instance().PopupsActive().empty();
            quiet = isHome ? quiet + 1 : 0;
            if (!isHome) back.Press();
        }
    }
    std::string AfterARestartWith(const Disk& disk) {
        // The old world goes first, so that whatever it may write on its way out is removed with
        // the folder. The new one is made when the files are back, and so starts from them.
        world.reset();
        std::filesystem::remove_all(DataFolder::Path());
        for (const auto& [name, bytes] : disk) DataFolder::Write(name, bytes);
        world.emplace();
        ApplicationManager::Instance();
        PassUntil(GameStart::IsDone, 5);
        Scenes::Current().Load(SceneName::mainMenu);
        GoHome();
        return Belongings();
    }

    void Prepare() {
        RunPlan& plan = Played().plan;
        plan.mode = GameSetting::Current().gamePlayMode = GetParam();
        plan.map = 0;
        // The score set below, 5'000, lies above all three marks.
        plan.starChallenge = {100, 200, 300};
        const auto pet = Save().petData->AddNewPet(PetType::Pet_00);
        Save().petData->SetCurrentPetOnLeft(pet.get());
        const auto tower = std::make_shared<TowerOfTrials>();
        tower->listMapId = {0, 3};
        tower->currentRewards = {{ItemID::gold, 50}};
        Save().dungeonTowerOfTrialsData = tower;
        ShipDungeonV2Storage::Current().data.CheckForRefreshDungeonOnNewDay();
        // This storage is saved by itself, apart from what DataManager::SaveNow is asked for.
        ShipDungeonV2Storage::Current().Save();
        Played().collectionInfo.SetScore(5'000);
        Played().collectionInfo.SetGold(70);
        Played().itemGoldContainer.colliderNeedToCheck.clear();  // what the ship takes along comes later
        Played().collectionInfo.numberOfEgg = 1;
        Played().collectionInfo.numMonstersKilled = 30;
        Played().collectionInfo.numBossesKilled = 1;
        // Every map brings a new level, too.
        WebserviceHelper::Current().postScore = [](const PostedRun& run) -> WSReply<WSPostScoreResponse> {
            WSPostScoreResponse answer = AnswerOnDevice(run);
            // The experience is just what the present level asks for, so the answer lifts the
            // player by a level. An endless run is left as the device answers it.
            const int level = Save().playerData->level;
            if (run.mode != GamePlayMode::Endless)
                answer.rewards.emplace_back(ItemID::exp, LevelUpInfo::Instance().GetExpForLevel(level));
            return answer;
        };
    }
};

// Its parameter is never asked for.
class KilledOnTheWay : public KilledWhileItEnds {};

TEST_P(KilledOnTheWay, AnEndlessRunIsPaidOnce) {
    ASSERT_TRUE(PassUntil([this] { return Plays(); }, 15));
    world->Get<Input>().Follow(nullptr);
    const int gold = Save().playerData->gold;
    // Gold still lying about could be picked up and would spoil the exact sum of 70.
    Played().itemGoldContainer.colliderNeedToCheck.clear();
    Played().collectionInfo.SetScore(5'000);
    Played().collectionInfo.SetGold(70);
    // Nobody calls SaveNow here: what ReadDisk finds next has to be written because the game lost
    // its focus.
    world->TellFocus(false);
    const Disk left = ReadDisk();
    AfterARestartWith(left);
    EXPECT_EQ(Save().playerData->gold, gold + 70);
    EXPECT_EQ(Save().bestScoreInWeek2, 5'000);
    // The second start takes the files that the first one left, so a run that is still noted there
    // as unpaid would be paid again.
    AfterARestartWith(ReadDisk());
    EXPECT_EQ(Save().playerData->gold, gold + 70);
}

INSTANTIATE_TEST_SUITE_P(Runs, KilledOnTheWay, testing::Values(GamePlayMode::Endless));

TEST_P(KilledWhileItEnds, HasBroughtAllOrNothing) {
    ASSERT_TRUE(PassUntil([this] { return Plays(); }, 15));
    world->Get<Input>().Follow(nullptr);
    Prepare();
    ASSERT_TRUE(DataManager::SaveNow());
    std::vector<Disk> moments{ReadDisk()};
    // Zero means that the end hasn't been seen yet. That can't be mistaken for an index, since the
    // first moment is taken before the run ends.
    size_t whenHit = 0;
    std::string had = Belongings();
    const auto look = [&] {  // as if the game were put aside whenever something has changed
        const bool isHit = GamePlayManager::Current() && Played().IsEnding();
        // The text in had lacks this ending at first, so the first look takes a moment in any
        // case.
        std::string has = Belongings() + Format(", {0} to come", Save().tmpLevelUpRewards.size());
        // Without a change there is nothing new to keep, except when the end is first seen: that
        // moment is taken even if the player owns the same as before.
        if (has == had && (whenHit || !isHit)) return;
        had = std::move(has);
        // Set before the push below, so it is the index of the moment that is about to be taken.
        if (isHit && !whenHit) whenHit = moments.size();
        DataManager::SaveNow();
        moments.push_back(ReadDisk());
    };
    Played().SetUpEndGame(true);
    auto& back = PressBackKeyController::Instance();
    // It stops after 90 frames in a row at home, or after 2'400 frames in all. Back is pressed on
    // every 45th frame only, which leaves what opens some frames to be looked at.
    for (int frame = 0, home = 0; frame < 60 * 40 && home < 90; ++frame) {
        world->Frame(false);
        look();
        const bool isMenu = Scenes::Current().Name() == SceneName::mainMenu;
        if (isMenu && frame % 45 == 0) back.Press();
        home = isMenu && back.IsOnHomeScreen() && !RunResults::Last() ? home + 1 : 0;
    }
    ASSERT_GT(whenHit, 0u);

    // Both measures come from a restart as well, so whatever a restart itself may bring is in both
    // and doesn't count as a difference.
    const std::string nothing = AfterARestartWith(moments.front()), all = AfterARestartWith(moments.back());
    EXPECT_NE(all, nothing);
    bool hasBrought = false;
    for (size_t i = 0; i < moments.size(); ++i) {
        const std::string kept = AfterARestartWith(moments[i]);
        // Once a moment has brought everything, all later ones must, too. The order nothing, all,
        // nothing fails at the third; a part of the winnings fails anywhere, as it equals neither
        // text.
        hasBrought |= kept == all;
        EXPECT_EQ(kept, hasBrought ? all : nothing) << "moment " << i << " of " << moments.size();
        if (i >= whenHit) EXPECT_TRUE(hasBrought) << "that was after the last hit";
    }
}

INSTANTIATE_TEST_SUITE_P(Modes, KilledWhileItEnds,
                         testing::Values(GamePlayMode::Endless, GamePlayMode::StoryMode,
                                         GamePlayMode::TowerOfTrials, GamePlayMode::ShipDungeon,
                                         GamePlayMode::TourDeSky));

}  // namespace
}  // namespace game
