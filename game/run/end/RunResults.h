#pragma once
// How the last run ended. The result is there once the score has been answered: the way back to the menu
// waits for it, and the menu shows it. The next run begins by forgetting it.

#include <memory>
#include <optional>

#include "game/core/GameSetting.h"
#include "game/run/CollectionInfo.h"
#include "game/net/WebserviceHelper.h"

namespace game {

class GamePlayManager;
struct MountDetail;
struct PetDetail;

struct RunResult {
    GamePlayMode mode = GamePlayMode::Endless;
    bool isWin = false;
    std::shared_ptr<MountDetail> mainMountDetail;
    std::shared_ptr<PetDetail> mainPetLeftDetail, mainPetRightDetail;  // none: nobody flew there
    CollectionInfo gamePlayCollectInfo;
    WSPostScoreResponse response;
};

class RunResults : public Module {
  public:
    explicit RunResults(World&) {}
    static RunResults& Current() { return World::Current().Get<RunResults>(); }

    std::optional<RunResult> last;
    void Keep(const GamePlayManager& run, const WSPostScoreResponse& response);
    // A run is over and counts, for missions, achievements and events; its record is complete.
    Event<const GamePlayManager&> onRunCounted;
};

}  // namespace game
