#pragma once
// Names are data here: saves, replies, tables, templates and clips are made of them. A record is a plain
// struct that lists its fields once, in order; an enumeration lists its names. From these lists one small
// table per type is built at run time, and everything that reads, writes, copies or shows records walks that
// table.
//
//     struct PetDetail {
//         std::string id;
//         int level = 1;
//         std::vector<PassiveSkillDetail> skills;
//         int cachedPower = 0;
//         FIELDS(PetDetail, id, level, Key(skills, "passive_skills"), Unsaved(cachedPower))
//     };
//
// A list that leaves a member out does not compile, because a forgotten member is lost progress.

#include <array>
#include <cstddef>
#include <cstdint>
#include <deque>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

#include "engine/base/Macros.h"

namespace engine {

struct Fields;
struct EnumNames;
struct ComponentType;
class Referable;

// What a value looks like to code that does not know its C++ type.
struct Type {
    enum class Kind : uint8_t {
        Bool,
        Int,        // any whole number; see size and isSigned
        Float,      // float or double; see size
        Text,       // std::string
        Enum,       // a whole number with names
        Record,     // a struct with FIELDS
        List,       // vector, deque (for bool) or array of elements
        Map,        // std::map<std::string, element>
        Pointer,    // shared_ptr, unique_ptr or optional: an element, or none
        Value,      // a small value with a text form of its own: colours, vectors, dates, data assets
        Reference,  // Ref<> to an object or component: bound by name, never saved
        Callback,   // never data
    };

    Kind kind;
    const char* name;
    uint32_t size;
    uint32_t align = 1;
    bool isSigned = false;

    const Type& (*element)() = nullptr;     // List, Map, Pointer
    const Fields& (*fields)() = nullptr;    // Record
    const EnumNames& (*names)() = nullptr;  // Enum

    // Reference: the component type that it points to, none for an object; and how to set it.
    const ComponentType& (*component)() = nullptr;
    void (*refer)(void* reference, Referable* target) = nullptr;
    Referable* (*referred)(const void* reference) = nullptr;

    void (*construct)(void* at) = nullptr;  // a new value in raw memory
    void (*destroy)(void* value) = nullptr;
    void (*copy)(void* to, const void* from) = nullptr;  // none where the type can't be copied (unique_ptr)

    // List: a fixed array has no resize. Map: at() gives the values in key order, keyAt() their keys.
    size_t (*count)(const void* list) = nullptr;
    void* (*at)(void* list, size_t index) = nullptr;
    void (*resize)(void* list, size_t count) = nullptr;
    const std::string& (*keyAt)(const void* map, size_t index) = nullptr;
    void* (*insert)(void* map, std::string_view key) = nullptr;

    // Pointer: get() answers null for none; the type of what it points to may be a derived record's.
    void* (*get)(const void* pointer) = nullptr;
    void* (*make)(void* pointer) = nullptr;
    void (*reset)(void* pointer) = nullptr;
    const Type& (*dynamicType)(const void* target) = nullptr;

    // Value: reading answers false, and leaves the value alone, when the text means nothing.
    std::string (*toText)(const void* value) = nullptr;
    bool (*fromText)(void* value, std::string_view text) = nullptr;
};

struct Field {
    const char* name;  // the member's own name
    const char* key;   // its name in files; the same unless marked with Key
    uint32_t offset;
    const Type& (*type)();
    bool saved = true;
};

// The fields of one record or component type: its own first, then those of its base.
struct Fields {
    const char* record;
    std::vector<Field> own;
    const Fields* base = nullptr;
    size_t baseOffset = 0;

    explicit Fields(const char* recordName) : record(recordName) {}

    struct Found {
        const Field* field = nullptr;
        size_t offset = 0;  // from the start of the record, bases included
        explicit operator bool() const { return field != nullptr; }
    };
    Found Find(std::string_view key) const;

    // Calls visit(field, offset) for its own fields, then for its bases', nearest first.
    template <class Visit>
    void ForEach(Visit&& visit, size_t start = 0) const {
        for (const Field& field : own) visit(field, start + field.offset);
        if (base) base->ForEach(visit, start + baseOffset);
    }
};

struct EnumNames {
    struct Entry {
        const char* name;
        int64_t value;
    };
    std::vector<Entry> entries;

