/*
 * Keeps a Socket.IO line open on a thread of its own, with curl for the connection and web socket
 * frames on top. Work makes one connection after the other; for each, Talk connects, greets the
 * server and then loops over sending and reading until something throws or the line is ending.
 * What arrives goes through Hear and HearEvent into the queue that Next empties, and Send fills a
 * second queue for the thread. One mutex guards both queues and the open flag, and
 * curl_multi_wakeup cuts the thread's waiting short when the other side wants something.
 */
#include <curl/curl.h>
#include <openssl/evp.h>
#include <openssl/rand.h>

#include <algorithm>
#include <atomic>
#include <chrono>
#include <deque>
#include <mutex>
#include <stdexcept>
#include <thread>

#include "engine/net/Gate.h"
#include "platform/LiveLine.h"
#include "platform/WebSocketFrames.h"

namespace platform {

using engine::JsonValue;

namespace {

using Seconds = std::chrono::duration<double>;
using Now = std::chrono::steady_clock;
using Frames = WebSocketFrames;

// At 64 events not yet fetched, Talk stops reading from the server; at 64 not yet sent, Send drops
// new ones.
constexpr size_t mostHeard = 64, mostWaiting = 64;  // events
constexpr Seconds patience{15};                     // for each step until the line is open

std::string Base64(std::string_view bytes) {
    // Four characters for every three bytes begun, and the zero that EVP_EncodeBlock puts at the
    // end: 16 bytes need 24 + 1, and 16 / 3 * 4 + 5 is 25.
    std::string text(bytes.size() / 3 * 4 + 5, 0);
    const int size =
        EVP_EncodeBlock(reinterpret_cast<unsigned char*>(text.data()),
                        reinterpret_cast<const unsigned char*>(bytes.data()), static_cast<int>(bytes.size()));
    text.resize(static_cast<size_t>(size));
    return text;
}

// Nobody can guess them.
template <class T>
T Draw() {
    T bytes{};
    RAND_bytes(reinterpret_cast<unsigned char*>(&bytes), sizeof bytes);
    return bytes;
}

// By which a server shows that it speaks over web sockets, and that it was asked just now.
std::string AnswerTo(const std::string& key) {
    // The web socket standard fixes this suffix, so both ends work out the same text from the key:
    // 20 bytes of SHA-1, which are 28 characters in Base64.
    const std::string told = key + "258EAFA5-E914-47DA-95CA-C5AB0DC85B11";
    unsigned char digest[EVP_MAX_MD_SIZE];
    unsigned size = 0;
    EVP_Digest(told.data(), told.size(), digest, &size, EVP_sha1(), nullptr);
    return Base64({reinterpret_cast<const char*>(digest), size});
}

struct Place {
    std::string server;  // for the connection, "https://chat.example:443"
    std::string host, path;

    explicit Place(const std::string& address) {
        const std::unique_ptr<CURLU, decltype(&curl_url_cleanup)> url(curl_url(), &curl_url_cleanup);
        curl_url_set(url.get(), CURLUPART_URL, address.c_str(), CURLU_NON_SUPPORT_SCHEME);
        const auto part = [&url](CURLUPart which, unsigned how = 0) {
            char* text = nullptr;
            const std::string found = curl_url_get(url.get(), which, &text, how) == CURLUE_OK ? text : "";
            curl_free(text);
            return found;
        };
        const std::string scheme = part(CURLUPART_SCHEME), port = part(CURLUPART_PORT);
        host = part(CURLUPART_HOST) + (port.empty() ? "" : ":" + port);
        // To curl it is a plain TLS connection; the web socket on it is made by Greet.
        server = (scheme == "wss" || scheme == "https" ? "https://" : "http://") + host;
        path = part(CURLUPART_PATH);
        if (path.size() < 2) path = "/socket.io/";
    }
};

}  // namespace

class SocketIo final : public LiveLine {
  public:
    explicit SocketIo(const std::string& address) : place(address), transfers(curl_multi_init()) {
        // The thread starts in the body, when the queues and the lock that are declared further
        // down exist already. For a refused address no thread runs: one "error" waits for Next,
        // and Send drops everything since the line never opens.
        if (engine::IsPrivate(address))
            thread = std::thread([this] { Work(); });
        else
            Tell("error", "the address leads to no private connection");
    }
    ~SocketIo() override {
        // The order matters: the flag first, so that the woken thread sees it, then the join, and
        // the cleanup last, because the thread uses the handle until it ends.
        ending = true;
        curl_multi_wakeup(transfers);
        if (thread.joinable()) thread.join();
        curl_multi_cleanup(transfers);
    }

