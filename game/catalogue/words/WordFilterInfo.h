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
    // Anywhere in a word: parts of addresses, and what languages without spaces hide in their sentences.
    std::vector<std::string> listWebBaned;
    FIELDS(WordFilterInfo, listWordBaned, listWebBaned)

    static const WordFilterInfo& ForChat();
    static const WordFilterInfo& ForNames();  // all of that, and names that belong to the staff
    void Tidy();
};

}  // namespace game
