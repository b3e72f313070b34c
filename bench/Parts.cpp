// Parts of the engine on their own, so that a slow fight can be traced to one of them.

#include "bench/Bench.h"
#include "engine/base/Random.h"
#include "engine/contact/Collider.h"
#include "engine/contact/Contacts.h"
#include "engine/particles/ParticleEmitter.h"

namespace bench {

using namespace engine;

// Each part has a world of its own, which lives as long as its frames.
static std::function<void()> InWorld(const std::function<void(World&)>& fill) {
    const auto world = std::make_shared<World>();
    // The scale is set before `fill` runs, and `fill` runs once, so what a part builds is not
    // built again in its frames.
    world->time.scale = 1.2f;  // one physics step in each frame
    fill(*world);
    return [world] { world->Frame(); };
}

// Keeps one endless routine that waits in two ways by turns: for the next frame, then for a nested
// routine. Each pass starts a new `Nap`, so the cost of making and ending routines is part of the
// load as well as the waiting.
class Sleeper : public Component {
    COMPONENT(Sleeper, Component)
  public:
    void OnEnabled() override { StartRoutine(Work()); }

  private:
    Routine Work() {
        while (true) {
            co_await NextFrame();
            co_await Nap(0.1f);
        }
    }
    Routine Nap(float seconds) { co_await Seconds(seconds); }
};
DESCRIBE(Sleeper) {}

BENCH(routines, "1,000 routines that wait", [](std::string&) {
    return InWorld([](World&) {
        for (int i = 0; i < 1000; ++i) Object::Create("sleeper").Add<Sleeper>();
    });
});

class Drifter : public Component {
    COMPONENT(Drifter, Component)
  public:
    Vec2 velocity;
    // A drifter may end one step just past the edge. Its velocity is turned then, and the next
    // step takes it back by the same distance, so it does not stick there. With speed 4 a step is
    // 4 * 0.02 = 0.08 long.
    void OnStep() override {
        Vec2 to = Position() + velocity * 0.02f;
        if (std::abs(to.x) > 2.9f) velocity.x *= -1;
        if (std::abs(to.y) > 5.1f) velocity.y *= -1;
        SetPosition(to);
    }
};
DESCRIBE(Drifter) {}

// `layer` names both the object and its layer, so the layers must be in use before this is called.
// Calls that share one `random` draw from a single sequence: changing a count, or the order of
// calls, moves all that is scattered later.
static void Scatter(int count, const char* layer, float radius, float speed, Random& random) {
    for (int i = 0; i < count; ++i) {
        Object& object = Object::Create(layer);
        object.layer = Layers::Named(layer);
        object.SetPosition({random.Between(-2.8f, 2.8f), random.Between(-5, 5)});
        object.Add<CircleCollider>().radius = radius;
        // With speed 0 there is no Drifter and no angle is drawn, so the object stays where it was
        // put.
        if (speed > 0) object.Add<Drifter>().velocity = Direction(random.Between(0, 360)) * speed;
    }
}

static std::function<void()> Crowd(bool withColliders) {
    return InWorld([withColliders](World& world) {
        // `questions` asks for its layer by number, not by name, so another order here may change
        // what it finds.
        Layers::Use({{"Default", {}},
                     {"Enemy", {"Bullet"}},
                     {"Bullet", {}},
                     {"Item", {"Ship"}},
                     {"Ship", {"Bullet"}}});
        // The fixed seed gives both kinds of crowd the same places and directions.
        Random random(3);
        Scatter(500, "Bullet", 0.1f, 4, random);
        Scatter(80, "Enemy", 0.35f, 1, random);
        Scatter(100, "Item", 0.2f, 1, random);
        // The ship stands still, so 500 + 80 + 100 = 680 objects move and one does not.
        Scatter(1, "Ship", 0.2f, 0, random);
        // Colliders are switched off rather than left out: both crowds hold the same objects and
        // components, and differ only in whether the colliders take part.
        if (!withColliders)
            world.Scene().ForEachBelow<Collider>([](Collider& collider) { collider.SetEnabled(false); });
    });
}
BENCH(movement, "680 objects that move", [](std::string&) { return Crowd(false); });
BENCH(contacts, "680 objects that move and touch", [](std::string&) { return Crowd(true); });

static std::function<void()> Spray(const char* hits) {
    return InWorld([hits](World&) {
        Layers::Use({{"Default", {}}, {"Enemy", {}}, {"Other", {}}});
        Random random(3);
        Scatter(80, "Enemy", 0.35f, 1, random);
        Scatter(600, "Other", 0.1f, 0, random);
        // Twenty emitters with a rate of 100 give the 2,000 in the names. What is not set here
        // keeps its default and counts towards the load too.
        for (int i = 0; i < 20; ++i) {
            auto& emitter = Object::Create("spray").Add<ParticleEmitter>();
            emitter.rate = 100;
            emitter.speed = 3;
            emitter.size = 0.2f;
            emitter.spread = 360;
            // This text is all that differs between the two particle benches.
            ValueText<LayerMask>::FromText(emitter.hits, hits);
        }
    });
}
BENCH(particles, "2,000 particles", [](std::string&) { return Spray(""); });
BENCH(particleHits, "2,000 particles that hit enemies", [](std::string&) { return Spray("Enemy"); });

BENCH(questions, "200 circle casts and 200 boxes", [](std::string&) {
    // A frame here is a whole frame of `contacts` and the 400 questions after it. Compare the two
    // to learn what the questions cost.
    return [frame = Crowd(true)] {
        frame();
        Contacts& contacts = World::Current().Get<Contacts>();
        Collider* found[20];
        for (int i = 0; i < 200; ++i) {
            // The points form 20 columns and 10 rows, from (-2.8, -5) for i = 0 to (2.52, 4) for i
            // = 199. The row needs the whole-number division, so it is divided before the cast.
            const Vec2 at{static_cast<float>(i % 20) * 0.28f - 2.8f, static_cast<float>(i / 20) - 5};
            contacts.Cast(at, at + Vec2(0, 5), LayerMask::Only(1), 0.1f);
            contacts.Overlapping(Shape::Box(at, {0.3f, 0.3f}), LayerMask::Only(1), found);
        }
    };
});

}  // namespace bench
