#pragma once
// The window that the game is drawn into, with its OpenGL ES context. On a phone it is the whole screen; with
// SDL's `offscreen` driver there is no display, but a real picture all the same. The renderer draws into it
// and the input module reads its events.

#include <atomic>
#include <string>

#include "engine/base/Math.h"

struct SDL_Window;
struct __GLsync;

namespace engine {

class Window {
  public:
    struct Options {
        std::string title = "Vantaril";
        int width = 540, height = 960;
        bool waitsForDisplay = true;  // showing a picture waits until the display takes it

        // Reads "720x1280"; leaves the size alone, and answers false, when that is not a sensible size.
        bool ReadScreen(std::string_view text);
    };

    explicit Window(const Options& options);  // throws std::runtime_error when there is no OpenGL ES 3
    ~Window();
    Window(const Window&) = delete;

    static Window* Current();  // null where nothing is drawn

    // In pixels; a phone that turns or a dragged border changes it.
    Vec2 Size() const;
    // The part without notches and rounded corners, in pixels from the lower left.
    Rect SafeArea() const;
    void SetSafeArea(const Rect& area) { safeArea = area; }

    void Show();  // brings what was drawn to the display
    // What a phone does when it takes the context away: all textures, buffers and programs are gone. The
    // renderer notices by itself, since the number of the context changes.
    void LoseContext();
    void ContextIsNew();  // after SDL has made another one by itself
    int ContextNumber() const { return contextNumber; }
    // Whether textures may stay packed in blocks. Not where a processor plays the graphics chip: it would
    // unpack them in the middle of a frame.
    static inline std::atomic<bool> readsBlocks = false;

  private:
    void MakeContext();
    void NoteContext();

    SDL_Window* window = nullptr;
    void* context = nullptr;
    int contextNumber = 0;
    __GLsync* pictureBefore = nullptr;  // done once the graphics have drawn it
    bool waitsForDisplay;
    Rect safeArea;
};

}  // namespace engine
