#include "game/run/end/RunResults.h"

#include "game/catalogue/modes/GamePlayModeInfo.h"
#include "game/run/GamePlayManager.h"
#include "game/run/end/DataSubmitScore.h"
#include "game/save/DataManager.h"
#include "game/save/PetDetail.h"
#include "game/team/PlayerManager.h"

namespace game {

template <class Visit>
static void ForEachRecord(Visit&& visit) {
    DataManager& save = DataManager::Instance();
    visit(save.dataSubmitScoreEndlessMode);
    visit(save.dataSubmitScoreStoryMode);
    visit(save.dataSubmitScoreTowerOfTrials);
    visit(save.dataSubmitScoreDungeonEvent);
    visit(save.dataSubmitScoreShipDungeonV2);
}

void RunResults::Keep(const GamePlayManager& run, const WSPostScoreResponse& response) {
    DataManager& save = DataManager::Instance();
    const auto keep = [&](auto& record) -> auto& {
        record = std::make_shared<std::decay_t<decltype(*record)>>();
        record->response = response;
        record->gamePlayCollectInfo = run.collectionInfo;
        if (run.playerManager->formation.empty()) return *record;
        const SquadData& first = run.playerManager->formation[0];
        record->mainMountDetail = first.mountDetail;
        record->mainPetLeftDetail = first.leftPet.detail;
        record->mainPetRightDetail = first.rightPet.detail;
        return *record;
    };
    const auto keepMap = [&](std::shared_ptr<DataSubmitScoreStoryMode>& record) {
        keep(record).isWin = run.hasWon;
        record->canShowPet = run.Rules().canSummonMyPets;
    };
    switch (run.plan.mode) {
        case GamePlayMode::Endless:
        case GamePlayMode::Tutorial:
            keep(save.dataSubmitScoreEndlessMode).endlessModeRewardData = response.rewardData;
            break;
        case GamePlayMode::StoryMode:
            return keepMap(save.dataSubmitScoreStoryMode);
        case GamePlayMode::TowerOfTrials:
            return keepMap(save.dataSubmitScoreTowerOfTrials);
        case GamePlayMode::ShipDungeon:
            return keepMap(save.dataSubmitScoreShipDungeonV2);
        default:
            keep(save.dataSubmitScoreDungeonEvent).canShowPet = run.Rules().canSummonMyPets;
    }
}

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

}  // namespace game
