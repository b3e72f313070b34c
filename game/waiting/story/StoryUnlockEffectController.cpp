/*
 * Flies a picture along a curve through three points while it grows and then shrinks. The routine
 * awaits only the movement; two chained scale tweens run beside it and share the same total time.
 * At the end the picture is hidden again.
 */
#include "game/waiting/story/StoryUnlockEffectController.h"

#include "engine/motion/Spline.h"
#include "engine/motion/Tween.h"
#include "engine/ui/ImageView.h"
#include "game/core/AudioManager.h"
#include "game/core/Chance.h"

namespace game {

DESCRIBE(StoryUnlockEffectController) {
    AUTHORED(storyPiece, timeMove, easeType, midPoint, midPointDeltaX, scale1, scale2, scale3, testSprite,
             testFromPosition, testToPosition);
}

Routine StoryUnlockEffectController::ShowUnlockEffect(const Picture* icon, Vec2 from, Vec2 to) {
    Object& piece = storyPiece->GetObject();
    AudioManager::PlaySound("storyPieceFly");
    storyPiece->Show(icon);
    storyPiece->TakeNaturalSize();
    piece.SetActive(true);
    piece.SetLocalScale(scale1);
    // The bend is purely horizontal. From (0, 0) to (4, 2) with a midpoint of 0.5 and a drawn
    // shift of 1, the curve passes (3, 1).
    const Vec2 aside = Lerp(from, to, std::clamp(midPoint, 0.0f, 1.0f)) +
                       Vec2(midPointDeltaX.Draw(World::Current().random), 0);
    const Vec2 points[] = {from, aside, to};
    const Spline way(points);
    // Not awaited, so that it overlaps the flight: of 2 seconds, about 0.67 go to scale2 and 1.33
    // to scale3.
    ScaleTo(piece, scale2, timeMove / 3).Ease(easeType).Then(this, [this, &piece] {
        ScaleTo(piece, scale3, timeMove * 2 / 3).Ease(easeType);
    });
    co_await Blend<float>(this, 0, way.Length(), timeMove, [&piece, way](float at) {
        piece.SetPosition(way.At(at));
    }).Ease(easeType);
    AudioManager::PlaySound("storyPieceReach");
    piece.SetActive(false);
}

void StoryUnlockEffectController::Test() {
    StartRoutine(ShowUnlockEffect(testSprite, testFromPosition, testToPosition));
}

}  // namespace game
