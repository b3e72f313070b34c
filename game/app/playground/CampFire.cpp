// The chat without a server: others write all the time, and answer whoever writes to them. Start it with
// --scene chat.

#include <deque>

#include "engine/base/Format.h"
#include "game/app/playground/LeadHome.h"
#include "game/player/net/ChatLine.h"
#include "game/player/net/WebserviceHelper.h"
#include "game/ui/menu/frame/Place.h"

namespace game {
namespace {

// Plays the other end of the chat's line. Whatever it has to say goes into one queue, and each
// call of Next hands out a single event, in the order they were put in.
class PretendedServer final : public platform::LiveLine {
  public:
    // The queue starts with the greeting in order: the line is open, a room is joined, writing is
    // allowed.
    PretendedServer() {
        events.push_back({"open", {}});
        Join(3);
        Answer("can chat", R"({"nextTimeCanChat": 0})");
    }

    std::optional<Event> Next() override {
        // The time starts at zero, so somebody speaks almost at once and then every half to four
        // seconds. The message waits behind those already in the queue.
        if (World::Current().time.realNow > next) {
            next = World::Current().time.realNow + chance.Between(0.5f, 4);
            Answer("new msg", Something());
        }
        if (events.empty()) return {};
        Event event = std::move(events.front());
        events.pop_front();
        return event;
    }

    void Send(const std::string& event, std::string json) override {
        // What was written comes back unchanged as a new message, followed by the time until the
        // next may be sent.
        if (event == "msg") {
            Answer("new msg", json);
            Answer("can chat", R"({"nextTimeCanChat": 3000})");
        } else if (event == "can chat") {
            Answer("can chat", R"({"nextTimeCanChat": 0})");
        } else if (event == "list room") {
            Answer("list room",
                   R"({"max": 50, "data": [{"room": 3, "quantity": 17}, {"room": 5, "quantity": 50},
                                                       {"room": 120, "quantity": 2}]})");
        } else if (event == "change room") {
            // Text that does not begin with a number, such as one in quotes, gives room 0.
            Join(std::atoi(json.c_str()));
        }
    }

  private:
    void Answer(std::string name, std::string_view json) {
        events.push_back({std::move(name), JsonValue::Parse(json)});
    }
    void Join(int room) {
        std::string said;
        // The comma goes before each message but the first, as JSON allows none after the last.
        for (int i = 0; i < 12; ++i) said += (i ? "," : "") + Something();
        // Doubled braces come out as single ones; only {0} and {1} are filled in.
        Answer("join room", Format("{{\"room\": {0}, \"msg\": [{1}]}}", room, said));
    }
    std::string Something() {
        // These go into the JSON as they are, so a double quote or a backslash in a text has to be
        // escaped here.
        constexpr const char *names[] = {"Mira", "Okko", "Tuulikki", "Bao", "<b>Zed</b>", "Lantern Lou"},
                             *words[] = {"Has anybody seen my third pet?",
                                         "Good night, everyone!",
                                         "The Moon Whale again. It sneezed, and I lost two ships and a hat.",
                                         "Try a water ship on 4-7",
                                         "Look, all about the eggs!",
                                         "<color=red>Is this red?</color>",
                                         "hi"};
        return Format("{{\"user\": \"{0}\", \"msg\": \"{1}\"}}", names[chance.Below(std::size(names))],
                      words[chance.Below(std::size(words))]);
    }

    std::deque<Event> events;
    // The fixed seed gives the same draws at each start.
    Random chance{7};
    double next = 0;
};

// The two literals join into one text; neither is whole JSON by itself.
constexpr const char* announcements =
    R"({"s": 200, "data": {"announcement": [{"_id": "1", "message": )"
    R"("The <color=#ffd964>lantern fair</color> begins on Friday! [url=https://example.com/fair]Come[/url]"},
                                            {"_id": "2", "message": "Sleep well.", "repeat": 2}]}})";

Routine Visit() {
    // The line and the service are replaced before the page is opened, so that it finds them when
    // it connects.
    ChatLine::connect = [](const std::string&) { return std::make_unique<PretendedServer>(); };
    WebserviceHelper& service = WebserviceHelper::Current();
    service.chatSocketUrl = "wss://chat.example";
    service.serviceBaseURL = "https://service.example";
    // Each request gets this same reply, whatever it asks for.
    service.send = [](const HttpRequest&) -> Request<HttpReply> {
        return HttpReply{.outcome = HttpReply::Outcome::Answered, .status = 200, .body = announcements};
    };
    co_await AtHome();
    co_await Go("Chat");
}

SCENE(chat) { LeadHome(scene, Visit); }

}  // namespace
}  // namespace game
