#pragma once
// Who touches whom. In every physics step all contacts between colliders are collected first and told
// afterwards, one by one, to both sides; whatever a call switches off or destroys meets nothing more. Of the
// contact that it ended in, the other side still hears. Between steps, anybody may ask what lies in an area
// or along a line: answers are about where things are at that moment.

#include <deque>
#include <optional>
#include <span>
#include <vector>

#include "engine/contact/Grid.h"
#include "engine/contact/Layers.h"
#include "engine/contact/Shape.h"
#include "engine/scene/World.h"

namespace engine {

class Collider;

class Contacts : public Module {
  public:
    explicit Contacts(World& world);

    struct Hit {
        Collider* collider;  // good until the end of the frame
        float distance;      // from the start of the cast
        Vec2 point;          // where the ray, or the centre of the circle, is then
    };

    // What touches a shape, written into the caller's buffer, the longest switched on first; answers how
    // many.
    size_t Overlapping(const Shape& shape, LayerMask layers, std::span<Collider*> found);

    // What a ray, or a circle with this radius, meets on its way: the first, or all into the caller's buffer,
    // nearest first.
    std::optional<Hit> Cast(Vec2 from, Vec2 to, LayerMask layers, float radius = 0);
    size_t CastAll(Vec2 from, Vec2 to, LayerMask layers, std::span<Hit> found, float radius = 0);

    // ---- for the rest of the engine
    struct Body {
        Collider* collider;  // null once it was switched off
        uint32_t serial;
        Shape shape;
    };
    // The colliders of these layers where they are in this physics step, for those that test many things
    // against them.
    const Grid& InStep(LayerMask layers);
    const Body& BodyAt(uint32_t index) const { return bodies[index]; }
    // The same that it was: neither switched off meanwhile nor destroyed in this frame.
    static bool IsStill(const Collider& collider, uint32_t serial);

    void Add(Collider& collider);
    void Remove(Collider& collider);

  private:
    struct Side {
        Collider* collider;
        uint32_t serial;
        bool told;  // of the contact's beginning, and not of its end
    };
    struct Contact {
        Side a, b;  // a was switched on first
        bool touching;
        uint64_t Order() const { return uint64_t{a.serial} << 32 | b.serial; }
    };

    void Tidy();
    void PlaceBodies();
    void Collect();
    void Tell();
    void TellTouch(Contact& contact);
    void TellEnd(Contact& contact);

    std::vector<Body> bodies;  // in the order in which they were switched on
    std::vector<Grid::Item> items, chosen;
    struct LayersInStep {
        LayerMask layers;
        Grid grid;
        uint64_t step = 0;
    };
    std::deque<LayersInStep> grids;  // one for each mask that was asked for
    uint64_t placedStep = 0;         // when the bodies' shapes were last read
    World& world;
    std::vector<Contact> contacts, before;
    uint32_t lastSerial = 0;
};

}  // namespace engine
