// What a frame of the game costs, and how much memory each place holds: build/bench/bench NAME.

#include <time.h>
#include <unistd.h>

#include <algorithm>
#include <cstdio>
#include <cstdlib>
#include <filesystem>
#include <new>
#include <optional>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "bench/Bench.h"
#include "engine/base/Log.h"
#include "engine/contact/Layers.h"

// Counts up and is not set back: whoever wants the number for a stretch takes the difference of
// two readings.
static size_t allocations = 0;

#if !__has_feature(address_sanitizer)  // which has its own
void* operator new(size_t size) {
    ++allocations;
    // malloc may answer null for a size of zero, which would look like a lack of memory here; new
    // has to give a real address even then.
    if (void* memory = std::malloc(size ? size : 1)) return memory;
    throw std::bad_alloc();
}
void operator delete(void* memory) noexcept { std::free(memory); }
void operator delete(void* memory, size_t) noexcept { std::free(memory); }
#endif

namespace bench {

// Made at the first call, so that an Add from another file's static initialisation finds the list
// ready.
static std::vector<Case>& Cases() {
    static std::vector<Case> cases;
    return cases;
}

bool Add(Case added) {
    Cases().push_back(std::move(added));
    return true;
}

size_t Allocations() { return allocations; }

// A time that the case has measured itself. Run takes it out after the frame, so a later frame
// without a Report falls back on the thread's clock.
static std::optional<double> reported;
// What another program has allocated is added here, so that it shows up in Run's differences like
// the allocations of this one.
void Report(double milliseconds, size_t made) {
    reported = milliseconds;
    allocations += made;
}

// Of this thread alone, so that what else runs on the machine counts little.
static double Milliseconds() {
    timespec now;
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &now);
    return static_cast<double>(now.tv_sec) * 1e3 + static_cast<double>(now.tv_nsec) * 1e-6;
}

// Where the cases keep their saves. Each begins with a new player, whatever another one has left.
struct Scratch {
    const std::filesystem::path path =
        std::filesystem::temp_directory_path() / ("vantaril-bench-" + std::to_string(getpid()));

    Scratch() {
        Empty();
        // The path was worked out before this, from the old folder. From here on
        // temp_directory_path answers the scratch folder, and programs started from here inherit
        // it.
        setenv("TMPDIR", path.c_str(), 1);
    }
    ~Scratch() {
        // With an error code the removal doesn't throw, which a destructor must not do.
        std::error_code none;
        std::filesystem::remove_all(path, none);
    }
    void Empty() const {
        std::filesystem::remove_all(path);
        std::filesystem::create_directories(path);
    }
};

// Calls the frame function twice as often as it is told, first to warm up and then to measure.
// There has to be at least one frame, as the median is read from the list without a check.
static void Run(const Case& one, int frames) {
    // The first call takes the authored rows out by putting an empty table in; the next line puts
    // them back, then and in later calls.
    static const std::vector<engine::Layers::Row> authored = engine::Layers::Use({});
    engine::Layers::Use(authored);  // whatever the case before has used
    std::string note;
    const auto frame = one.start(note);
    for (int i = 0; i < frames; ++i) frame();  // until it is warm
    std::vector<double> times(static_cast<size_t>(frames));
    size_t most = 0;
    // Read after the list of times has its memory, so that this isn't counted.
    const size_t before = allocations;
    for (double& time : times) {
        const size_t allocated = allocations;
        const double start = Milliseconds();
        frame();
        time = std::exchange(reported, {}).value_or(Milliseconds() - start);
        most = std::max(most, allocations - allocated);
    }
    const double each = static_cast<double>(allocations - before) / frames;
    std::ranges::sort(times);
    // Of 6000 sorted times this is number 3000 counted from 0, the 99 of 100 is number 5940 and
    // the worst number 5999.
    const double median = times[times.size() / 2];
    std::printf("%-34s %8.3f ms %8.3f ms %8.3f ms %9.2f %6zu   %s%s\n", one.name.c_str(), median,
                times[times.size() * 99 / 100], times.back(), each, most, note.c_str(),
                frames == one.frames && one.limit > 0 && median > one.limit ? "  TOO SLOW" : "");
    std::fflush(stdout);
}

}  // namespace bench

// Measures nothing: tells whether a case still runs.
static bool TryOnce(const bench::Case& one) {
    const engine::LogCapture log;
    bench::Run(one, 1);
    const auto isError = [](const auto& line) { return line.level == engine::LogLevel::Error; };
    const auto error = std::ranges::find_if(log.lines, isError);
    if (error == log.lines.end()) return true;
    std::printf("%s failed: %s\n", one.name.c_str(), error->message.c_str());
    return false;
}

int main(int count, char** arguments) {
    // Comes before the Scratch, so that the program begun for a start-up measurement stays in the
    // folder it has inherited.
    if (count == 3 && std::string_view(arguments[1]) == "--start") return bench::Start(arguments[2]);
    const bench::Scratch scratch;
    if (count >= 2 && std::string_view(arguments[1]) == "memory")
        return bench::TellMemory(count > 2 ? arguments[2] : "") ? 0 : 1;
    auto& cases = bench::Cases();
    // The order in which static objects of different files are made isn't fixed; sorting gives the
    // same table each time.
    std::ranges::sort(cases, {}, &bench::Case::name);
    std::printf("%-34s %11s %11s %11s %9s %6s\n", "", "median", "99 of 100", "worst", "allocs", "most");
    // Part of a name is enough, and the empty text is found in every name, so without an argument
    // all cases run.
    const std::string_view wanted = count < 2 ? "" : arguments[1];
    engine::SwitchLog(wanted == "--once");  // otherwise the table stands alone
    bool allRan = true;
    for (const bench::Case& one : cases) {
        scratch.Empty();
        if (wanted == "--once")
            allRan &= TryOnce(one);
        else if (one.name.find(wanted) != std::string::npos)
            bench::Run(one, one.frames);
    }
    // Just a case that fails under --once changes the exit code; one that is too slow is marked in
    // the table and no more.
    return allRan ? 0 : 1;
}
