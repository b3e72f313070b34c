#pragma once
// Something that happens, and those who want to hear of it: called in the order in which they came. Handlers
// may add, remove and raise while they are being called; one removed meanwhile is not called, one added is
// called from the next time on. A subscription ends with its owner.

#include <functional>
#include <memory>
#include <utility>
#include <vector>

#include "engine/base/Log.h"
#include "engine/base/Ref.h"

namespace engine {

template <class... Args>
class Event {
  public:
    using Handler = std::function<void(Args...)>;

    Event() = default;
    Event(Event&&) = default;
    Event& operator=(Event&&) = default;
    // A copied record starts without listeners.
    Event(const Event&) {}
    Event& operator=(const Event&) { return *this; }

    void Add(const Referable* owner, Handler handler) {
        entries.push_back(std::make_unique<Entry>(OwnerLife(owner), std::move(handler)));
    }
    void Add(Handler handler) { entries.push_back(std::make_unique<Entry>(OwnerLife(), std::move(handler))); }

    // One of its owner's methods, which can be told apart from its others.
    template <class T>
    void Add(T* owner, void (T::*method)(Args...)) {
        Add(owner, [owner, method](Args... args) { (owner->*method)(args...); });
        entries.back()->method = reinterpret_cast<Method>(method);
    }
    template <class T>
    bool Has(const T* owner, void (T::*method)(Args...)) const {
        return Find(owner, reinterpret_cast<Method>(method)) != nullptr;
    }
    template <class T>
    void Remove(const T* owner, void (T::*method)(Args...)) {
        if (Entry* found = Find(owner, reinterpret_cast<Method>(method))) found->removed = true;
        Tidy();
    }

    void Remove(const Referable* owner) {
        for (auto& entry : entries)
            if (entry->owner.Is(owner)) entry->removed = true;
        Tidy();
    }
    void Clear() {
        for (auto& entry : entries) entry->removed = true;
        Tidy();
    }
    bool Empty() const {
        for (const auto& entry : entries)
            if (!entry->IsOver()) return false;
        return true;
    }

    void operator()(Args... args) {
        Raise([&](size_t i, size_t) { return i; }, args...);
    }
    // Whoever came last hears of it first: a popup before the screen below it.
    void NewestFirst(Args... args) {
        Raise([&](size_t i, size_t count) { return count - 1 - i; }, args...);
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
    struct Entry {
        OwnerLife owner;
        Handler handler;
        Method method = nullptr;
        bool removed = false;

        Entry(OwnerLife life, Handler h) : owner(std::move(life)), handler(std::move(h)) {}
        bool IsOver() const { return removed || owner.IsOver(); }
    };
    Entry* Find(const Referable* owner, Method method) const {
        for (const auto& entry : entries)
            if (!entry->IsOver() && entry->owner.Is(owner) && entry->method == method) return entry.get();
        return nullptr;
    }
    template <class Order>
    void Raise(Order order, Args&... args) {
        if (entries.empty()) return;
        struct Raising {
            Event& event;
            explicit Raising(Event& e) : event(e) { ++event.depth; }
            ~Raising() {
                --event.depth;
                event.Tidy();
            }
        } raising(*this);
        for (size_t i = 0, count = entries.size(); i < count; ++i) {
            // It stays where it is while the list grows; nothing is erased meanwhile.
            Entry& entry = *entries[order(i, count)];
            if (!entry.IsOver()) Guarded("in an event handler", [&] { entry.handler(args...); });
        }
    }
    void Tidy() {
        if (depth == 0) std::erase_if(entries, [](const auto& entry) { return entry->IsOver(); });
    }

    std::vector<std::unique_ptr<Entry>> entries;
    int depth = 0;
};

}  // namespace engine
