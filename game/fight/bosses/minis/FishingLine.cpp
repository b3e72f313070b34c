/*
 * Draws a line from a bullet to its gun, anew each late frame while that gun exists.
 */
#include "game/fight/bosses/minis/FishingLine.h"

#include "engine/motion/Tween.h"
#include "game/fight/guns/base/IGunController.h"
#include "game/fight/guns/bullets/BulletController.h"

namespace game {

DESCRIBE(FishingLine) { AUTHORED(line, loose, tight); }

void FishingLine::OnEnabled() {
    line->color = loose;
    line->points.clear();
}

void FishingLine::Tighten() {
    constexpr float seconds = 0.3f;
    ChangeTo(*line, member<&Line::color>, tight, seconds);
}

void FishingLine::OnLateFrame() {
    const auto& rod = GetObject().Get<BulletController>().bulletInfo.whichGun;
    // Without a gun the last points stay as they are, so the line keeps its place.
    if (rod) line->points = {Position(), rod->Position()};
}

}  // namespace game
