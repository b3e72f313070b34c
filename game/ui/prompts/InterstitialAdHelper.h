#pragma once
// Decides whether a full-screen ad comes around the result of a run, and thanks the player for it with a
// diamond. Who has paid for anything sees none, and nobody sees two in a row. AdsConfig has the rules.
//
//     co_await InterstitialAdHelper::CheckAndShowAds();

#include <string>

#include "engine/scene/World.h"
#include "game/Game.h"

namespace game {

class InterstitialAdHelper : public Module {
  public:
    explicit InterstitialAdHelper(World& ofWorld) : world(ofWorld) {}

    // Both end when the player may go on: at once, when there is no ad.
    static Routine CheckAndShowAds();
    static Routine CheckAndShowAdsStoryMode(int stage, bool isWin);  // by the first map that isn't cleared

  private:
    std::string WhyNone() const;  // empty when one may come

    World& world;
    double timeBeginShow = 0;  // of the last one, in seconds since the game began
};

}  // namespace game
