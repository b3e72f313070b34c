#pragma once
// The strip of advertising at the lower edge: who sees it, and when. Everybody who shows it asks here, each
// time.

#include "engine/scene/Routine.h"
#include "engine/scene/World.h"
#include "game/Game.h"

namespace game {

class BannerAdHelper : public Module {
  public:
    explicit BannerAdHelper(World&) {}
    static BannerAdHelper& Current() { return World::Current().Get<BannerAdHelper>(); }

    static bool canShowBanner(bool forceValue = false);  // forced: for everybody, once there is a save
    // Players who paid long ago see it, too; those who paid since a certain version never do.
    static bool IsForceShowBanner();

    // Shows the banner wherever there is room for it, until it is stopped.
    void LoopRequestShowBanner();
    void ClearLoopShowBanner() { bannerLoop.Stop(); }

  private:
    static Routine ShowBanner();

    Routine bannerLoop;
};

}  // namespace game
