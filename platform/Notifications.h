#pragma once
// Messages that the device shows at a later time, while the player is away. A desktop only keeps the list of
// what is planned.

#include <string>
#include <vector>

#include "engine/base/Date.h"
#include "engine/base/Event.h"
#include "engine/scene/World.h"

namespace platform {

class Notifications : public engine::Module {
  public:
    explicit Notifications(engine::World&) {}
    static Notifications& Current() { return engine::World::Current().Get<Notifications>(); }

    // What players find in their device's settings. The id stays as it is: their choice hangs on it.
    struct Channel {
        const char *id, *name, *description;
        int importance;
    };
    static constexpr Channel channel{"android_notification_chanel", "Notications Chanel",
                                     "Main notification chanel", 3};
    static constexpr const char *smallIcon = "icon_0", *largeIcon = "icon_1", *accent = "#00ffff";

    int Schedule(std::string title, std::string text, engine::TimeSpan in);  // its id
    void CancelAll() { planned.clear(); }

    // One was shown during the game, or the player tapped it: the device does not say which. A tap that
    // starts the game has to wait until somebody listens.
    engine::Event<int> onReceived;

    struct Planned {
        int id;
        std::string title, text;
        engine::DateTime time;  // of the device
    };
    std::vector<Planned> planned;

  private:
    int lastId = 0;
};

}  // namespace platform
