#pragma once
// Everything that lives while the program runs: the tree of objects, game time, routines, and the modules
// (tweens, contacts, drawing ...) that take their turn in each frame. There is one world at a time; a test
// makes its own.
//
// A frame runs: input; physics steps (step calls, particles, contacts told, step waits); frame calls;
// routines; tweens; clips; late calls; layout; end-of-frame waits; removal of the destroyed; the picture.

#include <cstdint>
#include <deque>
#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/base/Random.h"
#include "engine/scene/Object.h"
#include "engine/scene/Routine.h"

namespace engine {

// The moments of a frame that a module can take part in. Modules of one moment run in the order in which they
// joined.
enum class Moment {
    Input,
    Step,
    Particles,
    Contacts,
    StepWaits,
    Frame,
    Routines,
    Tweens,
    Clips,
    Late,
    Layout,
    EndOfFrame,
    Removal,
    Picture
};

struct FrameTime {
    static constexpr float realFrame = 1.0f / 60;  // a game frame is always this much real time
    static constexpr float step = 0.02f;           // a physics step, in game time

    float scale = 1;
    float delta = 0;  // game time that passes in this call: 0 while the game is paused, a step in step calls
    double now = 0;   // game time since the start
    double realNow = 0;  // the same without scale
    uint64_t frame = 0;
    uint64_t steps = 0;
    float stepFraction = 0;  // how far the picture is between the last two steps
};

// A part of the engine, or of the game, that takes turns in every frame. Made when it is first asked for.
class Module {
  public:
    virtual ~Module() = default;
};

class World {
  public:
    World();
    ~World();
    World(const World&) = delete;

    static World& Current();
    static bool Exists();

    FrameTime time;
    Routines routines;
    Random random;  // the game's chances

    // What belongs to the scene that is shown, and what survives scene changes.
    Object& Scene() const { return *scene; }
    Object& Lasting() const { return *lasting; }
    // Destroys all that belongs to the present scene, at the end of this frame, and gives a new, empty one.
    Object& NewScene(std::string name);
    Object& NewScene(std::unique_ptr<Object> furnished);

    // Files and replies arrive at a fixed frame, however long that takes, so that a run repeats itself
    // exactly. The app lets go of that for a player, who would see the picture stand still.
    bool waitsForLoads = true;

    // One frame of 1/60 s. The picture is left out when nobody will see it.
    void Frame(bool withPicture = true);

    // The one module of its kind. T is constructed with the world, and may join moments then.
    template <class T>
    T& Get() {
        const size_t index = ModuleIndex<T>();
        if (index >= modules.size()) modules.resize(index + 1);
        if (!modules[index]) {
            auto made = std::make_unique<T>(*this);
            if (index >= modules.size()) modules.resize(index + 1);
            modules[index] = std::move(made);
            order.push_back(index);
        }
        return static_cast<T&>(*modules[index]);
    }
    void Join(Moment moment, std::function<void()> turn);

    void TellFocus(bool focused);
    void TellQuit();

    // Called by objects.
    void Destroy(Object& object);
    void Destroy(Component& component);
    void Listen(Component& component, bool listening);  // to the calls that its type overrides
    void WillMoveInStep(Object& object);
    void WillStart(Component& component);
    bool IsInStep() const { return inStep; }

  private:
    struct Listeners;

    template <class T>
    static size_t ModuleIndex() {
        static const size_t index = nextModule++;
        return index;
    }
    static inline size_t nextModule = 0;

    void Turn(Moment moment);
    void StartNewcomers();
    void Step();
    void RemoveDestroyed();
    void Picture();

    std::deque<std::function<void()>> turns[static_cast<int>(Moment::Picture) + 1];
    std::vector<std::unique_ptr<Module>> modules;
    std::vector<size_t> order;  // in which they were made
    std::unique_ptr<Listeners> listeners;
    std::unique_ptr<Object> root;
    Object* scene = nullptr;
    Object* lasting = nullptr;

    struct StepMove {  // where something was before the last step moved it
        Ref<Object> object;
        Vec2 position;
        float angle;
        Vec2 shownPosition;
        float shownAngle;
    };
    std::vector<StepMove> stepMoves;
    std::vector<Ref<Object>> destroyed;
    std::vector<Ref<Component>> destroyedComponents;
    std::vector<Ref<Component>> newcomers;  // enabled, not started yet
    double stepDebt = 0;
    bool inStep = false;
    World* outer;
};

}  // namespace engine
