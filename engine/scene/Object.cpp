/*
 * Keeps the tree of objects and what follows from it: which objects are active, where they are in
 * the world, and what their components are told. Adopt and SetParent link an object in, then mark
 * its place as unknown and let FollowSwitches settle whether it is active. World places are worked
 * out by Place when asked for and kept until something above moves. Components are walked by index
 * where they are told something, because such a call may add more of them. Destruction goes
 * through the World, while TellDestroyed takes a tree down from its leaves upwards.
 */
#include "engine/scene/Object.h"

#include <algorithm>

#include "engine/base/Log.h"
#include "engine/scene/Component.h"
#include "engine/scene/Copier.h"
#include "engine/scene/World.h"

namespace engine {

Object::Object(std::string objectName) : name(std::move(objectName)) {}

Object& Object::Create(std::string name, Object* parent) {
    return (parent ? *parent : World::Current().Scene()).Adopt(Detached(std::move(name)));
}

std::unique_ptr<Object> Object::Detached(std::string name) {
    return std::unique_ptr<Object>(new Object(std::move(name)));
}

Object& Object::Adopt(std::unique_ptr<Object> child) {
    Object& adopted = *child;
    adopted.parent = this;
    children.push_back(std::move(child));
    // A place asked for while the object was detached was worked out without a parent, so it is
    // dropped before components can be told and read it.
    adopted.PlaceChanged();
    adopted.FollowSwitches();
    TellChildrenChanged();
    return adopted;
}

Object& Object::Clone(Object* newParent) const {
    Object& place = newParent ? *newParent : parent ? *parent : World::Current().Scene();
    return place.Adopt(Copier::Copy(*this, Copier::What::Everything));
}

Object::~Object() {
    // Components first, while the children that they may test for still exist.
    while (!components.empty()) components.pop_back();
    while (!children.empty()) children.pop_back();
}

void Object::Destroy() {
    if (!destroyed) World::Current().Destroy(*this);
}

// ---- the tree

void Object::SetParent(Object& newParent, Keep keep) {
    // The object must be in a parent already; a detached one comes in through Adopt.
    if (&newParent == parent || going || newParent.going) return;
    if (newParent.IsWithin(*this)) return LogError("\"" + name + "\" can't be put into itself");
    // This is read before the tree changes, as Place goes by the current parent.
    const Affine before = Place();
    auto& siblings = parent->children;
    const auto own = siblings.back().get() == this  // as it is when it comes out of a pool
                         ? std::prev(siblings.end())
                         : std::ranges::find(siblings, this, &std::unique_ptr<Object>::get);
    newParent.children.push_back(std::move(*own));
    siblings.erase(own);
    Object& oldParent = *std::exchange(parent, &newParent);
    if (keep == Keep::World) {
        // For example, an object at (12, 3) that moves into an unturned, unscaled parent at (10,
        // 0) gets the local position (2, 3) and is drawn where it was.
        const Affine local = newParent.Place().Inverse() * before;
        position = local.Position();
        angle = local.Angle();
        scale = local.Scale();
    }
    // The recorded start place belongs to the time before the move, so drawing must not blend from
    // it.
    recordedStep = 0;
    PlaceChanged();
    FollowSwitches();
    oldParent.TellChildrenChanged();
    newParent.TellChildrenChanged();
}

size_t Object::SiblingIndex() const {
    return parent ? std::ranges::find(parent->children, this, &std::unique_ptr<Object>::get) -
                        parent->children.begin()
                  : 0;
}

void Object::SetSiblingIndex(size_t index) {
    if (!parent) return;
    auto& siblings = parent->children;
    const auto from = siblings.begin() + SiblingIndex();
    const auto to = siblings.begin() + std::min(index, siblings.size() - 1);
    // Only the stretch between both places turns by one. In a, b, c, d, moving b to 3 gives a, c,
    // d, b, and moving d to 1 gives a, d, b, c.
    if (from < to)
        std::rotate(from, from + 1, to + 1);
    else
        std::rotate(to, from, from + 1);
    parent->TellChildrenChanged();
}

Object* Object::FindChild(std::string_view path) const {
    const size_t slash = path.find('/');
    // The first child with the name decides: "body/hit" looks for "hit" in the first "body" only,
    // even if a second one has it.
    for (const auto& child : children)
        if (child->name == path.substr(0, slash))
            return slash == path.npos ? child.get() : child->FindChild(path.substr(slash + 1));
    return nullptr;
}

Object* Object::FindDescendant(std::string_view wanted) const {
    std::vector<const Object*> level{this};
    // One level is searched completely before the next, which makes the nearest match win. The
    // object itself is not compared.
    for (std::vector<const Object*> next; !level.empty(); level = std::exchange(next, {}))
        for (const Object* object : level)
            for (const auto& child : object->children) {
                if (child->name == wanted) return child.get();
                next.push_back(child.get());
            }
    return nullptr;
}

bool Object::IsWithin(const Object& other) const {
    for (const Object* o = this; o; o = o->parent)
        if (o == &other) return true;
    return false;
}

// ---- active

void Object::SetActive(bool on) {
    if (switchedOn == on) return;
    switchedOn = on;
    FollowSwitches();
}

void Object::FollowSwitches() {
    const bool now = switchedOn && !going && parent && parent->active;
    // Nothing below is visited when the state stays the same, since the children depend on this
    // state and their own switches.
    if (now == active) return;
    active = now;
    // A call below may switch this object again; whoever did that has told everybody by then.
    const uint32_t mine = ++switches;
    if (now) {
        recordedStep = 0;  // it appears where it is
        // All components are told of their creation before the first one follows the switches, so
        // they can rely on each other there.
        for (size_t i = 0; i < components.size() && switches == mine; ++i) components[i]->TellCreated();
    }
    for (size_t i = 0; i < components.size() && switches == mine; ++i) components[i]->FollowSwitches();
    ForEachChild([&](Object& child) {
        if (switches == mine) child.FollowSwitches();
    });
}

void Object::TellDestroyed() {
    // ForEachChild may come to the same child twice; one that has vanished is left alone the
    // second time.
    if (!link->target) return;
    going = true;
    ForEachChild([](Object& child) { child.TellDestroyed(); });
    for (size_t i = 0; i < components.size(); ++i)
        if (components[i]->told.created) Guarded("in OnDestroyed", [&] { components[i]->OnDestroyed(); });
    destroyed = true;
    // References are ended only after OnDestroyed has run everywhere below and here, so those
    // calls can still use them.
    for (auto& component : components) component->Vanish();
    Vanish();
}

void Object::TellChildrenChanged() {
    for (size_t i = 0; i < components.size(); ++i)
        if (components[i]->told.created && components[i]->GetType().told & ComponentType::Children)
            Guarded("in OnChildrenChanged", [&] { components[i]->OnChildrenChanged(); });
}

// ---- components

Component& Object::Add(const ComponentType& type) {
    if (!type.create)
        throw std::logic_error(std::string(type.name) + " is only a base and can't be added to \"" + name +
                               "\"");
    components.emplace_back(type.create());
    Component& added = *components.back();
    added.object = this;
    // In an inactive object the component is told nothing until FollowSwitches makes the object
    // active.
    if (active) {
        added.TellCreated();
        added.FollowSwitches();
    }
    return added;
}

bool Object::IsA(const Component& component, const ComponentType& type) {
    return !component.destroyed && component.GetType().Is(type);
}

Component* Object::Find(const ComponentType& type) const {
    for (const auto& component : components)
        if (IsA(*component, type)) return component.get();
    return nullptr;
}

// This goes deep before it goes wide, unlike FindDescendant: a match far down in the first child
// comes before a nearer one in the second.
Component* Object::FindBelow(const ComponentType& type, bool alsoInactive) const {
    if (!alsoInactive && !active) return nullptr;
    if (Component* found = Find(type)) return found;
    for (const auto& child : children)
        if (Component* found = child->FindBelow(type, alsoInactive)) return found;
    return nullptr;
}

void Object::Call(std::string_view operation, const std::string& argument) {
    for (const auto& component : components)
        if (const auto* found =
                component->destroyed ? nullptr : component->GetType().FindOperation(operation))
            return found->call(*component, argument);
    LogError("\"" + name + "\" has no component with the operation " + std::string(operation));
}

void Object::ThrowMissing(const ComponentType& type) const {
    throw MissingComponent("\"" + name + "\" has no " + type.name);
}

// ---- its place

void Object::WillMove() {
    if (!active) return;  // it appears where it is
    if (World::Current().IsInStep())
        World::Current().WillMoveInStep(*this);
    else
        recordedStep = 0;
}

void Object::PlaceChanged() {
    if (!placeKnown) return;  // then nothing below can know its own
    placeKnown = false;
    for (auto& child : children) child->PlaceChanged();
}

const Affine& Object::Place() const {
    if (!placeKnown) {
        place = Affine::Of(position, angle, scale);
        // Asking the parent first means that a known place has only known places above it.
        // PlaceChanged relies on that when it stops at an unknown one.
        if (parent) place = parent->Place() * place;
        placeKnown = true;
    }
    return place;
}

void Object::SetLocalPosition(Vec2 to) {
    if (position == to) return;
    WillMove();
    position = to;
    PlaceChanged();
}

void Object::SetLocalAngle(float degrees) {
    if (angle == degrees) return;
    WillMove();
    angle = degrees;
    PlaceChanged();
}

void Object::SetLocalScale(Vec2 to) {
    if (scale == to) return;
    scale = to;
    PlaceChanged();
}

// The wanted place is brought into the parent's space: with a parent at (10, 0) and scale 2, (14,
// 0) becomes the local position (2, 0).
void Object::SetPosition(Vec2 to) { SetLocalPosition(parent ? parent->Place().Inverse() * to : to); }

void Object::SetAngle(float degrees) { SetLocalAngle(parent ? degrees - parent->Angle() : degrees); }

void Object::JumpTo(Vec2 to) {
    SetPosition(to);
    // This comes after the move, because moving within a step may have recorded the old place.
    recordedStep = 0;
}

}  // namespace engine
