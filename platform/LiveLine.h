#pragma once
// A line to a server that stays open, over which both sides send events whenever they like: a name, and JSON
// with it. The chat speaks over one.
//
//     const auto line = OpenSocketIo("wss://chat.example");
//     while (auto event = line->Next()) ...      each frame

#include <memory>
#include <optional>
#include <string>

#include "engine/base/Json.h"

namespace platform {

class LiveLine {
  public:
    struct Event {
        std::string name;  // "open", "close" and "error" are the line's own
        engine::JsonValue with;
    };
    virtual ~LiveLine() = default;  // hangs up

    virtual std::optional<Event> Next() = 0;                                 // of those that came since
    virtual void Send(const std::string& event, std::string json = {}) = 0;  // lost while nobody is there
};

// Speaks Socket.IO over a web socket. The address must lead to a private connection (engine/net/Gate.h), for
// what goes over it tells who the player is. A line that breaks is taken up again by itself. Whoever stops
// listening for a while lets the server wait: no more than a few events pile up here.
std::unique_ptr<LiveLine> OpenSocketIo(const std::string& address);

}  // namespace platform
