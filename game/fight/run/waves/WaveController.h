#pragma once
// Plays one wave pattern: its monsters come one after the other, each where and when it is written, and leave
// when their time is over. When all of them are gone, so is this. A pattern within another counts as one of
// its monsters.

#include <vector>

#include "engine/scene/Component.h"
#include "game/catalogue/waves/WavePattern.h"
#include "game/fight/run/IWaveController.h"

namespace game {

class WaveController : public Component, public IWaveController {
    COMPONENT(WaveController, Component)
  public:
    const WavePattern* pattern = nullptr;  // set before it is installed

    static WaveController& Create(const WavePattern& pattern, Object& parent);

    void Install(int hpLevel, int atkLevel, int index) override;
    void Run() override;
    void Retreat() override;

    void OnFrame() override;

  private:
    struct Sent {
        Spawned<Component> controller;
        IWaveController* act = nullptr;
        const WaveContainer* entry = nullptr;
        bool hasArrived = false;
    };

    Routine Launch();
    void Send(const WaveContainer& entry, int place);
    Component& Place(const WaveContainer& entry);
    void WaitFor(Component& controller, IWaveController& act, const WaveContainer& entry);
    void RetreatAfter(float seconds, const Sent& one) const;
    void OnArrived(const IWaveController& who);
    void OnGone(const IWaveController& who);
    void FinishIfEmpty();

    int hpLevel = 1, atkLevel = 1, index = 0;
    std::vector<WaveContainer> entries;
    std::vector<Sent> present;
    Spawned<Component> lastLinked;
    bool isPaused = false, isRetreating = false, areAllSent = false;
};

}  // namespace game
