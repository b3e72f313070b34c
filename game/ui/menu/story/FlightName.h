#pragma once
// What a flight of the story is called, such as "Stage 1-7 · Hard".

#include <cstdint>
#include <string>

namespace game {

enum class StoryDifficulty : int32_t;

std::string FlightName(int map, StoryDifficulty difficulty);

}  // namespace game
