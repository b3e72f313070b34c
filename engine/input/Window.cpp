/*
 * Opens an SDL window with an OpenGL ES 3 context and keeps drawing from running far ahead of the
 * graphics. A new context, whether made here or by SDL, passes through NoteContext, which numbers
 * it and sets up again what belonged to the old one. Show() swaps the picture in and then waits
 * for the one before.
 */
#include "engine/input/Window.h"

#include <SDL2/SDL.h>
#include <epoxy/gl.h>

#include <atomic>
#include <cstdio>
#include <stdexcept>

#include "engine/base/Log.h"

namespace engine {

namespace {
std::atomic<Window*> current = nullptr;  // pictures ask for it on any thread
// Counts across windows, so a later window does not repeat a number.
int contextsMade = 0;

[[noreturn]] void Fail(const char* doing) {
    throw std::runtime_error(std::string("no window: ") + doing + ": " + SDL_GetError());
}
}  // namespace

bool Window::Options::ReadScreen(std::string_view text) {
    int w = 0, h = 0, read = 0;
    const std::string copy(text.substr(0, 32));
    constexpr int largest = 8192;
    // %n tells how many characters were read, which must be the whole text: "720x1280" reads 8 of
    // 8, "720x1280p" 8 of 9. Five digits at most keep the numbers from overflowing.
    if (std::sscanf(copy.c_str(), "%5dx%5d%n", &w, &h, &read) != 2 || read != static_cast<int>(text.size()) ||
        w < 1 || h < 1 || w > largest || h > largest)
        return false;
    width = w;
    height = h;
    return true;
}

Window::Window(const Options& options) : waitsForDisplay(options.waitsForDisplay) {
    // Otherwise SDL could report one touch as a mouse too, or a mouse as a touch, and Input would
    // see two fingers.
    SDL_SetHint(SDL_HINT_MOUSE_TOUCH_EVENTS, "0");
    SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");
    if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0) Fail("video");
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 0);
    SDL_GL_SetAttribute(SDL_GL_DEPTH_SIZE, 0);
    window =
        SDL_CreateWindow(options.title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, options.width,
                         options.height, SDL_WINDOW_OPENGL | SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI);
    if (!window) Fail("window");
    MakeContext();
    current = this;
}

Window::~Window() {
    current = nullptr;
    SDL_GL_DeleteContext(context);
    SDL_DestroyWindow(window);
    SDL_QuitSubSystem(SDL_INIT_VIDEO);
}

Window* Window::Current() { return current; }

void Window::MakeContext() {
    context = SDL_GL_CreateContext(window);
    if (!context) Fail("OpenGL ES 3");
    NoteContext();
}

void Window::NoteContext() {
    SDL_GL_SetSwapInterval(waitsForDisplay ? 1 : 0);
    contextNumber = ++contextsMade;
    // The fence belonged to the old context, so it must be neither waited for nor deleted in this
    // one.
    pictureBefore = nullptr;
    const std::string_view chip = reinterpret_cast<const char*>(glGetString(GL_RENDERER));
    readsBlocks =
        epoxy_has_gl_extension("GL_KHR_texture_compression_astc_ldr") && !chip.starts_with("llvmpipe");
}

void Window::LoseContext() {
    SDL_GL_DeleteContext(context);
    MakeContext();
}

void Window::ContextIsNew() {
    context = SDL_GL_GetCurrentContext();
    NoteContext();
}

Vec2 Window::Size() const {
    int width = 0, height = 0;
    SDL_GL_GetDrawableSize(window, &width, &height);
    return {static_cast<float>(width), static_cast<float>(height)};
}

// An area without size means that none was set.
Rect Window::SafeArea() const { return safeArea.Size() == Vec2() ? Rect{{}, Size()} : safeArea; }

void Window::Show() {
    SDL_GL_SwapWindow(window);
    // At most one picture ahead of the graphics: without a display to wait for, dozens would pile up.
    const GLsync shown = glFenceSync(GL_SYNC_GPU_COMMANDS_COMPLETE, 0);
    if (pictureBefore) {
        constexpr GLuint64 longest = 1'000'000'000;  // a second
        // Flushes first, because a fence still sitting in the command queue might never be
        // reached. After a second it goes on regardless.
        glClientWaitSync(pictureBefore, GL_SYNC_FLUSH_COMMANDS_BIT, longest);
        glDeleteSync(pictureBefore);
    }
    pictureBefore = shown;
}

}  // namespace engine