    const char* NameOf(int64_t value) const;  // null for a value without a name
    std::optional<int64_t> ValueOf(std::string_view name) const;
};

// Types with a text form of their own specialise this with: static std::string ToText(const T&);
// static bool FromText(T&, std::string_view); and, for messages about bad values, what a good one is:
// static constexpr const char* expected = "a colour, such as #ff8040".
template <class T>
struct ValueText;

// The one way to ask for a type's description.
template <class T>
const Type& TypeOf();

// A copy of any described value, records within records included.
void CopyValue(const Type& type, void* to, const void* from);
bool SameValue(const Type& type, const void* a, const void* b);

// Visits a value, then everything within it: members of records, elements of lists and maps, what pointers
// hold.
template <class Visit>
void WalkValue(const Type& type, void* value, Visit&& visit) {
    visit(type, value);
    if (type.kind == Type::Kind::Record) {
        type.fields().ForEach([&](const Field& field, size_t offset) {
            WalkValue(field.type(), static_cast<char*>(value) + offset, visit);
        });
    } else if (type.kind == Type::Kind::List || type.kind == Type::Kind::Map) {
        for (size_t i = 0; i < type.count(value); ++i) WalkValue(type.element(), type.at(value, i), visit);
    } else if (type.kind == Type::Kind::Pointer) {
        if (void* target = type.get(value))
            WalkValue(type.dynamicType ? type.dynamicType(target) : type.element(), target, visit);
    }
}

int64_t ReadInt(const Type& type, const void* value);
void WriteInt(const Type& type, void* value, int64_t number);

// ---- how the descriptions are made
// ----------------------------------------------------------------------------

namespace detail {

template <class T>
concept HasFields = requires { T::FieldTable(); };
template <class T>
concept HasText = requires(const T& t) { ValueText<T>::ToText(t); };
template <class T>
concept HasRuntimeType = requires(const T& t) { t.RuntimeType(); };
template <class T>
concept HasDescription = requires { T::DescribeType(); };  // Ref, Event: describe themselves

template <class T>
struct ListOf {
    static constexpr bool is = false;
};
template <class T>
struct ListOf<std::vector<T>> {
    static constexpr bool is = true, grows = true;
    using Element = T;
};
template <class T>
struct ListOf<std::deque<T>> {
    static constexpr bool is = true, grows = true;
    using Element = T;
};
template <class T, size_t N>
struct ListOf<std::array<T, N>> {
    static constexpr bool is = true, grows = false;
    using Element = T;
};

template <class T>
struct PointerTo {
    static constexpr bool is = false;
};
template <class T>
struct PointerTo<std::shared_ptr<T>> {
    static constexpr bool is = true;
    using Element = T;
};
template <class T>
struct PointerTo<std::unique_ptr<T>> {
    static constexpr bool is = true;
    using Element = T;
};
template <class T>
struct PointerTo<std::optional<T>> {
    static constexpr bool is = true;
    using Element = T;
};

template <class T>
struct MapOf {
    static constexpr bool is = false;
};
template <class T>
struct MapOf<std::map<std::string, T>> {
    static constexpr bool is = true;
    using Element = T;
};

template <class T>
void AddLifetime(Type& type) {
    type.construct = [](void* at) { new (at) T(); };
    type.destroy = [](void* value) { static_cast<T*>(value)->~T(); };
    if constexpr (std::is_copy_assignable_v<T>)
        type.copy = [](void* to, const void* from) { *static_cast<T*>(to) = *static_cast<const T*>(from); };
}

template <class T>
Type MakeType() {
    Type type{};
    type.size = sizeof(T);
    if constexpr (HasDescription<T>) {
        type = T::DescribeType();
    } else if constexpr (HasFields<T>) {
        type.kind = Type::Kind::Record;
        type.name = T::FieldTable().record;
        type.fields = []() -> const Fields& { return T::FieldTable(); };
    } else if constexpr (std::is_enum_v<T>) {
        type.kind = Type::Kind::Enum;
        type.name = "enumeration";
        type.isSigned = std::is_signed_v<std::underlying_type_t<T>>;
        type.names = []() -> const EnumNames& { return NamesOf(T{}); };
    } else if constexpr (HasText<T>) {
        type.kind = Type::Kind::Value;
        type.name = "value";
        if constexpr (requires { ValueText<T>::expected; }) type.name = ValueText<T>::expected;
        type.toText = [](const void* value) { return ValueText<T>::ToText(*static_cast<const T*>(value)); };
        type.fromText = [](void* value, std::string_view text) {
            return ValueText<T>::FromText(*static_cast<T*>(value), text);
        };
    } else if constexpr (ListOf<T>::is) {
        using Element = typename ListOf<T>::Element;
        static_assert(!std::is_same_v<T, std::vector<bool>>, "a list of booleans is a std::deque<bool>");
        type.kind = Type::Kind::List;
        type.name = "list";
        type.element = &TypeOf<Element>;
        type.count = [](const void* list) { return static_cast<const T*>(list)->size(); };
        type.at = [](void* list, size_t index) -> void* { return &(*static_cast<T*>(list))[index]; };
        if constexpr (ListOf<T>::grows)
            type.resize = [](void* list, size_t count) { static_cast<T*>(list)->resize(count); };
    } else if constexpr (MapOf<T>::is) {
        type.kind = Type::Kind::Map;
        type.name = "map";
        type.element = &TypeOf<typename MapOf<T>::Element>;
        type.count = [](const void* map) { return static_cast<const T*>(map)->size(); };
        type.at = [](void* map, size_t index) -> void* {
            return &std::next(static_cast<T*>(map)->begin(), index)->second;
        };
        type.keyAt = [](const void* map, size_t index) -> const std::string& {
            return std::next(static_cast<const T*>(map)->begin(), index)->first;
        };
        type.insert = [](void* map, std::string_view key) -> void* {
            return &(*static_cast<T*>(map))[std::string(key)];
        };
        type.resize = [](void* map, size_t count) {
            if (count == 0) static_cast<T*>(map)->clear();
        };
    } else if constexpr (PointerTo<T>::is) {
        using Element = typename PointerTo<T>::Element;
        type.kind = Type::Kind::Pointer;
        type.name = "pointer";
        type.element = &TypeOf<Element>;
        type.get = [](const void* pointer) -> void* {
            const T& p = *static_cast<const T*>(pointer);
            return p ? const_cast<std::remove_const_t<Element>*>(&*p) : nullptr;
        };
        type.reset = [](void* pointer) { static_cast<T*>(pointer)->reset(); };
        type.make = [](void* pointer) -> void* {
            T& p = *static_cast<T*>(pointer);
            if constexpr (std::is_same_v<T, std::shared_ptr<Element>>)
                p = std::make_shared<Element>();
            else if constexpr (std::is_same_v<T, std::unique_ptr<Element>>)
                p = std::make_unique<Element>();
            else
                p.emplace();
            return &*p;
        };
        if constexpr (HasRuntimeType<Element>)
            type.dynamicType = [](const void* target) -> const Type& {
                return static_cast<const Element*>(target)->RuntimeType();
            };
    } else {
        static_assert(HasFields<T>, "this type can't be a field: give it FIELDS, ENUM_NAMES or a ValueText");
    }
    type.align = alignof(T);
    if constexpr (!std::is_abstract_v<T>) AddLifetime<T>(type);
    return type;
}

}  // namespace detail

template <class T>
const Type& TypeOf() {
    static const Type type = detail::MakeType<T>();
    return type;
}

template <>
const Type& TypeOf<bool>();
template <>
const Type& TypeOf<int8_t>();
template <>
const Type& TypeOf<uint8_t>();
template <>
const Type& TypeOf<int16_t>();
template <>
const Type& TypeOf<uint16_t>();
template <>
const Type& TypeOf<int32_t>();
template <>
const Type& TypeOf<uint32_t>();
template <>
const Type& TypeOf<int64_t>();
template <>
const Type& TypeOf<uint64_t>();
template <>
const Type& TypeOf<float>();
template <>
const Type& TypeOf<double>();
template <>
const Type& TypeOf<std::string>();

}  // namespace engine

