// Keeps the graphics driver loaded until the tests have ended: what it never gives back can then be told from
// leaks of our own.

#include <SDL2/SDL.h>

[[maybe_unused]] static const bool loaded =
    SDL_InitSubSystem(SDL_INIT_VIDEO) == 0 && SDL_GL_LoadLibrary(nullptr) == 0;
