#pragma once
// Gives off particles: the bullets of guns, sparks, smoke, confetti. Each particle can be read, changed and
// ended one by one, and is tested against colliders in every physics step; whoever shoots, and whoever is
// hit, hears of it in OnParticleHit. All of its fields may be changed while it runs. Directions are angles in
// the plane: 0 is up (the object's own up), counter-clockwise.

#include <string>
#include <vector>

#include "engine/base/Event.h"
#include "engine/base/Random.h"
#include "engine/contact/Layers.h"
#include "engine/draw/Drawn.h"
#include "engine/motion/Curve.h"
#include "engine/particles/Gradient.h"
#include "engine/particles/ParticleList.h"
#include "engine/scene/Component.h"

namespace engine {

class Collider;
class ParticleEmitter;
struct Picture;

// A particle that touches a collider. Unless a listener ends it, it lives on.
struct ParticleHit {
    ParticleEmitter& emitter;
    Particle particle;
    Vec2 position;  // of the particle, in the world
    Collider& collider;
};

class ParticleEmitter : public Drawn {
    COMPONENT(ParticleEmitter, Drawn)
  public:
    ParticleEmitter() { layer = DrawLayer::Effect; }

    enum class Shape : uint8_t {
        Point,
        Line,    // as wide as `area`
        Box,     // somewhere in `area`
        Disc,    // somewhere in a circle as wide as `area`, flying outwards
        Circle,  // on its rim
    };
    MEMBER_ENUM_NAMES(Shape, Point, Line, Box, Disc, Circle)

    // So many at a moment of each turn: "12", "12..16", or with their moments "0 12..16, 0.3 5".
    struct Burst {
        float at = 0;
        Range count;
    };

    // ---- how it looks
    const Picture* picture = nullptr;
    std::vector<const Picture*> pictures;  // in place of it: a flipbook, gone through over each life
    float flips = 1;                       // so often; 0: each particle keeps one of them
    float additive = 0;                    // 1: light on top of what lies below

    // ---- when
    bool playsOnStart = true;  // otherwise it waits for Play or Emit
    bool loops = true;
    float duration = 1;          // of one turn, in seconds
    float delay = 0;             // before the first
    bool prewarm = false;        // starts as if it had run for one turn
    bool realTime = false;       // also while the game is paused
    bool playsWhenSeen = false;  // begins anew each time that its place comes into view
    float rate = 0;              // particles a second
    std::vector<Burst> bursts;
    int most = 100;  // alive at once; what is beyond is not emitted

    // ---- where, and which way
    Shape shape = Shape::Point;
    Vec2 area;
    float spread = 0;    // degrees: a cone around its direction, 360 for every way
    bool local = false;  // its particles move, turn and grow with it

    // ---- what a new one is like
    Range life = 1, speed = 1;
    Range size = 1;          // of the longer side of its picture, in units
    Range angle, spin;       // degrees, and degrees a second
    Vec2 proportions{1, 1};  // of its picture, times its size
    Color color;
    Gradient colors;               // each takes one of these, from anywhere in it
    bool turnsWithObject = false;  // its picture is turned like the emitter
    bool facesFlight = false;      // its picture points where it flies
    float speedMultiplier = 1, lifeMultiplier = 1;

    // ---- what becomes of it
    Curve sizeOverLife, speedOverLife, spinOverLife;  // times what it began with; none: no change
    Gradient colorOverLife;
    float gravity = 0;   // 1: falls as things do on Earth
    Vec2 force;          // units a second, each second
    float topSpeed = 0;  // above it, `braking` (0 to 1) of the excess goes in each step; 0: none
    float braking = 1;
    Vec2 within;              // ends when it has left this area around the origin; 0: nowhere
    float trail = 0;          // seconds of its way that stay visible behind it, running to a point
    float trailWidth = 0.5f;  // times its size
    Gradient trailColor;      // from its head to its end
    // Others that emit at its place, one or their first burst, and never play by themselves.
    Ref<ParticleEmitter> atBirth, atEnd;

