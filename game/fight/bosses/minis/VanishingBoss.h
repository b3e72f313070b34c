#pragma once
// The base of mini-bosses that are suddenly somewhere else: a gate opens around them, closes, and opens again
// where they come out. Meanwhile they wait far above the sky.

#include "game/fight/bosses/minis/MiniBoss.h"

namespace game {

class VanishingBoss : public MiniBoss {
    COMPONENT(VanishingBoss, MiniBoss)
  protected:
    Vec2 PlaceToFall() const override { return seenAt; }

    // Both wait for the end of a pose; one that has just been played to its end will do.
    Routine FadeOut();
    Routine FadeIn(Vec2 newPosition);

    float delayAfterFadeOut = 1;

  private:
    TemplateRef appearEffectPrefab;
    std::string sfxAppear;
    Vec2 seenAt;
};

}  // namespace game
