#pragma once
// The chat: players from everywhere sit together in rooms and write to each other. Who may write, and how
// often, the server says. Its second tab leads to where players meet outside the game. Its template is
// ui/menu/chat/chat.

#include <deque>
#include <memory>

#include "engine/base/Date.h"
#include "game/player/net/ChatLine.h"
#include "game/ui/menu/frame/MenuScreen.h"

namespace engine {
class InputField;
class Label;
class RowList;
class ScrollView;
}  // namespace engine

namespace game {

class ModelLook;
class ViewTabs;

class ChatPanelController final : public MenuScreen {
    COMPONENT(ChatPanelController, MenuScreen)

  public:
    void OnCreated() override;
    void OnFrame() override;

  protected:
    void GoTo(const Destination& to) override;
    void Refresh() override;
    void OnLeaving() override { line = nullptr; }

  private:
    void Connect();
    void SetReached(bool to);
    void ShowState(const char* words);

    // ---- what was said
    void Join(std::optional<int> room, const std::vector<ChatMessage>& history);
    void Add(const ChatMessage& message);
    bool IsAtBottom() const;
    void FollowBottom();
    void GlideToBottom();

    // ---- the player's turn
    bool CanChat() const;
    void OnCanChat(TimeSpan wait);
    void RefreshInput();
    Routine AskWhenTimeHasCome();
    void KeepToTwoLines();
    void Send();

    Ref<Label> title, quiet;
    Ref<ViewTabs> tabs;
    Ref<Object> loading, links;
    Ref<ScrollView> scroll;
    Ref<RowList> rows;
    Ref<InputField> input;
    Ref<Button> send, changeRoom;
    Ref<ModelLook> leftPet, rightPet;
    TemplateRef link;

    std::shared_ptr<ChatLine> line;  // while the player is here
    std::deque<ChatMessage> messages;
    std::optional<int> currentRoom;
    bool isReached = false;
    DateTime canChatTime;  // from which the player may write
    Routine countdown;
    bool isStale = false;               // the list, since something was said
    std::optional<double> followsFrom;  // real time; it glides to the newest message
};

}  // namespace game
