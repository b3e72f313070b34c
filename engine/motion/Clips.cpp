/*
 * Keeps the clips that were read, by path, and works out the values of their tracks. Load reads a
 * file until it has succeeded once and then returns the same object; Define always reads anew and
 * takes the place of what was there. Pointers that were handed out stay good, since replaced
 * objects are set aside and neither collection is ever destroyed.
 */
#include "engine/motion/Clips.h"

#include <algorithm>
#include <map>
#include <memory>

#include "engine/base/Log.h"
#include "engine/base/Math.h"
#include "engine/files/AssetFile.h"
#include "engine/motion/ClipReader.h"

namespace engine {

static std::map<std::string, std::unique_ptr<Clips>, std::less<>>& Known() {
    static auto& known = *new std::map<std::string, std::unique_ptr<Clips>, std::less<>>;
    return known;
}

float Clips::Strand::ValueOf(const Track& track, float time) const {
    // Needs a track with at least one key, which ReadTrack ensures.
    const Key* key = keys.data() + track.firstKey;
    const Key* const last = key + track.keyCount - 1;
    if (time <= key->time) return key->value;
    while (key < last && key[1].time <= time) ++key;
    if (key == last) return key->value;
    // The ease belongs to the key ahead. Between keys at 0.2 and 0.6, time 0.3 is a share of 0.25.
    return Lerp(key->value, key[1].value, Eased(key[1].ease, (time - key->time) / (key[1].time - key->time)));
}

const Clips::Clip* Clips::Find(Symbol name) const {
    const auto found = std::ranges::find(clips, name, &Clip::name);
    return found == clips.end() ? nullptr : &*found;
}

const Clips* Clips::Load(std::string_view path) {
    if (const auto found = Known().find(path); found != Known().end()) return found->second.get();
    const std::string file = "clips/" + std::string(path) + ".xml";
    const auto text = ReadAsset(file);
    if (text) return &Define(path, *text);
    LogError("there are no clips assets/" + file);
    return nullptr;
}

const Clips& Clips::Define(std::string_view path, std::string_view xml) {
    static std::vector<std::unique_ptr<Clips>>& replaced = *new std::vector<std::unique_ptr<Clips>>;
    std::unique_ptr<Clips>& clips = Known()[std::string(path)];
    if (clips) replaced.push_back(std::move(clips));  // somebody may still play them
    clips = std::make_unique<Clips>(path);
    ClipReader(*clips).Read(xml);
    return *clips;
}

bool ValueText<const Clips*>::FromText(const Clips*& clips, std::string_view path) {
    const Clips* found = path.empty() ? nullptr : Clips::Load(path);
    if (!found && !path.empty()) return false;
    clips = found;
    return true;
}

}  // namespace engine
