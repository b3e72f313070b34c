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
            Entry& entry =
                *entries[i];  // stays where it is while the list grows; nothing is erased meanwhile
            if (!entry.IsOver()) Guarded("in an event handler", [&] { entry.handler(args...); });
        }
    }

    static Type DescribeType() {
        Type type{};
        type.kind = Type::Kind::Callback;
        type.name = "event";
        type.size = sizeof(Event);
        return type;
    }

  private:
    struct Entry {
        OwnerLife owner;
        Handler handler;
        bool removed = false;

        Entry(OwnerLife life, Handler h) : owner(std::move(life)), handler(std::move(h)) {}
        bool IsOver() const { return removed || owner.IsOver(); }
    };
    void Tidy() {
        if (depth == 0) std::erase_if(entries, [](const auto& entry) { return entry->IsOver(); });
    }

    std::vector<std::unique_ptr<Entry>> entries;
    int depth = 0;
};

}  // namespace engine
