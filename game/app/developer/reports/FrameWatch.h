#pragma once
// What frames cost: how long the game worked on each, and how long the player waited for the next picture.

#include <cstdint>
#include <memory>
#include <vector>

#include "engine/scene/World.h"
#include "game/Game.h"

namespace game {

struct PlayerPerformanceReport;

class FrameWatch : public Module {
  public:
    explicit FrameWatch(World& world);
    static FrameWatch& Current() { return World::Current().Get<FrameWatch>(); }

    static constexpr size_t most = 240;
    std::vector<float> work, between;  // milliseconds, of the last frames
    float BetweenPictures() const { return between.empty() ? 0 : between.back() / 1000; }  // seconds
    static float Highest(const std::vector<float>& of);

    std::shared_ptr<PlayerPerformanceReport> report;  // of the last run that had one, also when it is over

    void Draw();

  private:
    uint64_t begun = 0, before = 0;
    bool reportsSlowFrames = false;
};

}  // namespace game
