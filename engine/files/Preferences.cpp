/*
 * Keeps settings as text in a map that is read from one JSON file at the start. Changes only set
 * `changed`; Save, which runs at the end of each frame and in the destructor, then hands the whole
 * map to Background to be written.
 */
#include "engine/files/Preferences.h"

#include "engine/base/Format.h"
#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/base/Strings.h"
#include "engine/files/DataFolder.h"

namespace engine {

namespace {
constexpr const char* fileName = "preferences.json";
}

Preferences::Preferences(World& world) : background(world.Get<Background>()) {
    world.Join(Moment::EndOfFrame, [this] { Save(); });
    const auto text = DataFolder::Read(fileName, 1 << 20);
    if (!text) return;
    try {
        const JsonValue read = JsonValue::Parse(*text);
        // Past Set, so that reading alone doesn't cause a write.
        for (size_t i = 0; i < read.keys.size(); ++i) values[read.keys[i]] = read.items[i].text;
    } catch (const JsonError& error) {
        LogError(std::string("the preferences can't be read and are put aside: ") + error.what());
        // Moved out of the way, so that the next Save doesn't write over it.
        DataFolder::Rename(fileName, "preferences.damaged");
    }
}

std::string Preferences::Text(std::string_view key, std::string otherwise) const {
    const auto found = values.find(key);
    return found == values.end() ? std::move(otherwise) : found->second;
}
int Preferences::Int(std::string_view key, int otherwise) const { return NumberOr(Text(key), otherwise); }
float Preferences::Float(std::string_view key, float otherwise) const {
    return NumberOr(Text(key), otherwise);
}

void Preferences::Set(std::string_view key, std::string value) {
    const auto [at, isNew] = values.try_emplace(std::string(key));
    // A new key counts as a change even with an empty value, which would equal the entry just
    // made.
    if (!isNew && at->second == value) return;
    at->second = std::move(value);
    changed = true;
}
void Preferences::Set(std::string_view key, float value) { Set(key, Format("{0}", value)); }

void Preferences::Remove(std::string_view key) {
    if (const auto found = values.find(key); found != values.end()) values.erase(found), changed = true;
}

void Preferences::Clear() {
    changed = changed || !values.empty();
    values.clear();
}

void Preferences::Save() {
    if (!std::exchange(changed, false)) return;
    const std::map<std::string, std::string> copy(values.begin(), values.end());
    // Turned into text here, on the main loop: the work on the other thread holds its own copy and
    // never touches `values`.
    background.Run([text = ToJson(copy)] { DataFolder::Write(fileName, text); });
}

}  // namespace engine
