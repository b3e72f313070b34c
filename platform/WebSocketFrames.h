#pragma once
// What travels over a web socket (RFC 6455): messages in frames, with those of the line itself between them.
// Knows nothing of connections.

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

namespace platform {

class WebSocketFrames {
  public:
    enum class Kind : uint8_t { More = 0, Text = 1, Bytes = 2, Close = 8, Ping = 9, Pong = 10 };
    struct Message {
        Kind kind;
        std::string text;
    };
    static constexpr size_t longest = 1 << 20;  // bytes of a message; nobody has that much to say

    // As a client sends it: mixed with a key, so that nobody between takes it for something else.
    static std::string Pack(Kind kind, std::string_view text, uint32_t key);

    void Take(std::string_view bytes) { came += bytes; }
    // The next whole one. Throws std::runtime_error for what no server may send.
    std::optional<Message> Next();

  private:
    std::string came;
    Message begun{Kind::More, {}};  // until its last frame is there
};

}  // namespace platform
