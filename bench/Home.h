#pragma once
// The main menu of a new player, once it has come to rest.

#include <memory>

#include "engine/scene/World.h"

namespace bench {

std::shared_ptr<engine::World> OpenHome();

}  // namespace bench
