#pragma once
// A thing in the scene: a place in a tree, and the components that make it do something. It is active in the
// scene when it and all above it are switched on. Objects may be created, moved, switched and destroyed at
// any time, also from inside the calls that components receive; a destroyed one reads as none from the end of
// that frame.

#include <memory>
#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Math.h"
#include "engine/base/Ref.h"
#include "engine/base/Symbol.h"
#include "engine/scene/ComponentType.h"

namespace engine {

class Component;
class SubPool;
class World;

struct MissingComponent : std::runtime_error {
    using runtime_error::runtime_error;
};

class Object final : public Referable {
  public:
    enum class Keep { World, Local };  // which place stays the same when the parent changes

    std::string name;
    Symbol tag;
    uint8_t layer = 0;  // see engine/contact/Layers.h

    // A new object without components, last among its parent's children. Without a parent it joins the scene.
    static Object& Create(std::string name, Object* parent = nullptr);
    // One that is in no scene yet: it can be furnished in peace, nothing in it is told anything until it is
    // adopted.
    static std::unique_ptr<Object> Detached(std::string name);
    Object& Adopt(std::unique_ptr<Object> child);
    // A copy of it and of all below it, beside it or in another parent: authored fields are copied with the
    // records in them, data assets are shared, and what referred to something in the tree refers to its copy.
    Object& Clone(Object* newParent = nullptr) const;
    ~Object() override;

    void Destroy();
    bool IsDestroyed() const { return destroyed; }

    // ---- the tree
    Object* Parent() const { return parent; }
    void SetParent(Object& newParent, Keep keep = Keep::World);
    size_t ChildCount() const { return children.size(); }
    Object& Child(size_t index) const { return *children[index]; }
    size_t SiblingIndex() const;         // sibling order is draw order
    void SetSiblingIndex(size_t index);  // past the end: last
    Object* FindChild(
        std::string_view path) const;  // "body/hit": children of children by name; null for none
    Object* FindDescendant(std::string_view name) const;  // nearest first; null for none
    bool IsWithin(const Object& other) const;             // itself, or somewhere below

    // ---- active
    bool IsSwitchedOn() const { return switchedOn; }  // its own switch
    bool IsActive() const { return active; }          // and all above it
    void SetActive(bool on);

    // ---- components
    template <class T>
    T& Add() {
        return static_cast<T&>(Add(T::StaticType()));
    }
    Component& Add(const ComponentType& type);
    template <class T>
    T* Find() const {
        return static_cast<T*>(Find(T::StaticType()));
    }  // null for none
    Component* Find(const ComponentType& type) const;
    template <class T>
    T& Get() const {  // throws for none
        if (T* found = Find<T>()) return *found;
        ThrowMissing(T::StaticType());
    }
    template <class T>
    T* FindBelow(bool alsoInactive = true) const {  // itself first, then descendants; null for none
        return static_cast<T*>(FindBelow(T::StaticType(), alsoInactive));
    }
    Component* FindBelow(const ComponentType& type, bool alsoInactive) const;
    template <class T>
    T* FindAbove() const {  // itself first, then what it is in; null for none
        for (const Object* o = this; o; o = o->parent)
            if (T* found = o->Find<T>()) return found;
        return nullptr;
    }
    template <class T, class Visit>
    void ForEachBelow(Visit&& visit) const {  // itself and all descendants, in drawing order
        for (size_t i = 0; i < components.size(); ++i)
            if (IsA(*components[i], T::StaticType())) visit(static_cast<T&>(*components[i]));
        for (size_t i = 0; i < children.size(); ++i) children[i]->ForEachBelow<T>(visit);
    }
    const std::vector<std::unique_ptr<Component>>& Components() const { return components; }
    // Calls an operation by name, as clips and event lists do, on the first of its components that has it.
    void Call(std::string_view operation, const std::string& argument = {});

    // ---- its place, relative to its parent
    Vec2 LocalPosition() const { return position; }
    float LocalAngle() const { return angle; }  // degrees, counter-clockwise
    Vec2 LocalScale() const { return scale; }   // negative mirrors
    float Depth() const { return depth; }       // orders within a layer: lower is nearer
    void SetLocalPosition(Vec2 to);
    void SetLocalAngle(float degrees);
    void SetLocalScale(Vec2 to);
    void SetLocalScale(float to) { SetLocalScale({to, to}); }
    void SetDepth(float to) { depth = to; }

    // ---- and in the world
    const Affine& Place() const;
    Vec2 Position() const { return Place().Position(); }
    float Angle() const { return Place().Angle(); }
    void SetPosition(Vec2 to);
    void SetAngle(float degrees);
    // Moves without being drawn in between: for things that appear somewhere else.
    void JumpTo(Vec2 to);

    // Goes back to its pool, see engine/scene/Pool.h; one that came from none is destroyed. Doing it twice is
    // harmless.
    void Return();
    bool IsIdle() const { return idle; }  // waits in its pool

  private:
    friend class World;
    friend class Component;
    friend class Copier;
    friend class Pool;

    explicit Object(std::string objectName);
    [[noreturn]] void ThrowMissing(const ComponentType& type) const;
    static bool IsA(const Component& component, const ComponentType& type);
    void FollowSwitches();  // makes its active state what the switches above say, and tells components
    // The call may move children away, as it does when something returns another to its pool: then it begins
    // again, so that nobody is left out. The second call for the same child has to do nothing.
    template <class Call>
    void ForEachChild(Call&& call) {
        for (size_t i = 0; i < children.size();) {
            Object* const child = children[i].get();
            call(*child);
            i = i < children.size() && children[i].get() == child ? i + 1 : 0;
        }
    }
    void TellDestroyed();
    void TellReturned();
    void EndLives();  // references, routines, tweens and subscriptions of this life are over
    void TellChildrenChanged();
    void WillMove();
    void PlaceChanged();

    Object* parent = nullptr;
    std::vector<std::unique_ptr<Object>> children;
    std::vector<std::unique_ptr<Component>> components;

    SubPool* pool = nullptr;  // that it belongs to, none for most
    Vec2 position, scale{1, 1};
    float angle = 0, depth = 0;
    mutable Affine place;
    mutable bool placeKnown = false;
    uint64_t recordedStep = 0;  // the physics step whose start place the world keeps, to draw in between
    uint32_t switches = 0;      // counts changes of active, so that a nested change is noticed
    bool switchedOn = true, active = false, idle = false;
    bool destroyed = false;  // goes at the end of the frame
    bool going = false;      // being taken down: nothing can move it or switch it on any more
};

}  // namespace engine
