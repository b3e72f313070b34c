#include "engine/motion/Pose.h"

#include <algorithm>

#include "engine/base/Log.h"
#include "engine/scene/Component.h"

namespace engine {

namespace {

using Channel = Clips::Channel;

constexpr uint16_t Bit(int channel) { return static_cast<uint16_t>(1 << channel); }
constexpr uint16_t places = Bit(Channel::X) | Bit(Channel::Y),
                   sizes = Bit(Channel::Wide) | Bit(Channel::Tall),
                   colours =
                       Bit(Channel::Red) | Bit(Channel::Green) | Bit(Channel::Blue) | Bit(Channel::Alpha),
                   paint = colours | Bit(Channel::Flash);

template <class T>
T* FieldOf(Component& component, std::string_view name) {
    const Fields::Found found = component.GetType().fields.Find(name);
    return found && &found.field->type() == &TypeOf<T>()
               ? reinterpret_cast<T*>(reinterpret_cast<char*>(&component) + found.offset)
               : nullptr;
}

float ReadNumber(const Type& type, const void* at) {
    if (type.kind == Type::Kind::Float)
        return type.size == 4 ? *static_cast<const float*>(at)
                              : static_cast<float>(*static_cast<const double*>(at));
    return type.kind == Type::Kind::Bool ? *static_cast<const bool*>(at)
                                         : static_cast<float>(ReadInt(type, at));
}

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

}  // namespace

// ---- finding the parts
// ----------------------------------------------------------------------------------------

void Pose::Part::Clear() {
    for (int channel = 0; channel < Clips::FirstField; ++channel)
        values[channel] = channel < Channel::Wide ? 0 : 1;
    changes = 0;
}

void Pose::Bind(Object& figure, const Clips& what) {
    clips = &what;
    parts.assign(what.parts.size(), {});
    for (size_t i = 0; i < parts.size(); ++i) {
        Part& part = parts[i];
        part.Clear();
        Object* object = what.parts[i] == "self" ? &figure : figure.FindDescendant(what.parts[i]);
        if (!object) continue;
        part.object = object;
        part.position = object->LocalPosition();
        part.scale = object->LocalScale();
        part.angle = object->LocalAngle();
        part.shown = object->IsSwitchedOn();
    }

    paints.clear();
    BindPaints(figure, {});

    numbers.assign(what.fields.size(), {});
    for (size_t i = 0; i < numbers.size(); ++i) {
        const Clips::Field& field = what.fields[i];
        const ComponentType* type = ComponentType::Find(field.component);
        Object* object = parts[field.part].object.Get();
        Component* component = type && object ? object->Find(*type) : nullptr;
        const Fields::Found found =
            component ? component->GetType().fields.Find(field.field) : Fields::Found();
        if (!found) continue;
        const Type& valueType = found.field->type();
        if (valueType.kind > Type::Kind::Float) continue;
        numbers[i].component = component;
        numbers[i].at = reinterpret_cast<char*>(component) + found.offset;
        numbers[i].type = &valueType;
    }
}

void Pose::BindPaints(Object& object, std::vector<uint16_t> above) {
    for (size_t i = 0; i < parts.size(); ++i)
        if (parts[i].object == &object) above.push_back(static_cast<uint16_t>(i));
    if (!above.empty())
        for (const auto& component : object.Components()) {
            Paint found{.component = component.get(),
                        .tint = FieldOf<Color>(*component, "tint"),
                        .flash = FieldOf<float>(*component, "flash"),
                        .parts = above};
            if (found.tint || found.flash) paints.push_back(std::move(found));
        }
    for (size_t i = 0; i < object.ChildCount(); ++i) BindPaints(object.Child(i), above);
}

// ---- adding up
// ------------------------------------------------------------------------------------------------

void Pose::Add(const Clips::Strand& strand, float time, float weight) {
    for (const Clips::Track& track : strand.tracks) {
        const float value = strand.ValueOf(track, time);
        if (track.channel >= Clips::FirstField) {
            Number& number = numbers[track.channel - Clips::FirstField];
            number.value = number.changes ? Lerp(number.value, value, weight) : value;
            number.changes = true;
            continue;
        }
        Part& part = parts[track.part];
        float& sum = part.values[track.channel];
        part.changes |= Bit(track.channel);
        if (track.channel == Channel::Shown)
            sum = value;
        else if (track.channel < Channel::Wide)
            sum += value * weight;
        else
            sum *= 1 + (value - 1) * weight;
    }
}

// ---- showing
// --------------------------------------------------------------------------------------------------

void Pose::ShowPlace(Part& part) {
    const uint16_t touched = part.changes | part.changed;
    Object* object = part.object.Get();
    if (!object || !(touched & ~paint)) return;
    const float* v = part.values;
    if (touched & places) object->SetLocalPosition(part.position + Vec2(v[Channel::X], v[Channel::Y]));
    if (touched & Bit(Channel::Angle)) object->SetLocalAngle(part.angle + v[Channel::Angle]);
    if (touched & sizes) object->SetLocalScale(part.scale * Vec2(v[Channel::Wide], v[Channel::Tall]));
    if (touched & Bit(Channel::Shown))
        object->SetActive(part.changes & Bit(Channel::Shown) ? v[Channel::Shown] >= 0.5f : part.shown);
}

void Pose::ShowPaint(Paint& target) {
    uint16_t touched = 0;
    for (const uint16_t part : target.parts) touched |= parts[part].changes & paint;
    if ((!touched && !target.changed) || !target.component) return;
    Color tint(1, 1, 1, 1);
    float flash = 0;
    for (const uint16_t part : target.parts) {
        const float* v = parts[part].values;
        tint = tint * Color(v[Channel::Red], v[Channel::Green], v[Channel::Blue], v[Channel::Alpha]);
        flash += v[Channel::Flash];
    }
    if (target.tint) {
        if (!target.changed || *target.tint != target.shownTint) target.tintAtRest = *target.tint;
        *target.tint = target.shownTint = touched ? target.tintAtRest * tint : target.tintAtRest;
    }
    if (target.flash) {
        if (!target.changed || *target.flash != target.shownFlash) target.flashAtRest = *target.flash;
        *target.flash = target.shownFlash = Clamp01(target.flashAtRest + flash);
    }
    target.changed = touched;
}

void Pose::ShowNumber(Number& number) {
    if (number.at && number.component && (number.changes || number.changed)) {
        const float now = ReadNumber(*number.type, number.at);
        if (!number.changed || now != number.shown) number.atRest = now;
        WriteNumber(*number.type, number.at, number.changes ? number.value : number.atRest);
        number.shown = ReadNumber(*number.type, number.at);
    }
    number.changed = std::exchange(number.changes, false);
}

void Pose::Show() {
    uint16_t painting = 0;
    for (Part& part : parts) {
        ShowPlace(part);
        painting |= part.changes & paint;
    }
    if (painting || painted)
        for (Paint& target : paints) ShowPaint(target);
    painted = painting;
    for (Number& number : numbers) ShowNumber(number);
    for (Part& part : parts) {
        part.changed = part.changes;
        if (part.changes) part.Clear();
    }
}

void Pose::Rest() {
    for (Part& part : parts) part.Clear();
    for (Number& number : numbers) number.changes = false;
    Show();
}

}  // namespace engine
