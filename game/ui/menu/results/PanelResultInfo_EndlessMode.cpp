/*
 * Counts the score up with ticking sounds, then brings in either the old best or the ribbon for a
 * new one. Install sets the targets and hides both, so it must run before Show.
 */
#include "game/ui/menu/results/PanelResultInfo_EndlessMode.h"

#include "engine/base/Format.h"
#include "engine/base/Texts.h"
#include "engine/motion/Looks.h"
#include "engine/ui/Label.h"
#include "game/core/AudioManager.h"
#include "game/ui/menu/results/IGameOverUIController.h"

namespace game {

DESCRIBE(PanelResultInfo_EndlessMode) { AUTHORED(textScore, textHighScore, imgTextNew); }

void PanelResultInfo_EndlessMode::Install(int score, int highScore, bool isNewBest, int bonus) {
    targetScore = score;
    bonusScore = bonus;
    hasNewBest = isNewBest;
    // Reads bonusScore, so it comes after the fields are set.
    ShowScore(0);
    textHighScore->SetText(Texts::Fill("Run/Best", highScore));
    textHighScore->color.a = 0;
    imgTextNew->SetLocalScale(0);
}

void PanelResultInfo_EndlessMode::ShowScore(int counted) const {
    // The bonus is only written beside the count and not added: 12,000 with a bonus of 1,500 reads
    // 12,000 (+1,500).
    const std::string bonus =
        bonusScore > 0 ? Format(" <size=40><color=#7CFF23FF>(+{0:N0})</color></size>", bonusScore) : "";
    textScore->SetText(Format("{0:N0}", counted) + bonus);
}

Routine PanelResultInfo_EndlessMode::Show() {
    const auto& screen = IGameOverUIController::Of(*this);
    constexpr float seconds = 0.9f;
    const Tween counting =
        Count(this, 0, targetScore, seconds, [this](double score) { ShowScore(static_cast<int>(score)); });
    counting.Ease(Ease::OutCubic);
    // The count runs by itself while nine ticks of 0.1 seconds fill its 0.9. A hurried player ends
    // the loop early, and Finish and the last ShowScore put up the full score.
    for (int tick = 0; tick < 9 && !screen.IsHurried(); ++tick) {
        AudioManager::PlaySound("soundProgress");
        co_await screen.Beat(seconds / 9);
    }
    counting.Finish();
    ShowScore(targetScore);
    PunchScale(*textScore, {0.14f, 0.14f}, 0.3f, 2);
    if (!hasNewBest) {
        FadeTo(*textHighScore, 1, 0.3f);
        co_return co_await screen.Beat(0.2);
    }
    AudioManager::PlaySound("soundNewBest");
    ScaleTo(*imgTextNew, 1, 0.45f).Ease(Ease::OutBack);
    screen.Celebrate();
    co_await screen.Beat(0.6);
}

}  // namespace game
