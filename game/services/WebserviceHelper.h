#pragma once
// What the game asks its server. The scores of runs are answered on the device as long as there is none.

#include <functional>
#include <optional>
#include <string>

#include "game/core/GameSetting.h"
#include "game/run/CollectionInfo.h"

namespace game {

struct WSError {
    int code = 0;
    std::string message;  // for the player
    static WSError Of(int code);
};

struct PostedRun {
    GamePlayMode mode = GamePlayMode::Endless;
    std::string gameId;
    double gameDuration = 0;  // seconds that the game has run since the run began
    double clientTime = 0;    // and that the device's clock says
    int currentMap = 0;
    bool isWin = false;
    CollectionInfo collectionInGame;
};

struct WSPostScoreResponse {
    int highScore = 0;  // before this run
};

class WebserviceHelper : public Module {
  public:
    explicit WebserviceHelper(World&) {}
    static WebserviceHelper& Current() { return World::Current().Get<WebserviceHelper>(); }

    // Called once for each post, perhaps at once; an error comes without a reply.
    using OnScorePosted = std::function<void(std::optional<WSError>, const WSPostScoreResponse&)>;
    std::function<void(const PostedRun&, OnScorePosted)> postScore = AnswerOnDevice;

  private:
    static void AnswerOnDevice(const PostedRun& run, const OnScorePosted& onFinished);
};

}  // namespace game
