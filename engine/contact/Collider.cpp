/*
 * Keeps colliders registered with the world's Contacts while they are enabled, and works out their
 * layer, tag, answering object and shape in the world. Each call computes these afresh from the
 * object and those above it, so a move or a new parent needs no refresh here.
 */
#include "engine/contact/Collider.h"

#include "engine/contact/Contacts.h"
#include "engine/scene/World.h"

namespace engine {

DESCRIBE(Collider) {
    AUTHORED(offset, owner);
    NEEDS_RUN();
}
DESCRIBE(CircleCollider) { AUTHORED(radius); }
DESCRIBE(BoxCollider) { AUTHORED(size); }
DESCRIBE(EdgeCollider) { AUTHORED(from, to); }

void Collider::OnEnabled() { World::Current().Get<Contacts>().Add(*this); }
void Collider::OnDisabled() { World::Current().Get<Contacts>().Remove(*this); }

uint8_t Collider::Layer() const {
    // Layer 0 counts as unset; if the root has 0 too, that is the answer.
    const Object* object = &GetObject();
    while (object->layer == 0 && object->Parent()) object = object->Parent();
    return object->layer;
}

Symbol Collider::Tag() const {
    const Object* object = &GetObject();
    while (object->tag.IsEmpty() && object->Parent()) object = object->Parent();
    return object->tag;
}

Object* Collider::Answering() const {
    if (Object* linked = owner.Get()) return linked;
    constexpr uint32_t contacts = ComponentType::ContactEnter | ComponentType::ContactStay |
                                  ComponentType::ContactExit | ComponentType::ParticleHit |
                                  ComponentType::ParticleStay;
    // Starts above the collider's own object, which ForEachListener calls by itself.
    for (Object* above = GetObject().Parent(); above; above = above->Parent())
        for (const auto& component : above->Components())
            if (component->GetType().told & contacts) return above;
    return nullptr;
}

Shape CircleCollider::WorldShape() const {
    const Affine& place = GetObject().Place();
    // The longer axis scales the radius, so the circle stays round: with a = 2, d = 3 and b = c =
    // 0, radius 0.5 becomes 1.5.
    const float widest =
        std::sqrt(std::max(place.a * place.a + place.b * place.b, place.c * place.c + place.d * place.d));
    return widest * radius > 0 ? Shape::Circle(place * offset, widest * radius) : Shape();
}

Shape BoxCollider::WorldShape() const {
    const Affine& place = GetObject().Place();
    // The product is zero for a flattened place or a side of zero; a mirrored place makes it
    // negative and still gives a box.
    return place.Determinant() * size.x * size.y != 0 ? Shape::Box(place, offset, size) : Shape();
}

Shape EdgeCollider::WorldShape() const {
    const Affine& place = GetObject().Place();
    return place.Determinant() != 0 ? Shape::Edge(place * (offset + from), place * (offset + to)) : Shape();
}

}  // namespace engine
