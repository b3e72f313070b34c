#include "platform/Analytics.h"

#include "engine/base/Format.h"

namespace platform {

std::string Analytics::Value::ToText() const {
    return std::visit([](const auto& value) { return engine::Format("{0}", value); },
                      static_cast<const variant&>(*this));
}

void Analytics::LogEvent(std::string name, Parameters parameters) {
    constexpr size_t most = 100;
    if (latest.size() == most) latest.pop_front();
    latest.push_back({std::move(name), std::move(parameters)});
}

}  // namespace platform
