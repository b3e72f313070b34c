/*
 * Looks after the records of the last run, which DataManager holds in one slot for each kind of
 * result. Finding and forgetting walk the same list of slots, while the other functions fill a
 * record and open its reward chests.
 */
#include "game/run/end/RunResults.h"

#include "game/core/GameSetting.h"
#include "game/progress/DailyRewards.h"
#include "game/run/GamePlayManager.h"
#include "game/run/end/DataSubmitScore.h"
#include "game/save/DataManager.h"
#include "game/save/pets/PetDetail.h"
#include "game/team/PlayerManager.h"

namespace game {

// A new kind of record must be added here, or Last will not find it and Forget will leave it
// behind.
template <class Visit>
static void ForEachRecord(Visit&& visit) {
    DataManager& save = DataManager::Instance();
    visit(save.dataSubmitScoreEndlessMode);
    visit(save.dataSubmitScoreStoryMode);
    visit(save.dataSubmitScoreTowerOfTrials);
    visit(save.dataSubmitScoreDungeonEvent);
    visit(save.dataSubmitScoreShipDungeonV2);
}

// The order of the list decides, not time: if several slots are filled, the last one visited wins.
std::shared_ptr<DataSubmitScore> RunResults::Last() {
    std::shared_ptr<DataSubmitScore> last;
    ForEachRecord([&](const auto& record) {
        if (record) last = record;
    });
    return last;
}

void RunResults::Forget() {
    ForEachRecord([](auto& record) { record = nullptr; });
}

std::vector<WSRewardData> DataSubmitScore::OpenChest() {
    CollectionInfo& run = gamePlayCollectInfo;
    const bool isMap =
        GameSetting::Current().gamePlayMode == GamePlayMode::StoryMode;  // its gold has a video
    return DataManager::Instance().gamePlayAdditionalRewardData->Open(run.numberOfAdditionalRewardChest,
                                                                      isMap ? 0 : run.basicGold);
}

void FillResult(DataSubmitScore& result, const GamePlayManager& run, const WSPostScoreResponse& response) {
    result.response = response;
    result.gamePlayCollectInfo = run.collectionInfo;
    // The response and the collected things are already copied, so a run without a formation still
    // has a result, only without ship and pets.
    if (run.playerManager->formation.empty()) return;
    const SquadData& first = run.playerManager->formation[0];
    result.mainMountDetail = first.mountDetail;
    result.mainPetLeftDetail = first.leftPet.detail;
    result.mainPetRightDetail = first.rightPet.detail;
}

}  // namespace game
