#pragma once
// What the game and the chat's server say to each other. What comes from others is read with care: names and
// texts are one bounded line each, numbers stay within what they can mean.
//
//     line->said.Add(this, [this](const ChatMessage& message) { ... });
//     line->Hear();      each frame

#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/base/Date.h"
#include "engine/base/Event.h"
#include "game/Game.h"
#include "platform/LiveLine.h"

namespace game {

struct ChatMessage {
    std::string userName, message;
};
struct ChatRoom {
    int roomId = 0, userCount = 0;
};

class ChatLine {
  public:
    static constexpr size_t mostMessages = 200;  // of a room that are kept

    static bool Exists();  // there is a server, and the way to it is private
    static std::shared_ptr<ChatLine> Open();
    static inline std::function<std::unique_ptr<platform::LiveLine>(const std::string&)> connect =
        platform::OpenSocketIo;

    explicit ChatLine(std::unique_ptr<platform::LiveLine> itsLine) : line(std::move(itsLine)) {}
    void Hear();  // a few of the server's events

    Event<> opened, failed;  // failed: also when it breaks; it is opened again as soon as that works
    Event<std::optional<int>, const std::vector<ChatMessage>&> joined;  // a room, with what was said there
    Event<const ChatMessage&> said;
    Event<TimeSpan> permitted;                             // so long until the player may write
    Event<const std::vector<ChatRoom>&, int> roomsListed;  // those that somebody is in; how many find room
    Event<int> roomRefused;                                // the code of an error

    void Say(const std::string& text, int room);
    void AskToWrite();
    void AskForRooms() { line->Send("list room"); }
    void ChangeRoom(int room) { line->Send("change room", std::to_string(room)); }

  private:
    void Hear(const platform::LiveLine::Event& event);

    const std::unique_ptr<platform::LiveLine> line;
};

}  // namespace game
