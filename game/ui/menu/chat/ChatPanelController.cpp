/*
 * Runs the chat screen over one ChatLine, which GoTo opens and OnLeaving drops. Connect hooks the
 * line's events to this class, and OnFrame lets the line hear, redraws the list if it is stale and
 * glides it down. Messages arrive through Join and Add, which change the deque and mark the list
 * stale, not the rows themselves. What the player may do hangs on two states, isReached and
 * canChatTime, and RefreshInput has to follow a change of either.
 */
#include "game/ui/menu/chat/ChatPanelController.h"

#include "engine/base/Strings.h"
#include "engine/base/Texts.h"
#include "engine/draw/text/TextMarks.h"
#include "engine/ui/Box.h"
#include "engine/ui/Button.h"
#include "engine/ui/InputField.h"
#include "engine/ui/Label.h"
#include "engine/ui/RowList.h"
#include "engine/ui/ScrollView.h"
#include "game/catalogue/pets/IPetInfo.h"
#include "game/catalogue/words/WordCensor.h"
#include "game/catalogue/words/WordFilterInfo.h"
#include "game/core/DateTimeHelper.h"
#include "game/core/Deployment.h"
#include "game/core/Names.h"
#include "game/player/save/PlayerData.h"
#include "game/player/save/Squads.h"
#include "game/player/save/pets/PetDetail.h"
#include "game/ui/cards/squads/ModelLook.h"
#include "game/ui/menu/chat/ChatChangeRoomController.h"
#include "game/ui/menu/frame/Place.h"
#include "game/ui/widgets/ViewTabs.h"
#include "game/ui/widgets/signs/SetUsable.h"
#include "platform/Links.h"

