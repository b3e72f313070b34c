#pragma once
// Tells how the game is played, for those who make it better. The game logs through
// ApplicationManager::LogEvent. On a desktop nobody is told; the latest events are kept for tests and
// developers.

#include <concepts>
#include <deque>
#include <string>
#include <variant>
#include <vector>

#include "engine/scene/World.h"

namespace platform {

class Analytics : public engine::Module {
  public:
    // Services that know no numbers are told the text.
    struct Value : std::variant<int64_t, double, std::string> {
        Value(std::integral auto number) : variant(static_cast<int64_t>(number)) {}
        Value(double number) : variant(number) {}
        Value(std::string text) : variant(std::move(text)) {}
        Value(const char* text) : variant(std::string(text)) {}
        std::string ToText() const;
    };
    struct Parameter {
        std::string name;
        Value value;
    };
    using Parameters = std::vector<Parameter>;  // in the order in which they are told

    explicit Analytics(engine::World&) {}
    static Analytics& Current() { return engine::World::Current().Get<Analytics>(); }

    void LogEvent(std::string name, Parameters parameters = {});

    struct Logged {
        std::string name;
        Parameters parameters;
    };
    std::deque<Logged> latest;
};

}  // namespace platform
