/*
 * Copies an object tree in two passes. The first copies objects and components with their authored
 * values and notes in pairs which copy belongs to which original. The second walks the finished
 * copy and turns references to an original into references to its copy. It has to wait for the
 * first, because a reference may name something that is copied later. Replace does the same for a
 * single component, with one pair.
 */
#include "engine/scene/Copier.h"

#include <algorithm>
#include <functional>

#include "engine/scene/Component.h"

namespace engine {

std::unique_ptr<Object> Copier::Copy(const Object& original, What what) {
    static std::vector<Pair> spare;  // keeps its memory from one copy to the next
    Copier copier;
    copier.what = what;
    copier.pairs = std::move(spare);
    copier.pairs.clear();
    std::unique_ptr<Object> copy = copier.CopyTree(original);
    // When no copied member can hold a reference, the sort and the second walk are saved.
    if (copier.refers) {
        std::ranges::sort(copier.pairs, std::less<>(), &Pair::original);  // to be searched, never walked
        copier.Refer(*copy);
    }
    spare = std::move(copier.pairs);
    return copy;
}

Component& Copier::Replace(Component& old, const ComponentType& by, Object& tree) {
    Copier copier;
    Object& owner = old.GetObject();
    copier.CopyComponent(old, by, owner);
    const auto place = std::ranges::find(owner.components, &old, &std::unique_ptr<Component>::get);
    // The new component takes the old one's place in the order. The old one waits at the back
    // until Refer is done, since references to it are still read there.
    std::swap(*place, owner.components.back());
    copier.Refer(tree);
    owner.components.pop_back();
    return **place;
}

std::unique_ptr<Object> Copier::CopyTree(const Object& original) {
    std::unique_ptr<Object> copy = Object::Detached(original.name);
    pairs.push_back({&original, copy.get()});
    copy->tag = original.tag;
    copy->layer = original.layer;
    copy->position = original.position;
    copy->scale = original.scale;
    copy->angle = original.angle;
    copy->depth = original.depth;
    copy->switchedOn = original.switchedOn;
    copy->components.reserve(original.components.size());
    copy->children.reserve(original.children.size());
    for (const auto& component : original.components)
        if (!component->destroyed) CopyComponent(*component, component->GetType(), *copy);
    for (const auto& child : original.children) {
        if (child->destroyed) continue;
        // Children are put in directly, not through Adopt, so nothing in the copy is told anything
        // yet.
        copy->children.push_back(CopyTree(*child));
        copy->children.back()->parent = copy.get();
    }
    return copy;
}

void Copier::CopyComponent(const Component& original, const ComponentType& as, Object& owner) {
    if (what == What::Looks && as.needsRun) {
        // This pair clears references to the left-out component; without it they would go on
        // pointing to the original.
        pairs.push_back({&original, nullptr});
        return;
    }
    owner.components.emplace_back(as.create());
    Component& copy = *owner.components.back();
    pairs.push_back({&original, &copy});
    copy.object = &owner;
    copy.switchedOn = original.switchedOn;
    // The original's members are walked even when the copy is of a derived class, whose own
    // additional fields keep their defaults.
    for (const ComponentType::Member& member : original.GetType().Members()) {
        CopyValue(*member.type, reinterpret_cast<char*>(&copy) + member.offset,
                  reinterpret_cast<const char*>(&original) + member.offset);
        refers = refers || member.refers;
    }
}

void Copier::Refer(Object& copy) {
    for (const auto& component : copy.components)
        for (const ComponentType::Member& member : component->GetType().Members()) {
            if (!member.refers) continue;
            void* const value = reinterpret_cast<char*>(component.get()) + member.offset;
            WalkValue(*member.type, value, [this](const Type& type, void* reference) {
                if (type.kind != Type::Kind::Reference) return;
                const Referable* target = type.referred(reference);
                const auto pair = std::ranges::lower_bound(pairs, target, std::less<>(), &Pair::original);
                // A target outside the copied tree has no pair, so original and copy go on
                // referring to the same thing.
                if (target && pair != pairs.end() && pair->original == target)
                    type.refer(reference, pair->copy);
            });
        }
    for (const auto& child : copy.children) Refer(*child);
}

}  // namespace engine