    // ---- whom it hits
    LayerMask hits;  // none: it is not tested
    Vec2 hitSize;    // of its box, or its diameter; 0: four fifths of what is seen
    bool hitsAsBox = false;

    // ---- orders
    void Play();   // unless it does already; with all emitters below it, as the others
    void Stop();   // emits no more; what flies lives on
    void Clear();  // what flies is gone; with all emitters below it
    void Emit(int count = 1);
    void EmitAt(Vec2 position, int count = 1);  // in the world
    void Simulate(float seconds);  // by hand, whatever the time scale; with all emitters below it
    bool IsPlaying() const { return playing; }

    // It was out of the view, and now some of it is in there.
    Event<> onSeen;

    // ---- its particles, oldest first
    size_t Count() const { return list.Count(); }
    Particle operator[](size_t index) { return list[index]; }
    bool Has(uint32_t id) const { return list.Find(id) < list.Count(); }
    Particle Get(uint32_t id);  // throws for one that is gone
    Vec2 WorldPosition(const Particle& particle) const { return ToWorld(particle.position); }
    Event<Particle> onBirth, onEnd;

    void OnEnabled() override;
    void OnDisabled() override;
    void OnReturned() override;
    void Draw(Renderer& renderer, const DrawOrder& at) override;

  private:
    friend class Particles;

    // Its curves, ready to be read quickly.
    struct OverLife {
        static constexpr int steps = 32;
        struct Moment {
            float size = 1, speed = 1, spin = 1;
            Color color;
        };
        Curve sizes, speeds, spins;  // what the moments were read from
        Gradient colors;
        std::array<Moment, steps + 1> moments;
        const Moment& At(float share) const {
            return moments[static_cast<int>(Clamp01(share) * steps + 0.5f)];
        }
    };
    // While somebody holds a Particle, nothing moves in the list.
    struct Held {
        ParticleEmitter& emitter;
        explicit Held(ParticleEmitter& e) : emitter(e) { ++emitter.held; }
        ~Held() {
            if (--emitter.held == 0 && !emitter.IsEnabled()) emitter.RemoveEnded();
        }
    };

    void Start();
    void EndAll();
    void Advance(float seconds);  // one step
    void AdvanceByHand(float seconds);
    void EmitInTime(float seconds);
    // From the emitter's own places to those of its particles, as if it stood there.
    Affine SpaceAt(Vec2 worldPosition) const;
    void Bear(const Affine& space, int count, float age);
    void EmitFrom(const Ref<ParticleEmitter>& other, Vec2 position);
    void Move(float seconds);
    void RemoveEnded();
    void ReadCurves();
    void LookWhetherSeen(const Rect& view);
    static Random& GetRandom();
    Vec2 ToWorld(Vec2 position) const { return local ? GetObject().Place() * position : position; }
    const Picture* PictureOf(size_t index) const;
    Vec2 SeenSize(size_t index) const;
    Vec2 HitSize(size_t index) const;
    void DrawAll(Renderer& renderer, const DrawOrder& at, const Picture& shown, size_t from, size_t end,
                 float stepFraction) const;
    void DrawTrails(Renderer& renderer, DrawOrder at, float stepFraction) const;

    ParticleList list;
    OverLife overLife;
    uint32_t lastId = 0;
    int held = 0;
    bool playing = false, seen = false;
    bool servesOthers = false;  // as their atBirth or atEnd
    float clock = 0;            // in the present turn; negative while it is delayed
    float owed = 0;             // parts of a particle
    float trailClock = 0;
    Vec2 lastPosition;  // at the last step, so that a fast emitter leaves no gaps
    struct Touch {
        uint32_t particle, collider;
        bool operator==(const Touch&) const = default;
    };
    std::vector<Touch> touching, touchedBefore;
};

template <>
struct ValueText<std::vector<ParticleEmitter::Burst>> {
    static constexpr const char* expected = "how many particles, such as 12..16 or 0 12, 0.3 5";
    static std::string ToText(const std::vector<ParticleEmitter::Burst>& bursts);
    static bool FromText(std::vector<ParticleEmitter::Burst>& bursts, std::string_view text);
};

}  // namespace engine
