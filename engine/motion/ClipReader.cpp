/*
 * Turns the XML of clips into the strands, clips, rules and lists of a Clips. Read collects the
 * definitions of a file after those of the files it uses, keeps a clip for each definition that no
 * later one of its name replaces, and reads the rules last. A clip that plays others has them made
 * first, through Find and Make, so ReadClip can run inside itself. Its tracks name parts and
 * fields by their place in the lists of the Clips. The member file says where a mistake is logged,
 * so it must follow each move to another definition.
 */
#include "engine/motion/ClipReader.h"

#include <algorithm>
#include <optional>

#include "engine/base/Math.h"
#include "engine/base/TypeText.h"
#include "engine/draw/pictures/Picture.h"
#include "engine/files/AssetFile.h"

namespace engine {

namespace {

using Channel = Clips::Channel;

struct Property {
    const char* name;
    std::vector<Channel> channels;  // one for each number of a key; a single number serves all
};
// ReadTrack looks an attribute up here before it takes it for a Component.field. The order of the
// channels is the order of the numbers in a key.
const Property properties[] = {
    {"x", {Channel::X}},
    {"y", {Channel::Y}},
    {"position", {Channel::X, Channel::Y}},
    {"angle", {Channel::Angle}},
    {"scale", {Channel::Wide, Channel::Tall}},
    {"squash", {Channel::Wide, Channel::Tall}},  // 0.1: a tenth wider and flatter
    {"alpha", {Channel::Alpha}},
    {"tint", {Channel::Red, Channel::Green, Channel::Blue}},
    {"flash", {Channel::Flash}},
    {"shown", {Channel::Shown}},
    {"picture", {Channel::Picture}},
};

template <class T>
bool ReadInto(T& value, std::string_view text) {
    return ReadText(TypeOf<T>(), &value, text).empty();
}

// What is written at a clip.
struct Written {
    std::string name, plays, then, layer, holds;
    float speed = 1, length = 0, fade = 0;
    bool loop = false, start = false;
    // while is a keyword of C++, so the member has another name than the attribute.
    FIELDS(Written, name, plays, then, layer, Key(holds, "while"), speed, length, fade, loop, start)
};

// By time; those of one moment stay in the order in which they were written.
void Insert(std::vector<Clips::Event>& events, const Clips::Event& event) {
    events.insert(std::ranges::upper_bound(events, event.at, {}, &Clips::Event::at), event);
}

}  // namespace

// Finds each attribute in the field table of the record and has its value written straight to the
// offset of that field. A field without an attribute keeps its default.
template <class Record>
Record ClipReader::ReadAttributes(const XmlElement& element) {
    Record record;
    for (const auto& [name, text, line] : element.attributes) {
        const Fields::Found found = Record::FieldTable().Find(name);
        // Stays empty for an unknown name, so that one attribute logs one mistake and not two.
        const std::string expected =
            found ? ReadText(found.field->type(), reinterpret_cast<char*>(&record) + found.offset, text) : "";
        if (!found) Mistake(line, "<" + element.name + "> has no " + name);
        if (!expected.empty()) Mistake(line, name + " is \"" + text + "\", expected " + expected);
    }
    return record;
}

void ClipReader::Read(std::string_view xml) {
    // Built just as Collect builds the path of a used file, so that a file which is used back by
    // one of its own is recognised.
    Collect(xml, "clips/" + clips.path + ".xml");
    std::vector<const Definition*> read;
    for (size_t i = 0; i < definitions.size(); ++i) {
        const auto later = std::ranges::find(definitions.begin() + static_cast<long>(i) + 1,
                                             definitions.end(), definitions[i].name, &Definition::name);
        // With definitions Idle, Shot, Idle the first is passed over and places 1 and 2 are made.
        // It stays in definitions, where the later Idle can still find it.
        if (later != definitions.end()) continue;  // it replaces this one
        clips.clips.push_back(Make(i));
        // Keeps step with clips.clips: read[i] is the definition of clips.clips[i], which the loop
        // below relies on.
        read.push_back(&definitions[i]);
    }

    // Only of use once all clips are made, because a clip may be followed by one that is defined
    // after it. An empty name asks for no clip and passes.
    const auto check = [&](const Definition& definition, Symbol mentioned) {
        if (!mentioned.IsEmpty() && !clips.Find(mentioned))
            LogMistake(definition.file, definition.element.line, "there is no clip " + mentioned.Text());
    };
    for (size_t i = 0; i < read.size(); ++i) {
        const Symbol layer = clips.clips[i].layer;
        if (std::ranges::find(clips.layers, layer) == clips.layers.end()) clips.layers.push_back(layer);
        check(*read[i], clips.clips[i].next);
    }
    for (const Definition& rule : rules) {
        // A rule may come from a used file, and ReadAttributes logs its mistakes under this name.
        file = rule.file;
        clips.rules.insert(clips.rules.begin(), ReadAttributes<Clips::Rule>(rule.element));  // later ones win
        check(rule, clips.rules.front().play);
        check(rule, clips.rules.front().from);
    }
}

void ClipReader::Collect(std::string_view xml, const std::string& path) {
    if (std::ranges::find(collected, path) != collected.end()) return;
    // Noted before the used files are read; otherwise two files that use each other would never
    // come to an end.
    collected.push_back(path);
    const std::string from = "assets/" + path;
    const std::optional<XmlElement> root = ParseXml(xml, from);
    if (!root) return;
    // Used files go first, so that the definitions of this file stand later in the list and
    // replace theirs. One that is missing is logged and the others are still read.
    if (const auto* use = root->Find("use"))
        for (const std::string_view used : Words(use->value)) {
            const std::string usedPath = "clips/" + std::string(used) + ".xml";
            if (const auto text = ReadAsset(usedPath))
                Collect(*text, usedPath);
            else
                LogMistake(from, use->line, "there is no assets/" + usedPath);
        }
    // The elements are copied, since root ends with this call and they are read afterwards. A
    // <clip> without a name ends in the last branch as well.
    for (const XmlElement& element : root->children) {
        const auto* name = element.Find("name");
        if (element.name == "clip" && name)
            definitions.push_back({from, name->value, element});
        else if (element.name == "on")
            rules.push_back({from, "", element});
        else
            LogMistake(from, element.line, "expected <clip name=\"...\"> or <on>");
    }
}

// Searches backwards from the given place, so the latest definition in front of it is found.
const Clips::Clip* ClipReader::Find(std::string_view name, size_t before) {
    for (size_t i = before; i-- > 0;)
        if (definitions[i].name == name) return &Make(i);
    return nullptr;
}

const Clips::Clip& ClipReader::Make(size_t definition) {
    // The empty clip is in the map before ReadClip runs. A circle of clips that play each other
    // therefore comes back to a clip whose own is null, instead of calling itself forever.
    // References into a std::map outlast the insertions made meanwhile, so place stays good.
    const auto [place, isNew] = made.try_emplace(definition);
    if (isNew) place->second = ReadClip(definition);
    return place->second;
}

Clips::Clip ClipReader::ReadClip(size_t index) {
    const Definition& definition = definitions[index];
    file = definition.file;
    const Written written = ReadAttributes<Written>(definition.element);
    Clips::Clip clip{.name = written.name,
                     .layer = written.layer,
                     .length = written.length,
                     .loops = written.loop,
                     .starts = written.start,
                     .holdsWhile = written.holds,
                     .next = written.then,
                     .speed = written.speed,
                     .fade = written.fade};

    // Strands live in a deque, because reading the others below adds more of them, and neither
    // this reference nor the own pointers of finished clips may move.
    Clips::Strand& own = clips.strands.emplace_back();
    for (const XmlElement& element : definition.element.children) {
        if (element.name != "event") {
            ReadPart(element, own);
            continue;
        }
        const auto event = ReadAttributes<Clips::Event>(element);
        own.length = std::max(own.length, event.at);
        if (event.operation.empty() || event.at < 0 || (clip.length > 0 && event.at > clip.length))
            Mistake(element.line, "an event calls something within the length of its clip");
        else
            Insert(clip.events, event);
    }
    // Without an authored length the last key or event decides: keys up to 0.5 and an event at 0.8
    // make 0.8.
    if (clip.length <= 0) clip.length = own.length;

    std::vector<const Clips::Clip*> others;
    for (const std::string_view played : Words(written.plays)) {
        // A clip that plays its own name means the definition it replaces, so the search stops in
        // front of itself. For other names the latest definition counts, even one that comes after
        // this.
        const Clips::Clip* other = Find(played, played == written.name ? index : definitions.size());
        // Find may have read a clip of another file and left its name here.
        file = definition.file;
        if (other && other->own)
            others.push_back(other);
        else
            Mistake(definition.element.line,
                    (other ? "it plays itself through " : "there is no clip ") + std::string(played));
    }
    if (clip.length <= 0) {  // nothing of its own: it takes as long as the longest, and loops when all do
        for (const Clips::Clip* other : others) clip.length = std::max(clip.length, other->length);
        // An authored loop attribute is respected, even a false one. all_of is true for an empty
        // list, hence the extra test.
        if (!definition.element.Find("loop"))
            clip.loops = !others.empty() && std::ranges::all_of(others, &Clips::Clip::loops);
    }
    // Never zero, because the loop below steps by the length of a played clip and would otherwise
    // stand still.
    clip.length = own.length = std::max(clip.length, 0.001f);
    own.loops = clip.loops;
    clip.own = &own;
    for (const Clips::Clip* other : others) {
        // The list is flat: it holds the strands of the played clips and of those that they play
        // in turn.
        clip.others.push_back(other->own);
        clip.others.insert(clip.others.end(), other->others.begin(), other->others.end());
        // A looping clip repeats its events until this one ends. If it lasts 0.4 and has an event
        // at 0.3, a clip of length 1 gets it at 0.3 and 0.7, while 1.1 is too late. One that
        // doesn't loop gives its events once.
        for (float start = 0; start < clip.length && !other->events.empty(); start += other->length) {
            for (Clips::Event event : other->events)
                if ((event.at += start) <= clip.length) Insert(clip.events, event);
            if (!other->loops) break;
        }
    }
    return clip;
}

void ClipReader::ReadPart(const XmlElement& element, Clips::Strand& strand) {
    const auto* written =
        element.name == "part" ? element.Find("name") : nullptr;  // for names that XML can't have
    const std::string& name = written ? written->value : element.name;
    auto found = std::ranges::find(clips.parts, name);
    if (found == clips.parts.end()) found = clips.parts.insert(found, name);
    // Compared by address, so only the name of a <part> is left out; for other elements written is
    // null and each attribute is a track.
    for (const auto& attribute : element.attributes)
        if (&attribute != written)
            ReadTrack(attribute, static_cast<uint16_t>(found - clips.parts.begin()), strand);
}

// "time values ease, time values ease, ...": the values of a colour may be one word.
void ClipReader::ReadTrack(const XmlElement::Attribute& attribute, uint16_t part, Clips::Strand& strand) {
    // Tracks are added only after the whole text has been read, so a mistake in any key leaves
    // none of them.
    const auto& [name, text, line] = attribute;
    std::vector<Channel> channels;
    if (const auto* known = std::ranges::find(properties, name, &Property::name);
        known != std::end(properties)) {
        channels = known->channels;
        const bool painted = name == "alpha" || name == "tint" || name == "flash";
        if (clips.parts[part] == "self" && !painted)
            return Mistake(line, "the game moves the figure itself: change the " + name + " of a part of it");
    } else if (const size_t dot = name.find('.'); dot != name.npos) {
        // The part belongs to the field, so the same field of two parts gets two channels. The
        // third field in the list, at place 2, has channel FirstField + 2.
        const Clips::Field field{part, name.substr(0, dot), name.substr(dot + 1)};
        auto place = std::ranges::find(clips.fields, field);
        if (place == clips.fields.end()) place = clips.fields.insert(place, field);
        channels = {static_cast<Channel>(Channel::FirstField + (place - clips.fields.begin()))};
    } else {
        return Mistake(line, "a part has no " + name + "; a field is written Component.field");
    }

    std::vector<std::vector<Clips::Key>> keys(channels.size());
    // Runs once for an empty text and once more after a comma at the end; both give a key without
    // words, which is refused.
    for (size_t start = 0; start <= text.size();) {
        const size_t end = std::min(text.find(',', start), text.size());
        std::vector<std::string_view> words = Words(std::string_view(text).substr(start, end - start));
        start = end + 1;
        Ease ease = Ease::Smooth;
        if (words.size() > 2 && ReadInto(ease, words.back())) words.pop_back();
        Clips::Key key{0, 0, ease};
        // Times must rise, since ValueOf divides by the distance between two keys. The first
        // channel can speak for all, as they are filled together.
        bool good = words.size() > 1 && ReadInto(key.time, words[0]) && key.time >= 0 &&
                    (keys[0].empty() || key.time > keys[0].back().time);
        Color colour;
        const bool isColour = name == "tint" && words.size() == 2 && ReadInto(colour, words[1]);
        const float parts[] = {colour.r, colour.g, colour.b};
        good = good && (isColour || words.size() == 2 || words.size() == channels.size() + 1);
        for (size_t i = 0; good && i < channels.size(); ++i) {
            bool shown = false;
            const Picture* picture = nullptr;
            if (isColour) {
                key.value = parts[i];
            } else if (channels[i] == Channel::Shown || channels[i] == Channel::Picture) {
                good =
                    channels[i] == Channel::Shown ? ReadInto(shown, words[1]) : ReadInto(picture, words[1]);
                key.value = picture ? static_cast<float>(clips.pictures.size()) : shown;
                // There is nothing between two pictures, or between shown and hidden, so an ease
                // that was written is overruled.
                key.ease = Ease::Hold;
                if (picture) clips.pictures.push_back(picture);
            } else {
                // In "0 3 4" the two channels take words 1 and 2; in "0 2" the index is held at 1
                // and both take the 2.
                good = ReadInto(key.value, words[std::min(i + 1, words.size() - 1)]);
            }
            // The numbers of a squash are changes, but Wide and Tall multiply: 0.1 becomes 1.1 and
            // 0.9.
            if (name == "squash") key.value = 1 + (i == 0 ? key.value : -key.value);
            keys[i].push_back(key);
        }
        if (!good)
            return Mistake(line,
                           name + " is a list such as \"0 1, 0.3 1.5 OutBack, 1 1\": time, value, ease");
        strand.length = std::max(strand.length, key.time);
    }
    for (size_t i = 0; i < channels.size(); ++i) {
        // The tracks of a strand share one list of keys, so firstKey has to be taken before the
        // keys are appended. A position with three keys in an empty strand gives tracks that begin
        // at 0 and 3.
        strand.tracks.push_back({part, channels[i], static_cast<uint32_t>(strand.keys.size()),
                                 static_cast<uint32_t>(keys[i].size())});
        strand.keys.insert(strand.keys.end(), keys[i].begin(), keys[i].end());
    }
}

}  // namespace engine
