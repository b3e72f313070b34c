/*
 * Turns the named events of a socket line into typed events for the game, and what the player does
 * into messages for the server. The public Hear takes waiting events off the line and passes each
 * to the private one, which chooses by name, bounds the numbers and chat texts, and tells the
 * listeners. Say and AskToWrite read the access token at the moment of sending, so a login has to
 * come first.
 */
#include "game/player/net/ChatLine.h"

#include <algorithm>

#include "engine/net/Gate.h"
#include "game/core/Deployment.h"
#include "game/player/net/PlainLine.h"
#include "game/player/net/WebserviceHelper.h"
#include "game/player/save/PlayerData.h"

namespace game {

static const std::string& Address() { return WebserviceHelper::Current().chatSocketUrl; }

bool ChatLine::Exists() { return IsPrivate(Address()); }

std::shared_ptr<ChatLine> ChatLine::Open() { return std::make_shared<ChatLine>(connect(Address())); }

// ---- what the server says

static const std::vector<JsonValue>& ItemsOf(const JsonValue& json, const char* key) {
    // Static because a reference to it is returned. A list that was found belongs to the JSON and
    // lives no longer than that.
    static const std::vector<JsonValue> none;
    const JsonValue* found = json.Find(key);
    return found && found->kind == JsonValue::Kind::List ? found->items : none;
}

static int Number(const JsonValue& json, const char* key, int highest) {
    // Clamped while still a double, since turning one that is out of range into an int is
    // undefined: -5 becomes 0, and 3e9 with a highest of 1,000,000 becomes 1,000,000.
    return static_cast<int>(std::clamp(json.NumberOr(key, 0), 0.0, static_cast<double>(highest)));
}

static ChatMessage Message(const JsonValue& json) {
    constexpr size_t longestMessage = 200;
    return {PlainLine(json.TextOr("user"), longestPlayerName), PlainLine(json.TextOr("msg"), longestMessage)};
}

// Not all at once when many write: the others wait for the next frame.
void ChatLine::Hear() {
    // Twenty waiting events take three calls: 8, 8 and 4.
    for (int left = 8; left > 0; --left) {
        const auto event = line->Next();
        if (!event) return;
        Guarded("hearing \"" + event->name + "\" from the chat", [&] { Hear(*event); });
    }
}

// For developers; a build for players keeps no log.
static void Note(const platform::LiveLine::Event& event) {
    constexpr size_t longest = 300;
    if (!Deployment::Get().isForPlayers)
        LogInfo("[SocketIO] received: " + event.name + " " + FirstCodePoints(ToJson(event.with), longest));
}

void ChatLine::Hear(const platform::LiveLine::Event& event) {
    Note(event);
    constexpr int highest = 1'000'000;  // of rooms and players
    const JsonValue& with = event.with;
    if (event.name == "open") {
        opened();
    } else if (event.name == "error" || event.name == "close") {
        LogWarning("the chat can't be reached: " + with.text);
        failed();
    } else if (event.name == "new msg") {
        said(Message(with));
    } else if (event.name == "can chat") {
        // The server counts in milliseconds. They are multiplied before they are divided, so 1500
        // stays one and a half seconds, where 1500 / 1000 would leave one.
        constexpr int day = 24 * 60 * 60 * 1000;
        permitted(TimeSpan{Number(with, "nextTimeCanChat", day) * TimeSpan::second / 1000});
    } else if (event.name == "join room") {
        const auto& history = ItemsOf(with, "msg");
        std::vector<ChatMessage> messages;
        // Keeps the end of the list: of 250 entries it starts at 50, of 30 at 0. The min keeps the
        // unsigned difference from wrapping below zero.
        for (size_t i = history.size() - std::min(history.size(), mostMessages); i < history.size(); ++i)
            messages.push_back(Message(history[i]));
        // Looked at before Number, which would turn a missing or negative room into 0, and 0 is a
        // room too.
        const bool isNamed = with.NumberOr("room", -1) >= 0;
        joined(isNamed ? std::optional(Number(with, "room", highest)) : std::nullopt, messages);
    } else if (event.name == "list room") {
        constexpr size_t mostRooms = 1000;
        std::vector<ChatRoom> rooms;
        for (const JsonValue& room : ItemsOf(with, "data"))
            if (rooms.size() < mostRooms)
                rooms.push_back({Number(room, "room", highest), Number(room, "quantity", highest)});
        roomsListed(rooms, Number(with, "max", highest));
    } else if (event.name == "change room error") {
        roomRefused(Number(with, "code", highest));
    }
}

// ---- what the player says

static JsonValue Text(std::string text) { return {.kind = JsonValue::Kind::Text, .text = std::move(text)}; }
// Keys and items belong together by their place, so both lists need the same order and length.
static std::string Object(std::vector<std::string> keys, std::vector<JsonValue> items) {
    return ToJson(
        JsonValue{.kind = JsonValue::Kind::Object, .keys = std::move(keys), .items = std::move(items)});
}

void ChatLine::Say(const std::string& text, int room) {
    line->Send("msg", Object({"user", "msg", "accessToken", "room"},
                             {Text(Player().name),
                              Text(text),
                              Text(WebserviceHelper::Current().accessToken),
                              {.kind = JsonValue::Kind::Int, .whole = room, .number = double(room)}}));
}

// The answer comes later, as an event of the same name that raises permitted.
void ChatLine::AskToWrite() {
    line->Send("can chat", Object({"accessToken"}, {Text(WebserviceHelper::Current().accessToken)}));
}

}  // namespace game
