#pragma once
// Who listens to an event, and since when, whatever the event tells. Event stands on it: this half is
// compiled once, not for each kind of event in each source.

#include <cstddef>
#include <memory>
#include <vector>

#include "engine/base/Ref.h"
#include "engine/base/ReusedMemory.h"

namespace engine {

class EventListeners {
  public:
    EventListeners() = default;
    EventListeners(EventListeners&&) = default;
    EventListeners& operator=(EventListeners&& other) noexcept;
    // A copied record starts without listeners.
    EventListeners(const EventListeners&) {}
    EventListeners& operator=(const EventListeners&) { return *this; }
    ~EventListeners() {
        if (list) Clear();
    }

    void Remove(const Referable* owner);
    void Clear();
    // For an event of something that goes back to its pool: only those who subscribed while they were created
    // stay.
    void EndLife();
    bool Empty() const;

  protected:
    using Method = void (Referable::*)();
    struct Listener : ReusedMemory {
        OwnerLife owner;
        Method method = nullptr;
        bool removed = false;

        explicit Listener(OwnerLife life) : owner(std::move(life)) {}
        virtual ~Listener() = default;
        bool IsOver() const { return removed || owner.IsOver(); }
    };
    struct List {
        std::vector<std::unique_ptr<Listener>> listeners;
        int depth = 0;  // how many times it is being told
        void Tidy();
    };
    // Goes through those who listen now. It holds on to them, since a handler may destroy the event itself,
    // and nobody is erased meanwhile.
    class Telling {
      public:
        Telling(const EventListeners& event, bool newestFirst, const Referable* only);
        ~Telling();
        Listener* Next();  // null after the last one

      private:
        const std::shared_ptr<List> told;
        const size_t count;
        size_t next = 0;
        const bool newestFirst;
        const Referable* const only;  // null: everybody
    };

    void Add(std::unique_ptr<Listener> listener);
    Listener* Find(const Referable* owner, Method method) const;
    void RemoveOne(const Referable* owner, Method method);

    std::shared_ptr<List> list;  // none until somebody listens
};

}  // namespace engine
