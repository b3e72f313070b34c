#pragma once
// What stays as it is for as long as anybody needs it: a busy sign over the screen, saving held back, a key
// that does nothing. Who needs it keeps a Hold, mostly on the frame of a routine, so that no path leaves it
// behind; it ends with the last of them.
//
//     const Hold busy = LoadingCanvas::Show();
//     const auto reply = co_await WebserviceHelper::SellectMount(ship);

#include <functional>
#include <memory>
#include <utility>

namespace engine {

class Holds;

// A copy holds as well.
class [[nodiscard]] Hold {
  public:
    Hold() = default;  // of nothing

  private:
    friend class Holds;
    explicit Hold(std::shared_ptr<void> of) : kept(std::move(of)) {}
    std::shared_ptr<void> kept;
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

    explicit operator bool() const { return !present.expired(); }

    Hold Take() {
        if (auto kept = present.lock()) return Hold(std::move(kept));
        const auto kept = std::make_shared<Kept>();
        kept->of = this;
        present = kept;
        if (changed) changed(true);
        return Hold(kept);
    }
    // Ends them all at once: those that are still kept hold nothing any more.
    void LetGo() {
        if (const auto kept = std::exchange(present, {}).lock()) {
            kept->of = nullptr;
            if (changed) changed(false);
        }
    }

  private:
    struct Kept {
        Holds* of = nullptr;
        Kept() = default;
        Kept(const Kept&) = delete;
        ~Kept() {
            if (of && of->changed) of->changed(false);
        }
    };
    std::weak_ptr<Kept> present;
    std::function<void(bool)> changed;
};

}  // namespace engine
