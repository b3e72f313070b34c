/*
 * Hands addresses to the system to open, and tells web addresses from others.
 */
#include "platform/Links.h"

#include <SDL_misc.h>
#include <SDL_video.h>

#include "engine/base/Log.h"
#include "engine/base/Strings.h"

namespace platform {

bool Links::Open(const std::string& address) {
    if (address.empty()) return false;
    lastOpened = address;
    const char* driver = SDL_GetCurrentVideoDriver();
    // Without a screen nothing is opened, but it counts as done: lastOpened already holds the
    // address.
    if (!driver || std::string_view(driver) == "offscreen" || std::string_view(driver) == "dummy")
        return true;
    const bool opened = SDL_OpenURL(address.c_str()) == 0;
    if (!opened) engine::LogWarning("the device can't open " + address);
    return opened;
}

bool IsWebAddress(std::string_view address) {
    const std::string start = engine::ToLower(address.substr(0, 8));
    return start.starts_with("https://") || start.starts_with("http://");
}

}  // namespace platform
