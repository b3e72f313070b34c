/*
 * Lists the chat rooms in a popup and moves the player into the one tapped. Init hooks the popup
 * to the panel's own ChatLine, clears the list and asks for the rooms; the answer comes back
 * through List, which fills the rows. A tap goes through OnRoomTapped, which refuses or asks for
 * the change, and the popup closes when the line reports that a room was joined. A loading hold
 * covers both waits.
 */
#include "game/ui/menu/chat/ChatChangeRoomController.h"

#include <algorithm>

#include "engine/base/Texts.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/RowList.h"
#include "game/player/net/replies/WSError.h"
#include "game/shell/LoadingCanvas.h"
#include "game/shell/popups/PopupManager.h"

namespace game {

DESCRIBE(ChatChangeRoomController) { AUTHORED(list); }

static constexpr int roomIsFull = 3000;

static void ShowError(int code) {
    // A code without a text of its own falls back on the message of WSError.
    const std::string term = "Error/" + std::to_string(code);
    PopupManager::Instance().CreatePopupMessage(Texts::Of("UI/Error"),
                                                Texts::Has(term) ? Texts::Of(term) : WSError{code}.Message());
}

void ChatChangeRoomController::Open(std::optional<int> currentRoom, std::shared_ptr<ChatLine> line) {
    PopupManager::Instance().Open<ChatChangeRoomController>("ui/menu/chat/rooms", currentRoom,
                                                            std::move(line));
}

void ChatChangeRoomController::Init(std::optional<int> room, std::shared_ptr<ChatLine> itsLine) {
    currentRoom = room;
    line = std::move(itsLine);
    line->roomsListed.Add(this, [this](const std::vector<ChatRoom>& found, int most) { List(found, most); });
    line->roomRefused.Add(this, [this](int code) {
        busy = {};
        ShowError(code);
    });
    line->failed.Add(this, [this] { busy = {}; });
    line->joined.Add(this, [this](const auto&...) { Close(); });
    list->Show(0, {});
    line->AskForRooms();
    Wait();
}

void ChatChangeRoomController::OnReturned() {
    IPopupController::OnReturned();
    busy = {};
    line = nullptr;
}

void ChatChangeRoomController::Wait() {
    busy = LoadingCanvas::Show();
    // The timer of an earlier wait has to stop first, or it would lift the new hold before its ten
    // seconds are over.
    patience.Stop();
    patience = AfterReal(10, [this] { busy = {}; });
}

void ChatChangeRoomController::List(const std::vector<ChatRoom>& found, int most) {
    constexpr int always = 100;  // rooms that there are, whoever is in them
    busy = {};
    maxUserPerRoom = most;
    rooms.clear();
    // Rooms 1 to 100 are listed as empty, then overwritten by what the server found. A reported
    // room 7 replaces its entry, while a room 130 is added at the end.
    for (int id = 1; id <= always; ++id) rooms.push_back({id, 0});
    for (const ChatRoom& one : found) {
        const auto known = std::ranges::find(rooms, one.roomId, &ChatRoom::roomId);
        known == rooms.end() ? rooms.push_back(one) : void(*known = one);
    }
    list->Show(rooms.size(), [this](Object& row, size_t i) { ShowRoom(row, rooms.at(i)); });
}

void ChatChangeRoomController::ShowRoom(Object& row, const ChatRoom& room) {
    row.FindChild("here")->SetActive(room.roomId == currentRoom);
    row.FindChild("name")->Get<Label>().SetText(Texts::Fill("UI/ChatRoomName", room.roomId));
    auto& count = row.FindChild("count")->Get<Label>();
    count.SetText(Texts::Fill("UI/ChatRoomUserCount", room.userCount, maxUserPerRoom));
    constexpr Color alert{1, 0.235f, 0.4f, 1};
    count.color = room.userCount < maxUserPerRoom ? Color{1, 1, 1, 1} : alert;
    // The handler holds a copy of the room, so a tap doesn't depend on the vector that List clears
    // and fills again.
    row.Get<Button>().tapped.Set(this, [this, room] { OnRoomTapped(room); });
}

void ChatChangeRoomController::OnRoomTapped(const ChatRoom& room) {
    if (room.roomId == currentRoom)
        return PopupManager::Instance().CreateToast(Texts::Fill("UI/ChatAtTheSameRoom", room.roomId));
    // A full room is turned down here without asking the server, and no wait begins.
    if (room.userCount >= maxUserPerRoom) return ShowError(roomIsFull);
    line->ChangeRoom(room.roomId);
    Wait();
}

}  // namespace game
