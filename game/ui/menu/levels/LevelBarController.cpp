/*
 * Holds the level and the way to the next as one float, so 5.25 is level 5 with a quarter of the
 * ring. SetLevel works that number out and either shows it at once or counts up to it. Show is
 * where it is split into text and ring again. Levels passed on the way are told through onLevelUp,
 * by the animated count only.
 */
#include "game/ui/menu/levels/LevelBarController.h"

#include "engine/motion/Looks.h"
#include "engine/ui/Box.h"
#include "engine/ui/ImageView.h"
#include "engine/ui/Label.h"
#include "game/catalogue/progress/LevelUpInfo.h"
#include "game/player/save/PlayerData.h"
#include "game/ui/widgets/motion/Sparks.h"

namespace game {

DESCRIBE(LevelBarController) { AUTHORED(number, ring, photo, face, spark, sparks); }

void LevelBarController::OnEnabled() {
    const PlayerData& player = Player();
    SetLevel(player.level, player.exp, false);
}

void LevelBarController::SetLevel(int level, int exp, bool animated) {
    // At least 1, as it is divided by below.
    const int needed = std::max(LevelUpInfo::Instance().GetExpForLevel(level), 1);
    const bool isLast = LevelUpInfo::Instance().IsLevelMaxed(level);
    const float part = isLast ? 1 : static_cast<float>(exp) / static_cast<float>(needed);
    // Kept below 1 because a whole one would read as the next level: level 5 with a full ring is
    // 5.999 and still shows 5.
    const float progress = static_cast<float>(level) + std::clamp(part, 0.0f, 0.999f);
    // A count that is still running would go on writing shown.
    KillTweens(*this);
    if (!animated) return Show(progress);
    Count(this, shown, progress, 1, [this](double at) {
        // Read before Show overwrites it. One step may pass several levels: from 3.9 to 5.2 it
        // tells of 4 and then 5.
        const int before = static_cast<int>(shown);
        Show(static_cast<float>(at));
        for (int next = before + 1; next <= static_cast<int>(shown); ++next) onLevelUp(next);
    });
}

void LevelBarController::Show(float progress) {
    shown = progress;
    const float level = std::floor(progress);
    number->SetText(std::to_string(static_cast<int>(level)));
    ring->amount = progress - level;
}

void LevelBarController::ShowFace(const Picture* of) {
    photo->Show(of);
    face->SetActive(true);
    constexpr float foot = -39;
    number->GetObject().Get<Box>().SetOffset({0, foot});
    number->GetObject().SetLocalScale(0.72f);
}

Routine LevelBarController::ShowEffectAndGainExp(Vec2 fromPosition) {
    co_await FlySparks(spark, fromPosition, &GetObject(), sparks);
    const PlayerData& player = Player();
    SetLevel(player.level, player.exp, true);
    co_await Seconds(1);
}

}  // namespace game
