#pragma once
// Measures frames: how long the middle one and the worst one take on one core, and how much they allocate. A
// file in this folder adds its cases with BENCH, and all are run in the order of their names.

#include <cstddef>
#include <functional>
#include <string>
#include <string_view>

namespace bench {

// What this program does when it is run as "bench --start SCENE": a start of the game, see StartUp.cpp.
int Start(const char* scene);

// "bench memory", or a part of it: "pages", "fight", or "visits", a hundred in a row. False when something
// takes more than a phone can spare.
bool TellMemory(std::string_view part);

struct Case {
    std::string name;
    // Makes the scene and gives what runs one frame of it; `note` is printed beside the figures.
    std::function<std::function<void()>(std::string& note)> start;
    int frames = 1200;
    double limit = 0;  // milliseconds that the middle frame may take; 0 for none
};
bool Add(Case added);

size_t Allocations();  // since the program began
// From a frame that ran in another program: what counts in place of what was measured here.
void Report(double milliseconds, size_t allocations);

}  // namespace bench

#define BENCH(id, ...) static const bool id = ::bench::Add({__VA_ARGS__})
