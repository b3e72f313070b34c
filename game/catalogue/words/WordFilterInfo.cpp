/*
 * Loads the word lists for chat and for names, each once and on first use, and brings them into
 * the form that the censor's search relies on.
 */
#include "game/catalogue/words/WordFilterInfo.h"

#include <algorithm>

#include "engine/base/Strings.h"

namespace game {

static const TablesAt<WordFilterInfo> tables("words/");

const WordFilterInfo& WordFilterInfo::ForChat() {
    static const WordFilterInfo words = [] {
        WordFilterInfo chat = Table<WordFilterInfo>("words/chat");
        chat.Tidy();
        return chat;
    }();
    return words;
}

const WordFilterInfo& WordFilterInfo::ForNames() {
    static const WordFilterInfo words = [] {
        WordFilterInfo names = Table<WordFilterInfo>("words/names");
        // The chat's list is tidy already, but the joined one is neither in order nor free of
        // doubles, so Tidy() has to come after this.
        for (const auto list : {&WordFilterInfo::listWordBaned, &WordFilterInfo::listWebBaned})
            (names.*list).insert((names.*list).end(), (ForChat().*list).begin(), (ForChat().*list).end());
        names.Tidy();
        return names;
    }();
    return words;
}

void WordFilterInfo::Tidy() {
    for (auto* list : {&listWordBaned, &listWebBaned}) {
        // Comes first, since trimming and lower case can make a word empty or equal to another.
        // The doubles go last, because unique() only finds equal neighbours.
        for (std::string& word : *list) word = ToLower(Trim(word));
        std::erase(*list, "");  // it would be found everywhere
        std::ranges::sort(*list);
        list->erase(std::ranges::unique(*list).begin(), list->end());
    }
}

}  // namespace game
