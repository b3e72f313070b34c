/*
 * Sends each message to one place under a single lock: the innermost living capture if there is
 * one, otherwise the listener and then stderr. Captures form a stack through their outer pointers,
 * so they must end in the reverse order of their start. Switching the log off silences the
 * listener and stderr, but not a capture.
 */
#include "engine/base/Log.h"

#include <cstdio>
#include <mutex>
#include <utility>

#include "engine/base/LogListener.h"

namespace engine {

namespace {
std::mutex logLock;  // saves and loads also log from other threads
LogCapture* capture = nullptr;
LogListener::Hear listener;
bool isOn = true;
}  // namespace

void Log(LogLevel level, std::string_view message) {
    std::lock_guard guard(logLock);
    if (capture) {
        capture->lines.push_back({level, std::string(message)});
        return;
    }
    if (!isOn) return;
    // Called with the lock held, and the mutex is not recursive: a listener that logs would lock
    // it a second time on the same thread.
    if (listener) listener(level, message);
    constexpr const char* names[] = {"", "warning: ", "error: "};
    std::fprintf(stderr, "%s%.*s\n", names[static_cast<int>(level)], static_cast<int>(message.size()),
                 message.data());
}

void SwitchLog(bool on) {
    std::lock_guard guard(logLock);
    isOn = on;
}

LogListener::LogListener(Hear hear) {
    std::lock_guard guard(logLock);
    listener = std::move(hear);
}

LogListener::~LogListener() {
    std::lock_guard guard(logLock);
    listener = {};
}

LogCapture::LogCapture() {
    std::lock_guard guard(logLock);
    outer = capture;
    capture = this;
}

LogCapture::~LogCapture() {
    std::lock_guard guard(logLock);
    capture = outer;
}

bool LogCapture::Has(std::string_view part) const {
    for (const Line& line : lines)
        if (line.message.find(part) != std::string::npos) return true;
    return false;
}

void LogException(std::string_view doing, const char* what) noexcept {
    try {
        Log(LogLevel::Error, std::string(doing) + ": " + what);
    } catch (...) {  // no memory left for the message
    }
}

}  // namespace engine
