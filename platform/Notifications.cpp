/*
 * Adds messages to the planned list, with ids from 1 upwards that CancelAll doesn't reset.
 */
#include "platform/Notifications.h"

namespace platform {

int Notifications::Schedule(std::string title, std::string text, engine::TimeSpan in) {
    planned.push_back({++lastId, std::move(title), std::move(text), engine::Clock::Local() + in});
    return lastId;
}

}  // namespace platform
