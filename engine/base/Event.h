#pragma once
// Something that happens, and those who want to hear of it: called in the order in which they came. Handlers
// may add, remove and raise while they are being called; one removed meanwhile is not called, one added is
// called from the next time on. A subscription ends with its owner.

#include <functional>
#include <memory>
#include <utility>

#include "engine/base/EventListeners.h"
#include "engine/base/Log.h"
#include "engine/base/Type.h"

namespace engine {

template <class... Args>
class Event : public EventListeners {
  public:
    using Handler = std::function<void(Args...)>;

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
        Add(
            OwnerLife(owner), [owner, method](Args... args) { (owner->*method)(args...); },
            reinterpret_cast<Method>(method));
    }
    template <class T>
    bool Has(const T* owner, void (T::*method)(Args...)) const {
        return Find(owner, reinterpret_cast<Method>(method)) != nullptr;
    }
    using EventListeners::Remove;
    template <class T>
    void Remove(const T* owner, void (T::*method)(Args...)) {
        RemoveOne(owner, reinterpret_cast<Method>(method));
    }

    void operator()(Args... args) { Raise(false, nullptr, args...); }
    // Whoever came last hears of it first: a popup before the screen below it.
    void NewestFirst(Args... args) { Raise(true, nullptr, args...); }
    // The same, but nobody else than this owner.
    void TellOnly(const Referable* owner, Args... args) { Raise(true, owner, args...); }

    static Type DescribeType() {
        Type type{};
        type.kind = Type::Kind::Callback;
        type.name = "event";
        type.size = sizeof(Event);
        return type;
    }

  private:
    struct Called : Listener {
        Handler handler;
        Called(OwnerLife life, Handler h) : Listener(std::move(life)), handler(std::move(h)) {}
    };

    void Add(OwnerLife life, Handler handler, Method method = nullptr) {
        auto listener = std::make_unique<Called>(std::move(life), std::move(handler));
        listener->method = method;
        EventListeners::Add(std::move(listener));
    }
    void Raise(bool newestFirst, const Referable* only, Args&... args) {
        if (!list) return;
        Telling telling(*this, newestFirst, only);
        while (Listener* listener = telling.Next())
            Guarded("in an event handler", [&] { static_cast<Called*>(listener)->handler(args...); });
    }
};

}  // namespace engine
