#include "game/ui/cards/squads/StarsHelper.h"

#include "engine/motion/Looks.h"
#include "engine/ui/ImageView.h"

namespace game {

DESCRIBE(Star) { AUTHORED(activeStar, blinkOpacity, blinkDuration); }
DESCRIBE(StarsHelper) { AUTHORED(starPrefab, hideStarWhenDeactive); }
DESCRIBE(UIStarList) {}

void Star::Active(bool isActive) {
    blinkTween.Kill();
    activeStar->color.a = 1;  // also when it went back to its pool while it blinked
    activeStar->GetObject().SetActive(isActive);
}

void Star::Blink() {
    blinkTween = FadeTo(*activeStar, blinkOpacity, blinkDuration).Ease(Ease::Linear).PingPong();
}

void Star::RunMoveInAnim(std::function<void()> callback) {
    activeStar->GetObject().SetLocalScale(5);
    ScaleTo(*activeStar, 1, 0.1f).Ease(Ease::Linear).Then(std::move(callback));
}

// Stars that are too many wait, switched off, until they are needed again.
void StarsHelper::SetStar(int star, int totalStar) {
    constexpr int most = 20;  // a damaged record may tell of a billion
    const auto count = static_cast<size_t>(std::clamp(totalStar, 0, most));
    Object& row = GetObject();
    while (row.ChildCount() < count) starPrefab->Create(&row);
    for (size_t i = 0; i < row.ChildCount(); ++i) {
        const bool isLit = static_cast<int>(i) < star;
        row.Child(i).SetActive(i < count && (isLit || !hideStarWhenDeactive));
        row.Child(i).Get<Star>().Active(isLit);
    }
}

void StarsHelper::Blink(int star) { GetObject().Child(static_cast<size_t>(star - 1)).Get<Star>().Blink(); }

}  // namespace game
