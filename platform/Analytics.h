#pragma once
// Tells how the game is played, for those who make it better. The game logs through
// ApplicationManager::LogEvent. On a desktop nobody is told; the latest events are kept for tests and
// developers.

#include <array>
#include <concepts>
#include <deque>
#include <functional>
#include <map>
#include <string>
#include <variant>
#include <vector>

#include "engine/scene/World.h"

namespace platform {

class Analytics : public engine::Module {
  public:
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

    struct Logged {
        std::string name;
        Parameters parameters;
    };

    // Each service hears of every event, in its own way.
    enum Service { Own, SocialNetwork, Cloud, Mobile };
    struct Receiver {
        bool knowsNumbers;    // others are told the text
        bool isWaitedFor;     // by all events; another one misses what comes before it is ready
        bool isReady = true;  // a device's services take a while
        std::function<void(const Logged&)> tell{};
    };
    std::array<Receiver, 4> receivers{{{true, false}, {true, false}, {false, true}, {false, true}}};

    explicit Analytics(engine::World&) {}
    static Analytics& Current() { return engine::World::Current().Get<Analytics>(); }

    bool IsReady() const;
    void LogEvent(Logged event);
    // What is true of the player until it is said again.
    void SetUserProperty(const std::string& name, std::string value) {
        userProperties[name] = std::move(value);
    }

    std::deque<Logged> latest;
    std::map<std::string, std::string> userProperties;
};

}  // namespace platform
