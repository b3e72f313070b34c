/*
 * Layers animation values over the resting state of a figure's parts and writes the result into
 * objects and component fields. Bind comes first: it looks up the parts, remembers their rest and
 * resolves the addresses of numbers, and the indices in tracks refer to what it bound. Add
 * collects values for one frame in `parts` and `fields`, and Show combines them with the rest,
 * writes them and empties the collection. Comparing `changes` of this frame with `changed` of the
 * last tells Show which channels have to go back to rest.
 */
#include "engine/motion/Pose.h"

#include <algorithm>

#include "engine/draw/pictures/Picture.h"
#include "engine/scene/Component.h"
#include "engine/ui/Box.h"

namespace engine {

namespace {

using Channel = Clips::Channel;

constexpr uint16_t Bit(int channel) { return static_cast<uint16_t>(1 << channel); }
constexpr uint16_t places = Bit(Channel::X) | Bit(Channel::Y),
                   sizes = Bit(Channel::Wide) | Bit(Channel::Tall);

float ReadNumber(const Type& type, const void* at) {
    if (type.kind == Type::Kind::Float)
        return type.size == 4 ? *static_cast<const float*>(at)
                              : static_cast<float>(*static_cast<const double*>(at));
    return type.kind == Type::Kind::Bool ? *static_cast<const bool*>(at)
                                         : static_cast<float>(ReadInt(type, at));
}

// Whole numbers are rounded, not cut off, so 2.6 is stored as 3 in an int; a bool turns true from
// 0.5.
void WriteNumber(const Type& type, void* at, float value) {
    if (type.kind == Type::Kind::Bool)
        *static_cast<bool*>(at) = value >= 0.5f;
    else if (type.kind != Type::Kind::Float)
        WriteInt(type, at, std::lround(value));
    else if (type.size == 4)
        *static_cast<float*>(at) = value;
    else
        *static_cast<double*>(at) = value;
}

// Where a component keeps what a channel changes, whatever its class: colours are part of a field of that
// name.
struct Place {
    const char* field;
    const Type& (*type)();
    size_t offset;
};
// The places come in order of preference: BindNumbers goes on to the next only when no component
// of the part has the one before.
std::vector<Place> PlacesOf(uint16_t channel) {
    switch (channel) {
        case Channel::Red:
            return {{"color", &TypeOf<Color>, offsetof(Color, r)}};
        case Channel::Green:
            return {{"color", &TypeOf<Color>, offsetof(Color, g)}};
        case Channel::Blue:
            return {{"color", &TypeOf<Color>, offsetof(Color, b)}};
        case Channel::Alpha:
            return {{"opacity", &TypeOf<float>, 0}, {"color", &TypeOf<Color>, offsetof(Color, a)}};
        case Channel::Flash:
            return {{"flash", &TypeOf<Color>, offsetof(Color, a)}};
        default:
            return {};
    }
}

}  // namespace

// ---- finding the parts

void Pose::Part::Clear() {
    // Channels before Wide are sums and start at 0, the others start at 1 as factors. `changed` is
    // left alone, because Rest clears first and Show must still see what to bring back.
    for (int channel = 0; channel < Clips::FirstField; ++channel)
        values[channel] = channel < Channel::Wide ? 0 : 1;
    changes = 0;
}

// Takes the state of the parts at this moment as their rest. A name that finds no object leaves an
// empty part, which keeps the indices equal to those in the clips. `what` is kept by address and
// has to outlive the binding.
void Pose::Bind(Object& figure, const Clips& what) {
    clips = &what;
    parts.assign(what.parts.size(), {});
    for (size_t i = 0; i < parts.size(); ++i) {
        Part& part = parts[i];
        part.Clear();
        Object* object = what.parts[i] == "self" ? &figure : figure.FindDescendant(what.parts[i]);
        if (!object) continue;
        part.object = object;
        part.box = object->Find<Box>();
        part.position = part.box ? part.box->Offset() : object->LocalPosition();
        part.scale = object->LocalScale();
        part.angle = object->LocalAngle();
        part.shown = object->IsSwitchedOn();
    }
    fields.assign(what.fields.size(), {});
    numbers.clear();
    for (const Clips::Strand& strand : what.strands)
        for (const Clips::Track& track : strand.tracks) BindNumbers(track.part, track.channel);
}

void Pose::BindNumbers(uint16_t part, uint16_t channel) {
    Object* object = parts[part].object.Get();
    const auto isThis = [&](const Number& number) {
        return number.part == part && number.channel == channel;
    };
    // Several strands may change the same channel, but a second Number for it would read what the
    // first had just written and take that for the rest.
    if (!object || std::ranges::any_of(numbers, isThis)) return;
    // `within` demands that exact type of the field, while `as` is the type of the piece at
    // `offset` inside it, such as the float for red in a Color.
    const auto bind = [&](Component& component, const char* name, const Type* within, size_t offset,
                          const Type* as) {
        const Fields::Found found = component.GetType().fields.Find(name);
        if (!found || (within && &found.field->type() != within)) return false;
        const Type& type = as ? *as : found.field->type();
        if (type.kind > Type::Kind::Float) return false;
        numbers.push_back(
            {&component, reinterpret_cast<char*>(&component) + found.offset + offset, &type, part, channel});
        return true;
    };
    if (channel >= Clips::FirstField) {
        const Clips::Field& field = clips->fields[channel - Clips::FirstField];
        const ComponentType* type = ComponentType::Find(field.component);
        if (Component* component = type ? object->Find(*type) : nullptr)
            bind(*component, field.field.c_str(), nullptr, 0, nullptr);
        return;
    }
    for (const Place& place : PlacesOf(channel)) {  // a group's opacity, else the part's own colour
        bool found = false;
        for (const auto& component : object->Components())
            found |= bind(*component, place.field, &place.type(), place.offset, &TypeOf<float>());
        if (found) return;
    }
    if (channel != Channel::Picture) return;
    for (const auto& component : object->Components()) {
        const Fields::Found found = component->GetType().fields.Find("picture");
        if (!found || &found.field->type() != &TypeOf<const Picture*>()) continue;
        parts[part].pictured = component.get();
        parts[part].picture =
            reinterpret_cast<const Picture**>(reinterpret_cast<char*>(component.get()) + found.offset);
    }
}

// ---- adding up

void Pose::Add(const Clips::Strand& strand, float time, float weight) {
    for (const Clips::Track& track : strand.tracks) {
        const float value = strand.ValueOf(track, time);
        if (track.channel >= Clips::FirstField) {
            Field& field = fields[track.channel - Clips::FirstField];
            // The first value of a frame counts in full whatever its weight, and later ones pull
            // it over: 10, then 20 at weight 0.25, gives 12.5.
            field.value = field.changes ? Lerp(field.value, value, weight) : value;
            field.changes = true;
            continue;
        }
        Part& part = parts[track.part];
        float& sum = part.values[track.channel];
        part.changes |= Bit(track.channel);
        // From Shown on, values can't be mixed, so the last one added wins. Sums take the weighted
        // value: 10 at weight 0.5 adds 5. Factors are weighted by their difference from 1: 1.5 at
        // weight 0.5 multiplies by 1.25.
        if (track.channel >= Channel::Shown)
            sum = value;
        else if (track.channel < Channel::Wide)
            sum += value * weight;
        else
            sum *= 1 + (value - 1) * weight;
    }
}

// ---- showing

void Pose::ShowPart(Part& part) {
    // A channel shown last time but not changed now is written once more, with the neutral values
    // left by Clear, and so returns to its rest.
    const uint16_t touched = part.changes | part.changed;
    Object* object = part.object.Get();
    if (!object || !touched) return;
    const float* v = part.values;
    if (touched & places) {
        const Vec2 position = part.position + Vec2(v[Channel::X], v[Channel::Y]);
        if (Box* box = part.box.Get())
            box->SetOffset(position);
        else
            object->SetLocalPosition(position);
    }
    if (touched & Bit(Channel::Angle)) object->SetLocalAngle(part.angle + v[Channel::Angle]);
    if (touched & sizes) object->SetLocalScale(part.scale * Vec2(v[Channel::Wide], v[Channel::Tall]));
    if (touched & Bit(Channel::Shown))
        object->SetActive(part.changes & Bit(Channel::Shown) ? v[Channel::Shown] >= 0.5f : part.shown);
    if (touched & Bit(Channel::Picture) && part.pictured) {
        // The picture at rest is read when a change begins, not in Bind, so one that was set
        // between two clips is the one that comes back.
        if (!(part.changed & Bit(Channel::Picture))) part.pictureAtRest = *part.picture;
        *part.picture = part.changes & Bit(Channel::Picture)
                            ? clips->pictures[static_cast<size_t>(v[Channel::Picture])]
                            : part.pictureAtRest;
    }
}

void Pose::ShowNumber(Number& number) {
    const bool isField = number.channel >= Clips::FirstField;
    const Part& part = parts[number.part];
    const bool changes =
        isField ? fields[number.channel - Clips::FirstField].changes : part.changes & Bit(number.channel);
    if ((!changes && !number.changed) || !number.component) return;
    const float now = ReadNumber(*number.type, number.at);
    if (!number.changed || now != number.shown) number.atRest = now;
    float value = number.atRest;
    if (changes && isField)
        value = fields[number.channel - Clips::FirstField].value;
    else if (changes && number.channel == Channel::Flash)
        value = Clamp01(value + part.values[number.channel]);
    else if (changes)
        value *= part.values[number.channel];
    WriteNumber(*number.type, number.at, value);
    // Read back because the field may have rounded: 2.6 becomes 3 in an int, and comparing that
    // with 2.6 next time would look like a change made by others.
    number.shown = ReadNumber(*number.type, number.at);
    number.changed = changes;
}

// ShowNumber reads `changes` and `values` of the parts, so these may be cleared only after all
// numbers are written.
void Pose::Show() {
    for (Part& part : parts) ShowPart(part);
    for (Number& number : numbers) ShowNumber(number);
    for (Part& part : parts) {
        part.changed = part.changes;
        if (part.changes) part.Clear();
    }
    for (Field& field : fields) field.changes = false;
}

// Drops what was added but not shown; Show then restores whatever the last showing had changed.
void Pose::Rest() {
    for (Part& part : parts) part.Clear();
    for (Field& field : fields) field.changes = false;
    Show();
}

}  // namespace engine
