#pragma once
// What players may not write to each other: words, phrases, and parts of web addresses. Where names are
// entered, and the chat, censor with one of these. The tables are assets/tables/words.

#include <string>
#include <vector>

#include "game/core/Table.h"

namespace game {

// In lower case, without blanks around them, in order and each once, however the table has them.
struct WordFilterInfo {
    std::vector<std::string> listWordBaned;  // whole words, and phrases with one space between theirs
    std::vector<std::string> listWebBaned;   // anywhere in a word
    FIELDS(WordFilterInfo, listWordBaned, listWebBaned)

    static const WordFilterInfo& ForNames();
    static const WordFilterInfo& ForChat();
    void Tidy();
};

}  // namespace game
