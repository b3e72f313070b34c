/*
 * Words server errors for the player and answers posted runs from the save.
 */
#include "game/services/WebserviceHelper.h"

#include "engine/base/Texts.h"
#include "game/core/Names.h"
#include "game/save/DataManager.h"

namespace game {

WSError WSError::Of(int code) {
    return {code,
            std::to_string(code) + " - " +
                Texts::Of(code == ErrorCode::cantConnectToServer ? "Error/CantConnect" : "Error/Server")};
}

// Answers before it returns. The score is read at that moment, so the caller must post before it
// saves a new best.
void WebserviceHelper::AnswerOnDevice(const PostedRun&, const OnScorePosted& onFinished) {
    onFinished({}, {.highScore = DataManager::Instance().bestScoreInWeek2});
}

}  // namespace game
