#pragma once
// What developers have in every run: Z on a keyboard fires the ship's special skill, and a meter tells how
// much health the team takes from its enemies. It stands beside the run's manager and goes with it.

#include <vector>

#include "engine/scene/Component.h"
#include "game/Game.h"

namespace game {

class IEnemyController;

class CheatButtonGamePlay final : public Component {
    COMPONENT(CheatButtonGamePlay, Component)

  public:
    static CheatButtonGamePlay* Current();  // null outside a run

    // ---- the meter; it counts while somebody looks
    bool displayDPS = false;
    static constexpr float slice = 0.25f;  // seconds
    static constexpr size_t mostSlices = 80;
    std::vector<float> damagePerSecond;         // in each slice, the latest last
    float shipDPS = 0;                          // in the last full second
    float effectiveDamageInSectionDisplay = 0;  // in the last full 5 seconds
    double effectiveDamageInStage = 0;
    float AverageDPS() const;
    std::vector<float> Curve() const;  // in the second before the end of each slice
    void BeginAgain();
    void Hit(float hpLost);

    void OnStarted() override;
    void OnFrame() override;

  private:
    void Watch();
    void EndSlice();

    struct Known {
        Spawned<const IEnemyController> enemy;
        float hp;
    };
    std::vector<Known> known;
    float inSlice = 0, timeInSlice = 0;
    float inSection = 0;
    int slicesInSection = 0;
    bool wasPressed = false;
};

}  // namespace game
