#pragma once
// Words that others wrote, in the chat and in announcements. They may have links in them:
//
//     Look at [url=https://example.com]this[/url], [link_player=17]Mimi[/link_player]!
//
// Tapping a link opens web pages, and nothing else.

#include <cstdint>
#include <string>
#include <string_view>

#include "engine/ui/LinkTaps.h"
#include "game/Game.h"

namespace game {

// For a label that shows them, perhaps among words of the game's own. The tags that mark those, such as
// <color=...>, work for its makers only: what looks like one in the words of a player stays as it is.
enum class WrittenBy : uint8_t { Player, Makers };
std::string MarkLinks(std::string_view words, WrittenBy whom = WrittenBy::Player);

// Opens the links of the label on its object.
class LinkedWords final : public Component {
    COMPONENT(LinkedWords, Component)
  public:
    void OnCreated() override;
};

}  // namespace game
