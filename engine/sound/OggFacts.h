#pragma once
// What must be known of a sound file without decoding it: how long it lasts, and whether it goes round.

#include <optional>
#include <string_view>

namespace engine {

struct OggFacts {
    float seconds = 0;
    bool goesRound = false;  // made to be repeated without a joint

    static std::optional<OggFacts> Of(std::string_view file);  // none for anything but Ogg Vorbis
};

}  // namespace engine
