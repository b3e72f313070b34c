#pragma once
// What the program tells its developers. A message says what happened, to what, and what to do; tokens,
// purchases and the text of saves never go here.

#include <exception>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

enum class LogLevel { Info, Warning, Error };

void Log(LogLevel level, std::string_view message);
inline void LogInfo(std::string_view message) { Log(LogLevel::Info, message); }
inline void LogWarning(std::string_view message) { Log(LogLevel::Warning, message); }
inline void LogError(std::string_view message) { Log(LogLevel::Error, message); }

void SwitchLog(bool on);  // what players get tells nobody anything

// Collects what is logged while it lives, instead of printing it.
class LogCapture {
  public:
    struct Line {
        LogLevel level;
        std::string message;
    };
    std::vector<Line> lines;

    LogCapture();
    ~LogCapture();
    LogCapture(const LogCapture&) = delete;
    bool Has(std::string_view part) const;

  private:
    LogCapture* outer;
};

void LogException(std::string_view doing, const char* what) noexcept;

// Runs a call into code that may throw; an exception is logged with what was being done, and ends there.
// Every call from the engine into a component, handler, routine or reply goes through this.
template <class Call>
bool Guarded(std::string_view doing, Call&& call) noexcept {
    try {
        call();
        return true;
    } catch (const std::exception& error) {
        LogException(doing, error.what());
    } catch (...) {
        LogException(doing, "unknown exception");
    }
    return false;
}

}  // namespace engine
