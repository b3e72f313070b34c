// From the start of the program to the first picture of a scene, each time in a program of its own, where
// nothing has been read yet. This is time as the player feels it, not that of one core.

#include <time.h>

#include <cstdio>
#include <filesystem>
#include <memory>
#include <stdexcept>

#include "bench/Bench.h"
#include "engine/app/App.h"
#include "engine/scene/Scenes.h"

namespace bench {

using namespace engine;

static double Now() {
    timespec now;
    clock_gettime(CLOCK_MONOTONIC, &now);
    return static_cast<double>(now.tv_sec) * 1e3 + static_cast<double>(now.tv_nsec) * 1e-6;
}

int Start(const char* scene) {
    AppSettings settings;
    settings.scene = scene;
    settings.data = (std::filesystem::temp_directory_path() / "vantaril-bench").string();
    settings.offscreen = true;
    App app(std::move(settings));
    World& world = World::Current();
    world.waitsForLoads = false;
    world.Join(Moment::Picture, [&] {
        if (!Scenes::Current().Name().empty()) app.Quit();  // once this one is drawn
    });
    app.Run();
    std::printf("%f %zu\n", Now(), Allocations());
    return 0;
}

static std::function<void()> StartProgram(const std::string& scene) {
    const std::string program = std::filesystem::read_symlink("/proc/self/exe");
    return [command = "'" + program + "' --start " + scene + " 2>/dev/null"] {
        const double start = Now();
        const std::unique_ptr<FILE, int (*)(FILE*)> output(popen(command.c_str(), "r"), &pclose);
        double shown = 0;
        size_t allocations = 0;
        if (!output || std::fscanf(output.get(), "%lf %zu", &shown, &allocations) != 2)
            throw std::runtime_error("the game does not start: " + command);
        Report(shown - start, allocations);
    };
}
BENCH(startUp, "start to first picture", [](std::string&) { return StartProgram("SplashScreen"); }, 10, 1000);

}  // namespace bench
