#pragma once
// Measures frames: how long the middle one and the worst one take on one core, and how much they allocate. A
// file in this folder adds its cases with BENCH, and all are run in the order of their names.

#include <cstddef>
#include <functional>
#include <string>

namespace bench {

struct Case {
    std::string name;
    // Makes the scene and gives what runs one frame of it; `note` is printed beside the figures.
    std::function<std::function<void()>(std::string& note)> start;
    int frames = 1200;
    double limit = 0;  // milliseconds that the middle frame may take; 0 for none
};
bool Add(Case added);

size_t Allocations();  // since the program began

}  // namespace bench

#define BENCH(id, ...) static const bool id = ::bench::Add({__VA_ARGS__})
