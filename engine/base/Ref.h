#pragma once
// References to things that may go away. No raw pointer to an object or component outlives a frame: what is
// kept is kept as a Ref<T>, which reads as none once its target was destroyed, or as a Spawned<T>, which also
// reads as none once a pooled object went back to its pool, even if it has been taken out again since.

#include <cstddef>
#include <cstdint>
#include <stdexcept>
#include <type_traits>
#include <utility>

#include "engine/base/Type.h"

namespace engine {

// Using a reference that reads as none. The engine catches it around each call it makes.
struct MissingReference : std::runtime_error {
    using runtime_error::runtime_error;
};

class Referable {
  public:
    Referable();
    virtual ~Referable();
    Referable(const Referable&) = delete;
    Referable& operator=(const Referable&) = delete;

    // What all references to one thing share; outlives it while anybody holds one.
    struct Link {
        Referable* target;
        uint32_t holders;
        uint32_t life;      // counts returns to the pool
        bool beingCreated;  // subscriptions made now last until it is destroyed
    };
    Link* GetLink() const { return link; }

  protected:
    // Ends the current life: Spawned references, routines, tweens and subscriptions begun in it are over.
    void EndLife() { ++link->life; }
    // Reads as none from now on, before the destructor runs.
    void Vanish() { link->target = nullptr; }
    Link* link;
};

// Shared holder of a link; does not tell the lives of its target apart.
class AnyRef {
  public:
    AnyRef() = default;
    explicit AnyRef(const Referable* target) : link(target ? target->GetLink() : nullptr) { Hold(); }
    AnyRef(const AnyRef& other) : link(other.link) { Hold(); }
    AnyRef(AnyRef&& other) noexcept : link(std::exchange(other.link, nullptr)) {}
    AnyRef& operator=(AnyRef other) noexcept {
        std::swap(link, other.link);
        return *this;
    }
    ~AnyRef() { Release(); }

    Referable* Target() const { return link ? link->target : nullptr; }
    const Referable::Link* GetLink() const { return link; }

  private:
    void Hold() const {
        if (link) ++link->holders;
    }
    void Release();
    Referable::Link* link = nullptr;
};

[[noreturn]] void ThrowMissing(const char* type);

template <class T>
class Ref {
  public:
    Ref() = default;
    Ref(std::nullptr_t) {}
    Ref(T* target) : any(target) {}
    template <class U>
        requires std::is_convertible_v<U*, T*>
    Ref(const Ref<U>& other) : any(other.Get()) {}

    T* Get() const { return static_cast<T*>(any.Target()); }  // null when it is gone
    explicit operator bool() const { return any.Target() != nullptr; }
    T* operator->() const { return &**this; }
    T& operator*() const {
        T* target = Get();
        if (!target) ThrowMissing(__PRETTY_FUNCTION__);
        return *target;
    }
    friend bool operator==(const Ref& a, const Ref& b) { return a.any.Target() == b.any.Target(); }
    friend bool operator==(const Ref& a, const T* b) { return a.any.Target() == b; }

    static Type DescribeType() {
        Type type{};
        type.kind = Type::Kind::Reference;
        type.name = "reference";
        type.size = sizeof(Ref);
        if constexpr (requires { T::StaticType(); }) type.component = &T::StaticType;
        type.refer = [](void* reference, Referable* target) {
            *static_cast<Ref*>(reference) = static_cast<T*>(target);
        };
        type.referred = [](const void* reference) -> Referable* {
            return static_cast<const Ref*>(reference)->Get();
        };
        return type;
    }

  private:
    AnyRef any;
};

// The same, for one life of a pooled object.
template <class T>
class Spawned {
  public:
    Spawned() = default;
    Spawned(std::nullptr_t) {}
    Spawned(T* target) : any(target), life(target ? any.GetLink()->life : 0) {}

    T* Get() const {
        return any.GetLink() && any.GetLink()->life == life ? static_cast<T*>(any.Target()) : nullptr;
    }
    explicit operator bool() const { return Get() != nullptr; }
    T* operator->() const { return &**this; }
    T& operator*() const {
        T* target = Get();
        if (!target) ThrowMissing(__PRETTY_FUNCTION__);
        return *target;
    }
    friend bool operator==(const Spawned& a, const Spawned& b) { return a.Get() == b.Get(); }
    friend bool operator==(const Spawned& a, const T* b) { return a.Get() == b; }

  private:
    AnyRef any;
    uint32_t life = 0;
};

// The life of whoever subscribes, starts a tween or delays a call: what it began ends with it.
class OwnerLife {
  public:
    OwnerLife() = default;  // belongs to nobody: never over
    explicit OwnerLife(const Referable* owner)
        : any(owner),
          life(owner ? any.GetLink()->life : 0),
          whole(owner && any.GetLink()->beingCreated),
          owned(owner) {}

    bool IsOver() const { return owned && (!any.Target() || (!whole && any.GetLink()->life != life)); }
    bool Is(const Referable* owner) const { return owned && any.Target() == owner; }
    bool HasOwner() const { return owned; }
    bool IsWhole() const { return whole; }  // begun while it was created: lasts until it is destroyed
    Referable* Owner() const { return any.Target(); }

  private:
    AnyRef any;
    uint32_t life = 0;
    bool whole = false, owned = false;
};

}  // namespace engine