namespace game {

DESCRIBE(ChatPanelController) {
    AUTHORED(title, quiet, tabs, loading, links, scroll, rows, input, send, changeRoom, leftPet, rightPet,
             link);
}

// Makes the chat's place in the menu depend on whether there is a chat server.
static bool HasServer(const Place::News&) { return ChatLine::Exists(); }
static const Place chat("Chat", {.opens = "ui/menu/chat/chat", .isOpen = HasServer});

// ---- where players meet outside

static std::vector<std::pair<const char*, std::string>> Links() {
    const Deployment& places = Deployment::Get();
    std::vector<std::pair<const char*, std::string>> links{{"Setting/FanPage", places.fanPage},
                                                           {"Setting/FanGroup", places.fanGroup},
                                                           {"Setting/Wiki", places.wiki},
                                                           {"Setting/Forum", places.forum},
                                                           {"Setting/PlayersServer", places.discord},
                                                           {"Setting/WebPayment", places.webPayment}};
    // Mail and phone are tested before they are added, since "tel:" in front of an empty number
    // would no longer be empty and would slip past the erase below.
    if (!places.supportMail.empty())
        links.emplace_back("Setting/WriteToUs", places.SupportLetter("Vantaril Support", Player().UserId(),
                                                                     std::string(appVersion)));
    if (!places.supportPhone.empty()) links.emplace_back("Setting/CallUs", "tel:" + places.supportPhone);
    std::erase_if(links, [](const auto& one) { return one.second.empty(); });
    return links;
}

// ---- coming and going

static const TextStyle words{.size = 28, .width = 620};  // as ui/menu/chat/message shows them

static void ShowMessage(Object& row, const ChatMessage& message) {
    // Tags are taken out of both name and message, so that what players write can't change the
    // look of the line; the colour around the name is the one markup added here.
    const std::string text =
        "<color=#ffd964>" + WithoutTags(message.userName) + ":</color> " + WithoutTags(message.message);
    constexpr float height = 80;
    Box& bubble = row.FindChild("bubble")->Get<Box>();
    bubble.SetSize({LayOutText(words, text).size.x + 64, height});
    row.FindBelow<Label>()->SetText(text);
}

void ChatPanelController::OnCreated() {
    for (const auto& [term, address] : Links()) {
        Object& button = link->Create(links.Get());
        button.FindBelow<Label>()->SetTerm(term);
        // The list from Links is gone after the loop, so the handler keeps its own copy of the
        // address.
        button.Get<Button>().tapped.Add(this, [address] { platform::Links::Current().Open(address); });
    }
    tabs->GetObject().SetActive(links->ChildCount() > 0);
    // This starts with no rows and sets how a row is filled; OnFrame later gives the real count.
    rows->Show(0, [this](Object& row, size_t i) { ShowMessage(row, messages.at(i)); });
    input->changed.Add(this, [this](const std::string&) { KeepToTwoLines(); });
    input->submitted.Add(this, [this](const std::string&) { Send(); });
    send->tapped.Add(this, [this] { Send(); });
    changeRoom->tapped.Add(this, [this] {
        if (line) ChatChangeRoomController::Open(currentRoom, line);
    });
}

// Two pets of the player sit at the fire, too.
void ChatPanelController::Refresh() {
    const SquadMembers team = GetSquad(0);
    for (const auto& [seat, pet] : {std::pair(leftPet, team.leftPet), std::pair(rightPet, team.rightPet)}) {
        // An empty seat, or a pet without info, shows no model.
        const IPetInfo* info = pet ? pet->Info() : nullptr;
        seat->Show(info ? info->Model(pet->levelEvolution) : nullptr);
    }
}

void ChatPanelController::GoTo(const Destination& to) {
    tabs->Show(to.tab.empty() ? "talk" : to.tab);
    // A second visit to another tab keeps the line that is open. After leaving there is none, so
    // coming back connects anew.
    if (!line) Connect();
}

static const DateTime untilTheServerSays(3000, 1, 1);

void ChatPanelController::Connect() {
    line = ChatLine::Open();
    line->opened.Add(this, [this] { SetReached(true); });
    line->failed.Add(this, [this] { SetReached(false); });
    line->joined.Add(this, [this](auto room, const auto& history) { Join(room, history); });
    line->said.Add(this, [this](const ChatMessage& message) { Add(message); });
    line->permitted.Add(this, [this](TimeSpan wait) { OnCanChat(wait); });
    title->SetTerm("Home/Chat");
    // Until the server has answered, the time lies so far ahead that CanChat is false, and
    // RefreshInput can tell this date from a real ban.
    canChatTime = untilTheServerSays;
    RefreshInput();
    loading->SetActive(true);
}

void ChatPanelController::SetReached(bool to) {
    isReached = to;
    ShowState(to ? "UI/ChatQuiet" : "UI/ChatUnreachable");
    RefreshInput();
}

void ChatPanelController::ShowState(const char* words) {
    loading->SetActive(false);
    quiet->SetTerm(words);
    isStale = true;
}

void ChatPanelController::OnFrame() {
    if (!line) return;
    line->Hear();
    // The flag is taken and cleared in one go, so several messages between two frames cost a
    // single refresh of the rows.
    if (std::exchange(isStale, false)) {
        rows->Refresh(messages.size());
        quiet->GetObject().SetActive(messages.empty() && !loading->IsActive());
    }
    GlideToBottom();
}

// ---- what was said

void ChatPanelController::Join(std::optional<int> room, const std::vector<ChatMessage>& history) {
    messages.assign(history.begin(), history.end());
    // A join without a room number leaves the last known room in place, and with it the title.
    if (room) currentRoom = room;
    if (currentRoom) title->SetText(Texts::Fill("UI/ChatRoomTitle", *currentRoom));
    ShowState("UI/ChatQuiet");
    FollowBottom();
}

void ChatPanelController::Add(const ChatMessage& message) {
    // The position is read before the message is added, because it tells whether the player was at
    // the end of the old list.
    if (messages.empty() || IsAtBottom()) FollowBottom();
    messages.push_back(message);
    // Who reads older ones keeps them a while longer.
    const size_t most = ChatLine::mostMessages * (followsFrom ? 1 : 4);
    while (messages.size() > most) messages.pop_front();
    isStale = true;
}

// A height of 0 is the bottom. Less than a twentieth away counts as there, and so does a glide
// that is still to come or under way.
bool ChatPanelController::IsAtBottom() const { return followsFrom || scroll->Normalised().y < 0.05f; }

void ChatPanelController::FollowBottom() {
    // A start that is already set isn't moved, so a quick run of messages can't put the glide off
    // again and again.
    if (!followsFrom) followsFrom = World::Current().time.realNow + 0.1;
}

void ChatPanelController::GlideToBottom() {
    if (!followsFrom || World::Current().time.realNow < *followsFrom) return;
    if (scroll->IsGliding()) return followsFrom.reset();  // a finger has it
    // A fifth of the way left goes in each frame: 0.5, 0.4, 0.32 and so on. After 31 such steps it
    // is under 0.0005 and the next frame sets 0 and ends the glide, which by shrinking alone would
    // not get there.
    const float left = scroll->Normalised().y, inOneFrame = 0.2f, asGoodAsThere = 0.0005f;
    scroll->SetNormalised({0, left <= asGoodAsThere ? 0 : left * (1 - inOneFrame)});
    if (left <= asGoodAsThere) followsFrom.reset();
}

// ---- the player's turn

bool ChatPanelController::CanChat() const { return DateTimeHelper::GetTimeNow() >= canChatTime; }

void ChatPanelController::OnCanChat(TimeSpan wait) {
    canChatTime = DateTimeHelper::GetTimeNow() + wait;
    // One countdown is enough: it reads canChatTime anew each second, so a changed wait reaches
    // the one already running. A wait of zero needs none.
    if (!CanChat() && !countdown) countdown = StartRoutine(AskWhenTimeHasCome());
    RefreshInput();
}

void ChatPanelController::RefreshInput() {
    input->usable = CanChat();
    SetUsable(*send, CanChat() && isReached);
    SetUsable(*changeRoom, isReached);
    // Shut input means a ban only if the server has named a time; before that the usual hint
    // stays.
    const bool isBanned = !CanChat() && canChatTime != untilTheServerSays;
    input->SetHint(Texts::Of(isBanned ? "UI/ChatBanned" : "UI/Entertext"));
    if (CanChat()) return;
    // Whoever may not write loses the open field and the text begun in it.
    input->Close();
    input->SetSilently("");
}

Routine ChatPanelController::AskWhenTimeHasCome() {
    while (!CanChat()) co_await RealSeconds(1);
    // The time being over doesn't open the input by itself. The server is asked, and its
    // permission comes back through OnCanChat.
    if (line) line->AskToWrite();
}

// Nobody fills the room alone.
void ChatPanelController::KeepToTwoLines() {
    // The name counts too, since it stands before the message in the same bubble. A longer name
    // leaves less room to write.
    const std::string name = WithoutTags(Player().name) + ": ";
    std::string text = input->Text();
    // Whole code points are cut from the end until two lines are enough, so a character of several
    // bytes isn't torn apart.
    while (!text.empty() && LayOutText(words, name + WithoutTags(text)).lines.size() > 2)
        text = FirstCodePoints(text, CountCodePoints(text) - 1);
    input->SetSilently(text);
}

void ChatPanelController::Send() {
    const std::string text = input->Text();
    // The Enter key comes here as well as the button, so the conditions are tested again and don't
    // rest on how the button looks.
    if (!isReached || !CanChat() || text.empty()) return;
    // The words are censored before they leave, and room 0 stands in as long as no room is known.
    line->Say(WordCensor(WordFilterInfo::ForChat()).CensorText(text).text, currentRoom.value_or(0));
    input->SetSilently("");
}

}  // namespace game
