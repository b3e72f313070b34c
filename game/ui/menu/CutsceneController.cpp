/*
 * Plays the story clip and then loads the main menu. Play holds the clip still until the scene has
 * loaded; the clip then calls PlayCue for its sounds and OnFinished at its end, which starts Close
 * to fade the music first. Skip stops that routine and loads the menu at once.
 */
#include "game/ui/menu/CutsceneController.h"

#include <map>

#include "engine/base/Log.h"
#include "game/core/AudioManager.h"
#include "game/core/LogEvent.h"
#include "game/core/Names.h"
#include "game/shell/SceneLoader.h"

namespace game {

DESCRIBE(CutsceneController) {
    AUTHORED(story);
    OPERATIONS(PlayCue, OnFinished, Skip);
}

Routine CutsceneController::Play() {
    AudioManager::StopMusic();
    LogEvent("cutscene_start");
    story->Play("Story");
    story->speed = 0;  // everybody is in place when the curtain opens
    co_await Until([] { return !SceneLoader::Instance().IsLoading(); });
    AudioManager::PlayMusic("bgmCutscene");
    constexpr float brisk = 1.6f;  // the first flight is near
    story->speed = brisk;
}

void CutsceneController::PlayCue(const std::string& cue) {
    static const std::map<std::string, float, std::less<>> loudness{
        {"cutsceneFly", 0.2f},        {"cutsceneFire", 0.2f}, {"cutsceneBreak", 1},
        {"cutsceneFlash", 1},         {"cutsceneOpen", 0.3f}, {"cutsceneRoar", 0.3f},
        {"cutsceneAppearShip", 0.3f}, {"cutsceneRaiders", 1}, {"cutsceneSummon", 0.2f}};
    const auto found = loudness.find(cue);
    // An unlisted cue is logged and stays silent.
    if (found == loudness.end()) return LogError("the cutscene has no cue " + cue);
    AudioManager::PlaySound(cue, found->second);
}

Routine CutsceneController::Close() {
    constexpr float seconds = 2;
    AudioManager::FadeMusic(seconds);
    co_await Seconds(seconds);
    SceneLoader::Instance().LoadLevel(SceneName::mainMenu);
}

void CutsceneController::Skip() {
    // While a scene loads, the first test ends the condition and isSkipped stays false, so an
    // early tap doesn't use up the one skip.
    if (SceneLoader::Instance().IsLoading() || std::exchange(isSkipped, true)) return;
    closing.Stop();
    LogEvent("cutscene_skip");
    SceneLoader::Instance().LoadLevel(SceneName::mainMenu);
}

}  // namespace game
