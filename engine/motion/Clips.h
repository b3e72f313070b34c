#pragma once
// What a figure can play, authored in assets/clips: how its parts move, when its components are called, and
// what follows what. One file often fits many figures, because clips change parts relative to their authored
// rest, and a part that a figure does not have is left out.
//
//     <clips use="creature">
//       <clip name="Shot" plays="breathe flap" length="0.6" then="Idle">
//         <mouth scale="0 1, 0.2 1.4 OutBack, 0.5 1"/>
//         <figure squash="0.2 0.1, 0.35 -0.1"/>
//         <event at="0.35" call="Shoot" with="2"/>
//       </clip>
//       <on trigger="Land" from="Jump" play="Land"/>
//     </clips>
//
// assets/clips/README.md tells designers all of it.

#include <deque>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Symbol.h"
#include "engine/motion/Ease.h"

namespace engine {

struct Picture;

class Clips {
  public:
    // What a track changes of a part. The first four are added to its rest, the next six multiply it.
    enum Channel : uint16_t {
        X,
        Y,
        Angle,
        Flash,
        Wide,
        Tall,
        Red,
        Green,
        Blue,
        Alpha,
        Shown,
        Picture,
        FirstField
    };

    struct Key {
        float time, value;
        Ease ease;  // on the way here
    };
    struct Track {
        uint16_t part, channel;  // from FirstField on: a place in the list of fields
        uint32_t firstKey, keyCount;
    };
    struct Event {
        float at = 0;
        std::string operation, argument;
        FIELDS(Event, at, Key(operation, "call"), Key(argument, "with"))
    };
    // Tracks that run together, over and over or once.
    struct Strand {
        std::vector<Key> keys;
        std::vector<Track> tracks;
        float length = 0;
        bool loops = false;

        float ValueOf(const Track& track, float time) const;
    };
    struct Clip {
        Symbol name;
        Symbol layer;  // layers play at the same time; the main one has no name
        float length = 0;
        bool loops = false;
        bool starts = false;  // plays in its layer when nothing else is asked for
        Symbol holdsWhile;    // plays while this bool is true
        Symbol next;          // follows at its end
        float speed = 1;
        float fade = 0;  // seconds in which it takes over
        const Strand* own = nullptr;
        std::vector<const Strand*> others;  // of the clips that it plays as well
        std::vector<Event> events;          // also theirs, by time
    };
    // From a trigger to a clip, for triggers that are not simply named like their clip.
    struct Rule {
        Symbol trigger, from, play;
        FIELDS(Rule, trigger, from, play)
    };
    // Any number among the fields of a part's components.
    struct Field {
        uint16_t part;
        std::string component, field;
        bool operator==(const Field&) const = default;
    };

    const std::string path;
    std::deque<Strand> strands;
    std::vector<Clip> clips;
    std::vector<Rule> rules;
    std::vector<Symbol> layers{Symbol()};
    std::vector<std::string> parts;
    std::vector<Field> fields;
    std::vector<const engine::Picture*> pictures;  // a track's values are places in this list

    const Clip* Find(Symbol name) const;  // null for none

    // Null, with a line in the log, when there is no such file. Mistakes in it are logged, the rest is used.
    static const Clips* Load(std::string_view path);
    static const Clips& Define(std::string_view path, std::string_view xml);  // instead of a file

    explicit Clips(std::string_view clipsPath) : path(clipsPath) {}
};

template <>
struct ValueText<const Clips*> {
    static constexpr const char* expected = "clips: their path under assets/clips, such as creature";
    static std::string ToText(const Clips* const& clips) { return clips ? clips->path : ""; }
    static bool FromText(const Clips*& clips, std::string_view path);
};

}  // namespace engine
