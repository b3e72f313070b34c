#pragma once
// What stays as it is for as long as anybody needs it: a busy sign over the screen, saving held back, a
// monster that is kept from its way. Who needs it keeps a Hold, mostly on the frame of a routine, so that no
// path leaves it behind; it ends with the last of them.
//
//     const Hold busy = LoadingCanvas::Show();
//     const auto reply = co_await WebserviceHelper::SellectMount(ship);

#include <functional>
#include <utility>

#include "engine/base/ReusedMemory.h"

namespace engine {

class Holds;

// A copy holds as well.
class [[nodiscard]] Hold {
  public:
    Hold() = default;  // of nothing
    Hold(const Hold& other) : Hold(other.kept) {}
    Hold(Hold&& other) noexcept : kept(std::exchange(other.kept, nullptr)) {}
    Hold& operator=(Hold other) noexcept {
        std::swap(kept, other.kept);
        return *this;
    }
    ~Hold();

    explicit operator bool() const { return kept && kept->of; }  // false as well once all were ended at once

  private:
    friend class Holds;
    struct Kept : ReusedMemory {
        Holds* of;
        int holders = 0;
        explicit Kept(Holds* owner) : of(owner) {}
    };
    explicit Hold(Kept* of) : kept(of) {
        if (kept) ++kept->holders;
    }
    Kept* kept = nullptr;
};

class Holds {
  public:
    // Told when the first one begins, and when the last one has ended.
    explicit Holds(std::function<void(bool held)> change = {}) : changed(std::move(change)) {}
    ~Holds() {
        changed = {};
        LetGo();
    }
    Holds(const Holds&) = delete;
    Holds& operator=(const Holds&) = delete;

    explicit operator bool() const { return present != nullptr; }

    Hold Take() {
        if (present) return Hold(present);
        const Hold first(present = new Hold::Kept(this));
        if (changed) changed(true);
        return first;
    }
    // Ends them all at once: those that are still kept hold nothing any more.
    void LetGo() {
        if (!present) return;
        std::exchange(present, nullptr)->of = nullptr;
        if (changed) changed(false);
    }

  private:
    friend class Hold;
    Hold::Kept* present = nullptr;
    std::function<void(bool)> changed;
};

inline Hold::~Hold() {
    if (!kept || --kept->holders > 0) return;
    if (kept->of) kept->of->LetGo();
    delete kept;
}

}  // namespace engine
