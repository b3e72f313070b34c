#pragma once
// What every file of the game begins with: its namespace, in which the engine's names are at home.

namespace engine {}

namespace game {
using namespace engine;
}