    std::optional<Event> Next() override {
        const std::lock_guard guard(lock);
        if (heard.empty()) return {};
        Event event = std::move(heard.front());
        heard.pop_front();
        // Next takes one event at a time, so a full queue passes through exactly 32 on its way
        // down and the thread is woken once, not at every call.
        if (heard.size() == mostHeard / 2) curl_multi_wakeup(transfers);  // there is room again
        return event;
    }

    void Send(const std::string& event, std::string json) override {
        const JsonValue name{.kind = JsonValue::Kind::Text, .text = event};
        const std::lock_guard guard(lock);
        // Dropped without a word, as the interface says: nothing is kept for a later connection.
        if (!isOpen || waiting.size() >= mostWaiting) return;
        // The 4 marks a message and the 2 an event: "say" with {"a":1} becomes 42["say",{"a":1}],
        // and without JSON 42["say"]. The name is escaped by ToJson, but the JSON goes in as it
        // is, so the caller must pass valid JSON.
        waiting.push_back("42[" + engine::ToJson(name) + (json.empty() ? "" : ",") + json + "]");
        curl_multi_wakeup(transfers);
    }

  private:
    // ---- all that follows happens on the line's own thread
    void Work();
    void Talk(CURL* curl);
    void Connect(CURL* curl);
    void Greet(CURL* curl, Frames& frames);
    void Hear(CURL* curl, const Frames::Message& message);
    void HearEvent(std::string_view text);
    void SetOpen(bool to);

    void Tell(std::string name, std::string why) {
        Tell({std::move(name), {.kind = JsonValue::Kind::Text, .text = std::move(why)}});
    }
    // Takes the lock itself, so it must not be called with the lock held: the mutex can't be
    // locked twice by one thread.
    void Tell(Event event) {
        const std::lock_guard guard(lock);
        heard.push_back(std::move(event));
    }
    bool HasRoom() {
        const std::lock_guard guard(lock);
        return heard.size() < mostHeard;
    }

    // Until something happens there, or whoever has the line wants something.
    void Wait(CURL* curl, short what, Seconds longest) {
        // Without a connection the entry is not passed on, and the wait ends by a wakeup, by the
        // time, or by what curl itself is waiting for, as during Connect.
        curl_waitfd there{CURL_SOCKET_BAD, what, 0};
        if (curl) curl_easy_getinfo(curl, CURLINFO_ACTIVESOCKET, &there.fd);
        // At least one millisecond, or the last fraction before a deadline would become 0 and the
        // loop around it would spin.
        const int milliseconds = std::max(1, static_cast<int>(longest.count() * 1000));
        curl_multi_poll(transfers, &there, curl ? 1 : 0, milliseconds, nullptr);
    }
    void Write(CURL* curl, std::string_view bytes);
    // A fresh random number for each frame, since the web socket standard wants a client's frames
    // masked with a key that can't be foreseen.
    void Write(CURL* curl, Frames::Kind kind, std::string_view text) {
        Write(curl, Frames::Pack(kind, text, Draw<uint32_t>()));
    }
    std::string Read(CURL* curl);  // nothing: none has come

    const Place place;
    CURLM* const transfers;
    std::thread thread;
    std::atomic<bool> ending = false;

    std::mutex lock;
    std::deque<Event> heard;
    std::deque<std::string> waiting;  // to be sent
    bool isOpen = false;

