#include "platform/Analytics.h"

namespace platform {

void Analytics::LogEvent(std::string name, Parameters parameters) {
    constexpr size_t most = 100;
    if (latest.size() == most) latest.pop_front();
    latest.push_back({std::move(name), std::move(parameters)});
}

}  // namespace platform
