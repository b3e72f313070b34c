/*
 * Holds the object tree and drives its time. Frame moves the clock, runs the steps that are due,
 * calls turns, listeners and routines in a fixed order, and ends with removal and the picture.
 * Callbacks may destroy or switch off things meanwhile, so Destroy and Listen just mark or blank
 * entries, and RemoveDestroyed clears them away later. Worlds nest: a new one becomes current and
 * hands back to the outer one when it ends, so the last one made has to go first.
 */
#include "engine/scene/World.h"

#include <algorithm>
#include <array>

#include "engine/base/Log.h"
#include "engine/scene/Component.h"

namespace engine {

namespace {
World* current = nullptr;
}

// Those who want to be told of a call, in the order in which they came.
struct World::Listeners {
    struct List {
        uint32_t told;
        const char* doing;
        std::vector<Component*> members;  // null where one left
    };
    // The order is fixed: Tell is called with these indexes, and a component's listening has a
    // place for each. Focus and quit share a list, so a component that asked for one is called for
    // both.
    std::array<List, 4> lists{{
        {ComponentType::Frame, "in OnFrame", {}},
        {ComponentType::LateFrame, "in OnLateFrame", {}},
        {ComponentType::Step, "in OnStep", {}},
        {ComponentType::Focus | ComponentType::Quit, "in OnFocus or OnQuit", {}},
    }};