    Seconds silence = patience;  // after which nobody is there any more
};

std::unique_ptr<LiveLine> OpenSocketIo(const std::string& address) {
    return std::make_unique<SocketIo>(address);
}

// One connection after the other; the longer there is none, the more rarely it tries.
void SocketIo::Work() {
    constexpr Seconds longest{30};
    // Without success the pauses grow as 1, 2, 4, 8, 16 and then 30 seconds. Each is stretched at
    // random up to twice its length, so 4 means between 4 and 8.
    for (Seconds pause{1}; !ending; pause = std::min(pause * 2, longest)) {
        const std::unique_ptr<CURL, decltype(&curl_easy_cleanup)> curl(curl_easy_init(), &curl_easy_cleanup);
        std::string why;
        try {
            Talk(curl.get());
        } catch (const std::exception& error) {
            why = error.what();
        }
        // Lets the cleanup go ahead without waiting for a name lookup that still hangs.
        curl_easy_setopt(curl.get(), CURLOPT_QUICK_EXIT, 1L);
        curl_multi_remove_handle(transfers, curl.get());
        if (ending) return;
        // Must be read before SetOpen(false): it decides between "close" and "error", and lets the
        // pauses begin at one second again after a line that had worked. No lock is needed to read
        // it, as only this thread changes it.
        if (isOpen) pause = Seconds(1);
        Tell(isOpen ? "close" : "error", why);
        SetOpen(false);
        // Not all players at once, after a server has begun anew.
        const auto end = Now::now() + pause * (1 + Draw<uint8_t>() / 255.0);
        while (!ending && Now::now() < end) Wait(nullptr, 0, end - Now::now());
    }
}

// Flag and queue change under one lock, so Send can't slip in a text between them, and what was
// meant for a lost connection doesn't go out on the next.
void SocketIo::SetOpen(bool to) {
    const std::lock_guard guard(lock);
    isOpen = to;
    waiting.clear();
}

// Lets curl do the connecting and TLS only; afterwards Write and Read use the bare connection. It
// returns early when the line is ending, so Talk has to check that before it goes on. The handle
// stays with the multi handle until Work removes it.
void SocketIo::Connect(CURL* curl) {
    curl_easy_setopt(curl, CURLOPT_URL, place.server.c_str());
    curl_easy_setopt(curl, CURLOPT_CONNECT_ONLY, 1L);
    // The upgrade to a web socket by headers belongs to HTTP/1.1; a server could otherwise settle
    // on HTTP/2.
    curl_easy_setopt(curl, CURLOPT_HTTP_VERSION, CURL_HTTP_VERSION_1_1);
    curl_easy_setopt(curl, CURLOPT_CONNECTTIMEOUT_MS, static_cast<long>(patience.count() * 1000));
    // Keeps curl from using signals for its timeouts, which don't go well with threads.
    curl_easy_setopt(curl, CURLOPT_NOSIGNAL, 1L);
    curl_multi_add_handle(transfers, curl);
    while (!ending) {
        int count = 0;
        curl_multi_perform(transfers, &count);
        while (const CURLMsg* message = curl_multi_info_read(transfers, &count)) {
            if (message->data.result == CURLE_OK) return;
            throw std::runtime_error(curl_easy_strerror(message->data.result));
        }
        Wait(nullptr, 0, Seconds(1));
    }
}

// Sends the bytes in as many pieces as the connection takes: if 400 of 1000 went out, 600 remain
// for the next round. The 15 seconds count for the whole text, and are looked at only when the
// connection takes nothing.
void SocketIo::Write(CURL* curl, std::string_view bytes) {
    const auto end = Now::now() + patience;
    while (!bytes.empty() && !ending) {
        size_t sent = 0;
        const CURLcode result = curl_easy_send(curl, bytes.data(), bytes.size(), &sent);
        if (result == CURLE_AGAIN) {
            if (Now::now() > end) throw std::runtime_error("the server takes nothing any more");
            Wait(curl, CURL_WAIT_POLLOUT, Seconds(1));
        } else if (result != CURLE_OK) {
            throw std::runtime_error(curl_easy_strerror(result));
        }
        bytes.remove_prefix(sent);
    }
}

std::string SocketIo::Read(CURL* curl) {
    char bytes[16384];
    size_t count = 0;
    const CURLcode result = curl_easy_recv(curl, bytes, sizeof bytes, &count);
    if (result == CURLE_AGAIN) return {};
    // No bytes without an error means the other side has closed. That must throw, because an empty
    // result tells the callers to wait for more.
    if (result != CURLE_OK || count == 0) throw std::runtime_error("the server has hung up");
    return {bytes, count};
}

// The connection begins as a request, which turns it into a web socket.
void SocketIo::Greet(CURL* curl, Frames& frames) {
    const auto chance = Draw<std::array<char, 16>>();
    const std::string key = Base64({chance.data(), chance.size()});
    Write(curl, "GET " + place.path + "?EIO=4&transport=websocket HTTP/1.1\r\nHost: " + place.host +
                    "\r\nUpgrade: websocket\r\nConnection: Upgrade\r\nSec-WebSocket-Version: 13\r\n"
                    "Sec-WebSocket-Key: " +
                    key + "\r\n\r\n");
    constexpr size_t longest = 16384;
    std::string answer;
    size_t head = answer.npos;
    for (const auto end = Now::now() + patience; head == answer.npos;) {
        if (ending) return;
        // Looked at before each read, so a server that talks on without ending its headers, or
        // trickles them, is given up.
        if (answer.size() > longest || Now::now() > end) throw std::runtime_error("no answer");
        const std::string bytes = Read(curl);
        if (bytes.empty()) Wait(curl, CURL_WAIT_POLLIN, Seconds(1));
        answer += bytes;
        // Searched from the start each time, as the blank line may arrive split over two reads.
        head = answer.find("\r\n\r\n");
    }
    // The key has no letters that other headers could hold by chance.
    if (!answer.starts_with("HTTP/1.1 101") || answer.find(AnswerTo(key)) > head)
        throw std::runtime_error("no web socket there: " + answer.substr(0, answer.find('\r')));
    // The first frames may have come in the same read as the headers; past the four characters of
    // the blank line they go to the frames, or they would be lost.
    frames.Take(std::string_view(answer).substr(head + 4));
}

void SocketIo::Talk(CURL* curl) {
    // A new connection starts with 15 seconds again, until its server has told its own times.
    silence = patience;
    Connect(curl);
    if (ending) return;
    Frames frames;
    Greet(curl, frames);
    for (auto last = Now::now(); !ending;) {
        std::deque<std::string> sending;
        {
            const std::lock_guard guard(lock);
            // Only the swap needs the lock. Writing may take seconds, and would otherwise hold up
            // Send and Next in the game.
            sending.swap(waiting);
        }
        for (const std::string& text : sending) Write(curl, Frames::Kind::Text, text);
        if (!HasRoom()) {
            Wait(nullptr, 0, Seconds(1));
            // Nothing is read during this pause, so the time must not count as the server's
            // silence.
            last = Now::now();
            continue;
        }
        // Whole messages that were already read come before new bytes, one per round, so the room
        // is checked again before each.
        if (const auto message = frames.Next()) {
            Hear(curl, *message);
            continue;
        }
        // Waits only after a read that gave nothing: TLS may hold bytes already taken from the
        // socket, for which polling would not wake.
        const std::string bytes = Read(curl);
        frames.Take(bytes);
        if (!bytes.empty())
            last = Now::now();
        else if (Now::now() - last > silence)
            throw std::runtime_error("the server has fallen silent");
        else
            Wait(curl, CURL_WAIT_POLLIN, Seconds(1));
    }
    if (isOpen) Write(curl, Frames::Kind::Close, {});
}

// Each message begins with a digit for what it is: those of the transport, and after a 4 those of the events.
void SocketIo::Hear(CURL* curl, const Frames::Message& message) {
    // A ping of the web socket itself, which wants its text back; the "2" further down is the ping
    // of the layer above.
    if (message.kind == Frames::Kind::Ping) return Write(curl, Frames::Kind::Pong, message.text);
    if (message.kind == Frames::Kind::Close) throw std::runtime_error("the server has hung up");
    if (message.kind != Frames::Kind::Text) return;
    const std::string_view text = message.text;
    if (text.starts_with('0')) {
        // It says how often it will be heard.
        try {
            const JsonValue told = JsonValue::Parse(text.substr(1));
            const double milliseconds =
                told.NumberOr("pingInterval", 25000) + told.NumberOr("pingTimeout", 20000);
            // 25000 and 20000 make 45 seconds; the limits keep odd values between one second and
            // five minutes. If the text can't be parsed, the 15 seconds stay.
            silence = Seconds(std::clamp(milliseconds / 1000, 1.0, 300.0));
        } catch (const engine::JsonError&) {
        }
        // Asks to join; the line counts as open only when the server answers with a "40" of its
        // own.
        Write(curl, Frames::Kind::Text, "40");
    } else if (text.starts_with("40")) {
        // Open before it is told, so that whoever reads "open" can send at once.
        SetOpen(true);
        Tell("open", {});
    } else if (text.starts_with('2')) {
        // The answer carries back what followed the digit: "2" gives "3", "2probe" gives "3probe".
        Write(curl, Frames::Kind::Text, "3" + std::string(text.substr(1)));
    } else if (text.starts_with("42")) {
        HearEvent(text.substr(2));
    } else if (text.starts_with('1') || text.starts_with("41") || text.starts_with("44")) {
        // The server closes, disconnects or refuses. Throwing hands this to Work, which tells it
        // and tries again after a pause.
        throw std::runtime_error("the server wants nobody: " + std::string(text.substr(0, 200)));
    }
}

// One that makes no sense is passed over.
void SocketIo::HearEvent(std::string_view text) {
    try {
        // Skips what may stand before the list, such as the number in 17["say",1]. Without a
        // bracket, find gives npos, and the min keeps substr from throwing something that isn't
        // caught here.
        JsonValue told = JsonValue::Parse(text.substr(std::min(text.find('['), text.size())));
        if (told.items.empty() || told.items[0].kind != JsonValue::Kind::Text) return;
        Event event{std::move(told.items[0].text), {}};
        // Just the first value after the name is kept: ["say",1,2] arrives as "say" with 1.
        if (told.items.size() > 1) event.with = std::move(told.items[1]);
        Tell(std::move(event));
    } catch (const engine::JsonError&) {
    }
}

}  // namespace platform
