#pragma once
// Hears of everything that is logged, on whatever thread that happens, while it lives. There is one at a
// time. It must not log itself.

#include <functional>
#include <string_view>

#include "engine/base/Log.h"

namespace engine {

class LogListener {
  public:
    using Hear = std::function<void(LogLevel, std::string_view message)>;

    explicit LogListener(Hear hear);
    ~LogListener();
    LogListener(const LogListener&) = delete;
};

}  // namespace engine
