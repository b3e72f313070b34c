/*
 * Turns texts heard from outside into typed records, and back into text for those who ask by key.
 * Fetch and Set put raw texts into one map and raise a counter; Get compares that counter with its
 * record's and has Fill rebuild the record when they differ. Value goes the other way: it looks
 * through the records first and falls back on the raw text.
 */
#include "game/catalogue/remote/RemoteConfig.h"

#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/base/Strings.h"
#include "engine/base/TypeText.h"
#include "engine/files/Background.h"
#include "engine/files/DataFolder.h"
#include "game/catalogue/remote/AdsConfig.h"
#include "game/catalogue/remote/ApplicationConfig.h"
#include "game/catalogue/remote/BattleConfig.h"
#include "game/catalogue/remote/OfferConfig.h"
#include "game/catalogue/remote/RunConfig.h"
#include "game/catalogue/remote/ShopConfig.h"
#include "game/catalogue/remote/VideoConfig.h"

namespace game {

using Values = std::map<std::string, std::string>;

// ---- records

namespace {

// A number, a switch that is on at 1, a text, a list "11,40" that may be empty, or JSON. What else is empty
// stays as it is.
void ReadValue(const Type& type, void* value, std::string_view text) {
    // Only the first character is looked at, so a blank before the bracket makes it plain text.
    const bool isJson = text.starts_with('{') || text.starts_with('[');
    if (type.kind == Type::Kind::Bool) {
        int number = 0;
        if (!ReadNumber(text, number)) throw std::runtime_error("it is no number");
        *static_cast<bool*>(value) = number == 1;
    } else if (isJson && type.kind != Type::Kind::Text) {
        // A field of kind Text doesn't come here: it keeps the JSON unparsed, as its own string.
        ReadJson(JsonValue::Parse(text), type, value);
    } else if (text.empty()) {
        // An empty text is how a list is emptied, for instance to leave no enemy without its HP
        // bar.
        if (type.kind == Type::Kind::List && type.resize) type.resize(value, 0);
    } else {
        // Only lists have their commas replaced, so "11,40" is read as "11 40" while a text keeps
        // its commas.
        const std::string words = type.kind == Type::Kind::List ? Replace(std::string(text), ",", " ") : "";
        const std::string expected = ReadText(type, value, words.empty() ? text : words);
        if (!expected.empty()) throw std::runtime_error("it should be " + expected);
    }
}

}  // namespace

bool RemoteConfig::Read(const Type& type, void* value, std::string_view key, const std::string& text) {
    return Guarded("reading the remote value " + std::string(key), [&] { ReadValue(type, value, text); });
}

// Get has already set the record to its defaults, so a key that wasn't heard needs nothing done.
void RemoteConfig::Fill(const Type& type, void* record, const void* defaults) const {
    type.fields().ForEach([&](const Field& field, size_t offset) {
        const auto found = values.find(field.key);
        if (found == values.end()) return;
        void* const value = static_cast<char*>(record) + offset;
        // A read can fail halfway, say at the third element of a list, and leave part of it
        // behind. The default is therefore copied over the field again.
        if (!Read(field.type(), value, field.key, found->second))
            CopyValue(field.type(), value, static_cast<const char*>(defaults) + offset);
    });
}

// ---- by their keys

namespace {

// Leaves the text alone when the area lacks the key, or when the field is neither a switch nor a
// single value, such as a list.
template <class Area>
void Find(std::string_view key, std::string& text) {
    const Type& type = TypeOf<Area>();
    const Fields::Found found = type.fields().Find(key);
    if (!found) return;
    const Type& of = found.field->type();
    const char* value = reinterpret_cast<const char*>(&RemoteConfig::Get<Area>()) + found.offset;
    if (of.kind == Type::Kind::Bool)
        text = *reinterpret_cast<const bool*>(value) ? "1" : "0";
    else if (of.kind == Type::Kind::Value)
        text = of.toText(value);
}

template <class... Areas>
std::string FindIn(std::string_view key) {
    std::string text;
    (Find<Areas>(key, text), ...);
    return text;
}

}  // namespace

// Numbers and switches are as their records have them, which no nonsense gets into.
std::string RemoteConfig::Value(std::string_view key) {
    // With "gold_drop_multiplier" heard as "50", which is beyond its bound of 10, this gives the
    // default of 1.2 and not "50". A new area must be added to this list, or its keys give only
    // the raw text.
    std::string known =
        FindIn<ApplicationConfig, AdsConfig, VideoConfig, ShopConfig, OfferConfig, RunConfig, BattleConfig>(
            key);
    if (!known.empty()) return known;
    const auto& values = Current().values;
    const auto found = values.find(key);
    return found == values.end() ? "" : found->second;
}

int RemoteConfig::Int(std::string_view key) { return NumberOr(Value(key), 0); }

// ---- what is heard

void RemoteConfig::Set(std::string key, std::string value) {
    values[std::move(key)] = std::move(value);
    // Without this, records already filled would never see the value. It starts at 1 and each area
    // at 0, so the first Get fills its record even if nothing was heard.
    ++heard;
}

void RemoteConfig::Fetch() {
    // Shared by both lambdas, since they run after this function's own variables may be gone.
    const auto read = std::make_shared<std::optional<std::string>>();
    constexpr size_t longest = 1 << 20;
    Background::Current().Run([read] { *read = DataFolder::Read("remoteConfig.json", longest); },
                              [this, read] {
                                  if (*read)
                                      Guarded("reading the remote values", [&] {
                                          // The whole file is parsed before the first Set, so
                                          // broken JSON changes nothing. Keys missing from the
                                          // file keep what was heard before.
                                          for (auto& [key, value] : FromJson<Values>(**read)) Set(key, value);
                                      });
                                  // Reached as well when the file is missing or can't be read, so
                                  // whoever waits for onLoaded isn't left waiting.
                                  isLoaded = true;
                                  onLoaded();
                              });
}

}  // namespace game
