/*
 * Logs an error for each term without a text and carries on, so one call names all that lack one.
 */
#include "game/catalogue/Terms.h"

#include "engine/base/Log.h"
#include "engine/base/Texts.h"

namespace game {

void CheckTerms(std::initializer_list<std::string> terms) {
    for (const std::string& term : terms)
        if (!Texts::Has(term)) LogError("assets/texts: there is no text " + term);
}

}  // namespace game
