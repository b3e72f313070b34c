#include "engine/base/Json.h"

#include <rapidjson/error/en.h>
#include <rapidjson/memorystream.h>
#include <rapidjson/reader.h>

#include <algorithm>
#include <charconv>
#include <cmath>
#include <limits>

#include "engine/base/Strings.h"
#include "engine/base/TypeText.h"

namespace engine {

// ---- any JSON

namespace {

// Builds the tree as the reader comes past its pieces.
class Builder {
  public:
    explicit Builder(rapidjson::MemoryStream& from) : stream(from) {}
    JsonValue root;

    bool Null() { return Add({}); }
    bool Bool(bool truth) { return Add({.kind = JsonValue::Kind::Bool, .truth = truth}); }
    bool Int(int n) { return Int64(n); }
    bool Uint(unsigned n) { return Int64(n); }
    bool Int64(int64_t n) {
        return Add({.kind = JsonValue::Kind::Int, .whole = n, .number = static_cast<double>(n)});
    }
    bool Uint64(uint64_t n) {
        return Add({.kind = JsonValue::Kind::Int,
                    .whole = static_cast<int64_t>(n),
                    .number = static_cast<double>(n),
                    .isHuge = n > static_cast<uint64_t>(INT64_MAX)});
    }
    bool Double(double n) { return Add({.kind = JsonValue::Kind::Float, .number = n}); }
    bool RawNumber(const char*, unsigned, bool) { return false; }
    bool String(const char* text, unsigned length, bool) {
        return Add({.kind = JsonValue::Kind::Text, .text = std::string(text, length)});
    }
    bool Key(const char* text, unsigned length, bool) {
        open.back()->keys.emplace_back(text, length);
        return true;
    }
    bool StartObject() { return Open(JsonValue::Kind::Object); }
    bool EndObject(unsigned) { return Close(); }
    bool StartArray() { return Open(JsonValue::Kind::List); }
    bool EndArray(unsigned) { return Close(); }

    bool tooDeep = false, tooMany = false;

  private:
    bool Add(JsonValue value) {
        tooMany = ++count > JsonValue::mostValues;
        if (tooMany) return false;
        value.at = static_cast<uint32_t>(stream.Tell());
        if (open.empty())
            root = std::move(value);
        else
            open.back()->items.push_back(std::move(value));
        return true;
    }
    bool Open(JsonValue::Kind kind) {
        tooDeep = open.size() > JsonValue::deepest;
        if (tooDeep || !Add({.kind = kind})) return false;
        // An outer list does not grow while an inner one is open, so the place stays good.
        open.push_back(open.empty() ? &root : &open.back()->items.back());
        return true;
    }
    bool Close() {
        open.pop_back();
        return true;
    }

