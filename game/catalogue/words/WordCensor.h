#pragma once
// Looks for what nobody shall read in a text that a player has typed: banned words and phrases, and parts of
// web addresses. A banned word within a longer one is none.
//
//     if (!WordCensor(WordFilterInfo::ForNames()).CensorText(name).isClean) ...

#include <string>
#include <string_view>

#include "game/Game.h"

namespace game {

struct WordFilterInfo;

class WordCensor {
  public:
    explicit WordCensor(const WordFilterInfo& words) : banned(words) {}

    struct Censored {
        bool isClean = true;
        std::string text;  // as long as before, with stars for what was banned
    };
    Censored CensorText(std::string_view text) const;

  private:
    const WordFilterInfo& banned;
};

}  // namespace game
