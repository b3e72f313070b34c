#pragma once
// Announcements of the game's makers may have links in them:
//
//     Look at [url=https://example.com]this[/url], [link_player=17]Mimi[/link_player]!
//
// Tapping a link opens web pages, and nothing else. What players write is plain text: nobody could see where
// a link of theirs leads.

#include <string>
#include <string_view>

#include "engine/ui/LinkTaps.h"
#include "game/Game.h"

namespace game {

std::string MarkLinks(std::string_view words);  // for a label that shows them

// Opens the links of the label on its object.
class LinkedWords final : public Component {
    COMPONENT(LinkedWords, Component)
  public:
    void OnCreated() override;
};

}  // namespace game
