#pragma once
// Asks for advertising. Whoever gives something for a video asks here, and gives it when the answer is true:
//
//     QVAdsHelper::WatchFor("remove_egg").Then(this, [this](bool watched) { if (watched) Remove(); });

#include <string>

#include "engine/base/Request.h"
#include "engine/scene/World.h"
#include "game/Game.h"

namespace game {

class QVAdsHelper : public Module {
  public:
    explicit QVAdsHelper(World& ofWorld);
    static QVAdsHelper& Instance() { return World::Current().Get<QVAdsHelper>(); }

    // Asks the player, once in a lifetime, whether ads may be chosen by what is known about them. Until then,
    // and where nobody asks, they may not.
    static void RequestAppTrackingTransparency();

    // Asks for the next one when there is none. Whoever bought a card that spares them videos needs none.
    bool IsRewaredReady(bool forceShow = false);
    // True once it was watched; forced, also those watch it who need not.
    Request<bool> ShowRewarded(bool forceShow = false);

    // A full-screen ad that nobody asked for; InterstitialAdHelper tells when one may come. The answer comes
    // when the player has the screen again: whether there was one.
    bool IsInterstitialReady();  // asks for the next one when there is none
    Request<bool> ShowInterstitial();

    // The same for the menus: says so when there is none, and tells missions and the makers of the game.
    static Request<bool> WatchFor(std::string placement, bool forceShow = false);

  private:
    static Routine Show(Answer<bool> watched);
    static Routine ShowBetweenScreens(Answer<bool> shown);

    World& world;
    const Referable life;
    double nextLoad = 0, nextInterstitialLoad = 0;  // whoever has no ads is not asked all the time
};

}  // namespace game
