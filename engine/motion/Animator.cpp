/*
 * Plays clips in layers and blends them into one pose. Each frame Animators calls Update, which
 * advances the layers, makes the calls that fall due, retries kept triggers and then shows the
 * pose. Play, Trigger, SetBool and the end of a clip all change a layer through Enter, which keeps
 * the clip being left for the fade. Calls made by a clip may re-enter the animator, switch it off
 * or change its layers, so the playing code looks its layer up again after them. Prepare must have
 * bound the clips before layers are used.
 */
#include "engine/motion/Animator.h"

#include <algorithm>
#include <cmath>

#include "engine/base/Log.h"
#include "engine/scene/World.h"

namespace engine {

DESCRIBE(Animator) { AUTHORED(clips, speed, realTime); }

// Lets all animators of a world take their turn.
class Animators : public Module {
  public:
    explicit Animators(World& world) {
        world.Join(Moment::Clips, [this, &world] {
            // Goes by index with the count fixed beforehand, because an update may add animators:
            // the list may then move in memory, and the new ones wait for the next frame. Removed
            // ones become null and are swept out afterwards, so positions hold during the loop.
            for (size_t i = 0, count = playing.size(); i < count; ++i) {
                Animator* animator = playing[i];
                if (animator) animator->Update(animator->realTime ? FrameTime::realFrame : world.time.delta);
            }
            std::erase(playing, nullptr);
        });
    }
    void Add(Animator& animator) { playing.push_back(&animator); }
    void Remove(Animator& animator) {
        std::ranges::replace(playing, &animator, static_cast<Animator*>(nullptr));
    }
    // Steps by the golden ratio, which spreads the phases over 0 to 10 without chance: about 6.18,
    // 2.36, 8.54 for the first three.
    double NextPhase() { return std::fmod(++made * 0.618033988749895, 1.0) * 10; }

