#pragma once
// Brings a figure to life: plays the clips of a file on the parts below its object, and calls the operations
// that they mention on its components, or on those of the objects that it is in. The game sets triggers
// and bools by the names in the file, and waits for what is played:
//
//     animator->Trigger("Shot");
//     co_await animator->Played("Shot");
//
// When its object is switched off the figure goes back to rest, and begins anew when it is switched on.

#include <vector>

#include "engine/motion/Pose.h"
#include "engine/scene/Component.h"

namespace engine {

class Animator : public Component {
    COMPONENT(Animator, Component)
  public:
    const Clips* clips = nullptr;
    float speed = 1;        // 0 holds it
    bool realTime = false;  // also moves while the game is paused

    // At once: the parts are in place when the call returns. Calls that lie before that time are left out.
    void Play(Symbol clip, float normalisedTime = 0);
    // Goes to the clip that a rule of the file, or its own name, gives for it; one whose rule does not fit
    // yet is kept.
    void Trigger(Symbol trigger);
    void SetBool(Symbol name, bool on);
    // Runs what is played in the main layer to its end now, and makes all the calls on the way.
    void SkipToEnd();

    bool IsPlaying(Symbol clip) const;
    Symbol Playing() const;        // in the main layer
    float NormalisedTime() const;  // of that: 1 at its end, and further in loops
    // Until that clip has begun and then been played through or left. A clip that does not exist is not
    // waited for.
    Wait Played(Symbol clip) const;

    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;
    void OnReturned() override;

  private:
    friend class Animators;
    using Clip = Clips::Clip;

    struct Layer {
        const Clip* clip = nullptr;
        double time = 0;
        size_t nextEvent = 0;
        int pass = 0;          // of a loop, for the next event
        uint32_t entered = 0;  // notices from inside a call that it was left
        const Clip* leaving = nullptr;
        double leavingTime = 0;
        float fadeLeft = 0;
    };

    void Update(float delta);
    void Advance(size_t layer, double delta);
    bool MakeCalls(size_t layer, double until);
    void Call(const Clips::Event& event);
    void Enter(const Clip& clip, double time, float fade);
    void EnterStart(size_t layer);
    void Show();
    void AddClip(const Clip& clip, double time, float weight);
    bool Follow(Symbol trigger);
    const Clip* ClipOrError(Symbol name) const;
    const Clip* StartOf(size_t layer) const;
    size_t LayerOf(const Clip& clip) const;
    bool IsOn(Symbol name) const;
    void Prepare();

    Pose pose;
    std::vector<Layer> layers;
    std::vector<uint32_t> begun;  // how often each clip has
    std::vector<Symbol> waiting;  // triggers
    std::vector<Symbol> bools;    // that are true
    double clock = 0;             // for loops that run on from clip to clip
    float authoredSpeed = 1;
    uint32_t entered = 0;  // counts clips
};

}  // namespace engine