    rapidjson::MemoryStream& stream;
    std::vector<JsonValue*> open;
    size_t count = 0;
};

}  // namespace

JsonValue JsonValue::Parse(std::string_view json) {
    if (json.size() > longest)
        throw JsonError("JSON text of " + std::to_string(json.size()) + " bytes is too long to be read");
    rapidjson::MemoryStream stream(json.data(), json.size());
    Builder builder(stream);
    rapidjson::Reader reader;
    constexpr unsigned flags = rapidjson::kParseIterativeFlag | rapidjson::kParseFullPrecisionFlag |
                               rapidjson::kParseValidateEncodingFlag | rapidjson::kParseStopWhenDoneFlag;
    const rapidjson::ParseResult result = reader.Parse<flags>(stream, builder);
    if (builder.tooDeep) throw JsonError("JSON text holds more than " + std::to_string(deepest) + " levels");
    if (builder.tooMany)
        throw JsonError("JSON text holds more than " + std::to_string(mostValues) + " values");
    if (!result && result.Code() != rapidjson::kParseErrorDocumentEmpty)
        throw JsonError(std::string("no JSON at character ") + std::to_string(result.Offset()) + ": " +
                        rapidjson::GetParseError_En(result.Code()));
    return std::move(builder.root);
}

const JsonValue* JsonValue::Find(std::string_view key) const {
    const auto found = std::ranges::find(keys, key);
    return found == keys.end() ? nullptr : &items[static_cast<size_t>(found - keys.begin())];
}

std::string JsonValue::TextOr(std::string_view key, std::string otherwise) const {
    const JsonValue* found = Find(key);
    return found && found->kind == Kind::Text ? found->text : std::move(otherwise);
}
int64_t JsonValue::IntOr(std::string_view key, int64_t otherwise) const {
    const JsonValue* found = Find(key);
    return found && found->kind == Kind::Int && !found->isHuge ? found->whole : otherwise;
}
double JsonValue::NumberOr(std::string_view key, double otherwise) const {
    const JsonValue* found = Find(key);
    return found && (found->kind == Kind::Int || found->kind == Kind::Float) ? found->number : otherwise;
}

// ---- writing

namespace {

constexpr char32_t brokenLetter = 0xFFFD;
constexpr std::string_view brokenText = "\xEF\xBF\xBD";

void WriteText(std::string& out, std::string_view text) {
    out.push_back('"');
    size_t plain = 0;
    for (size_t i = 0; i < text.size(); ++i) {
        const auto c = static_cast<uint8_t>(text[i]);
        if (c >= 0x80) {
            // A letter cut in half would make the whole text unreadable.
            const size_t start = i;
            const char32_t point = TakeCodePoint(text, i);
            if (point == brokenLetter && text.substr(start, i - start) != brokenText) {
                out.append(text, plain, start - plain);
                out += brokenText;
                plain = i;
            }
            --i;
            continue;
        }
        if (c >= 0x20 && c != '"' && c != '\\') continue;
        out.append(text, plain, i - plain);
        plain = i + 1;
        switch (c) {
            case '"':
                out += "\\\"";
                break;
            case '\\':
                out += "\\\\";
                break;
            case '\n':
                out += "\\n";
                break;
            case '\r':
                out += "\\r";
                break;
            case '\t':
                out += "\\t";
                break;
            default: {
                constexpr char digits[] = "0123456789ABCDEF";
                out += "\\u00";
                out += {digits[c >> 4], digits[c & 15]};
            }
        }
    }
    out.append(text, plain);
    out.push_back('"');
}

template <class T>
void WriteWhole(std::string& out, T number) {
    char digits[24];
    out.append(digits, std::to_chars(digits, digits + sizeof digits, number).ptr);
}

void WriteWhole(std::string& out, const JsonValue& json) {
    json.isHuge ? WriteWhole(out, static_cast<uint64_t>(json.whole)) : WriteWhole(out, json.whole);
}

void WriteFloat(std::string& out, double number) {
    if (!std::isfinite(number)) number = 0;  // JSON has no such numbers, and nobody could read the file
    char digits[40];
    char* end = std::to_chars(digits, digits + sizeof digits, number).ptr;
    const std::string_view text(digits, static_cast<size_t>(end - digits));
    out += text;
    if (text.find_first_of(".e") == text.npos) out += ".0";
}

void Write(std::string& out, const Type& type, const void* value, int depth) {
    if (depth > JsonValue::deepest)
        throw JsonError(std::string("Max allowed object depth reached while trying to export from type ") +
                        type.name);
    switch (type.kind) {
        case Type::Kind::Bool:
            out += *static_cast<const bool*>(value) ? "true" : "false";
            break;
        case Type::Kind::Int:
        case Type::Kind::Enum:
            if (type.isSigned || type.size < 8)
                WriteWhole(out, ReadInt(type, value));
            else
                WriteWhole(out, static_cast<uint64_t>(ReadInt(type, value)));
            break;
        case Type::Kind::Float:
            WriteFloat(
                out, type.size == 4 ? *static_cast<const float*>(value) : *static_cast<const double*>(value));
            break;
        case Type::Kind::Text:
            WriteText(out, *static_cast<const std::string*>(value));
            break;
        case Type::Kind::Value:
            WriteText(out, type.toText(value));
            break;
        case Type::Kind::Record: {
            char before = '{';
            type.fields().ForEach([&](const Field& field, size_t offset) {
                if (!field.saved) return;
                const Type& member = field.type();
                if (member.kind == Type::Kind::Callback || member.kind == Type::Kind::Reference) return;
                out.push_back(before);
                before = ',';
                out.push_back('"');
                out += field.key;
                out += "\":";
                Write(out, member, static_cast<const char*>(value) + offset, depth + 1);
            });
            if (before == '{') out.push_back('{');
            out.push_back('}');
            break;
        }
        case Type::Kind::List:
        case Type::Kind::Map: {
            const bool map = type.kind == Type::Kind::Map;
            const Type& element = type.element();
            out.push_back(map ? '{' : '[');
            for (size_t i = 0, count = type.count(value); i < count; ++i) {
                if (i) out.push_back(',');
                if (map) {
                    WriteText(out, type.keyAt(value, i));
                    out.push_back(':');
                }
                Write(out, element, type.at(const_cast<void*>(value), i), depth + 1);
            }
            out.push_back(map ? '}' : ']');
            break;
        }
        case Type::Kind::Pointer:
            if (const void* target = type.get(value))
                Write(out, type.dynamicType ? type.dynamicType(target) : type.element(), target, depth);
            else
                out += "null";
            break;
        case Type::Kind::Reference:
        case Type::Kind::Callback:
            out += "null";
            break;
    }
}

}  // namespace

void WriteJson(std::string& out, const Type& type, const void* value) { Write(out, type, value, 0); }

void WriteJson(std::string& out, const JsonValue& json) {
    using Kind = JsonValue::Kind;
    switch (json.kind) {
        case Kind::Null:
            out += "null";
            break;
        case Kind::Bool:
            out += json.truth ? "true" : "false";
            break;
        case Kind::Int:
            WriteWhole(out, json);
            break;
        case Kind::Float:
            WriteFloat(out, json.number);
            break;
        case Kind::Text:
            WriteText(out, json.text);
            break;
        case Kind::List:
        case Kind::Object: {
            const bool object = json.kind == Kind::Object;
            out.push_back(object ? '{' : '[');
            for (size_t i = 0; i < json.items.size(); ++i) {
                if (i) out.push_back(',');
                if (object) {
                    WriteText(out, json.keys[i]);
                    out.push_back(':');
                }
                WriteJson(out, json.items[i]);
            }
            out.push_back(object ? '}' : ']');
        }
    }
}

// ---- reading

namespace {

const char* NameOf(JsonValue::Kind kind) {
    constexpr const char* names[] = {"null", "boolean", "integer", "number", "text", "list", "object"};
    return names[static_cast<int>(kind)];
}

class JsonReader {
  public:
    explicit JsonReader(const JsonReading& reading) : how(reading) {}

