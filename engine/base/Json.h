#pragma once
// Described records as JSON text, and back. Saves, replies and tables all go through here. Numbers, texts and
// dates have one form each, fixed by the saves that players have: enumerations are numbers, a float is
// written as the double that it is, a date as text (see ValueText).

#include <cstdint>
#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Type.h"

namespace engine {

struct JsonError : std::runtime_error {
    using runtime_error::runtime_error;
};

// Any JSON, for what has no record of its own.
struct JsonValue {
    enum class Kind : uint8_t { Null, Bool, Int, Float, Text, List, Object };
    Kind kind = Kind::Null;
    bool truth = false;
    int64_t whole = 0;
    double number = 0;    // also of a whole number
    bool isHuge = false;  // a whole number above the 64-bit range with a sign: `whole` holds its bits
    std::string text;
    std::vector<std::string> keys;  // of an object, one for each item
    std::vector<JsonValue> items;
    uint32_t at = 0;  // where it ends in the text that it was read from

    const JsonValue* Find(std::string_view key) const;  // null for none
    // What a reply or a remote value holds, or the default where it holds nothing of that kind.
    std::string TextOr(std::string_view key, std::string otherwise = {}) const;
    int64_t IntOr(std::string_view key, int64_t otherwise) const;
    double NumberOr(std::string_view key, double otherwise) const;

    static constexpr int deepest = 100;
    static constexpr size_t longest = 64 << 20;
    static constexpr size_t mostValues = 2'000'000;
    static JsonValue Parse(std::string_view json);  // throws JsonError
};

// Appends to a buffer that can be used again, since saves are large and frequent. Deeper than 100 records in
// records, it throws.
void WriteJson(std::string& out, const Type& type, const void* value);
void WriteJson(std::string& out, const JsonValue& json);

struct JsonReading {
    // Tables that people write: enumerations by name, lists of plain values also as one text ("1 2 5"), and
    // every unknown key is a mistake.
    bool authored = false;
    std::string file;  // for messages, with the text that lines are counted in
    std::string_view text;
    std::vector<std::string>* mistakes = nullptr;  // where given, reading goes on after them
};
// Members that the text lacks keep their value; keys without a member are passed over. Throws JsonError for
// text that is no JSON, and for a value that a member can't take.
void ReadJson(const JsonValue& json, const Type& type, void* value, const JsonReading& how = {});

template <class T>
std::string ToJson(const T& value) {
    std::string out;
    if constexpr (std::is_same_v<T, JsonValue>)
        WriteJson(out, value);
    else
        WriteJson(out, TypeOf<T>(), &value);
    return out;
}
template <class T>
T FromJson(std::string_view json) {
    T value{};
    ReadJson(JsonValue::Parse(json), TypeOf<T>(), &value);
    return value;
}

}  // namespace engine
