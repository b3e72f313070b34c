#pragma once
// What the player saw at one moment, kept as a picture, so that a scene can fade away over the next one, or
// go on behind what follows it. There is one at a time.

#include "engine/scene/World.h"

namespace engine {

struct Image;
struct Picture;

class StillPicture final : public Module {
  public:
    explicit StillPicture(World&) {}
    static StillPicture& Current() { return World::Current().Get<StillPicture>(); }

    // The next frame that is drawn, which the app sees to; nothing where there is no app.
    void Take();
    bool IsWanted() const { return wanted; }        // not there yet
    const Picture* Shown() const { return taken; }  // null for none; to be stretched over the whole screen
    void Forget();

  private:
    void Keep(const Image& seen);

    const Picture* taken = nullptr;
    bool wanted = false;
};

}  // namespace engine
