#pragma once
// What must be known of a sound file without decoding it: how long it lasts, and how it wants to be played.

#include <optional>
#include <string_view>

namespace engine {

struct OggFacts {
    float seconds = 0;
    bool goesRound = false;  // made to be repeated without a joint
    bool varies = false;     // is heard so often that it shouldn't be the same each time
    bool climbs = false;     // several in a row go up
    bool hushes = false;     // music steps back for it

    static std::optional<OggFacts> Of(std::string_view file);  // none for anything but Ogg Vorbis
};

}  // namespace engine