// ---- the lists
// ------------------------------------------------------------------------------------------------

#define ENGINE_ADD_FIELD(item) ENGINE_JOIN(ENGINE_ADD_FIELD_, ENGINE_IS_MARK(item))(item)
#define ENGINE_ADD_FIELD_0(member) ENGINE_ADD_MEMBER(member, #member, true)
#define ENGINE_ADD_FIELD_1(mark) ENGINE_ADD_FIELD_##mark
#define ENGINE_ADD_FIELD_Unsaved(member) ENGINE_ADD_MEMBER(member, #member, false)
#define ENGINE_ADD_FIELD_Key(member, key) ENGINE_ADD_MEMBER(member, key, true)
#define ENGINE_ADD_MEMBER(member, key, saved)                                                \
    fields.own.push_back({#member, key, static_cast<uint32_t>(offsetof(ThisRecord, member)), \
                          &::engine::TypeOf<std::remove_cv_t<decltype(ThisRecord::member)>>, saved});

#define ENGINE_FIELD_NAME(item) ENGINE_JOIN(ENGINE_FIELD_NAME_, ENGINE_IS_MARK(item))(item)
#define ENGINE_FIELD_NAME_0(member) , member
#define ENGINE_FIELD_NAME_1(mark) ENGINE_FIELD_NAME_##mark
#define ENGINE_FIELD_NAME_Unsaved(member) , member
#define ENGINE_FIELD_NAME_Key(member, key) , member
#define ENGINE_DROP_FIRST(first, ...) __VA_ARGS__
#define ENGINE_BINDING(...) [ENGINE_DROP_FIRST(__VA_ARGS__)]

