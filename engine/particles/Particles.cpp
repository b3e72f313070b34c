/*
 * Four hooks on the world's moments work on two shared lists, `emitters` and `hits`. In the
 * Particles moment the emitters that follow game time advance first, and then all are searched for
 * hits; the Contacts moment tells of these hits and empties the list. In between, a hit names its
 * particle by id and its collider by pointer and serial, so that both can be checked again before
 * a listener is called.
 */
#include "engine/particles/Particles.h"

#include <algorithm>

#include "engine/base/Log.h"
#include "engine/contact/Collider.h"
#include "engine/contact/Contacts.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Renderer.h"
#include "engine/draw/Scenery.h"
#include "engine/particles/ParticleEmitter.h"

namespace engine {

Particles::Particles(World& world) : random(world.random.Next()), contacts(world.Get<Contacts>()) {
    world.Join(Moment::Particles, [this] {
        ForEach([](ParticleEmitter& emitter) {
            if (!emitter.realTime) emitter.Advance(FrameTime::step);
        });
        hits.clear();
        ForEach([this](ParticleEmitter& emitter) { FindHits(emitter); });
    });
    world.Join(Moment::Contacts, [this] { TellHits(); });
    world.Join(Moment::Frame, [this] {
        // Entries leave the list only here, before the walks of this moment begin.
        std::erase(emitters, nullptr);
        ForEach([](ParticleEmitter& emitter) {
            if (emitter.realTime) emitter.AdvanceByHand(FrameTime::realFrame);
        });
        const auto& camera = World::Current().Get<Scenery>().camera;
        const View& usual = Renderer::battleView;
        const Rect view = camera ? camera->Shown() : usual.Shown(usual.screen.Size());
        ForEach([&](ParticleEmitter& emitter) { emitter.LookWhetherSeen(view); });
    });
    world.Join(Moment::Removal, [this] { ForEach([](ParticleEmitter& emitter) { emitter.RemoveEnded(); }); });
}

void Particles::Add(ParticleEmitter& emitter) { emitters.push_back(&emitter); }
// Leaves a null in place, so that an emitter may go during a ForEach without shifting the others
// past its index.
void Particles::Remove(ParticleEmitter& emitter) { std::ranges::replace(emitters, &emitter, nullptr); }

template <class Call>
void Particles::ForEach(Call&& call) {
    for (size_t i = 0; i < emitters.size(); ++i)  // calls may bring others
        if (emitters[i]) call(*emitters[i]);
}

// What a particle passed over in this step, it touches: fast ones miss nothing.
void Particles::FindHits(ParticleEmitter& emitter) {
    // Comes before the early return, so that a step without particles or layers also forgets the
    // old touches; a touch found after such a gap counts as new.
    std::swap(emitter.touching, emitter.touchedBefore);
    emitter.touching.clear();
    ParticleList& list = emitter.list;
    if (!emitter.hits.bits || list.Count() == 0) return;
    const Grid& grid = contacts.InStep(emitter.hits);
    // Both lists are in the order of the particles.
    auto known = emitter.touchedBefore.begin();
    const auto knownEnd = emitter.touchedBefore.end();
    for (size_t i = 0; i < list.Count(); ++i) {
        if (list.ended[i]) continue;
        while (known != knownEnd && known->particle < list.id[i]) ++known;
        const Vec2 from = emitter.ToWorld(list.before[i]), way = emitter.ToWorld(list.position[i]) - from;
        const Vec2 size = emitter.HitSize(i);
        const size_t first = hits.size();
        const Rect start = Rect::Around(from, emitter.hitsAsBox ? size : Vec2(size.x, size.x));
        // Covers the start and the end of the way: a start from x 2 to 3 with a way of -5 gives -3
        // to 3.
        const Rect bounds{{start.min.x + std::min(way.x, 0.0f), start.min.y + std::min(way.y, 0.0f)},
                          {start.max.x + std::max(way.x, 0.0f), start.max.y + std::max(way.y, 0.0f)}};
        grid.ForEachNear(bounds, [&](const Grid::Item& item) {
            const Contacts::Body& body = contacts.BodyAt(item.index);
            const Shape own = emitter.hitsAsBox ? Shape::Box(from, size) : Shape::Circle(from, size.x / 2);
            if (!body.collider || !Overlap(own.Swept(way), body.shape)) return;
            const ParticleEmitter::Touch touch{list.id[i], body.serial};
            emitter.touching.push_back(touch);
            // Searches from a copy, as one particle may touch several colliders, in any order.
            // With (7,1), (7,4), (9,2) known, particle 7 on collider 4 stops at (7,4) and stays;
            // on collider 5 it runs on to (9,2) and is new.
            auto same = known;
            while (same != knownEnd && same->particle == touch.particle && *same != touch) ++same;
            const bool stays = same != knownEnd && *same == touch;
            hits.push_back({&emitter, touch.particle, body.collider, body.serial, stays,
                            Dot(body.shape.Centre() - from, way)});
        });
        // Nearest along the way first, so that a particle ended by the first listener never
        // reaches what lies behind. Only this particle's hits are sorted, and equal distances go
        // by serial.
        if (hits.size() - first > 1)
            std::sort(hits.begin() + static_cast<ptrdiff_t>(first), hits.end(),
                      [](const Hit& a, const Hit& b) {
                          return a.along != b.along ? a.along < b.along : a.serial < b.serial;
                      });
    }
}

void Particles::TellHits() {
    for (size_t i = 0; i < hits.size(); ++i) {
        const Hit hit = hits[i];
        // `told` refers straight into the list's columns, so nothing may move there until the
        // listeners are done.
        const ParticleEmitter::Held hold(*hit.emitter);
        const size_t index = hit.emitter->list.Find(hit.particle);
        // An earlier hit may have ended the particle. This is asked once for each hit, so all
        // listeners of one hit hear of it even if the first ends the particle.
        if (index == hit.emitter->Count() || hit.emitter->list.ended[index]) continue;
        ParticleHit told{*hit.emitter, (*hit.emitter)[index], {}, *hit.collider};
        told.position = hit.emitter->WorldPosition(told.particle);
        const auto tell = [&](Component& listener) {
            if (!Contacts::IsStill(*hit.collider, hit.serial)) return;
            if (hit.stays)
                Guarded("in OnParticleStay", [&] { listener.OnParticleStay(told); });
            else
                Guarded("in OnParticleHit", [&] { listener.OnParticleHit(told); });
        };
        const auto call = hit.stays ? ComponentType::ParticleStay : ComponentType::ParticleHit;
        Collider::CallListeners(hit.emitter->GetObject(), call, tell);
        hit.collider->ForEachListener(call, tell);
    }
    hits.clear();
}

}  // namespace engine
