#pragma once
// Pages, shops and letters outside the game. A device opens them with whatever it has for them; where there
// is nobody to see them, they are only remembered.

#include <string>

#include "engine/scene/World.h"

namespace platform {

class Links : public engine::Module {
  public:
    explicit Links(engine::World&) {}
    static Links& Current() { return engine::World::Current().Get<Links>(); }

    bool Open(const std::string& address);  // false when the device can't
    std::string lastOpened;
};

// Anything else may start something on the device: for addresses that came from outside.
bool IsWebAddress(std::string_view address);

}  // namespace platform