  private:
    std::vector<Animator*> playing;
    int made = 0;
};

// ---- coming and going

void Animator::OnCreated() {
    authoredSpeed = speed;
    clock = World::Current().Get<Animators>().NextPhase();
    Prepare();
}

void Animator::OnEnabled() {
    World::Current().Get<Animators>().Add(*this);
    Prepare();
    // Layers that were only held still have their clip and go on from there; the empty ones begin.
    for (size_t layer = 0; layer < layers.size(); ++layer)
        if (!layers[layer].clip) EnterStart(layer);
    Show();
}

void Animator::OnDisabled() {
    World::Current().Get<Animators>().Remove(*this);
    // With the object still active only the animator was switched off, so layers, waiting triggers
    // and pose stay as they are. Otherwise the figure is reset, but the bools remain and can
    // choose the clip at the next start.
    if (GetObject().IsActive()) return;  // only held
    std::ranges::fill(layers, Layer());
    waiting.clear();
    pose.Rest();
}

void Animator::OnReturned() {
    speed = authoredSpeed;
    bools.clear();
}

// Finds the parts, once there is something to play.
void Animator::Prepare() {
    // Binds once for each set of clips. Layers point into the clips and the counts go by clip
    // index, so both are made anew when the set changes.
    if (!clips || pose.Bound() == clips) return;
    pose.Bind(GetObject(), *clips);
    layers.assign(clips->layers.size(), {});
    begun.assign(clips->clips.size(), 0);
}

// ---- what the game asks

const Clips::Clip* Animator::ClipOrError(Symbol name) const {
    const Clip* clip = clips ? clips->Find(name) : nullptr;
    if (!clip)
        LogError("\"" + GetObject().name + "\" has no clip \"" + name.Text() + "\" in " +
                 (clips ? "assets/clips/" + clips->path + ".xml" : "its animator, which has no clips"));
    return clip;
}

void Animator::Play(Symbol name, float normalisedTime) {
    Prepare();
    const Clip* clip = ClipOrError(name);
    if (!clip) return;
    // Half of a clip of 2 seconds enters it at 1, without a fade.
    Enter(*clip, static_cast<double>(normalisedTime) * clip->length, 0);
    Show();
}

void Animator::Trigger(Symbol trigger) {
    Prepare();
    // A trigger that has rules of which none fits is kept, once, for Update to try again. One with
    // neither rule nor clip is reported and forgotten.
    if (!clips || Follow(trigger)) return;
    if (std::ranges::find(clips->rules, trigger, &Clips::Rule::trigger) != clips->rules.end()) {
        if (std::ranges::find(waiting, trigger) == waiting.end()) waiting.push_back(trigger);
    } else {
        ClipOrError(trigger);
    }
}

// Answers whether it led somewhere.
bool Animator::Follow(Symbol trigger) {
    // The first fitting rule in the file wins, and one with an empty `from` fits at any time. As
    // soon as a trigger has a rule, a clip of the same name no longer counts. A rule whose clip is
    // missing still answers true, so the trigger is not kept and the error is not repeated each
    // frame.
    bool ruled = false;
    for (const Clips::Rule& rule : clips->rules) {
        if (!(rule.trigger == trigger)) continue;
        ruled = true;
        if (!rule.from.IsEmpty() && !IsPlaying(rule.from)) continue;
        if (const Clip* clip = ClipOrError(rule.play)) Enter(*clip, 0, clip->fade);
        return true;
    }
    const Clip* clip = ruled ? nullptr : clips->Find(trigger);
    if (clip) Enter(*clip, 0, clip->fade);
    return clip;
}

void Animator::SetBool(Symbol name, bool on) {
    const auto found = std::ranges::find(bools, name);
    // Setting the same value again must not restart the clip. The list is changed before anything
    // is entered, so StartOf below already goes by the new value.
    if (on == (found != bools.end())) return;
    if (on)
        bools.push_back(name);
    else
        bools.erase(found);
    Prepare();
    if (!clips) return;
    for (const Clip& clip : clips->clips) {
        if (!(clip.holdsWhile == name)) continue;
        // Switching on enters the first clip held by this bool; switching off goes through them
        // all, since several layers may be playing one.
        if (on) return Enter(clip, 0, clip.fade);
        if (layers[LayerOf(clip)].clip != &clip) continue;
        const Clip* next = clip.next.IsEmpty() ? StartOf(LayerOf(clip)) : ClipOrError(clip.next);
        if (next)
            Enter(*next, 0, next->fade);
        else
            layers[LayerOf(clip)] = {};
    }
}

void Animator::SkipToEnd() {
    if (layers.empty() || !layers[0].clip) return;
    const double length = layers[0].clip->length;
    // A loop of length 2 at time 5 is 1 into its pass, so it moves on by 1 to the end of that pass
    // at 6.
    Advance(0, length - std::fmod(layers[0].time, length) + 1e-6);  // surely there, whatever was rounded
    Show();
}

bool Animator::IsPlaying(Symbol name) const {
    // A clip that is only fading out does not count, but one that rests on its last picture does.
    return std::ranges::any_of(layers,
                               [&](const Layer& layer) { return layer.clip && layer.clip->name == name; });
}

Symbol Animator::Playing() const {
    return !layers.empty() && layers[0].clip ? layers[0].clip->name : Symbol();
}

float Animator::NormalisedTime() const {
    return layers.empty() || !layers[0].clip ? 0
                                             : static_cast<float>(layers[0].time / layers[0].clip->length);
}

Wait Animator::Played(Symbol name) const {
    const Clip* clip = ClipOrError(name);
    if (!clip) return NextFrame();
    const size_t index = static_cast<size_t>(clip - clips->clips.data()), layer = LayerOf(*clip);
    // A run already under way counts as begun. With 3 runs so far and the clip playing, this is 2,
    // so the wait is for the end of the third; if it is not playing, this is 3 and a fourth must
    // come first.
    const uint32_t before = begun.empty() ? 0 : begun[index] - IsPlaying(name);
    return Until([self = Spawned<const Animator>(this), clip, index, layer, before] {
        // Ends the wait when the animator is gone, and goes on waiting while the clip has not
        // begun.
        if (!self || self->begun.empty() || self->begun[index] == before) return !self;
        const Layer& now = self->layers[layer];
        return now.clip != clip || now.time >= clip->length;
    });
}

// ---- playing

size_t Animator::LayerOf(const Clip& clip) const {
    // The result is used as an index into the layers, so the clip's layer must be among those
    // listed.
    return static_cast<size_t>(std::ranges::find(clips->layers, clip.layer) - clips->layers.begin());
}

// What a layer plays when nothing else is asked for: the last one in the file that wants to.
const Clips::Clip* Animator::StartOf(size_t layer) const {
    const Clip* start = nullptr;
    for (const Clip& clip : clips->clips) {
        if (LayerOf(clip) != layer) continue;
        if (clip.starts) start = &clip;
        // A clip whose bool is on goes before any that merely starts, and the first such clip is
        // taken.
        if (IsOn(clip.holdsWhile)) return &clip;
    }
    return start;
}

void Animator::EnterStart(size_t layer) {
    const Clip* start = StartOf(layer);
    if (start)
        Enter(*start, layer > 0 && start->loops ? clock : 0, 0);  // figures of a kind don't blink in step
}

void Animator::Enter(const Clip& clip, double time, float fade) {
    ++begun[static_cast<size_t>(&clip - clips->clips.data())];
    Layer& layer = layers[LayerOf(clip)];
    // The right side is built in full before it is assigned, so `leaving` and `leavingTime` still
    // read the old clip. The new number in `entered` tells a running MakeCalls that its clip was
    // replaced, even by the same one.
    layer = {.clip = &clip,
             .time = time,
             .pass = clip.loops ? static_cast<int>(time / clip.length) : 0,
             .entered = ++entered,
             .leaving = layer.clip,
             .leavingTime = layer.time,
             .fadeLeft = fade};
    // Events before the entry point are skipped for this pass. Entering a loop of length 2 at time
    // 5 gives pass 2 and 1 within it: an event at 0.5 is next called at 6.5, one at 1 is still
    // due.
    const double inPass = time - layer.pass * static_cast<double>(clip.length);
    while (layer.nextEvent < clip.events.size() && clip.events[layer.nextEvent].at < inPass)
        ++layer.nextEvent;
}

bool Animator::IsOn(Symbol name) const {
    // Clips that no bool holds have an empty name here, which must not count as on.
    return !name.IsEmpty() && std::ranges::find(bools, name) != bools.end();
}

void Animator::Update(float delta) {
    if (!clips) return;
    Prepare();
    const double step = static_cast<double>(delta) * std::max(speed, 0.0f);
    clock += step;
    for (size_t i = 0; i < layers.size(); ++i) {
        // Fades run on the unscaled time, so they finish even while a speed of 0 holds the clips.
        layers[i].fadeLeft -= delta;
        layers[i].leavingTime += step;
        if (layers[i].clip && step > 0) Advance(i, step * layers[i].clip->speed);
    }
    // After the layers have moved, so a clip entered just now can already satisfy a rule. Erasing
    // brings the next trigger to the same index.
    for (size_t i = 0; i < waiting.size();)
        if (const Symbol trigger = waiting[i]; Follow(trigger))
            std::erase(waiting, trigger);
        else
            ++i;
    if (IsEnabled()) Show();  // a call may have switched it off
}

void Animator::Advance(size_t index, double delta) {
    for (int follows = 0; follows < 100; ++follows) {  // clips without length may follow each other in a ring
        const Clip& clip = *layers[index].clip;
        const double until = layers[index].time + delta;
        // A clip that does not loop stops at its length. If a call replaced it, the rest of the
        // step is dropped.
        if (!MakeCalls(index, clip.loops ? until : std::min<double>(until, clip.length))) return;
        if (clip.loops || until < clip.length || IsOn(clip.holdsWhile)) return;

        const Clip* next = clip.next.IsEmpty() ? nullptr : ClipOrError(clip.next);
        if (index > 0 && !next) next = StartOf(index);
        // Going back to a starting clip asks anew what the layer should play, so a clip whose bool
        // is on takes its place.
        if (next && next->starts) next = StartOf(LayerOf(*next));
        if (index > 0 && (!next || next == &clip))
            layers[index] = {};  // only the main layer keeps its last picture
        if (!next || next == &clip) return;
        Enter(*next, 0, next->fade);
        if (LayerOf(*next) != index) return;
        // What is left of the step goes to the next clip: with length 1, time 0.9 and a step of
        // 0.3, it starts with 0.2.
        delta = until - clip.length;
    }
}

// All calls up to a time, each once and in order. Answers whether the layer still plays the same afterwards.
bool Animator::MakeCalls(size_t index, double until) {
    const Clip& clip = *layers[index].clip;
    const uint32_t mine = layers[index].entered;
    while (!clip.events.empty()) {
        // Fetched anew each time round, since a call may have rebuilt the layers.
        Layer& layer = layers[index];
        if (layer.nextEvent == clip.events.size()) {
            if (!clip.loops) break;
            layer.nextEvent = 0;
            // The pass belongs to the next event, not to the time, and may run ahead of it. In a
            // loop of length 2 with an event at 0.5, moving to 4.6 calls at 0.5, 2.5 and 4.5, then
            // stops with 6.5 next.
            ++layer.pass;
        }
        const Clips::Event& event = clip.events[layer.nextEvent];
        const double at = layer.pass * static_cast<double>(clip.length) + event.at;
        if (at > until) break;
        // Moved on before the call, so that an operation which advances this animator again does
        // not get the same event twice. The time is set too, so it sees the moment of its event.
        ++layer.nextEvent;
        layer.time = std::max(layer.time, at);
        Call(event);
        if (index >= layers.size() || layers[index].entered != mine) return false;
    }
    layers[index].time = std::max(layers[index].time, until);
    return true;
}

// On its own object, or on the nearest one above that can do it.
void Animator::Call(const Clips::Event& event) {
    // Returns straight after the call, so the loops do not go on over components that it may have
    // changed.
    for (Object* object = &GetObject(); object; object = object->Parent())
        for (const auto& component : object->Components())
            if (component->GetType().FindOperation(event.operation)) {
                Guarded("in a call of a clip", [&] { object->Call(event.operation, event.argument); });
                return;
            }
    LogError("\"" + GetObject().name + "\" and what it is in have no operation " + event.operation +
             ", which a clip of " + clips->path + " calls");
}

// ---- showing

void Animator::Show() {
    if (!clips) return;
    for (const Layer& layer : layers) {
        if (!layer.clip) continue;
        // With 0.1 left of a fade of 0.4 the new clip weighs 0.75 and the old one 0.25. Enter gets
        // either 0 or the clip's own fade, so the divisor is not zero while time is left.
        const float weight = layer.fadeLeft > 0 ? Clamp01(1 - layer.fadeLeft / layer.clip->fade) : 1;
        if (layer.leaving && weight < 1) AddClip(*layer.leaving, layer.leavingTime, 1 - weight);
        AddClip(*layer.clip, layer.time, weight);
    }
    pose.Show();
}

static float TimeIn(const Clips::Strand& strand, double time) {
    // The exact end of a loop shows its last picture rather than its first: at length 2, time 2
    // stays 2 and 2.5 becomes 0.5.
    if (!strand.loops || time <= strand.length)
        return static_cast<float>(std::min<double>(time, strand.length));
    return static_cast<float>(std::fmod(time, strand.length));
}

void Animator::AddClip(const Clip& clip, double time, float weight) {
    pose.Add(*clip.own, TimeIn(*clip.own, time), weight);
    // Looping strands follow the animator's clock instead of the clip's time, so they do not jump
    // when the clip changes.
    for (const Clips::Strand* other : clip.others)
        pose.Add(*other, TimeIn(*other, other->loops ? clock : time), weight);
}

}  // namespace engine
