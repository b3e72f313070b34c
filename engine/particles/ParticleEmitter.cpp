/*
 * Bears, moves and ends particles, whose values lie in parallel arrays under one index. Advance is
 * one step: Move ages those that exist, EmitInTime adds new ones through Bear, and RemoveEnded
 * tells of the ended and closes the gaps. Bear and RemoveEnded call listeners and other emitters,
 * which may call back in; `held` keeps the arrays from growing or closing up meanwhile, so that
 * indices stay valid. Play, Stop, Clear and Simulate also reach the emitters below this one.
 */
#include "engine/particles/ParticleEmitter.h"

#include <functional>

#include "engine/base/TypeText.h"
#include "engine/draw/pictures/Picture.h"
#include "engine/particles/Particles.h"
#include "engine/scene/World.h"

namespace engine {

static constexpr float earthGravity = 9.81f;
// What a particle's `ended` says besides yes and no: it was cleared away, or its end has been told.
static constexpr uint8_t cleared = 2, endTold = 3;

DESCRIBE(ParticleEmitter) {
    AUTHORED(picture, pictures, flips, additive, playsOnStart, loops, duration, delay, prewarm, realTime,
             playsWhenSeen, rate, bursts, most);
    AUTHORED(shape, area, spread, local);
    AUTHORED(life, speed, size, angle, spin, proportions, color, colors, turnsWithObject, facesFlight);
    AUTHORED(speedMultiplier, lifeMultiplier);
    AUTHORED(sizeOverLife, speedOverLife, spinOverLife, colorOverLife, gravity, force, topSpeed, braking,
             within);
    AUTHORED(trail, trailWidth, trailColor, atBirth, atEnd, hits, hitSize, hitsAsBox);
    OPERATIONS(Play, Stop, Clear);
}

// ---- orders

template <class Call>
static void ForOthersBelow(const ParticleEmitter& emitter, Call&& call) {
    emitter.GetObject().ForEachBelow<ParticleEmitter>([&](ParticleEmitter& other) {
        if (&other != &emitter) call(other);
    });
}

void ParticleEmitter::OnEnabled() {
    Drawn::OnEnabled();
    World::Current().Get<Particles>().Add(*this);
    // Such an emitter works only through EmitFrom. Clearing `playing` also stops one that was
    // enabled earlier and has started by itself.
    for (const Ref<ParticleEmitter>& other : {atBirth, atEnd})
        if (other) other->servesOthers = true, other->playing = false;
    if (playsOnStart) Start();
}

void ParticleEmitter::OnDisabled() {
    Drawn::OnDisabled();
    World::Current().Get<Particles>().Remove(*this);
    playing = false;
    EndAll();
}

// What one use has set does not carry over into the next.
void ParticleEmitter::OnReturned() { speedMultiplier = lifeMultiplier = 1; }

void ParticleEmitter::Start() {
    if (!IsEnabled() || servesOthers) return;
    playing = true;
    // Below zero the clock counts the delay down.
    clock = -delay;
    owed = 0;
    // Otherwise the first particles would be strung out from where the emitter was when it last
    // played.
    lastPosition = Position();
    if (!prewarm) return;
    AdvanceByHand(duration);
}

void ParticleEmitter::Play() {
    if (!playing) Start();
    ForOthersBelow(*this, [](ParticleEmitter& other) {
        if (!other.playing) other.Start();
    });
}

void ParticleEmitter::Stop() {
    playing = false;
    ForOthersBelow(*this, [](ParticleEmitter& other) { other.playing = false; });
}

// Marks only those not ended yet, so the others keep the way they ended. Cleared ones are told to
// onEnd but emit nothing through atEnd. While `held` is set, the removal is left to a later call.
void ParticleEmitter::EndAll() {
    std::ranges::replace(list.ended, uint8_t{0}, cleared);
    RemoveEnded();
}

void ParticleEmitter::Clear() {
    EndAll();
    ForOthersBelow(*this, [](ParticleEmitter& other) { other.EndAll(); });
}

// The space that new particles are born in, with its origin at the given place. World particles
// take the object's turn and scale from it; local ones get these when they are drawn, so here only
// the place is brought into the object's space.
Affine ParticleEmitter::SpaceAt(Vec2 worldPosition) const {
    const Affine& place = GetObject().Place();
    Affine space = local ? Affine() : place;
    const Vec2 origin = local ? place.Inverse() * worldPosition : worldPosition;
    space.tx = origin.x, space.ty = origin.y;
    return space;
}

void ParticleEmitter::Emit(int count) { EmitAt(Position(), count); }

// Needs the emitter enabled but not playing, so that those which serve others can emit too.
void ParticleEmitter::EmitAt(Vec2 position, int count) {
    if (IsEnabled()) Bear(SpaceAt(position), count, 0);
}

void ParticleEmitter::Simulate(float seconds) {
    AdvanceByHand(seconds);
    ForOthersBelow(*this, [seconds](ParticleEmitter& other) { other.AdvanceByHand(seconds); });
}

// Goes in ordinary steps and a shorter last one: two and a half steps' time makes 1, 1 and 0.5.
// More than 60 seconds are cut to 60.
void ParticleEmitter::AdvanceByHand(float seconds) {
    for (float rest = std::min(seconds, 60.0f); rest > 0; rest -= FrameTime::step)
        Advance(std::min(rest, FrameTime::step));
    list.before = list.position;  // drawn where it is now
}

// Looks up by id, since an index changes when ended particles are removed.
Particle ParticleEmitter::Get(uint32_t id) {
    const size_t index = list.Find(id);
    if (index == list.Count())
        throw MissingReference("used a particle that is gone, of \"" + GetObject().name + "\"");
    return list[index];
}

// ---- emission

void ParticleEmitter::Advance(float seconds) {
    if (!playing && list.Count() == 0) return;
    // Before the emission, because Bear has already moved new ones ahead by their age.
    Move(seconds);
    if (playing) EmitInTime(seconds);
    // Only after EmitInTime, which needs the place of the step before.
    lastPosition = Position();
    RemoveEnded();
}

void ParticleEmitter::EmitInTime(float seconds) {
    const Vec2 position = Position();
    // At least one step long, so that a duration of 0 can't keep the loop below going forever.
    const float turn = std::max(duration, FrameTime::step);
    for (float rest = seconds; rest > 0 && playing;) {
        if (clock < 0) {
            const float wait = std::min(rest, -clock);
            // Set to exactly 0 when the delay is over, so that no rounding keeps it below. From
            // -0.25 with 1 second left, 0.75 remain for emitting.
            clock = wait == rest ? clock + wait : 0;
            rest -= wait;
            continue;
        }
        // A step may span two turns: with a turn of 1, a clock at 0.9 and 0.25 left, 0.1 is spent
        // here and 0.15 in the next turn.
        const bool turnEnds = rest >= turn - clock;
        const float part = turnEnds ? turn - clock : rest;
        // The start of the part counts and its end does not, so a burst on the border between two
        // steps goes off once.
        for (const Burst& burst : bursts)
            if (burst.at >= clock && burst.at < clock + part)
                Bear(SpaceAt(position), static_cast<int>(std::lround(burst.count.Draw(GetRandom()))), 0);
        // One by one along the way that the emitter has come since the last step.
        owed += std::max(rate, 0.0f) * part;
        // The fraction stays owed: at a rate of 30 and steps of 1/60 every second step bears one.
        // The limit keeps the number within an int.
        const int due = static_cast<int>(std::min(owed, 1e4f));
        owed -= static_cast<float>(due);
        for (int i = 0; i < due; ++i) {
            // How far back within this part it was born: 4 that are due get 0.125, 0.375, 0.625
            // and 0.875. Place and age both follow from it, which avoids clumps when the emitter
            // moves fast.
            const float late = (static_cast<float>(i) + 0.5f) / static_cast<float>(due);
            Bear(SpaceAt(local ? position : Lerp(position, lastPosition, late)), 1, part * late);
        }
        rest -= part;
        clock = turnEnds ? 0 : clock + part;
        if (turnEnds && !loops) playing = false;
    }
}

Random& ParticleEmitter::GetRandom() { return World::Current().Get<Particles>().random; }

// New particles, each as old as `age`.
void ParticleEmitter::Bear(const Affine& space, int count, float age) {
    const size_t limit = static_cast<size_t>(std::clamp(most, 0, 10'000));
    // Not while held, since a listener may be using a particle in these arrays.
    if (!held && list.Limit() < limit) {
        list.Reserve(limit);
        if (hits.bits) touching.reserve(limit), touchedBefore.reserve(limit);
    }
    // What finds no room is not born; older particles do not give way.
    const size_t first = list.Count(), room = std::min(limit, list.Limit());
    if (count <= 0 || first >= room) return;
    list.Resize(std::min(first + static_cast<size_t>(count), room), trail > 0);

    Random& random = GetRandom();
    // World particles take on the object's scale and angle once, at birth. Local ones would get
    // them twice, as drawing applies the object's place.
    const float scale = local ? 1 : std::abs(GetObject().LocalScale().x);
    const float objectAngle = local ? 0 : AngleOf(space.Turn({0, 1}));
    const bool round = shape == Shape::Disc || shape == Shape::Circle;
    // A disc or circle without a spread sends them out all around.
    const float angles = round && spread <= 0 ? 360 : spread;
    const size_t end = list.Count();
    for (size_t i = first; i < end; ++i) {
        const Vec2 way = Direction(angles * random.Between(-0.5f, 0.5f));
        Vec2 origin;
        // The root spreads them evenly over the disc, as a quarter of its area lies within half
        // the radius. area.x is the diameter, and `way` is also the direction of flight, so they
        // fly outward.
        if (round) origin = way * (area.x / 2 * (shape == Shape::Disc ? std::sqrt(random.Share()) : 1));
        if (shape == Shape::Line || shape == Shape::Box) origin.x = area.x * random.Between(-0.5f, 0.5f);
        if (shape == Shape::Box) origin.y = area.y * random.Between(-0.5f, 0.5f);

        // Normalized takes the space's scale out of the direction, leaving it to `scale` alone.
        const Vec2 velocity = space.Turn(way).Normalized() * (speed.Draw(random) * speedMultiplier * scale);
        list.id[i] = ++lastId;
        list.velocity[i] = velocity;
        list.before[i] = space * origin;
        list.position[i] = list.before[i] + velocity * age;
        // Never zero, because shares of life are found by dividing by it.
        list.fullLife[i] = std::max(life.Draw(random) * lifeMultiplier, 1e-3f);
        list.life[i] = list.fullLife[i] - age;
        list.size[i] = size.Draw(random) * scale;
        list.angle[i] = angle.Draw(random) + (turnsWithObject ? objectAngle : 0);
        list.spin[i] = spin.Draw(random);
        list.color[i] = colors.Stops().empty() ? color : color * colors.At(random.Share());
        list.note[i] = 0;
        list.ended[i] = false;
        if (trail > 0) list.trail[i].fill(list.before[i]);
    }
    if (onBirth.Empty() && !atBirth) return;
    // A listener may end particles or emit more here. Nothing moves meanwhile, and `end` leaves
    // out those born in between, which their own Bear tells of.
    const Held hold(*this);
    for (size_t i = first; i < end; ++i) {
        onBirth(list[i]);
        EmitFrom(atBirth, list.position[i]);
    }
}

// One of the others that emit where a particle is.
void ParticleEmitter::EmitFrom(const Ref<ParticleEmitter>& other, Vec2 position) {
    if (!other) return;
    // The other's first burst says how many, or one where it has none.
    const Range count = other->bursts.empty() ? Range(1) : other->bursts.front().count;
    other->EmitAt(ToWorld(position), static_cast<int>(std::lround(count.Draw(GetRandom()))));
}

void ParticleEmitter::RemoveEnded() {
    if (held || std::ranges::none_of(list.ended, std::identity())) return;
    ++held;
    for (bool complete = false; !complete;) {  // a call may end others
        complete = true;
        for (size_t i = 0; i < list.Count(); ++i) {
            const uint8_t how = list.ended[i];
            if (how == 0 || how == endTold) continue;
            complete = false;
            onEnd(list[i]);
            if (how != cleared) EmitFrom(atEnd, list.position[i]);
            list.ended[i] = endTold;
        }
    }
    --held;
    // Only after every end has been told, since this changes the indices.
    list.Compact();
}

// ---- movement

void ParticleEmitter::Move(float seconds) {
    ReadCurves();
    const size_t count = list.Count();
    // Kept before anything moves, as drawing mixes the two places.
    list.before = list.position;
    const Vec2 push = (force + Vec2(0, -earthGravity * gravity)) * seconds;
    if (push != Vec2())
        for (size_t i = 0; i < count; ++i) list.velocity[i] += push;
    // Takes away a share of the excess in each step: at speed 10 with a top speed of 4 and braking
    // 0.5 it becomes 7. Braking of 1 cuts it at once.
    if (topSpeed > 0)
        for (Vec2& velocity : list.velocity)
            if (const float now = velocity.Length(); now > topSpeed)
                velocity *= Lerp(now, topSpeed, Clamp01(braking)) / now;

    if (speedOverLife.IsEmpty() && spinOverLife.IsEmpty()) {
        for (size_t i = 0; i < count; ++i) list.position[i] += list.velocity[i] * seconds;
        for (size_t i = 0; i < count; ++i) list.angle[i] += list.spin[i] * seconds;
    } else {
        for (size_t i = 0; i < count; ++i) {
            const auto& now = overLife.At(1 - list.life[i] / list.fullLife[i]);
            list.position[i] += list.velocity[i] * (now.speed * seconds);
            list.angle[i] += list.spin[i] * (now.spin * seconds);
        }
    }
    for (size_t i = 0; i < count; ++i) list.life[i] -= seconds;
    for (size_t i = 0; i < count; ++i) list.ended[i] |= list.life[i] <= 0;
    if (within != Vec2()) {
        // Around the world's origin, not the emitter. A particle ends once it is wholly outside,
        // and a zero size turns this off.
        const Rect area = Rect::Around({}, within);
        for (size_t i = 0; i < count; ++i)
            if (!area.Overlaps(Rect::Around(ToWorld(list.position[i]), HitSize(i)))) list.ended[i] = true;
    }
    if (trail <= 0 || list.trail.size() != count) return;
    trailClock += seconds;
    const float interval = trail / ParticleList::trailLength;
    if (trailClock < interval) return;
    // One point at most is added in a step, however many intervals have passed: 0.05 at an
    // interval of 0.02 leaves 0.01.
    trailClock = std::fmod(trailClock, interval);
    for (size_t i = 0; i < count; ++i) {
        auto& points = list.trail[i];
        // From the back, since the ranges overlap; the oldest point drops out.
        std::ranges::copy_backward(points.begin(), points.end() - 1, points.end());
        points[0] = list.before[i];  // never ahead of where it is drawn
    }
}

// Fills a table of moments, so that the curves need not be evaluated for each particle. Whether
// anything changed is told by the addresses of the lists, not by their content. overLife holds the
// gradient's list too, so no new list can turn up at the same address.
void ParticleEmitter::ReadCurves() {
    const auto same = [](const Curve& a, const Curve& b) { return &a.Keys() == &b.Keys(); };
    if (same(sizeOverLife, overLife.sizes) && same(speedOverLife, overLife.speeds) &&
        same(spinOverLife, overLife.spins) && &colorOverLife.Stops() == &overLife.colors.Stops())
        return;
    overLife = {sizeOverLife, speedOverLife, spinOverLife, colorOverLife, {}};
    // An empty curve counts as 1, which leaves what it multiplies unchanged.
    const auto at = [](const Curve& curve, float share) { return curve.IsEmpty() ? 1 : curve.At(share); };
    // One more than steps, so that both birth and end have a moment of their own.
    for (int i = 0; i <= OverLife::steps; ++i) {
        const float share = static_cast<float>(i) / OverLife::steps;
        overLife.moments[i] = {at(sizeOverLife, share), at(speedOverLife, share), at(spinOverLife, share),
                               colorOverLife.At(share)};
    }
}

Vec2 ParticleEmitter::HitSize(size_t i) const {
    if (hitSize != Vec2()) return hitSize;
    return SeenSize(i) * 0.8f;
}

// ---- bursts as text

using Bursts = std::vector<ParticleEmitter::Burst>;

std::string ValueText<Bursts>::ToText(const Bursts& bursts) {
    std::string text;
    for (const ParticleEmitter::Burst& burst : bursts)
        text += (text.empty() ? "" : ", ") + ValueText<Range>::ToText(burst.at) + " " +
                ValueText<Range>::ToText(burst.count);
    return text;
}

bool ValueText<Bursts>::FromText(Bursts& bursts, std::string_view text) {
    Bursts read;
    while (!text.empty()) {
        const std::string_view part = text.substr(0, text.find(','));
        text.remove_prefix(std::min(text.size(), part.size() + 1));
        const auto words = Words(part);
        Range at, count;
        // The last word is the count and one before it the time; a single word is a count alone.
        if (words.empty() || words.size() > 2 || !ValueText<Range>::FromText(count, words.back()))
            return false;
        // A burst's time has to be one number, so a range is refused.
        if (words.size() == 2 && (!ValueText<Range>::FromText(at, words[0]) || at.min != at.max))
            return false;
        read.push_back({at.min, count});
    }
    // Reached only when every part could be read; until then the caller's bursts are untouched.
    bursts = std::move(read);
    return true;
}

}  // namespace engine
