/*
 * Turns hand-written text into a value through its run-time Type. ReadText picks a reader by kind,
 * and lists and pointers call it again for their elements. An empty string means success, and a
 * phrase for what was expected travels outwards, with a list wrapping its element's phrase in its
 * own. Numbers, enum names and truth values are checked before anything is written, while lists
 * and pointers fill a Temporary first and copy it over only once everything has been read.
 */
#include "engine/base/TypeText.h"

#include <charconv>
#include <cmath>
#include <limits>

namespace engine {

namespace {

// The whole text as a number, a leading plus allowed.
template <class Number>
bool ReadNumber(std::string_view text, Number& number) {
    // from_chars takes a minus but no plus.
    if (text.starts_with('+')) text.remove_prefix(1);
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    // The end must be reached too, because from_chars succeeds on "12px" and stops after the 12.
    return error == std::errc() && end == text.data() + text.size();
}

std::string ReadInteger(const Type& type, void* value, std::string_view text) {
    // Bits left for the magnitude: a signed type of 1 byte has 7, so highest is the maximum
    // shifted right by 57, which is 127, and lowest is -128. Unsigned, it has 8 and ends at 255.
    const int bits = static_cast<int>(type.size) * 8 - (type.isSigned ? 1 : 0);
    const uint64_t highest = std::numeric_limits<uint64_t>::max() >> (64 - bits);
    if (int64_t number; ReadNumber(text, number)) {
        const int64_t lowest = type.isSigned ? -static_cast<int64_t>(highest) - 1 : 0;
        if (number >= lowest && (number < 0 || static_cast<uint64_t>(number) <= highest)) {
            WriteInt(type, value, number);
            return {};
        }
    } else if (uint64_t large; !type.isSigned && ReadNumber(text, large) && large <= highest) {
        // Only an unsigned type of 8 bytes gets here, with a number above the int64 range; the
        // cast keeps its bits.
        WriteInt(type, value, static_cast<int64_t>(large));
        return {};
    }
    return "a whole number" + (type.size < 8
                                   ? (type.isSigned ? " from -" + std::to_string(highest + 1) : " from 0") +
                                         " to " + std::to_string(highest)
                                   : std::string());
}

std::string ReadEnum(const Type& type, void* value, std::string_view text) {
    const EnumNames& names = type.names();
    if (const auto number = names.ValueOf(text)) {
        WriteInt(type, value, *number);
        return {};
    }
    std::string expected = "one of";
    for (size_t i = 0; i < names.entries.size(); ++i) {
        if (i == 20) return expected + " ...";
        expected += (i ? ", " : " ") + std::string(names.entries[i].name);
    }
    return expected;
}

// A value of a type that is only known at run time.
struct Temporary {
    const Type& type;
    void* const value;
    // The memory is raw, so construct must run before any use, and destroy before the memory is
    // released.
    explicit Temporary(const Type& t) : type(t), value(::operator new(t.size)) { type.construct(value); }
    ~Temporary() {
        type.destroy(value);
        ::operator delete(value);
    }
    Temporary(const Temporary&) = delete;
};

std::string ReadList(const Type& type, void* value, std::string_view text) {
    const std::vector<std::string_view> words = Words(text);
    // A separate list takes the words, so a bad third word does not leave two new values behind.
    const Temporary read(type);
    // Empty text has no words and so empties a list that can be resized; one of fixed length needs
    // exactly as many words as it holds.
    if (type.resize)
        type.resize(read.value, words.size());
    else if (type.count(value) != words.size())
        return std::to_string(type.count(value)) + " values with spaces between them";
    for (size_t i = 0; i < words.size(); ++i)
        if (std::string expected = ReadText(type.element(), type.at(read.value, i), words[i]);
            !expected.empty())
            return "a list with spaces between its values, each " + expected;
    CopyValue(type, value, read.value);
    return {};
}

}  // namespace

std::vector<std::string_view> Words(std::string_view text) {
    constexpr const char* space = " \t\r\n";
    std::vector<std::string_view> words;
    // "0.5 1" gives start 0 and end 3, then start 4 and, with no space left, end 5. The views
    // point into the text, which must outlive them.
    for (size_t end = 0, start; (start = text.find_first_not_of(space, end)) != text.npos;) {
        end = std::min(text.find_first_of(space, start), text.size());
        words.push_back(text.substr(start, end - start));
    }
    return words;
}

std::string ReadText(const Type& type, void* value, std::string_view text) {
    switch (type.kind) {
        case Type::Kind::Bool:
            if (text != "true" && text != "false") return "true or false";
            *static_cast<bool*>(value) = text == "true";
            return {};
        case Type::Kind::Int:
            return ReadInteger(type, value, text);
        case Type::Kind::Float: {
            double number;
            // from_chars also reads "inf" and "nan", which isfinite refuses.
            if (!ReadNumber(text, number) || !std::isfinite(number)) return "a number";
            if (type.size == sizeof(float))
                *static_cast<float*>(value) = static_cast<float>(number);
            else
                *static_cast<double*>(value) = number;
            return {};
        }
        case Type::Kind::Text:
            *static_cast<std::string*>(value) = text;
            return {};
        case Type::Kind::Enum:
            return ReadEnum(type, value, text);
        case Type::Kind::Value:
            return type.fromText(value, text) ? "" : type.name;
        case Type::Kind::List:
            if (HasTextForm(type)) return ReadList(type, value, text);
            return "an element of its own for each entry";
        case Type::Kind::Pointer: {
            if (!HasTextForm(type)) return "an element of its own";
            // Empty text clears the pointer, even one to a string.
            if (text.empty()) return type.reset(value), "";
            const Temporary target(type.element());
            std::string expected = ReadText(type.element(), target.value, text);
            if (expected.empty()) CopyValue(type.element(), type.make(value), target.value);
            return expected;
        }
        default:
            return "an element of its own";
    }
}

bool HasTextForm(const Type& type) {
    switch (type.kind) {
        case Type::Kind::List:
        case Type::Kind::Pointer:
            // A list directly inside a list is refused, since both would be split at the same
            // spaces.
            return type.element().kind != type.kind && HasTextForm(type.element());
        case Type::Kind::Record:
        case Type::Kind::Map:
        case Type::Kind::Reference:
        case Type::Kind::Callback:
            return false;
        default:
            return true;
    }
}

}  // namespace engine
