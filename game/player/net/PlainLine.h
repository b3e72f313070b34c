#pragma once
// What others wrote, where one line of it is shown: the name of a player, or what they say in a chat. It is
// no longer than there is room for, and has no breaks that would draw it over its neighbours. Tags are left
// to the labels, which show them as they are (tags="false").

#include <algorithm>
#include <string>
#include <string_view>

#include "engine/base/Strings.h"

namespace game {

constexpr size_t longestPlayerName = 30;  // code points

inline std::string PlainLine(std::string_view text, size_t mostCodePoints) {
    std::string line = FirstCodePoints(text, mostCodePoints);
    std::ranges::replace_if(line, [](char c) { return static_cast<uint8_t>(c) < 0x20; }, ' ');
    return line;
}

}  // namespace game
