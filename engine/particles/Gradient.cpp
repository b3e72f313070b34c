/*
 * Looks up colours between ordered stops, and turns the stops into text and back. At relies on
 * rising places, which FromText enforces and the constructor leaves to its caller. An empty list
 * is kept as a null pointer, for which At gives the default Color.
 */
#include "engine/particles/Gradient.h"

#include <algorithm>
#include <charconv>
#include <cmath>
#include <cstdio>

namespace engine {

Gradient::Gradient(std::vector<Stop> ordered) {
    if (!ordered.empty()) stops = std::make_shared<const std::vector<Stop>>(std::move(ordered));
}

const std::vector<Gradient::Stop>& Gradient::Stops() const {
    static const std::vector<Stop> none;
    return stops ? *stops : none;
}

Color Gradient::At(float share) const {
    if (!stops) return {};
    // The first stop beyond share. With stops at 0, 0.7 and 1, a share of 0.35 finds 0.7 and mixes
    // halfway from the one at 0. Before the first and after the last the colour stays the same.
    const auto next = std::ranges::upper_bound(*stops, share, {}, &Stop::at);
    if (next == stops->begin()) return next->color;
    if (next == stops->end()) return stops->back().color;
    const Stop& last = next[-1];
    return Lerp(last.color, next->color, (share - last.at) / (next->at - last.at));
}

std::string ValueText<Gradient>::ToText(const Gradient& gradient) {
    std::string text;
    for (const Gradient::Stop& stop : gradient.Stops()) {
        char at[32];
        // Nine digits bring back exactly the same float.
        std::snprintf(at, sizeof at, "%s%.9g ", text.empty() ? "" : ", ", stop.at);
        text += at + ValueText<Color>::ToText(stop.color);
    }
    return text;
}

bool ValueText<Gradient>::FromText(Gradient& gradient, std::string_view text) {
    std::vector<Gradient::Stop> stops;
    while (!text.empty()) {
        std::string_view part = text.substr(0, text.find(','));
        // Takes the comma along, if there is one.
        text.remove_prefix(std::min(text.size(), part.size() + 1));
        part.remove_prefix(std::min(part.find_first_not_of(' '), part.size()));
        Gradient::Stop stop{};
        const auto [end, error] = std::from_chars(part.data(), part.data() + part.size(), stop.at);
        part.remove_prefix(end - part.data());
        part.remove_prefix(std::min(part.find_first_not_of(' '), part.size()));
        if (error != std::errc() || !std::isfinite(stop.at) || !ValueText<Color>::FromText(stop.color, part))
            return false;
        if (!stops.empty() && stop.at <= stops.back().at) return false;
        stops.push_back(stop);
    }
    // Assigned only here, so a text that fails leaves the gradient as it was.
    gradient = Gradient(std::move(stops));
    return true;
}

}  // namespace engine
