#include "game/run/end/RunResults.h"

#include "game/run/GamePlayManager.h"
#include "game/save/PetDetail.h"
#include "game/team/PlayerManager.h"

namespace game {

void RunResults::Keep(const GamePlayManager& run, const WSPostScoreResponse& response) {
    last = RunResult{.mode = GameSetting::Current().gamePlayMode,
                     .isWin = run.hasWon,
                     .gamePlayCollectInfo = run.collectionInfo,
                     .response = response};
    if (run.playerManager->formation.empty()) return;
    const SquadData& first = run.playerManager->formation[0];
    last->mainMountDetail = first.mountDetail;
    last->mainPetLeftDetail = first.leftPet.detail;
    last->mainPetRightDetail = first.rightPet.detail;
}

}  // namespace game
