#pragma once
// Something that happens, and those who want to hear of it: called in the order in which they came. Handlers
// may add, remove and raise while they are being called; one removed meanwhile is not called, one added is
// called from the next time on. A subscription ends with its owner.

#include <algorithm>
#include <functional>
#include <memory>
#include <utility>
#include <vector>

#include "engine/base/Log.h"
#include "engine/base/Ref.h"
#include "engine/base/ReusedMemory.h"

namespace engine {

template <class... Args>
class Event {
  public:
    using Handler = std::function<void(Args...)>;

    Event() = default;
    Event(Event&&) = default;
    Event& operator=(Event&& other) noexcept {
        Clear();
        listeners = std::move(other.listeners);
        return *this;
    }
    // A copied record starts without listeners.
    Event(const Event&) {}
    Event& operator=(const Event&) { return *this; }
    ~Event() { Clear(); }

    void Add(const Referable* owner, Handler handler) { Add(OwnerLife(owner), std::move(handler)); }
    void Add(Handler handler) { Add(OwnerLife(), std::move(handler)); }
    // In place of all that this owner had subscribed: for what is made ready again and again, like a list's
    // rows.
    void Set(const Referable* owner, Handler handler) {
        Remove(owner);
        Add(owner, std::move(handler));
    }

    // One of its owner's methods, which can be told apart from its others.
    template <class T>
    void Add(T* owner, void (T::*method)(Args...)) {
        Add(OwnerLife(owner), [owner, method](Args... args) { (owner->*method)(args...); }).method =
            reinterpret_cast<Method>(method);
    }
    template <class T>
    bool Has(const T* owner, void (T::*method)(Args...)) const {
        return Find(owner, reinterpret_cast<Method>(method)) != nullptr;
    }
    template <class T>
    void Remove(const T* owner, void (T::*method)(Args...)) {
        if (Entry* found = Find(owner, reinterpret_cast<Method>(method))) {
            found->removed = true;
            listeners->Tidy();
        }
    }

    void Remove(const Referable* owner) {
        if (!listeners) return;
        for (auto& entry : listeners->entries)
            if (entry->owner.Is(owner)) entry->removed = true;
        listeners->Tidy();
    }
    void Clear() {
        if (!listeners) return;
        for (auto& entry : listeners->entries) entry->removed = true;
        listeners->Tidy();
    }
    // For an event of something that goes back to its pool: only those who subscribed while they were created
    // stay.
    void EndLife() {
        if (!listeners) return;
        for (auto& entry : listeners->entries) entry->removed = entry->removed || !entry->owner.IsWhole();
        listeners->Tidy();
    }
    bool Empty() const { return !listeners || std::ranges::all_of(listeners->entries, Listeners::isOver); }

    void operator()(Args... args) {
        Raise([](size_t i, size_t) { return i; }, nullptr, args...);
    }
    // Whoever came last hears of it first: a popup before the screen below it.
    void NewestFirst(Args... args) { TellOnly(nullptr, args...); }
    // The same, but nobody else than this owner.
    void TellOnly(const Referable* owner, Args... args) {
        Raise([](size_t i, size_t count) { return count - 1 - i; }, owner, args...);
    }

    static Type DescribeType() {
        Type type{};
        type.kind = Type::Kind::Callback;
        type.name = "event";
        type.size = sizeof(Event);
        return type;
    }

  private:
    using Method = void (Referable::*)();
    struct Entry : ReusedMemory {
        OwnerLife owner;
        Handler handler;
        Method method = nullptr;
        bool removed = false;

        Entry(OwnerLife life, Handler h) : owner(std::move(life)), handler(std::move(h)) {}
        bool IsOver() const { return removed || owner.IsOver(); }
    };
    struct Listeners {
        std::vector<std::unique_ptr<Entry>> entries;
        int depth = 0;

        static constexpr auto isOver = [](const auto& entry) { return entry->IsOver(); };
        void Tidy() {
            if (depth == 0) std::erase_if(entries, isOver);
        }
    };

    Entry& Add(OwnerLife life, Handler handler) {
        if (!listeners) listeners = std::make_shared<Listeners>();
        auto entry = std::make_unique<Entry>(std::move(life), std::move(handler));
        return *listeners->entries.emplace_back(std::move(entry));
    }
    Entry* Find(const Referable* owner, Method method) const {
        if (listeners)
            for (const auto& entry : listeners->entries)
                if (!entry->IsOver() && entry->owner.Is(owner) && entry->method == method) return entry.get();
        return nullptr;
    }
    template <class Order>
    void Raise(Order order, const Referable* only, Args&... args) {
        if (!listeners) return;
        struct Raising {
            const std::shared_ptr<Listeners> told;  // a handler may destroy the event itself
            explicit Raising(const std::shared_ptr<Listeners>& l) : told(l) { ++told->depth; }
            ~Raising() {
                --told->depth;
                told->Tidy();
            }
        } const raising(listeners);
        const auto& entries = raising.told->entries;
        for (size_t i = 0, count = entries.size(); i < count; ++i) {
            // It stays where it is while the list grows; nothing is erased meanwhile.
            Entry& entry = *entries[order(i, count)];
            if (!entry.IsOver() && (!only || entry.owner.Is(only)))
                Guarded("in an event handler", [&] { entry.handler(args...); });
        }
    }

    std::shared_ptr<Listeners> listeners;  // none until somebody listens
};

}  // namespace engine
