/*
 * Answers questions about the device from SDL, the C library and Linux's files under /sys and
 * /proc, and passes a few wishes on to SDL. Nothing is held here between calls; the device's id
 * lives in the preferences. Where a Linux file can't be read, the answer falls back to SDL's
 * platform name or to a zero.
 */
#include "platform/Device.h"

#include <SDL.h>
#include <sys/utsname.h>
#include <unistd.h>

#include <fstream>
#include <memory>

#include "engine/files/Preferences.h"

namespace platform {

std::string DeviceId() {
    auto& preferences = engine::Preferences::Current();
    std::string id = preferences.Text("device");
    // Made up when none is stored: four numbers of 32 bits give eight hex digits each, highest
    // first, so 0x1a2b3c4d adds "1a2b3c4d".
    if (id.empty()) {
        for (int i = 0; i < 4; ++i) {
            const uint32_t part = engine::World::Current().random.Next();
            for (int shift = 28; shift >= 0; shift -= 4) id += "0123456789abcdef"[part >> shift & 15];
        }
        preferences.Set("device", id);
    }
    return id;
}

std::string DeviceLanguage() {
    // SDL hands over the list as one block, which a single SDL_free releases; the texts are copied
    // out before that.
    const std::unique_ptr<SDL_Locale, decltype(&SDL_free)> preferred(SDL_GetPreferredLocales(), &SDL_free);
    if (!preferred || !preferred->language) return {};
    return preferred->language + (preferred->country ? "-" + std::string(preferred->country) : "");
}

std::string PrivateFolder() {
#ifdef __ANDROID__
    const char* folder = SDL_AndroidGetInternalStoragePath();
    return folder ? folder : "";
#else
    return {};
#endif
}

static utsname System() {
    utsname system{};
    uname(&system);
    return system;
}

std::string DeviceModel() {
    std::string model;
    std::getline(std::ifstream("/sys/devices/virtual/dmi/id/product_name"), model);
    return model.empty() ? SDL_GetPlatform() : model;
}

std::string Processor() {
    int64_t kilohertz = 0;
    // If this can't be read, the number stays 0 and the text ends in "x0".
    std::ifstream("/sys/devices/system/cpu/cpu0/cpufreq/cpuinfo_max_freq") >> kilohertz;
    return std::string(System().machine) + " " + std::to_string(SDL_GetCPUCount()) + "x" +
           std::to_string(kilohertz / 1000);
}

std::string OperatingSystem() {
    const utsname system = System();
    return std::string(system.sysname) + " " + system.release;
}

int SystemMemory() { return SDL_GetSystemRAM(); }

int MemoryInUse() {
    std::ifstream pages("/proc/self/statm");  // of its address space, and of those that are in memory
    int64_t all = 0, present = 0;
    pages >> all >> present;
    // Rounds down to whole megabytes: 25600 pages of 4096 bytes make 100.
    return static_cast<int>(present * sysconf(_SC_PAGESIZE) >> 20);
}

bool IsOnline() { return true; }

void KeepScreenOn(bool always) {
    if (always)
        SDL_DisableScreenSaver();
    else
        SDL_EnableScreenSaver();
}

void CopyText(const std::string& text) { SDL_SetClipboardText(text.c_str()); }

void PutAside() {
#ifdef __ANDROID__
    SDL_MinimizeWindow(SDL_GL_GetCurrentWindow());
#else
    SDL_Event quit{};
    quit.type = SDL_QUIT;
    SDL_PushEvent(&quit);
#endif
}

}  // namespace platform