    void Read(const JsonValue& json, const Type& type, void* value) {
        using Kind = JsonValue::Kind;
        if (type.kind == Type::Kind::Pointer) {
            if (json.kind == Kind::Null) return type.reset(value);
            void* target = type.get(value);
            return Read(json, type.element(), target ? target : type.make(value));
        }
        if (type.kind == Type::Kind::Callback || type.kind == Type::Kind::Reference) return;
        if (json.kind == Kind::Null) {
            // What is a list or text here may be none elsewhere; a number never is.
            if (type.kind == Type::Kind::Text)
                static_cast<std::string*>(value)->clear();
            else if (type.kind == Type::Kind::List || type.kind == Type::Kind::Map) {
                if (type.resize) type.resize(value, 0);
            } else if (type.kind != Type::Kind::Record)
                Wrong(json, std::string("Can't assign null to an instance of type ") + type.name);
            return;
        }
        switch (type.kind) {
            case Type::Kind::Bool:
                if (json.kind != Kind::Bool) return Refuse(json, type);
                *static_cast<bool*>(value) = json.truth;
                return;
            case Type::Kind::Int:
                return ReadWhole(json, type, value);
            case Type::Kind::Enum:
                if (json.kind == Kind::Int) return ReadWhole(json, type, value);
                if (json.kind == Kind::Text && how.authored)
                    if (const auto named = type.names().ValueOf(json.text))
                        return WriteInt(type, value, *named);
                return Refuse(json, type);
            case Type::Kind::Float:
                if (json.kind != Kind::Int && json.kind != Kind::Float) return Refuse(json, type);
                if (type.size == 4)
                    *static_cast<float*>(value) = static_cast<float>(json.number);
                else
                    *static_cast<double*>(value) = json.number;
                return;
            case Type::Kind::Text:
                if (json.kind != Kind::Text) return Refuse(json, type);
                *static_cast<std::string*>(value) = json.text;
                return;
            case Type::Kind::Value: {
                const bool number = json.kind == Kind::Int || json.kind == Kind::Float;
                std::string text = json.text;
                if (number) {
                    text.clear();
                    WriteFloat(text, json.number);
                }
                if ((json.kind != Kind::Text && !number) || !type.fromText(value, text)) Refuse(json, type);
                return;
            }
            case Type::Kind::List:
                if (json.kind == Kind::Text && how.authored) {  // "0,4 0.3,1.4"
                    const std::string expected = ReadText(type, value, json.text);
                    if (!expected.empty()) Wrong(json, "expected " + expected);
                    return;
                }
                if (json.kind != Kind::List)
                    return Wrong(json, std::string("Type ") + type.name + " can't be read from this " +
                                           NameOf(json.kind));
                return ReadList(json, type, value);
            case Type::Kind::Map:
                if (json.kind != Kind::Object) return Refuse(json, type);
                type.resize(value, 0);
                for (size_t i = 0; i < json.items.size(); ++i)
                    Read(json.items[i], type.element(), type.insert(value, json.keys[i]));
                return;
            case Type::Kind::Record:
                return ReadRecord(json, type, value);
            default:
                return;
        }
    }

