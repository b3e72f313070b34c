/*
 * Splits a referrer into names and values, keeps the first of each name and stops once enough text
 * was taken.
 */
#include "game/player/services/ReferrerParameters.h"

#include <algorithm>

#include "engine/base/Strings.h"

namespace game {

platform::Analytics::Parameters ReferrerParameters(std::string_view referrer) {
    constexpr size_t longest = 49, enough = 470;
    platform::Analytics::Parameters parameters;
    size_t total = 0;
    for (const std::string_view part : Split(referrer, '&')) {
        const auto pieces = Split(part, '=');
        // Also false for a piece that isn't there, so a part without a value is left out.
        const auto fits = [&](size_t i) {
            return i < pieces.size() && !pieces[i].empty() && pieces[i].size() <= longest;
        };
        if (fits(0) && fits(1) &&
            std::ranges::find(parameters, pieces[0], &platform::Analytics::Parameter::name) ==
                parameters.end()) {
            parameters.push_back({std::string(pieces[0]), std::string(pieces[1])});
            total += part.size();
        }
        // Checked after adding, so the part that passes 470 still counts.
        if (total > enough) break;
    }
    return parameters;
}

}  // namespace game
