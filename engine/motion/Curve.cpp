/*
 * Draws a smooth line through keys, with one cubic piece between each two neighbours, and converts
 * it from and to text. Slopes that were not given are filled in by ChooseSlopes before the keys
 * become constant and shared. FromText refuses times that don't rise; the constructor and Through
 * leave that order to their caller. A curve without keys is the straight line from 0 to 1, and its
 * text is empty.
 */
#include "engine/motion/Curve.h"

#include <algorithm>
#include <charconv>
#include <cmath>
#include <cstdio>

namespace engine {

namespace {

// Slopes that never leave the range between two keys: flat at peaks, the gentler neighbour counts for more.
void ChooseSlopes(std::vector<Curve::Key>& keys, const std::vector<bool>& given) {
    const auto steepness = [&](size_t i) {
        const float time = keys[i + 1].time - keys[i].time;
        return time > 0 ? (keys[i + 1].value - keys[i].value) / time : 0;
    };
    for (size_t i = 0; i < keys.size(); ++i) {
        if (given[i] || keys.size() < 2) continue;
        // The first and last key have a piece on one side only, which then counts as both, so they
        // take its steepness.
        const float before = steepness(i > 0 ? i - 1 : 0), after = steepness(std::min(i, keys.size() - 2));
        // The harmonic mean: 1 and 3 give 1.5, not 2. Where the direction turns or one side is
        // level, the slope is 0.
        keys[i].slopeIn = keys[i].slopeOut = before * after > 0 ? 2 * before * after / (before + after) : 0;
    }
}

}  // namespace

Curve::Curve(std::vector<Key> ordered) {
    if (!ordered.empty()) keys = std::make_shared<const std::vector<Key>>(std::move(ordered));
}

Curve Curve::Through(std::vector<std::pair<float, float>> points) {
    std::vector<Key> keys;
    for (const auto& [time, value] : points) keys.push_back({time, value, 0, 0});
    ChooseSlopes(keys, std::vector<bool>(keys.size()));
    return Curve(std::move(keys));
}

const std::vector<Curve::Key>& Curve::Keys() const {
    static const std::vector<Key> none;
    return keys ? *keys : none;
}

float Curve::At(float time) const {
    if (!keys) return std::clamp(time, 0.0f, 1.0f);
    // Written this way round so that a time that is not a number also ends here.
    if (!(time > keys->front().time)) return keys->front().value;
    if (time >= keys->back().time) return keys->back().value;
    const auto next = std::ranges::upper_bound(*keys, time, {}, &Key::time);
    const Key &a = next[-1], &b = *next;
    const float span = b.time - a.time, t = (time - a.time) / span;
    const float rest = 1 - t;
    // Slopes are per unit of time but t is a share of the piece, hence the factor span.
    return rest * rest * (1 + 2 * t) * a.value + t * t * (3 - 2 * t) * b.value +
           span * t * rest * (rest * a.slopeOut - t * b.slopeIn);
}

std::string ValueText<Curve>::ToText(const Curve& curve) {
    std::string text;
    for (const Curve::Key& key : curve.Keys()) {
        char part[80];
        // Nine digits bring back exactly the same float.
        std::snprintf(part, sizeof part, "%s%.9g %.9g %.9g %.9g", text.empty() ? "" : ", ", key.time,
                      key.value, key.slopeIn, key.slopeOut);
        text += part;
    }
    return text;
}

bool ValueText<Curve>::FromText(Curve& curve, std::string_view text) {
    std::vector<Curve::Key> keys;
    std::vector<bool> given;
    while (!text.empty()) {
        std::string_view part = text.substr(0, text.find(','));
        text.remove_prefix(std::min(text.size(), part.size() + 1));
        float numbers[4] = {};
        int count = 0;
        while (part.find_first_not_of(' ') != part.npos) {
            part.remove_prefix(part.find_first_not_of(' '));
            if (count == 4) return false;
            const auto [end, error] = std::from_chars(part.data(), part.data() + part.size(), numbers[count]);
            if (error != std::errc() || !std::isfinite(numbers[count])) return false;
            part.remove_prefix(end - part.data());
            ++count;
        }
        if (count < 2 || (!keys.empty() && numbers[0] <= keys.back().time)) return false;
        keys.push_back({numbers[0], numbers[1], numbers[2], count == 4 ? numbers[3] : numbers[2]});
        given.push_back(count > 2);
    }
    ChooseSlopes(keys, given);
    // Assigned only at the end, so a text that is refused leaves the curve as it was.
    curve = Curve(std::move(keys));
    return true;
}

}  // namespace engine
