#include "game/ui/menu/levels/LevelBarController.h"

#include "engine/motion/Looks.h"
#include "engine/scene/Pool.h"
#include "engine/ui/Box.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/ImageView.h"
#include "engine/ui/Label.h"
#include "game/catalogue/progress/LevelUpInfo.h"
#include "game/core/AudioManager.h"
#include "game/core/Chance.h"
#include "game/core/Names.h"
#include "game/save/DataManager.h"
#include "game/save/PlayerData.h"

namespace game {

DESCRIBE(LevelBarController) { AUTHORED(number, ring, photo, face, spark, sparks); }

void LevelBarController::OnEnabled() {
    const PlayerData& player = *DataManager::Instance().playerData;
    SetLevel(player.level, player.exp, false);
}

void LevelBarController::SetLevel(int level, int exp, bool animated) {
    const int needed = std::max(LevelUpInfo::Instance().GetExpForLevel(level), 1);
    const float part = static_cast<float>(exp) / static_cast<float>(needed);
    const float progress = static_cast<float>(level) + std::clamp(part, 0.0f, 0.999f);
    KillTweens(*this);
    if (!animated) return Show(progress);
    Count(this, shown, progress, 1, [this](double at) {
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

// They burst out, hesitate, and rush in. Places are those on the canvas.
Routine LevelBarController::Fly(Ref<Box> what, Vec2 out, Vec2 home) {
    co_await SlideBy(*what, out, 0.3f).Ease(Ease::OutCubic);
    co_await Seconds(Chance().Between(0.0f, 0.15f));
    co_await SlideTo(*what, home, 0.4f).Ease(Ease::InCubic);
    what->GetObject().Return();
    AudioManager::PlaySound("soundProgress");
    PunchScale(*this, {0.12f, 0.12f}, 0.25f, 2);
}

Routine LevelBarController::ShowEffectAndGainExp(Vec2 fromPosition) {
    Object& screen = GetObject().FindAbove<Canvas>()->GetObject();
    const Affine toCanvas = screen.Place().Inverse();
    std::vector<Routine> flights;
    for (int i = 0; i < sparks; ++i) {
        auto& one = Pool::Named(PoolName::ui).Take(spark, fromPosition, 0, &screen).Get<Box>();
        one.SetOffset(toCanvas * fromPosition);
        const float angle = 360.0f / static_cast<float>(sparks) * static_cast<float>(i);
        const Vec2 out = Direction(angle) * Chance().Between(70, 120);
        flights.push_back(Fly(&one, out, toCanvas * Position()));
    }
    co_await All(std::move(flights));
    const PlayerData& player = *DataManager::Instance().playerData;
    SetLevel(player.level, player.exp, true);
    co_await Seconds(1);
}

}  // namespace game
