/*
 * Hands jobs to one worker thread and brings their results back to the main loop through a single
 * queue. Work takes jobs at `next` and marks them worked; Tell removes worked ones from the front
 * and calls their `done`. `lock` guards the queue but is released while work or `done` runs, so
 * either may call Run.
 */
#include "engine/files/Background.h"

#include <SDL_thread.h>

#include "engine/base/Log.h"

namespace engine {

// `thread` is declared last, so the lock and the queue exist before Work starts.
Background::Background(World& ofWorld) : world(ofWorld), thread([this] { Work(); }) {
    world.Join(Moment::Input, [this] { Tell(world.waitsForLoads); });
}

Background::~Background() {
    {
        std::lock_guard guard(lock);
        ending = true;
    }
    changed.notify_all();
    thread.join();  // after all that was given
}

void Background::Run(std::function<void()> work, std::function<void()> done) {
    {
        std::lock_guard guard(lock);
        jobs.push_back({std::move(work), std::move(done)});
    }
    changed.notify_all();
}

void Background::Finish() { Tell(true); }

void Background::Work() {
    std::unique_lock guard(lock);
    while (true) {
        changed.wait(guard, [this] { return next < jobs.size() || ending; });
        if (next == jobs.size()) break;
        Job& job = jobs[next++];  // a deque leaves its elements where they are
        const std::function<void()> work = std::move(job.work);
        guard.unlock();
        Guarded("in the background", work);
        guard.lock();
        job.isWorked = true;
        changed.notify_all();
    }
    SDL_TLSCleanup();  // which SDL only does for threads of its own
}

void Background::Tell(bool waits) {
    std::unique_lock guard(lock);
    while (!jobs.empty()) {
        if (waits) changed.wait(guard, [this] { return jobs.front().isWorked; });
        if (!jobs.front().isWorked) return;
        const std::function<void()> done = std::move(jobs.front().done);
        jobs.pop_front();
        // Places shift with the removal: if `next` was 2, the same job is now at 1.
        --next;
        guard.unlock();
        if (done) Guarded("telling what came of work in the background", done);
        guard.lock();
    }
}

}  // namespace engine
