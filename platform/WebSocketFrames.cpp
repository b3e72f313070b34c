#include "platform/WebSocketFrames.h"

#include <stdexcept>
#include <utility>

namespace platform {

static constexpr uint8_t isLast = 0x80, isMasked = 0x80, reserved = 0x70;

static void AppendNumber(std::string& out, uint64_t number, int bytes) {
    while (bytes-- > 0) out += static_cast<char>(number >> (8 * bytes));
}

std::string WebSocketFrames::Pack(Kind kind, std::string_view text, uint32_t key) {
    std::string frame;
    frame.reserve(text.size() + 14);
    frame += static_cast<char>(isLast | static_cast<uint8_t>(kind));
    if (text.size() < 126) {
        frame += static_cast<char>(isMasked | text.size());
    } else {
        const bool isShort = text.size() <= 0xFFFF;
        frame += static_cast<char>(isMasked | (isShort ? 126 : 127));
        AppendNumber(frame, text.size(), isShort ? 2 : 8);
    }
    AppendNumber(frame, key, 4);
    for (size_t i = 0; i < text.size(); ++i)
        frame += static_cast<char>(static_cast<uint8_t>(text[i]) ^ key >> (24 - 8 * (i % 4)));
    return frame;
}

std::optional<WebSocketFrames::Message> WebSocketFrames::Next() {
    for (;;) {
        if (came.size() < 2) return {};
        const auto first = static_cast<uint8_t>(came[0]), second = static_cast<uint8_t>(came[1]);
        if (first & reserved || second & isMasked) throw std::runtime_error("a frame that no server sends");
        const auto kind = static_cast<Kind>(first & 0xF);
        uint64_t length = second;
        size_t head = 2;
        if (length >= 126) {
            head += length == 126 ? 2 : 8;
            if (came.size() < head) return {};
            length = 0;
            for (size_t i = 2; i < head; ++i) length = length << 8 | static_cast<uint8_t>(came[i]);
        }
        if (length > longest || length + begun.text.size() > longest)
            throw std::runtime_error("a message that is too long");
        if (came.size() < head + length) return {};
        std::string text = came.substr(head, length);
        came.erase(0, head + length);

        if (kind >= Kind::Close) return Message{kind, std::move(text)};  // may come between two frames
        if ((kind == Kind::More) == (begun.kind == Kind::More))
            throw std::runtime_error("a frame of no message");
        if (kind != Kind::More) begun.kind = kind;
        begun.text += text;
        if (first & isLast) return std::exchange(begun, {Kind::More, {}});
    }
}

}  // namespace platform
