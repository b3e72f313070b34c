#pragma once
// Asks servers. Requests run on a thread of their own; the answer comes on the main loop, at the beginning of
// a frame. Nothing is cached, and nothing goes out that could be read on its way (Gate.h).

#include <atomic>
#include <condition_variable>
#include <deque>
#include <functional>
#include <map>
#include <memory>
#include <mutex>
#include <optional>
#include <string>
#include <thread>
#include <vector>

#include "engine/base/Date.h"
#include "engine/base/Request.h"
#include "engine/scene/World.h"

namespace engine {

struct HttpRequest {
    std::string url;
    std::map<std::string, std::string> headers;
    std::map<std::string, std::string> form;  // sent as a form POST when there is anything in it
    bool post = false;                        // also with an empty form
    std::optional<std::string> put;           // bytes to keep at that address, in place of a form
    bool remove = false;                      // what is kept there
    bool isFromOutside = false;               // others wrote the address: it must lead out into the internet
    float connectTimeout = 10, timeout = 30;  // seconds; the second bounds the whole request
    size_t longest = 8 << 20;                 // bytes of the answer
};

struct HttpReply {
    // Answered: a server said something, whatever its status.
    enum class Outcome { Answered, NoConnection, TimedOut, Aborted, TooLarge, BadRequest };
    Outcome outcome = Outcome::NoConnection;
    int status = 0;
    std::string body;
    DateTime date;      // the server's, in UTC; never when it did not say
    std::string error;  // for developers

    bool IsGood() const { return outcome == Outcome::Answered && status >= 200 && status < 300; }
};

class Http : public Module {
  public:
    using Told = std::function<void(const HttpReply&)>;

    explicit Http(World& ofWorld);
    ~Http() override;
    static Http& Current() { return World::Current().Get<Http>(); }

    // Not told any more once the owner is gone, or its life in the pool. Answers a number to abort it by.
    uint64_t Send(const Referable* owner, HttpRequest request, Told told);
    void Abort(uint64_t number);  // it is told as Aborted
    // The same for a routine.
    static Request<HttpReply> Ask(HttpRequest request);

    static std::string Encode(std::string_view text);  // for a part of an address
    static std::string EncodeForm(const std::map<std::string, std::string>& form);

  private:
    struct Exchange;
    void Work();
    void Tell();

    World& world;
    std::mutex lock;
    std::condition_variable changed;
    std::deque<std::shared_ptr<Exchange>> waiting, finished;  // not taken up yet; not told yet
    std::vector<std::shared_ptr<Exchange>> underWay;          // sent and not told yet
    uint64_t last = 0;
    std::atomic<bool> ending = false;
    void* transfers;  // the library's
    std::thread thread;
};

}  // namespace engine
