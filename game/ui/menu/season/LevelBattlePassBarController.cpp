/*
 * Draws level and points as one number, whole levels plus a part of the next, and moves the bar
 * from the number last drawn to the present one. shown holds what is on the screen, Progress gives
 * what the player has; RefreshUI jumps there, CountUp goes by steps. While sparks fly or steps
 * run, RefreshUI does nothing, so it can't spoil the count by jumping ahead.
 */
#include "game/ui/menu/season/LevelBattlePassBarController.h"

#include <algorithm>
#include <cmath>

#include "engine/base/Format.h"
#include "engine/motion/Tween.h"
#include "engine/ui/Label.h"
#include "engine/ui/Slider.h"
#include "game/core/AudioManager.h"
#include "game/player/save/PlayerData.h"
#include "game/ui/widgets/motion/Sparks.h"

namespace game {

DESCRIBE(LevelBattlePassBarController) {
    AUTHORED(textCurrentPoint, textCurrentStep, textNextStep, horizontalProgressBar, reached, next, ticket,
             battlePointPiece);
}

// The last level stays full.
float LevelBattlePassBarController::Progress() const {
    const SeasonPassData& season = Season();
    // The divisor is at least 1, so a maxPoint of 0 does not divide by zero. Step 3 with 40 of 100
    // points gives 3.4.
    const float points =
        static_cast<float>(season.currentPoint) / static_cast<float>(std::max(season.maxPoint, 1));
    return static_cast<float>(season.currentStep) + std::clamp(points, 0.0f, 1.0f);
}

void LevelBattlePassBarController::RefreshUI() {
    if (!counting && !flying) Show(Progress());
}

void LevelBattlePassBarController::Show(float progress) {
    const SeasonPassData& season = Season();
    shown = progress;
    const auto perLevel = static_cast<float>(season.maxPoint);
    // Held at maxStep so that a full last level keeps a part of 1: with 50 levels, 51.0 gives
    // level 50 and a full bar, not level 51 and an empty one.
    const int level = std::min(static_cast<int>(progress), season.maxStep);
    const float part = progress - static_cast<float>(level);
    horizontalProgressBar->SetSilently(part);
    textCurrentPoint->SetText(
        Format("{0}/{1}", static_cast<int>(std::round(part * perLevel)), season.maxPoint));
    textCurrentStep->SetText(std::to_string(std::clamp(level, 1, season.maxStep)));
    textNextStep->SetText(std::to_string(level + 1));
    next->SetActive(level < season.maxStep);
}

// ---- more of them

void LevelBattlePassBarController::PlayAnimationAndLevelUp() {
    // A count under way needs no second one, as it reads Progress anew at each step.
    if (!counting) counting = StartRoutine(CountUp());
}

// Slower towards the end, and never past what the player has.
Routine LevelBattlePassBarController::CountUp() {
    if (Progress() < shown) Show(Progress());  // another season has begun
    while (shown < Progress()) {
        const float left = Progress() - shown, perLevel = static_cast<float>(std::max(Season().maxPoint, 1));
        const int before = static_cast<int>(shown);
        // A step is 7 percent of the way left but at least half a point, or the count would creep
        // nearer without arriving. At 100 points a level, a whole level left moves 7 points, and
        // below about 7 points left the half point takes over.
        Show(std::min(shown + std::max(left * 0.07f, 0.5f / perLevel), Progress()));
        AudioManager::PlaySound("levelProgress");
        if (static_cast<int>(shown) > before) {
            PunchScale(*reached, {0.3f, 0.3f}, 0.5f, 3);
            co_await Seconds(0.25);
        }
        co_await NextFrame();
    }
}

Routine LevelBattlePassBarController::ShowEffectAndGainBattlePoint(int points, Vec2 fromPosition) {
    // Held to the end of the routine, so the count is started before the flight is let go and
    // RefreshUI finds no gap between them.
    const Hold flight = flying.Take();
    AudioManager::PlaySound("mission_collectExp");
    // 20 points send 4 sparks, 80 send 8 and 400 send 15.
    co_await FlySparks(battlePointPiece, fromPosition, ticket, std::clamp(points / 10, 4, 15));
    PlayAnimationAndLevelUp();
}

}  // namespace game
