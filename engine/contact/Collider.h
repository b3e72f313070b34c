#pragma once
// Marks where an object can be touched. Colliders are triggers moved by code: they follow their object's
// place, angle and scale, never push anything, and tell the components around them whom they meet. Any of
// their measures may be changed at any time; squeezed to nothing, they touch nothing.

#include "engine/contact/Shape.h"
#include "engine/scene/Component.h"

namespace engine {

class Collider : public Component {
    COMPONENT(Collider, Component)
  public:
    Vec2 offset;
    // Who answers for this collider when that is none of the objects it is in.
    Ref<Object> owner;

    virtual Shape WorldShape() const = 0;
    // Those of its object or, where that has none, of the nearest one above that has.
    uint8_t Layer() const;
    uint32_t Serial() const {
        return serial;
    }  // another one each time that it is switched on; 0 while it is off
    Symbol Tag() const;

    // The component that this collider belongs to: of its linked owner, else on its object or above. Null for
    // none.
    template <class T>
    T* FindOwner() const {
        if (const Object* linked = owner.Get())
            if (T* found = linked->Find<T>()) return found;
        return GetObject().FindAbove<T>();
    }

    // Everybody who is told of its contacts: the components of its own object, then those of whoever answers
    // for it, which is its linked owner or the nearest object above that listens to contacts at all.
    template <class Call>
    void ForEachListener(ComponentType::Told told, Call&& call) const {
        CallListeners(GetObject(), told, call);
        Object* answering = Answering();
        if (answering && answering != &GetObject()) CallListeners(*answering, told, call);
    }

    void OnEnabled() override;
    void OnDisabled() override;

  private:
    friend class Contacts;
    friend class Particles;

    template <class Call>
    static void CallListeners(const Object& object, ComponentType::Told told, Call& call) {
        if (!object.IsActive()) return;  // it is just being switched off
        const auto& components = object.Components();
        for (size_t i = 0; i < components.size(); ++i)  // a call may add others
            if (components[i]->GetType().told & told && components[i]->IsEnabled()) call(*components[i]);
    }
    Object* Answering() const;

    uint32_t serial = 0;
    uint32_t place = 0;     // among the bodies of Contacts
    uint32_t contacts = 0;  // how many it was told of and has not left
};

class CircleCollider : public Collider {
    COMPONENT(CircleCollider, Collider)
  public:
    float radius = 0.5f;
    Shape WorldShape() const override;
};

class BoxCollider : public Collider {
    COMPONENT(BoxCollider, Collider)
  public:
    Vec2 size{1, 1};
    Shape WorldShape() const override;
};

// A line between two points.
class EdgeCollider : public Collider {
    COMPONENT(EdgeCollider, Collider)
  public:
    Vec2 from{-0.5f, 0}, to{0.5f, 0};
    Shape WorldShape() const override;
};

}  // namespace engine