  private:
    void ReadRecord(const JsonValue& json, const Type& type, void* value) {
        if (json.kind == JsonValue::Kind::List)
            return Wrong(json, std::string("Type ") + type.name + " can't act as an array");
        if (json.kind != JsonValue::Kind::Object) return Refuse(json, type);
        for (size_t i = 0; i < json.items.size(); ++i) {
            const auto member = type.fields().Find(json.keys[i]);
            if (member)
                Read(json.items[i], member.field->type(), static_cast<char*>(value) + member.offset);
            else if (how.authored)
                Wrong(json.items[i], std::string(type.name) + " has no \"" + json.keys[i] + "\"");
        }
    }

    // Saves and replies may hold "nothing" among records; nobody who walks a player's pets expects it there.
    void ReadList(const JsonValue& json, const Type& type, void* value) {
        const bool leavesOutNothing =
            type.resize && !how.authored && type.element().kind == Type::Kind::Pointer;
        const auto isLeftOut = [&](const JsonValue& item) {
            return leavesOutNothing && item.kind == JsonValue::Kind::Null;
        };
        const auto leftOut = static_cast<size_t>(std::ranges::count_if(json.items, isLeftOut));
        if (type.resize) type.resize(value, 0), type.resize(value, json.items.size() - leftOut);
        size_t at = 0;
        for (const JsonValue& item : json.items)
            if (at < type.count(value) && !isLeftOut(item)) Read(item, type.element(), type.at(value, at++));
    }

    void ReadWhole(const JsonValue& json, const Type& type, void* value) {
        if (json.kind != JsonValue::Kind::Int) return Refuse(json, type);
        // A number that does not fit would come out as another one.
        const int bits = static_cast<int>(type.size) * 8 - (type.isSigned ? 1 : 0);
        const int64_t highest = bits < 63 ? (int64_t{1} << bits) - 1 : INT64_MAX;
        const int64_t lowest = type.isSigned ? -highest - 1 : 0;
        const bool fits = json.isHuge ? bits == 64 : json.whole >= lowest && json.whole <= highest;
        if (!fits) return Refuse(json, type);
        WriteInt(type, value, json.whole);
    }

    // What players and services wrote is not quoted: such messages end up in logs, and on the screen.
    void Refuse(const JsonValue& json, const Type& type) {
        std::string quote;
        if (how.authored) {
            std::string text = json.text;
            if (json.kind == JsonValue::Kind::Int) WriteWhole(text, json);
            if (json.kind == JsonValue::Kind::Float) WriteFloat(text, json.number);
            quote = " '" + text.substr(0, 80) + "'";
        }
        Wrong(json, "Can't assign value" + quote + " (type " + NameOf(json.kind) + ") to type " + type.name);
    }

    void Wrong(const JsonValue& json, const std::string& message) {
        std::string place;
        if (!how.file.empty()) {
            const std::string_view before = how.text.substr(0, json.at);
            place = how.file + ":" + std::to_string(std::ranges::count(before, '\n') + 1) + ": ";
        }
        if (!how.mistakes) throw JsonError(place + message);
        how.mistakes->push_back(place + message);
    }

    const JsonReading& how;
};

}  // namespace

void ReadJson(const JsonValue& json, const Type& type, void* value, const JsonReading& how) {
    JsonReader(how).Read(json, type, value);
}

}  // namespace engine
