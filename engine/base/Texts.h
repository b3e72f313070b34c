#pragma once
// What the game says, in the player's language. A text is known by its term, "UI/Ok": the row Ok in
// assets/texts/UI.csv, which has a column for each language.
//
//     label->SetTerm("UI/Ok");                        follows the language by itself
//     Texts::Fill("UI/LevelTooLow", level)            "Reach level {0} first."

#include <cstdint>
#include <string>
#include <string_view>

#include "engine/base/Event.h"
#include "engine/base/Format.h"

namespace engine {

class Texts {
  public:
    static constexpr std::string_view languages[] = {"en", "vi", "ja", "ko", "zh", "pt", "es"};

    // A term that nobody has written is shown itself; a language that lacks it shows English.
    static std::string Of(std::string_view term);
    static bool Has(std::string_view term);
    template <class... Values>
    static std::string Fill(std::string_view term, const Values&... values) {
        return Format(Of(term), values...);
    }

    // One of the above, also as "en-US"; English for any other.
    static void SetLanguage(std::string_view code);
    static std::string_view Language();
    static uint32_t Version();    // changes with the language
    static Event<>& OnChanged();  // for who made texts of its own from it

    // What is wrong in one of the files is logged, as CheckAssets does it for all.
    static void Check(const std::string& category);
};

// A term as a field of components and tables. One that nobody has written is a mistake.
struct Term {
    std::string text;
    bool operator==(const Term&) const = default;
};
template <>
struct ValueText<Term> {
    static constexpr const char* expected = "a term of assets/texts, such as UI/Ok";
    static std::string ToText(const Term& term) { return term.text; }
    static bool FromText(Term& term, std::string_view text) {
        term.text = text;
        return text.empty() || Texts::Has(text);
    }
};

}  // namespace engine
