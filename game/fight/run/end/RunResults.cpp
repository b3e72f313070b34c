/*
 * Keeps the result of the last run in the session, where Last finds it until Forget or the next
 * Keep takes its place. Keep gathers it from the run's plan, rules, collection and the answered
 * score, so that it can be read when the run itself is gone. OpenChest works on that kept
 * collection.
 */
#include "game/fight/run/end/RunResults.h"

#include "game/catalogue/modes/GamePlayModeInfo.h"
#include "game/fight/run/GamePlayManager.h"
#include "game/fight/team/PlayerManager.h"
#include "game/player/progress/DailyRewards.h"
#include "game/player/progress/runs/DataSubmitScore.h"
#include "game/player/save/DataManager.h"
#include "game/player/save/Session.h"
#include "game/player/save/pets/PetDetail.h"

namespace game {

std::shared_ptr<DataSubmitScore> RunResults::Last() { return Session::Current().dataSubmitScore; }
void RunResults::Forget() { Session::Current().dataSubmitScore = nullptr; }

// The session holds the result that the reference points to, so it should be used at once and not
// stored beyond a Forget or another Keep.
DataSubmitScore& RunResults::Keep(const GamePlayManager& run, const WSPostScoreResponse& response) {
    const auto result = std::make_shared<DataSubmitScore>();
    const RunPlan& plan = run.plan;
    result->mode = plan.mode;
    result->isDemoShip = plan.isDemoShip;
    result->isLesson = plan.isLesson;
    result->wayBack = plan.wayBack;
    result->map = plan.map;
    result->difficulty = plan.difficulty;
    result->isWin = run.hasWon;
    result->canShowPet = run.Rules().canSummonMyPets;
    result->response = response;
    // A copy as of now: what the run collects later is missing here, and TakeAlong relies on that
    // to find what is still unpaid.
    result->gamePlayCollectInfo = run.collectionInfo;
    if (!run.playerManager->formation.empty()) {
        const SquadData& first = run.playerManager->formation[0];
        result->mainMountDetail = first.mountDetail;
        result->mainPetLeftDetail = first.leftPet.detail;
        result->mainPetRightDetail = first.rightPet.detail;
    }
    return *(Session::Current().dataSubmitScore = result);
}

std::vector<WSRewardData> DataSubmitScore::OpenChest() {
    CollectionInfo& run = gamePlayCollectInfo;
    const bool isMap = mode == GamePlayMode::StoryMode;  // its gold has a video
    // A story map passes no gold to the chests; other modes pass the gold as it was before
    // bonuses.
    return VideoChests().Open(run.numberOfAdditionalRewardChest, isMap ? 0 : run.basicGold);
}

}  // namespace game
