#pragma once
// The sound of the running world, which steps it. Components and the game play everything through it:
// WorldSound::Current().Play("coin").

#include "engine/files/Background.h"
#include "engine/sound/Sound.h"

namespace engine {

class WorldSound final : public Module, public Sound {
  public:
    explicit WorldSound(World& world) {
        world.Join(Moment::EndOfFrame, [this] { Step(FrameTime::realFrame); });
    }
    static WorldSound& Current() { return World::Current().Get<WorldSound>(); }

    void WarmUp(const std::vector<std::string>& names) { Sound::WarmUp(names, ReadInBackground); }
    void WarmUpMusic(const std::string& name) { Sound::WarmUpMusic(name, ReadInBackground); }

  private:
    static void ReadInBackground(const std::function<void()>& work, const std::function<void()>& done) {
        Background::Current().Run(work, done);
    }
};

}  // namespace engine
