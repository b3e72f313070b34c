#include "platform/Device.h"

#include "engine/files/Preferences.h"

namespace platform {

std::string DeviceId() {
    auto& preferences = engine::Preferences::Current();
    std::string id = preferences.Text("device");
    if (id.empty()) {
        for (int i = 0; i < 4; ++i) {
            const uint32_t part = engine::World::Current().random.Next();
            for (int shift = 28; shift >= 0; shift -= 4) id += "0123456789abcdef"[part >> shift & 15];
        }
        preferences.Set("device", id);
    }
    return id;
}

}  // namespace platform
