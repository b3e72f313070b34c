/*
 * Keeps the listeners of an event and lets them be removed while they are being told. Removal only
 * marks a listener; Tidy erases the marked ones once no Telling is under way. A Telling shares
 * ownership of the list and raises its depth for as long as it lives.
 */
#include "engine/base/EventListeners.h"

#include <algorithm>

namespace engine {

namespace {
constexpr auto isOver = [](const auto& listener) { return listener->IsOver(); };
}  // namespace

void EventListeners::List::Tidy() {
    // Erasing during a Telling would shift the positions it counts by and destroy a handler that
    // may be running.
    if (depth == 0) std::erase_if(listeners, isOver);
}

EventListeners& EventListeners::operator=(EventListeners&& other) noexcept {
    // Marks the old listeners first, because a Telling may still hold the old list and would go on
    // calling them.
    Clear();
    list = std::move(other.list);
    return *this;
}

void EventListeners::Remove(const Referable* owner) {
    if (!list) return;
    for (auto& listener : list->listeners)
        if (listener->owner.Is(owner)) listener->removed = true;
    list->Tidy();
}

void EventListeners::Clear() {
    if (!list) return;
    for (auto& listener : list->listeners) listener->removed = true;
    list->Tidy();
}

void EventListeners::EndLife() {
    if (!list) return;
    for (auto& listener : list->listeners)
        listener->removed = listener->removed || !listener->owner.IsWhole();
    list->Tidy();
}

bool EventListeners::Empty() const { return !list || std::ranges::all_of(list->listeners, isOver); }

void EventListeners::Add(std::unique_ptr<Listener> listener) {
    if (!list) list = std::make_shared<List>();
    list->listeners.push_back(std::move(listener));
}

EventListeners::Listener* EventListeners::Find(const Referable* owner, Method method) const {
    if (list)
        for (const auto& listener : list->listeners)
            if (!listener->IsOver() && listener->owner.Is(owner) && listener->method == method)
                return listener.get();
    return nullptr;
}

void EventListeners::RemoveOne(const Referable* owner, Method method) {
    if (Listener* found = Find(owner, method)) {
        found->removed = true;
        list->Tidy();
    }
}

// Needs an existing list. The count is fixed here, so listeners added meanwhile lie beyond it and
// wait for the next time.
EventListeners::Telling::Telling(const EventListeners& event, bool newest, const Referable* owner)
    : told(event.list), count(told->listeners.size()), newestFirst(newest), only(owner) {
    ++told->depth;
}

EventListeners::Telling::~Telling() {
    --told->depth;
    told->Tidy();
}

EventListeners::Listener* EventListeners::Telling::Next() {
    while (next < count) {
        const size_t i = next++;
        // Newest first with a count of 3 visits 2, 1, 0. The reference survives a growing vector,
        // which moves the pointers but not the listeners.
        Listener& listener = *told->listeners[newestFirst ? count - 1 - i : i];
        if (!listener.IsOver() && (!only || listener.owner.Is(only))) return &listener;
    }
    return nullptr;
}

}  // namespace engine
