#pragma once
// What the shop tells a game that was installed by way of an advertisement or a link: "utm_source=...". It
// stays until the game has taken note of it. A desktop has no such shop.

#include <string>

#include "engine/scene/World.h"

namespace platform {

class InstallReferrer : public engine::Module {
  public:
    explicit InstallReferrer(engine::World&) {}
    static InstallReferrer& Current() { return engine::World::Current().Get<InstallReferrer>(); }

    std::string text;  // empty for none
};

}  // namespace platform
