/*
 * Splits a typed text at its spaces, marks what is banned in two passes over the lower-cased
 * words, and then writes the text anew with stars. The first pass looks for web parts inside each
 * word, the second for whole phrases in the sorted list. Both only set flags, so finds that
 * overlap simply add up.
 */
#include "game/catalogue/words/WordCensor.h"

#include <algorithm>
#include <vector>

#include "engine/base/Strings.h"
#include "game/catalogue/words/WordFilterInfo.h"

namespace game {

WordCensor::Censored WordCensor::CensorText(std::string_view text) const {
    struct Word {
        std::string_view typed;
        std::string key;
        bool isWeb = false, isStarred = false, isSpaceStarred = false;  // the one after it
    };
    std::vector<Word> words;
    for (const std::string_view typed : Split(text, ' ')) words.push_back({typed, ToLower(typed)});

    Censored censored;
    for (Word& word : words) {
        word.isWeb = word.isStarred = std::ranges::any_of(
            banned.listWebBaned,
            [&word](const std::string& part) { return word.key.find(part) != std::string::npos; });
        if (word.isWeb) censored.isClean = false;
    }
    // Tries each run of words from here on: for "a b c" it looks up "a", "a b", "a b c", then "b"
    // and so on. The search needs the list sorted, as Tidy() leaves it.
    for (auto first = words.begin(); first != words.end(); ++first) {
        if (first->isWeb) continue;
        std::string phrase;
        for (auto last = first; last != words.end(); ++last) {
            phrase += (last == first ? "" : " ") + last->key;
            if (!std::ranges::binary_search(banned.listWordBaned, phrase)) continue;
            censored.isClean = false;
            // All but the last also star the space behind them, so the banned phrase "bad word"
            // becomes eight stars.
            for (auto word = first; word != last; ++word) word->isStarred = word->isSpaceStarred = true;
            last->isStarred = true;
        }
    }

    for (const Word& word : words) {
        if (word.isStarred)
            censored.text.append(CountCodePoints(word.typed), '*');
        else
            censored.text += word.typed;
        if (&word != &words.back()) censored.text += word.isSpaceStarred ? '*' : ' ';
    }
    return censored;
}

}  // namespace game