// In a struct without a base record: every member, in order.
#define FIELDS(Record, ...)                                                                       \
    __VA_OPT__([[maybe_unused]] static void EveryFieldIsListed(Record& record) {                  \
        [[maybe_unused]] auto& ENGINE_BINDING(FOR_EACH(ENGINE_FIELD_NAME, __VA_ARGS__)) = record; \
    })                                                                                            \
    ENGINE_ONLY_WHERE_ASKED                                                                       \
    static const ::engine::Fields& FieldTable() { ENGINE_FIELD_TABLE(Record, __VA_ARGS__) }

// As a template, a table and the descriptions of all its types are compiled only where somebody asks for
// them, not wherever the record's header is included: a third of the time that the whole game takes to
// compile.
#define ENGINE_ONLY_WHERE_ASKED template <class = void>

// The same for a record whose header only declares the types of its members: FIELDS_IN_SOURCE stands in the
// struct, the list in its source file.
#define FIELDS_IN_SOURCE(Record)                    \
    static void EveryFieldIsListed(Record& record); \
    static const ::engine::Fields& FieldTable();
#define SOURCE_FIELDS(Record, ...)                                                                \
    void Record::EveryFieldIsListed(Record& record) {                                             \
        [[maybe_unused]] auto& ENGINE_BINDING(FOR_EACH(ENGINE_FIELD_NAME, __VA_ARGS__)) = record; \
    }                                                                                             \
    const ::engine::Fields& Record::FieldTable() { ENGINE_FIELD_TABLE(Record, __VA_ARGS__) }

#define ENGINE_FIELD_TABLE(Record, ...)             \
    static const ::engine::Fields table = [] {      \
        [[maybe_unused]] typedef Record ThisRecord; \
        ::engine::Fields fields(#Record);           \
        FOR_EACH(ENGINE_ADD_FIELD, __VA_ARGS__)     \
        return fields;                              \
    }();                                            \
    return table;

// In a struct that derives another record: its own members, in order.
#define MORE_FIELDS(Record, BaseRecord, ...)                                               \
    ENGINE_ONLY_WHERE_ASKED                                                                \
    static const ::engine::Fields& FieldTable() {                                          \
        static const ::engine::Fields table = [] {                                         \
            [[maybe_unused]] typedef Record ThisRecord;                                    \
            ::engine::Fields fields(#Record);                                              \
            FOR_EACH(ENGINE_ADD_FIELD, __VA_ARGS__)                                        \
            fields.base = &BaseRecord::FieldTable();                                       \
            fields.baseOffset = ::engine::detail::BaseOffset<Record, BaseRecord>();        \
            ::engine::detail::CheckNothingLeftOut(fields, sizeof(Record), alignof(Record), \
                                                  sizeof(BaseRecord));                     \
            return fields;                                                                 \
        }();                                                                               \
        return table;                                                                      \
    }

// A record in a list of a base type that must be written with the members of its own type.
#define RUNTIME_TYPE(Record) \
    virtual const ::engine::Type& RuntimeType() const { return ::engine::TypeOf<Record>(); }

#define ENGINE_ENUM_ENTRY(value) {#value, static_cast<int64_t>(E::value)},
#define ENGINE_NAMES_OF(Enum, ...)                                                          \
    const ::engine::EnumNames& NamesOf(Enum) {                                              \
        using E [[maybe_unused]] = Enum;                                                    \
        static const ::engine::EnumNames names{{FOR_EACH(ENGINE_ENUM_ENTRY, __VA_ARGS__)}}; \
        return names;                                                                       \
    }
// After an enumeration: at namespace scope, or inside the class that it belongs to.
#define ENUM_NAMES(Enum, ...) inline ENGINE_NAMES_OF(Enum, __VA_ARGS__)
#define MEMBER_ENUM_NAMES(Enum, ...) friend ENGINE_NAMES_OF(Enum, __VA_ARGS__)

namespace engine::detail {
template <class Derived, class Base>
size_t BaseOffset() {
    alignas(Derived) static char place[sizeof(Derived)];
    auto* derived = reinterpret_cast<Derived*>(place);
    return reinterpret_cast<char*>(static_cast<Base*>(derived)) - reinterpret_cast<char*>(derived);
}
// A derived record's members must follow each other with no more between them than their alignment asks for;
// stops the program at its first use otherwise. Only a member small enough to hide in such a gap goes unseen.
void CheckNothingLeftOut(const Fields& fields, size_t size, size_t align, size_t baseSize);
}  // namespace engine::detail
