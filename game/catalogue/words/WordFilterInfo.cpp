#include "game/catalogue/words/WordFilterInfo.h"

#include <algorithm>

#include "engine/base/Strings.h"

namespace game {

static const TablesAt<WordFilterInfo> tables("words/");

static WordFilterInfo Tidied(WordFilterInfo words) {
    words.Tidy();
    return words;
}

const WordFilterInfo& WordFilterInfo::ForNames() {
    static const WordFilterInfo words = Tidied(Table<WordFilterInfo>("words/names"));
    return words;
}
const WordFilterInfo& WordFilterInfo::ForChat() {
    static const WordFilterInfo words = Tidied(Table<WordFilterInfo>("words/chat"));
    return words;
}

void WordFilterInfo::Tidy() {
    for (auto* list : {&listWordBaned, &listWebBaned}) {
        for (std::string& word : *list) word = ToLower(Trim(word));
        std::erase(*list, "");  // it would be found everywhere
        std::ranges::sort(*list);
        list->erase(std::ranges::unique(*list).begin(), list->end());
    }
}

}  // namespace game
