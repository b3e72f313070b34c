/*
 * Keeps the list of switched-on colliders, finds the pairs that overlap and tells listeners on
 * both sides when a contact begins, goes on and ends. Collect merges the pairs of this step with
 * those of the last one, and Tell then makes the calls from the merged list. The pairs come from
 * grids that InStep fills on demand from shapes read for that step, while Overlapping and CastAll
 * read the shapes afresh. A serial stands for one stretch of being switched on, so a collider that
 * went off and came back counts as another.
 */
#include "engine/contact/Contacts.h"

#include <algorithm>

#include "engine/base/Log.h"
#include "engine/contact/Collider.h"

namespace engine {

Contacts::Contacts(World& w) : world(w) {
    world.Join(Moment::Contacts, [this] {
        Collect();
        Tell();
    });
}

void Contacts::Add(Collider& collider) {
    // Removed entries stay as nulls until Tidy, which otherwise runs when a step places the
    // bodies; without this, switching on and off would grow the list.
    if (bodies.size() == bodies.capacity()) Tidy();  // no steps run while the game is paused
    // Counting starts at 1, which leaves 0 to mean switched off. Later bodies have higher serials,
    // so the list is in serial order too.
    collider.serial = ++lastSerial;
    collider.place = static_cast<uint32_t>(bodies.size());
    bodies.push_back({&collider, collider.serial, {}});
}

bool Contacts::IsStill(const Collider& collider, uint32_t serial) {
    if (collider.serial != serial) return false;
    // A destroyed ancestor counts as well: the walk stops at the first destroyed object, and
    // reaching null means there was none.
    const Object* object = &collider.GetObject();
    while (object && !object->IsDestroyed()) object = object->Parent();
    return !object;
}

void Contacts::Remove(Collider& collider) {
    // Emptied, not erased, because grid items and the places of other colliders are indexes into
    // this list.
    bodies[collider.place].collider = nullptr;
    const uint32_t serial = std::exchange(collider.serial, 0);
    for (size_t i = 0; i < contacts.size() && collider.contacts > 0; ++i)
        if (contacts[i].a.serial == serial || contacts[i].b.serial == serial) TellEnd(contacts[i]);
}

void Contacts::Tidy() {
    std::erase_if(bodies, [](const Body& body) { return !body.collider; });
    for (uint32_t i = 0; i < bodies.size(); ++i) bodies[i].collider->place = i;
    // The indexes in the grids may no longer fit; with 0 here, InStep places the bodies again even
    // within the same step.
    placedStep = 0;
}

// ---- in each physics step

const Grid& Contacts::InStep(LayerMask layers) {
    if (placedStep != world.time.steps) PlaceBodies();
    const auto known = std::ranges::find(grids, layers, &LayersInStep::layers);
    LayersInStep& wanted = known != grids.end() ? *known : grids.emplace_back(layers);
    if (wanted.step == placedStep) return wanted.grid;
    wanted.step = placedStep;
    chosen.clear();
    std::ranges::copy_if(items, std::back_inserter(chosen),
                         [&](const Grid::Item& item) { return item.layer & layers.bits; });
    wanted.grid.Fill(chosen);
    return wanted.grid;
}

void Contacts::PlaceBodies() {
    Tidy();
    // Has to follow Tidy, which sets it to 0.
    placedStep = world.time.steps;
    // A second placing within one step would otherwise find the current step number here and hand
    // out outdated grids.
    for (LayersInStep& each : grids) each.step = 0;
    items.clear();
    for (uint32_t i = 0; i < bodies.size(); ++i) {
        Body& body = bodies[i];
        body.shape = body.collider->WorldShape();
        const Rect bounds = body.shape.Bounds();
        const uint8_t layer = body.collider->Layer();
        // A place that is not a number is nowhere.
        if (body.shape.count && bounds.min.x <= bounds.max.x && bounds.min.y <= bounds.max.y)
            items.push_back({bounds, LayerMask::Only(layer).bits, Layers::MetBy(layer).bits, i});
    }
}

void Contacts::Collect() {
    const Grid& near = InStep(LayerMask::All());
    std::swap(before, contacts);
    contacts.clear();
    near.ForEachPair([&](const Grid::Item& first, const Grid::Item& second) {
        const Body &a = bodies[first.index], &b = bodies[second.index];
        // A collider may have been removed since the grid was filled earlier in this step.
        if (a.collider && b.collider && Overlap(a.shape, b.shape))
            contacts.push_back({{a.collider, a.serial, false}, {b.collider, b.serial, false}, true});
    });
    // Serials 3 and 7 sort as 3 * 2^32 + 7, ahead of 4 and 5. The merge below needs this order.
    std::ranges::sort(contacts, {}, &Contact::Order);

    // What was known before keeps its standing; what is over stays in the list until its end is told.
    const size_t touching = contacts.size();
    size_t at = 0;
    for (Contact& known : before) {
        // Ended contacts were appended out of order last time, but both their flags are down by
        // now, so what passes this line is sorted.
        if (!known.a.told && !known.b.told) continue;
        while (at < touching && contacts[at].Order() < known.Order()) ++at;
        if (at < touching && contacts[at].Order() == known.Order()) {
            contacts[at] = known;
        } else {
            known.touching = false;
            contacts.push_back(known);
        }
    }
}

// The list does not change its length while it is told: what a call switches off is marked in it.
void Contacts::Tell() {
    for (Contact& contact : contacts)
        if (!contact.touching) TellEnd(contact);
    for (Contact& contact : contacts)
        if (contact.touching) TellTouch(contact);
}

void Contacts::TellTouch(Contact& contact) {
    const auto isStill = [](const Side& side) { return IsStill(*side.collider, side.serial); };
    const auto tell = [&](Side& own, const Side& other, bool stays) {
        if (!own.told) ++own.collider->contacts;
        own.told = true;
        const auto call = stays ? ComponentType::ContactStay : ComponentType::ContactEnter;
        own.collider->ForEachListener(call, [&](Component& listener) {
            if (!isStill(own)) return;
            if (stays)
                Guarded("in OnContactStay", [&] { listener.OnContactStay(*own.collider, *other.collider); });
            else
                Guarded("in OnContactEnter",
                        [&] { listener.OnContactEnter(*own.collider, *other.collider); });
        });
    };
    Side &a = contact.a, &b = contact.b;
    if (!isStill(a) || !isStill(b)) return;
    // Read before tell raises the flag. One side is enough, since this method leaves both flags up
    // or both down.
    const bool stays = a.told;
    tell(a, b, stays);
    // A bullet that ends itself has hit all the same, whichever side is told first.
    if (isStill(b) && (!stays || isStill(a))) tell(b, a, stays);
    // If a listener of a switched b off before b was told, the count of b may be 0 and Remove then
    // passes this contact over; a gets its exit here.
    if (!isStill(a) || !isStill(b)) TellEnd(contact);
}

void Contacts::TellEnd(Contact& contact) {
    const auto end = [](Side& own, const Side& other) {
        // The flag falls before the calls, so a listener that comes back here through Remove does
        // not cause a second exit.
        if (!std::exchange(own.told, false)) return;
        --own.collider->contacts;
        own.collider->ForEachListener(ComponentType::ContactExit, [&](Component& listener) {
            Guarded("in OnContactExit", [&] { listener.OnContactExit(*own.collider, *other.collider); });
        });
    };
    contact.touching = false;
    end(contact.a, contact.b);
    end(contact.b, contact.a);
}

// ---- questions

size_t Contacts::Overlapping(const Shape& shape, LayerMask layers, std::span<Collider*> found) {
    const Rect bounds = shape.Bounds();
    size_t count = 0;
    for (size_t i = 0; i < bodies.size() && count < found.size(); ++i) {
        Collider* collider = bodies[i].collider;
        if (!collider || !layers.Has(collider->Layer())) continue;
        const Shape other = collider->WorldShape();
        if (other.Bounds().Overlaps(bounds) && Overlap(shape, other)) found[count++] = collider;
    }
    return count;
}

size_t Contacts::CastAll(Vec2 from, Vec2 to, LayerMask layers, std::span<Hit> found, float radius) {
    const Rect way = Shape::Circle(from, radius).Swept(to - from).Bounds();
    const float length = Distance(from, to);
    size_t count = 0;
    for (const Body& body : bodies) {
        if (!body.collider || !layers.Has(body.collider->Layer())) continue;
        const Shape shape = body.collider->WorldShape();
        if (!shape.Bounds().Overlaps(way)) continue;
        const auto at = engine::Cast(shape, from, to, radius);
        if (!at) continue;
        // Into its place among the nearest so far; the furthest falls out of a full buffer.
        const auto place =
            std::upper_bound(found.begin(), found.begin() + count, *at * length,
                             [](float distance, const Hit& hit) { return distance < hit.distance; });
        if (place == found.end()) continue;
        // With hits at 2 and 5 in a buffer of two, one at 3 takes index 1 and overwrites the 5; in
        // a buffer of three the 5 moves on to index 2.
        if (count < found.size()) ++count;
        std::move_backward(place, found.begin() + count - 1, found.begin() + count);
        *place = {body.collider, *at * length, Lerp(from, to, *at)};
    }
    return count;
}

std::optional<Contacts::Hit> Contacts::Cast(Vec2 from, Vec2 to, LayerMask layers, float radius) {
    Hit hit;
    if (CastAll(from, to, layers, {&hit, 1}, radius) == 0) return {};
    return hit;
}

}  // namespace engine
