/*
 * Reads length and playing wishes straight from the bytes of an Ogg Vorbis file. `Of` takes the
 * sample rate from the identification header near the start and the sample count from the last
 * page, and divides one by the other.
 */
#include "engine/sound/OggFacts.h"

#include <cstdint>
#include <string>

namespace engine {

// Lowest byte first, as Ogg and Vorbis store numbers: the bytes 44 AC 00 00 give 44100.
static uint64_t Number(std::string_view bytes) {
    uint64_t number = 0;
    for (size_t i = bytes.size(); i-- > 0;) number = number << 8 | static_cast<uint8_t>(bytes[i]);
    return number;
}

std::optional<OggFacts> OggFacts::Of(std::string_view file) {
    const size_t head = file.substr(0, 300).find("\x01vorbis"), last = file.rfind("OggS");
    if (!file.starts_with("OggS") || head == file.npos || head + 16 > file.size() || last + 14 > file.size())
        return std::nullopt;
    const uint64_t rate = Number(file.substr(head + 12, 4)), samples = Number(file.substr(last + 6, 8));
    // A last page without a position holds all ones there, which comes out far beyond an hour and
    // is refused too.
    if (rate == 0 || samples == 0 || samples / rate > 3600) return std::nullopt;
    const std::string_view start = file.substr(0, 1000);
    const auto plays = [&](std::string_view how) {
        return start.find("PLAYS=" + std::string(how)) != start.npos;
    };
    return OggFacts{static_cast<float>(static_cast<double>(samples) / static_cast<double>(rate)),
                    plays("round"), plays("varied"), plays("climbing"), plays("hushing")};
}

}  // namespace engine
