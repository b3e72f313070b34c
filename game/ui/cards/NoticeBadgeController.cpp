/*
 * Dresses a badge in the colour of its type and its number, and lets it grow whenever it is
 * enabled.
 */
#include "game/ui/cards/NoticeBadgeController.h"

#include "engine/motion/Tween.h"
#include "engine/ui/ImageView.h"
#include "engine/ui/Label.h"

namespace game {

DESCRIBE(NoticeBadgeController) {}

void NoticeBadgeController::SetData(NoticeBadgeType type, int number) {
    GetObject().Get<ImageView>().Show(type == NoticeBadgeType::Red ? "ui/badge" : "ui/badge-green");
    GetObject().FindBelow<Label>()->SetText(number > 0 ? std::to_string(number) : "");
}

void NoticeBadgeController::OnEnabled() {
    GetObject().SetLocalScale(0.2f);
    // OutBack overshoots the full size a little before it settles at 1.
    ScaleTo(*this, 1, 0.3f).Ease(Ease::OutBack).RealTime();
}

}  // namespace game
