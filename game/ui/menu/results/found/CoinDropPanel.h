#pragma once
// The gold that a map of the story brought, and the offer to have it several times over for a video, so often
// a day.

#include "engine/scene/Component.h"
#include "game/Game.h"

namespace engine {
class Button;
class Label;
class ParticleEmitter;
}  // namespace engine

namespace game {

class GoldCollectedController;

class CoinDropPanel final : public Component {
    COMPONENT(CoinDropPanel, Component)

  public:
    static bool ShouldShowClaimAds();

    void Load(int goldCollected, int goldCollectedBonus);
    Routine Show();

    void OnCreated() override;

  private:
    Routine Watch();
    Routine PostWatchAds();

    Ref<GoldCollectedController> goldCollected;
    Ref<Label> txtBonusGold, txtBonusPostGold, txtGoldMultiplier, txtLimit;
    Ref<Button> btnWatchAds;
    Ref<Object> watchAdsHolder, rewardsHolder;
    Ref<ParticleEmitter> psFirework;
    int gold = 0, bonus = 0;  // that was collected, and that a video adds
    Routine watching;
};

}  // namespace game
