/*
 * Turns SDL events, or the calls of a Hand, into one list of fingers and into events for the
 * interface. Once a frame the list is aged, then the window's events are taken, then the hand
 * plays. Both sources end in Down, Move and Up, which change the list before they raise their
 * event. A lifted finger stays listed until the next ageing, so code that polls the list can still
 * see it.
 */
#include "engine/input/Input.h"

#include <SDL.h>

#include <algorithm>

#include "engine/draw/View.h"
#include "engine/input/Window.h"

namespace engine {

namespace {

constexpr int64_t mouse = -1;  // its number as a finger

constexpr struct {
    SDL_Keycode code;
    Input::Key key;
} keys[] = {
    {SDLK_RETURN, Input::Key::Enter}, {SDLK_KP_ENTER, Input::Key::Enter}, {SDLK_BACKSPACE, Input::Key::Erase},
    {SDLK_LEFT, Input::Key::Left},    {SDLK_RIGHT, Input::Key::Right},    {SDLK_HOME, Input::Key::Home},
    {SDLK_END, Input::Key::End},
};

}  // namespace

Input::Input(World& world) {
    world.Join(Moment::Input, [this, &world] {
        // Backwards, so that erasing one does not shift those still to be visited. The ids are
        // erased at the same index, since the two lists run in parallel.
        for (size_t i = fingers.size(); i-- > 0;) {
            if (fingers[i].isUp) {
                fingers.erase(fingers.begin() + static_cast<ptrdiff_t>(i));
                ids.erase(ids.begin() + static_cast<ptrdiff_t>(i));
                continue;
            }
            fingers[i].isNew = false;
            fingers[i].before = fingers[i].place;
        }
        if (Window::Current()) TakeEvents();
        if (!hand) return;
        const Window* window = Window::Current();
        // Without a window the screen is the design size itself, so a script's design pixels map
        // one to one.
        View view{.size = {768, 1365}};
        const Vec2 screen = window ? window->Size() : view.size;
        view.screen = window ? window->SafeArea() : Rect{{}, screen};
        const Rect shown{view.ToScreen(-view.size / 2), view.ToScreen(view.size / 2)};
        hand->Play(*this, {world.time.realNow, screen, shown});
    });
}

Input::~Input() = default;

void Input::Follow(std::unique_ptr<Hand> followed) {
    // Before the change of hands, so that no finger of the old source stays down with nobody left
    // to lift it.
    LoseFingers();
    hand = std::move(followed);
}

// In the steps of the window, of which it may have fewer than pixels, from the upper left.
static SDL_Rect InWindow(const Rect& pixels, Vec2 screen) {
    int width = 0, height = 0;
    if (SDL_Window* const shownIn = SDL_GL_GetCurrentWindow()) SDL_GetWindowSize(shownIn, &width, &height);
    // The y axis turns over, so the upper edge becomes the start. With 1080 x 1920 pixels in a 540
    // x 960 window, a box from (100, 200) to (500, 300) gives x 50, y 810, width 200, height 50.
    const float x = static_cast<float>(width) / screen.x, y = static_cast<float>(height) / screen.y;
    return {static_cast<int>(pixels.min.x * x), static_cast<int>((screen.y - pixels.max.y) * y),
            static_cast<int>(pixels.Size().x * x), static_cast<int>(pixels.Size().y * y)};
}

void Input::ShowKeyboard(bool shown, const Rect& typesInto) {
    const Window* const window = Window::Current();
    if (!window) return;
    if (!shown) return SDL_StopTextInput();
    const SDL_Rect area = typesInto == Rect() ? SDL_Rect{} : InWindow(typesInto, window->Size());
    SDL_SetTextInputRect(&area);
    SDL_StartTextInput();
}

void Input::TakeEvents() {
    SDL_PumpEvents();
    SDL_Event event;
    // Takes just this range of event types and leaves the others queued. While a hand plays, the
    // events are still removed but dropped, so they cannot pile up and arrive later. The hand is
    // checked for each event, because a handler may call Follow.
    const auto take = [&](Uint32 first, Uint32 last) {
        while (SDL_PeepEvents(&event, 1, SDL_GETEVENT, first, last) > 0)
            if (!hand) Take(event);
    };
    take(SDL_KEYDOWN, SDL_MULTIGESTURE);
}

void Input::Take(const SDL_Event& event) {
    const Vec2 screen = Window::Current()->Size();
    const auto finger = [&] { return Vec2(event.tfinger.x * screen.x, (1 - event.tfinger.y) * screen.y); };
    // In a 540 x 960 window with 1080 x 1920 pixels, the mouse at (270, 240) has the share (0.5,
    // 0.75) and lands on (540, 1440). Motion events may use it too: SDL keeps windowID at the same
    // place in both structs.
    const auto pointer = [&](int x, int y) {  // the window may have more pixels than the mouse has steps
        int width = 1, height = 1;
        if (SDL_Window* window = SDL_GetWindowFromID(event.button.windowID))
            SDL_GetWindowSize(window, &width, &height);
        const Vec2 share(static_cast<float>(x) / static_cast<float>(width),
                         1 - static_cast<float>(y) / static_cast<float>(height));
        return share * screen;
    };
    switch (event.type) {
        case SDL_FINGERDOWN:
            return Down(event.tfinger.fingerId, finger(), event.tfinger.pressure);
        case SDL_FINGERMOTION:
            return Move(event.tfinger.fingerId, finger(), event.tfinger.pressure);
        case SDL_FINGERUP:
            return Up(event.tfinger.fingerId, finger());
        case SDL_MOUSEBUTTONDOWN:
            if (event.button.button == SDL_BUTTON_LEFT) Down(mouse, pointer(event.button.x, event.button.y));
            return;
        case SDL_MOUSEMOTION:
            // Also comes with no button held; Move then finds no such finger and does nothing.
            return Move(mouse, pointer(event.motion.x, event.motion.y));
        case SDL_MOUSEBUTTONUP:
            if (event.button.button == SDL_BUTTON_LEFT) Up(mouse, pointer(event.button.x, event.button.y));
            return;
        case SDL_TEXTINPUT:
            return typed(event.text.text);
        case SDL_KEYDOWN: {
            const SDL_Keycode code = event.key.keysym.sym;
            // A held back key counts once, while the editing keys below do repeat.
            if ((code == SDLK_ESCAPE || code == SDLK_AC_BACK) && !event.key.repeat) back();
            for (const auto& key : keys)
                if (code == key.code) keyPressed(key.key);
            return;
        }
        default:
            return;
    }
}

// Passes over lifted fingers, so an id can go down again in the frame in which it was lifted. The
// pointer holds only until the list changes.
Finger* Input::Find(int64_t id) {
    for (size_t i = 0; i < ids.size(); ++i)
        if (ids[i] == id && !fingers[i].isUp) return &fingers[i];
    return nullptr;
}

void Input::Down(int64_t id, Vec2 place, float pressure) {
    if (Find(id)) Up(id, place);  // its end was lost
    // The list is sorted by index, so the first place where index and position differ is the
    // lowest gap: with 0 and 2 present, the new finger gets 1 and goes between them.
    int index = 0;
    size_t at = 0;
    while (at < fingers.size() && fingers[at].index == index) ++index, ++at;
    const Finger finger{.index = index, .place = place, .before = place, .pressure = pressure};
    fingers.insert(fingers.begin() + static_cast<ptrdiff_t>(at), finger);
    ids.insert(ids.begin() + static_cast<ptrdiff_t>(at), id);
    fingerDown(finger);
}

void Input::Move(int64_t id, Vec2 place, float pressure) {
    Finger* finger = Find(id);
    if (!finger || (finger->place == place && finger->pressure == pressure)) return;
    finger->place = place;
    finger->pressure = pressure;
    // Handlers get a copy, since they may change the list and so move or destroy the original.
    fingerMoved(Finger(*finger));
}

void Input::Up(int64_t id, Vec2 place) {
    Finger* finger = Find(id);
    if (!finger) return;
    finger->place = place;
    finger->isUp = true;
    fingerUp(Finger(*finger));
}

void Input::LoseFingers() {
    if (fingers.empty()) return;
    fingers.clear();
    // Both lists are empty before the event is raised, so its handlers find no fingers.
    ids.clear();
    fingersLost();
}

}  // namespace engine
