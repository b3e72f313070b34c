#pragma once
// Work that must not hold up a frame: compressing a save, reading files, waiting for a server. It runs on
// another thread; what comes of it is told on the main loop, at the beginning of a frame, in the order in
// which the work was given. Where a run is to repeat itself, the main loop waits for it instead of letting
// chance decide the frame.

#include <condition_variable>
#include <deque>
#include <functional>
#include <mutex>
#include <thread>

#include "engine/scene/World.h"

namespace engine {

class Background : public Module {
  public:
    explicit Background(World& ofWorld);
    ~Background() override;
    static Background& Current() { return World::Current().Get<Background>(); }

    // `work` may touch nothing that the main loop uses. An exception in it is logged, and `done` is told all
    // the same.
    void Run(std::function<void()> work, std::function<void()> done = {});
    // Until all that was given has been worked off and told: before the program ends or is put to sleep.
    void Finish();

  private:
    struct Job {
        std::function<void()> work, done;
        bool isWorked = false;
    };
    void Work();
    void Tell(bool waits);

    World& world;
    std::mutex lock;
    std::condition_variable changed;
    std::deque<Job> jobs;  // oldest first; a job leaves once it was told
    size_t next = 0;       // the first that nobody works on yet
    bool ending = false;
    std::thread thread;
};

}  // namespace engine
