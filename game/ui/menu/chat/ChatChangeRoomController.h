#pragma once
// The rooms of the chat, and how many players are in each. A tap leads into another one. Its template is
// ui/menu/chat/rooms.

#include <memory>
#include <vector>

#include "engine/base/Hold.h"
#include "game/player/net/ChatLine.h"
#include "game/shell/popups/IPopupController.h"

namespace engine {
class RowList;
}

namespace game {

class ChatChangeRoomController final : public IPopupController {
    COMPONENT(ChatChangeRoomController, IPopupController)

  public:
    static void Open(std::optional<int> currentRoom, std::shared_ptr<ChatLine> line);

    void Init(std::optional<int> room, std::shared_ptr<ChatLine> itsLine);
    void OnReturned() override;

  private:
    void Wait();  // for the server, but not for ever
    void List(const std::vector<ChatRoom>& busy, int most);
    void ShowRoom(Object& row, const ChatRoom& room);
    void OnRoomTapped(const ChatRoom& room);

    std::optional<int> currentRoom;
    std::shared_ptr<ChatLine> line;
    std::vector<ChatRoom> rooms;
    int maxUserPerRoom = 0;
    Ref<RowList> list;
    Hold busy;
    Routine patience;
};

}  // namespace game
