#pragma once
// The fingers on the screen, the back key and typed text. A mouse is a finger, Escape is the back key, and a
// script can take the player's place. The interface hears of fingers first; the game reads the list of those
// that are there.

#include <concepts>
#include <memory>
#include <string>
#include <vector>

#include "engine/base/Event.h"
#include "engine/input/Hand.h"
#include "engine/scene/World.h"

union SDL_Event;

namespace engine {

struct Finger {
    int index;           // the lowest that was free when it went down: 0 for a single one
    Vec2 place;          // in pixels from the lower left; View::FromScreen gives the place in a view
    Vec2 before;         // in the last frame
    float pressure = 0;  // 0 to 1 where the screen tells it, else 0
    bool isNew = true;   // since this frame
    bool isUp = false;   // lifted in this frame; it may be new as well
};

class Input final : public Module {
  public:
    enum class Key { Enter, Erase, Left, Right, Home, End };

    explicit Input(World& world);
    ~Input() override;

    const std::vector<Finger>& Fingers() const { return fingers; }  // of this frame, by index

    // Raised at the start of a frame, in the order in which things happened.
    Event<const Finger&> fingerDown, fingerMoved, fingerUp;
    Event<> fingersLost;  // the player left the game: nothing was meant by lifting them
    Event<> back;
    Event<const std::string&> typed;
    Event<Key> keyPressed;

    // The phone's keyboard, where typing needs one. It leaves in sight what is typed into, in pixels from the
    // lower left.
    static void ShowKeyboard(bool shown, const Rect& typesInto = {});

    // From now on this one touches the screen, and the player does not.
    void Follow(std::unique_ptr<Hand> hand);
    template <std::derived_from<Hand> T>
    void Follow(T hand) {
        Follow(std::unique_ptr<Hand>(std::make_unique<T>(std::move(hand))));
    }
    void LoseFingers();

    // What a finger does, from wherever: `id` tells the fingers of a source apart.
    void Down(int64_t id, Vec2 place, float pressure = 0);
    void Move(int64_t id, Vec2 place, float pressure = 0);
    void Up(int64_t id, Vec2 place);

  private:
    void TakeEvents();
    void Take(const SDL_Event& event);
    Finger* Find(int64_t id);

    std::vector<Finger> fingers;
    std::vector<int64_t> ids;  // of the fingers
    std::unique_ptr<Hand> hand;
};

}  // namespace engine
