/*
 * Handles values whose C++ type is known only through a Type table: it looks up fields and
 * enumeration names, reads and writes whole numbers of any size, and copies and compares values.
 * CopyValue and SameValue switch on the kind and call themselves for members, elements and pointer
 * targets. The plain types get their descriptions here, while CheckNothingLeftOut guards the field
 * lists of derived records.
 */
#include "engine/base/Type.h"

#include <cstdio>
#include <cstdlib>
#include <cstring>

namespace engine {

Fields::Found Fields::Find(std::string_view key) const {
    size_t start = 0;
    // The base offset belongs to the table being left, so it is added before moving on to the
    // base. A field at 4 in a base at 8 is found at 12. A record's own key hides the same key in
    // its base.
    for (const Fields* table = this; table; start += table->baseOffset, table = table->base)
        for (const Field& field : table->own)
            if (key == field.key) return {&field, start + field.offset};
    return {};
}

const char* EnumNames::NameOf(int64_t value) const {
    // When two names share a value, the first one listed is given.
    for (const Entry& entry : entries)
        if (entry.value == value) return entry.name;
    return nullptr;
}

std::optional<int64_t> EnumNames::ValueOf(std::string_view name) const {
    for (const Entry& entry : entries)
        if (name == entry.name) return entry.value;
    return std::nullopt;
}

namespace {

// Builds the description of a type that has no members or elements to list.
template <class T>
Type Plain(Type::Kind kind, const char* name) {
    Type type{};
    type.kind = kind;
    type.name = name;
    type.size = sizeof(T);
    type.align = alignof(T);
    type.isSigned = std::is_signed_v<T>;
    detail::AddLifetime<T>(type);
    return type;
}

}  // namespace

// These specialisations spare the plain types MakeType, which has no branch for them. The static
// is built at the first request, and there is one per type, so descriptions can be compared by
// address.
#define ENGINE_PLAIN_TYPE(T, kind)                               \
    template <>                                                  \
    const Type& TypeOf<T>() {                                    \
        static const Type type = Plain<T>(Type::Kind::kind, #T); \
        return type;                                             \
    }
ENGINE_PLAIN_TYPE(bool, Bool)
ENGINE_PLAIN_TYPE(int8_t, Int)
ENGINE_PLAIN_TYPE(uint8_t, Int)
ENGINE_PLAIN_TYPE(int16_t, Int)
ENGINE_PLAIN_TYPE(uint16_t, Int)
ENGINE_PLAIN_TYPE(int32_t, Int)
ENGINE_PLAIN_TYPE(uint32_t, Int)
ENGINE_PLAIN_TYPE(int64_t, Int)
ENGINE_PLAIN_TYPE(uint64_t, Int)
ENGINE_PLAIN_TYPE(float, Float)
ENGINE_PLAIN_TYPE(double, Float)
ENGINE_PLAIN_TYPE(std::string, Text)
#undef ENGINE_PLAIN_TYPE

int64_t ReadInt(const Type& type, const void* value) {
    switch (type.size) {
        case 1:
            // Both sides are widened to int before the choice, so the sign survives.
            return type.isSigned ? *static_cast<const int8_t*>(value) : *static_cast<const uint8_t*>(value);
        case 2:
            return type.isSigned ? *static_cast<const int16_t*>(value) : *static_cast<const uint16_t*>(value);
        case 4:  // a conditional of both would make the signed one unsigned
            if (type.isSigned) return *static_cast<const int32_t*>(value);
            return *static_cast<const uint32_t*>(value);
        default:
            // A uint64_t above the int64_t range comes out negative; WriteInt puts the same bits
            // back.
            return *static_cast<const int64_t*>(value);
    }
}

// Keeps only the low bits: 300 written into one byte leaves 44. Sign makes no difference here,
// since the bits are the same either way.
void WriteInt(const Type& type, void* value, int64_t number) {
    switch (type.size) {
        case 1:
            *static_cast<uint8_t*>(value) = static_cast<uint8_t>(number);
            break;
        case 2:
            *static_cast<uint16_t*>(value) = static_cast<uint16_t>(number);
            break;
        case 4:
            *static_cast<uint32_t*>(value) = static_cast<uint32_t>(number);
            break;
        default:
            *static_cast<int64_t*>(value) = number;
    }
}

// The target must already be a constructed value, as it is assigned to and not created. It must
// not be the source itself: a map would be emptied before it is read.
void CopyValue(const Type& type, void* to, const void* from) {
    switch (type.kind) {
        case Type::Kind::Record:
            // Member by member, so that what a record points to is copied too.
            type.fields().ForEach([&](const Field& field, size_t offset) {
                CopyValue(field.type(), static_cast<char*>(to) + offset,
                          static_cast<const char*>(from) + offset);
            });
            break;
        case Type::Kind::List: {
            const size_t count = type.count(from);
            // Fixed arrays have no resize, and their counts are equal by type.
            if (type.resize) type.resize(to, count);
            for (size_t i = 0; i < count; ++i)
                CopyValue(type.element(), type.at(to, i), type.at(const_cast<void*>(from), i));
            break;
        }
        case Type::Kind::Map:
            // Cleared first, so that keys found only in the target don't remain.
            type.resize(to, 0);
            // keyAt and at walk from the start of the map for each index, so the cost grows with
            // the square of its size.
            for (size_t i = 0; i < type.count(from); ++i)
                CopyValue(type.element(), type.insert(to, type.keyAt(from, i)),
                          type.at(const_cast<void*>(from), i));
            break;
        case Type::Kind::Pointer: {
            const void* target = type.get(from);
            if (!target) return type.reset(to);
            // A derived record behind a base pointer can't be made anew from its table: both share it.
            if (type.dynamicType && &type.dynamicType(target) != &type.element()) return type.copy(to, from);
            // make puts a new element into the target, so that a shared_ptr and its copy don't end
            // up with one object between them.
            CopyValue(type.element(), type.make(to), target);
            break;
        }
        // Callbacks aren't data: the target keeps its own.
        case Type::Kind::Callback:
            break;
        default:
            type.copy(to, from);
    }
}

bool SameValue(const Type& type, const void* a, const void* b) {
    switch (type.kind) {
        case Type::Kind::Record: {
            bool same = true;
            type.fields().ForEach([&](const Field& field, size_t offset) {
                // ForEach can't be stopped, but after the first difference the remaining fields
                // are no longer compared.
                same = same && SameValue(field.type(), static_cast<const char*>(a) + offset,
                                         static_cast<const char*>(b) + offset);
            });
            return same;
        }
        case Type::Kind::List:
        case Type::Kind::Map: {
            const size_t count = type.count(a);
            if (count != type.count(b)) return false;
            for (size_t i = 0; i < count; ++i) {
                // Only maps have keyAt. Their keys come in order, so equal maps agree place by
                // place.
                if (type.keyAt && type.keyAt(a, i) != type.keyAt(b, i)) return false;
                if (!SameValue(type.element(), type.at(const_cast<void*>(a), i),
                               type.at(const_cast<void*>(b), i)))
                    return false;
            }
            return true;
        }
        case Type::Kind::Pointer: {
            const void *x = type.get(a), *y = type.get(b);
            // Settles the cases without two separate targets: both null or the same object are
            // equal, one null is not.
            if (!x || !y || x == y) return x == y;
            // Records of different runtime types are never equal; otherwise the members of the
            // derived type count too.
            const Type& target = type.dynamicType ? type.dynamicType(x) : type.element();
            return (!type.dynamicType || &type.dynamicType(y) == &target) && SameValue(target, x, y);
        }
        case Type::Kind::Text:
            return *static_cast<const std::string*>(a) == *static_cast<const std::string*>(b);
        case Type::Kind::Value:
            // Compared by text form, so a difference that the text doesn't show counts as none.
            return type.toText(a) == type.toText(b);
        case Type::Kind::Callback:
            return true;
        case Type::Kind::Float:
            // By value, not by bytes: 0.0 equals -0.0, and NaN differs even from itself.
            return type.size == 4 ? *static_cast<const float*>(a) == *static_cast<const float*>(b)
                                  : *static_cast<const double*>(a) == *static_cast<const double*>(b);
        default:
            return std::memcmp(a, b, type.size) == 0;
    }
}

namespace detail {

void CheckNothingLeftOut(const Fields& fields, size_t size, size_t align, size_t baseSize) {
    const auto upTo = [](size_t end, size_t alignment) {
        // Rounds up to the next multiple: 13 with an alignment of 8 gives 16.
        return (end + alignment - 1) / alignment * alignment;
    };
    size_t end = fields.baseOffset + baseSize;
    for (const Field& field : fields.own) {
        // After an end of 12, a field aligned to 4 may start at 12 at the latest; one at 16
        // betrays an unlisted member in between.
        if (field.offset > upTo(end, field.type().align)) {
            std::fprintf(stderr, "%s: a member before \"%s\" is missing from its list of fields\n",
                         fields.record, field.name);
            std::abort();
        }
        // A member may lie in the unused tail of the base, before end, so end must never shrink.
        end = std::max<size_t>(end, field.offset + field.type().size);
    }
    // The same for the tail: an end of 20 with an alignment of 8 allows a size of 24, and 32 stops
    // the program.
    if (size > upTo(end, align)) {
        std::fprintf(stderr, "%s: its last members are missing from its list of fields\n", fields.record);
        std::abort();
    }
}

}  // namespace detail
}  // namespace engine