    template <class Call>
    void Tell(size_t which, Call&& call) {
        List& list = lists[which];
        // The count is taken beforehand, so a component that joins during the round waits for the
        // next; one that left is null and passed over.
        for (size_t i = 0, count = list.members.size(); i < count; ++i)
            if (Component* component = list.members[i]) Guarded(list.doing, [&] { call(*component); });
    }
};

World::World() : listeners(std::make_unique<Listeners>()), root(Object::Detached("world")), outer(current) {
    current = this;
    root->active = true;
    lasting = &Object::Create("lasting", root.get());
    scene = &Object::Create("scene", root.get());
}

World::~World() {
    // Everything is switched off and told while the tree and the modules still stand.
    root->active = false;
    root->ForEachChild([](Object& child) { child.FollowSwitches(); });
    routines.StopAll();
    root->TellDestroyed();
    // Modules go from the last in order to the first, before the objects. The current world
    // changes after both, so their destructors can still ask for it.
    while (!order.empty()) {
        modules[order.back()].reset();
        order.pop_back();
    }
    root.reset();
    current = outer;
}

// Needs a world; Exists tells whether there is one.
World& World::Current() { return *current; }
bool World::Exists() { return current != nullptr; }

Object& World::NewScene(std::string name) { return NewScene(Object::Detached(std::move(name))); }

Object& World::NewScene(std::unique_ptr<Object> furnished) {
    scene->Destroy();
    scene = furnished.get();  // what is created in it now joins it
    return root->Adopt(std::move(furnished));
}

void World::Join(Moment moment, std::function<void()> turn) {
    turns[static_cast<int>(moment)].push_back(std::move(turn));
}

void World::Turn(Moment moment) {
    auto& list = turns[static_cast<int>(moment)];
    for (size_t i = 0, count = list.size(); i < count; ++i) Guarded("in a frame's turn", list[i]);
}

void World::Listen(Component& component, bool listening) {
    for (size_t i = 0; i < listeners->lists.size(); ++i) {
        auto& list = listeners->lists[i];
        if (!(component.GetType().told & list.told)) continue;
        // The index plus one, and 0 for not listening: the third member has 3 and is cleared at
        // members[2].
        uint32_t& place = component.listening[i];
        if (listening) {
            list.members.push_back(&component);
            place = static_cast<uint32_t>(list.members.size());
        } else if (place) {
            // Not erased, because Tell may be going through the list and later places would shift.
            list.members[place - 1] = nullptr;
            place = 0;
        }
    }
}

void World::WillStart(Component& component) { newcomers.push_back(&component); }

void World::StartNewcomers() {
    for (size_t i = 0; i < newcomers.size(); ++i) {  // starting one may bring others
        const Ref<Component> newcomer = newcomers[i];
        if (!newcomer || newcomer->told.started || !newcomer->told.enabled) continue;
        // Set before the call, so a second entry of the same component is passed over. A disabled
        // one is dropped with the list and needs another WillStart.
        newcomer->told.started = true;
        Guarded("in OnStarted", [&] { newcomer->OnStarted(); });
    }
    newcomers.clear();
}

void World::Frame(bool withPicture) {
    const float delta = FrameTime::realFrame * time.scale;
    ++time.frame;
    time.delta = delta;
    time.now += delta;
    time.realNow += FrameTime::realFrame;

    Turn(Moment::Input);
    const double frameNow = time.now;
    stepDebt += delta;
    // If a step were 0.02 and the debt 0.05, two steps would run, at frameNow - 0.03 and frameNow
    // - 0.01; 0.01 stays for the next frame, and stepFraction is 0.5.
    while (stepDebt >= FrameTime::step) {
        stepDebt -= FrameTime::step;
        time.now = frameNow - stepDebt;  // each step has its own moment, however many there are in a frame
        Step();
    }
    time.now = frameNow;
    time.stepFraction = static_cast<float>(stepDebt / FrameTime::step);
    // Step has put its own delta there.
    time.delta = delta;

    // Step does this too, but a frame may have no step, and steps may bring newcomers.
    StartNewcomers();
    Turn(Moment::Frame);
    listeners->Tell(0, [](Component& component) { component.OnFrame(); });
    routines.Run(Wait::For::Frame);
    Turn(Moment::Routines);
    Turn(Moment::Tweens);
    Turn(Moment::Clips);
    Turn(Moment::Late);
    listeners->Tell(1, [](Component& component) { component.OnLateFrame(); });
    Turn(Moment::Layout);
    routines.Run(Wait::For::EndOfFrame);
    Turn(Moment::EndOfFrame);
    // Comes before the picture, so that what was destroyed is not drawn.
    RemoveDestroyed();
    Turn(Moment::Removal);
    if (withPicture) Picture();
}

void World::Step() {
    StartNewcomers();
    // With the new number older recordedStep values no longer match, so WillMoveInStep records
    // each object afresh.
    ++time.steps;
    time.delta = FrameTime::step;
    stepMoves.clear();
    inStep = true;
    listeners->Tell(2, [](Component& component) { component.OnStep(); });
    Turn(Moment::Step);
    Turn(Moment::Particles);
    inStep = false;
    Turn(Moment::Contacts);
    routines.Run(Wait::For::Step);
    Turn(Moment::StepWaits);
}

void World::WillMoveInStep(Object& object) {
    // Just the first move in a step is recorded, which keeps the place from before the step.
    if (object.recordedStep == time.steps) return;
    object.recordedStep = time.steps;
    stepMoves.push_back({&object, object.position, object.angle, {}, 0});
}

// What moves in physics steps is drawn between its last two places.
void World::Picture() {
    // Swaps real and shown places; the second call puts the real ones back.
    const auto exchange = [this] {
        for (StepMove& move : stepMoves) {
            Object* object = move.object.Get();
            if (!object || object->recordedStep != time.steps) continue;  // gone, or it jumped since
            std::swap(object->position, move.shownPosition);
            std::swap(object->angle, move.shownAngle);
            object->PlaceChanged();
        }
    };
    for (StepMove& move : stepMoves)
        if (const Object* object = move.object.Get()) {
            // From 2 to 4 with a stepFraction of 0.5 gives 3. In a frame without a step the last
            // step's moves are still listed, and the fraction has grown.
            move.shownPosition = Lerp(move.position, object->position, time.stepFraction);
            move.shownAngle = move.angle + AngleBetween(move.angle, object->angle) * time.stepFraction;
        }
    exchange();
    Turn(Moment::Picture);
    exchange();
}

void World::Destroy(Object& object) {
    object.destroyed = true;
    destroyed.push_back(&object);
}

void World::Destroy(Component& component) {
    component.destroyed = true;
    destroyedComponents.push_back(&component);
}

void World::RemoveDestroyed() {
    for (size_t i = 0; i < destroyedComponents.size(); ++i) {
        Component* component = destroyedComponents[i].Get();
        if (!component) continue;
        component->FollowSwitches();
        component->StopRoutines();
        // Comes after switching off and stopping the routines, and before the component is erased
        // from its object.
        if (component->told.created) Guarded("in OnDestroyed", [&] { component->OnDestroyed(); });
        component->Vanish();
        std::erase_if(component->object->components, [&](const auto& own) { return own.get() == component; });
    }
    destroyedComponents.clear();

    for (size_t i = 0; i < destroyed.size(); ++i) {  // OnDestroyed may destroy others
        Object* object = destroyed[i].Get();
        // It may have gone already, together with a parent that was removed before it.
        if (!object) continue;
        object->going = true;
        object->FollowSwitches();
        object->TellDestroyed();
        auto& siblings = object->parent->children;
        const auto own = std::ranges::find(siblings, object, &std::unique_ptr<Object>::get);
        // Moved out before the erase, so the object lives until its parent has been told.
        const std::unique_ptr<Object> last = std::move(*own);
        siblings.erase(own);
        last->parent->TellChildrenChanged();
    }
    destroyed.clear();

    for (size_t i = 0; i < listeners->lists.size(); ++i) {
        auto& members = listeners->lists[i].members;
        // Closes the gaps that Listen left and renumbers: with the second of three gone, the third
        // moves from place 3 to 2.
        size_t kept = 0;
        for (Component* component : members) {
            if (!component) continue;
            members[kept++] = component;
            component->listening[i] = static_cast<uint32_t>(kept);
        }
        members.resize(kept);
    }
}

void World::TellFocus(bool focused) {
    listeners->Tell(3, [&](Component& component) { component.OnFocus(focused); });
}

void World::TellQuit() {
    listeners->Tell(3, [](Component& component) { component.OnQuit(); });
}

}  // namespace engine
