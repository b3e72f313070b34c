/*
 * Moves requests between the main loop and one worker thread that drives libcurl. Send puts an
 * exchange into underWay and waiting; Work takes it up, has Begin prepare it and End read its
 * result, and puts it into finished, from where Tell answers its owner. The lock guards waiting
 * and finished, while underWay belongs to the main loop. The reply and the curl handle belong to
 * the worker until the exchange is in finished, so nothing may touch them there afterwards.
 */
#include "engine/net/Http.h"

#include <curl/curl.h>
#include <sys/socket.h>

#include <algorithm>
#include <atomic>

#include "engine/base/Log.h"
#include "engine/base/Ref.h"
#include "engine/net/Gate.h"
#include "engine/net/Offline.h"

namespace engine {

struct Http::Exchange {
    uint64_t number;
    HttpRequest request;
    HttpReply reply;
    OwnerLife owner;
    Told told;
    // Set on the main loop and read by the worker without the lock, hence atomic.
    std::atomic<bool> aborted = false;

    // While it is under way, on the other thread.
    CURL* curl = nullptr;
    // libcurl keeps only a pointer to this list, so it has to live until End has cleaned up the
    // handle.
    curl_slist* headers = nullptr;
    // The body of the request. CURLOPT_POSTFIELDS does not copy it, so it stays here for as long
    // as the transfer runs.
    std::string sent;

    bool Begin();
    void End(CURLcode result);
    static curl_socket_t OpenOutside(void*, curlsocktype, curl_sockaddr* host);
    static size_t TakeBytes(char* bytes, size_t size, size_t count, void* exchange);
};

namespace {

// Over all servers together; further transfers queue inside libcurl. A long, because the variadic
// setopt reads one.
constexpr long mostAtOnce = 16;
constexpr int longTime = 3'600'000;  // milliseconds; whoever has something to say wakes the thread

// The length is given because the set holds a zero byte, at which a plain literal would end. A
// zero in a header would cut it short in c_str().
bool HasLineBreak(const std::string& text) {
    return text.find_first_of(std::string_view("\r\n\0", 3)) != text.npos;
}

}  // namespace

Http::Http(World& ofWorld) : world(ofWorld) {
    // A static, so that libcurl is set up once in the process however many Http there are, and
    // before a worker uses it.
    static const bool ready = (curl_global_init(CURL_GLOBAL_DEFAULT), true);
    (void)ready;
    transfers = curl_multi_init();
    curl_multi_setopt(transfers, CURLMOPT_MAX_TOTAL_CONNECTIONS, mostAtOnce);
    // Started once transfers exists, since Work uses it right away.
    thread = std::thread([this] { Work(); });
    world.Join(Moment::Input, [this] { Tell(); });
}

Http::~Http() {
    // Set before the wakeup, or the worker could look, find nothing and sleep on. It must have
    // left Work before the multi handle is cleaned up.
    ending = true;
    curl_multi_wakeup(transfers);
    thread.join();
    curl_multi_cleanup(transfers);
}

// For the main loop, as underWay has no lock. While Offline is held the exchange goes straight to
// finished with its untouched reply, whose outcome is NoConnection; even then it is told by Tell
// and not from within this call.
uint64_t Http::Send(const Referable* owner, HttpRequest request, Told told) {
    auto exchange = std::make_shared<Exchange>();
    exchange->number = ++last;
    exchange->request = std::move(request);
    exchange->owner = OwnerLife(owner);
    exchange->told = std::move(told);
    underWay.push_back(exchange);
    {
        std::lock_guard guard(lock);
        (Offline::Current() ? finished : waiting).push_back(exchange);
    }
    curl_multi_wakeup(transfers);
    return last;
}

// The lambda keeps a copy of the answer, through which the reply reaches the Request returned
// here.
Request<HttpReply> Http::Ask(HttpRequest request) {
    const Answer<HttpReply> answer;
    Current().Send(nullptr, std::move(request), [answer](const HttpReply& reply) { answer(reply); });
    return answer;
}

// Only leaves a mark; the worker sees it in its next round and ends the transfer there. A number
// that has been told already is not found and changes nothing.
void Http::Abort(uint64_t number) {
    for (const auto& exchange : underWay)
        if (exchange->number == number) exchange->aborted = true;
    curl_multi_wakeup(transfers);
}

std::string Http::Encode(std::string_view text) {
    constexpr char digits[] = "0123456789ABCDEF";
    std::string encoded;
    for (const char c : text) {
        // A char may be negative, and shifted as such it would index before the digits. A space is
        // 32, so 32 >> 4 is 2 and 32 & 15 is 0, which gives %20.
        const auto byte = static_cast<uint8_t>(c);
        if ((c >= 'a' && c <= 'z') || (c >= 'A' && c <= 'Z') || (c >= '0' && c <= '9') ||
            std::string_view("-_.~").find(c) != std::string_view::npos)
            encoded += c;
        else
            encoded += {'%', digits[byte >> 4], digits[byte & 15]};
    }
    return encoded;
}

// Pairs come in the order of their keys: a = "1 2" and an empty b give "a=1%202&b=".
std::string Http::EncodeForm(const std::map<std::string, std::string>& form) {
    std::string encoded;
    for (const auto& [key, value] : form) {
        if (!encoded.empty()) encoded += '&';
        encoded += Encode(key) + '=' + Encode(value);
    }
    return encoded;
}

size_t Http::Exchange::TakeBytes(char* bytes, size_t size, size_t count, void* exchange) {
    const auto& request = static_cast<Exchange*>(exchange)->request;
    auto& body = static_cast<Exchange*>(exchange)->reply.body;
    // Taking fewer bytes than offered makes libcurl stop with CURLE_WRITE_ERROR, which End tells
    // as TooLarge. An answer of exactly `longest` bytes still passes.
    if (body.size() + size * count > request.longest) return 0;
    body.append(bytes, size * count);
    return size * count;
}

// Whatever name the address has, and wherever a redirect leads: this is who is really asked.
curl_socket_t Http::Exchange::OpenOutside(void*, curlsocktype, curl_sockaddr* host) {
    // libcurl asks with the address already looked up. A refusal counts as a failed connection, so
    // it ends as NoConnection.
    if (!IsInternet(host->addr)) return CURL_SOCKET_BAD;
    return socket(host->family, host->socktype, host->protocol);
}

// False when the request makes no sense.
bool Http::Exchange::Begin() {
    // False means that the reply is filled in and there is no curl handle, so Work must finish
    // such an exchange without End.
    if (!IsPrivate(request.url)) {
        reply.outcome = HttpReply::Outcome::BadRequest;
        reply.error = "the address leads to no private connection";
        return false;
    }
    for (const auto& [name, value] : request.headers) {
        if (HasLineBreak(name) || HasLineBreak(value)) {  // it would start a header of its own
            reply.outcome = HttpReply::Outcome::BadRequest;
            reply.error = "header " + name + " holds a line break";
            return false;
        }
        // The library leaves out what has no value, unless it is written so.
        headers = curl_slist_append(headers, (value.empty() ? name + ";" : name + ": " + value).c_str());
    }
    curl = curl_easy_init();
    curl_easy_setopt(curl, CURLOPT_URL, request.url.c_str());
    curl_easy_setopt(curl, CURLOPT_PROTOCOLS_STR, "http,https");
    // A server on this machine may send us to another one there.
    const bool staysHere = request.url.starts_with("http:") && !request.isFromOutside;
    // What began with https, or has an address that others wrote, can't be led on to plain http.
    curl_easy_setopt(curl, CURLOPT_REDIR_PROTOCOLS_STR, staysHere ? "http,https" : "https");
    if (request.isFromOutside) {
        curl_easy_setopt(curl, CURLOPT_OPENSOCKETFUNCTION, &OpenOutside);
        curl_easy_setopt(curl, CURLOPT_PROXY, "");  // which would look up the host by itself
    }
    // Headers carry the player's token, which is for the server that was asked and no other.
    curl_easy_setopt(curl, CURLOPT_FOLLOWLOCATION, request.headers.empty() ? 1L : 0L);
    curl_easy_setopt(curl, CURLOPT_MAXREDIRS, 5L);
    curl_easy_setopt(curl, CURLOPT_HTTPHEADER, headers);
    // Seconds become whole milliseconds, 10 giving 10000. Zero would not mean at once: libcurl
    // takes it as its own default here, and as no limit at all for the timeout below.
    curl_easy_setopt(curl, CURLOPT_CONNECTTIMEOUT_MS, static_cast<long>(request.connectTimeout * 1000));
    curl_easy_setopt(curl, CURLOPT_TIMEOUT_MS, static_cast<long>(request.timeout * 1000));
    // The connection is not kept for a later request, which on an open one would not call
    // OpenOutside.
    curl_easy_setopt(curl, CURLOPT_FORBID_REUSE, 1L);
    // Without this libcurl may use signals for its timeouts, which does not go with several
    // threads.
    curl_easy_setopt(curl, CURLOPT_NOSIGNAL, 1L);
    curl_easy_setopt(curl, CURLOPT_WRITEFUNCTION, &TakeBytes);
    curl_easy_setopt(curl, CURLOPT_WRITEDATA, this);
    // The optional still counts as filled after its string has been moved out, so the tests of
    // request.put below hold.
    sent = request.put ? std::move(*request.put) : EncodeForm(request.form);
    if (request.put || request.post || !sent.empty()) {
        // The size is told because the bytes may hold zeros, and libcurl would otherwise measure
        // them with strlen.
        curl_easy_setopt(curl, CURLOPT_POSTFIELDSIZE, static_cast<long>(sent.size()));
        curl_easy_setopt(curl, CURLOPT_POSTFIELDS, sent.data());
    }
    // This changes only the verb; the bytes travel as those of a POST. With both put and remove
    // set, DELETE wins.
    if (request.put) curl_easy_setopt(curl, CURLOPT_CUSTOMREQUEST, "PUT");
    if (request.remove) curl_easy_setopt(curl, CURLOPT_CUSTOMREQUEST, "DELETE");
    return true;
}

void Http::Exchange::End(CURLcode result) {
    long status = 0;
    // All that is asked of the handle comes before its cleanup, the date header included, whose
    // text belongs to it. The status stays 0 when no server answered.
    curl_easy_getinfo(curl, CURLINFO_RESPONSE_CODE, &status);
    curl_off_t untilConnected = 0;
    curl_easy_getinfo(curl, CURLINFO_PRETRANSFER_TIME_T, &untilConnected);
    curl_header* date = nullptr;
    // The -1 picks the last answer after redirects. A date that can't be read gives a negative
    // time and leaves reply.date as it was.
    if (curl_easy_header(curl, "date", 0, CURLH_HEADER, -1, &date) == CURLHE_OK)
        if (const time_t since1970 = curl_getdate(date->value, nullptr); since1970 >= 0)
            reply.date = DateTime(1970, 1, 1) + TimeSpan{since1970 * TimeSpan::second};
    curl_easy_cleanup(curl);
    curl_slist_free_all(headers);

    using Outcome = HttpReply::Outcome;
    reply.status = static_cast<int>(status);
    if (result != CURLE_OK) reply.error = curl_easy_strerror(result);
    switch (result) {
        case CURLE_OK:
            reply.outcome = Outcome::Answered;
            break;
        case CURLE_OPERATION_TIMEDOUT:
            reply.outcome = Outcome::TimedOut;
            // The time until the transfer could begin is 0 as long as the connection, encryption
            // included, is not up.
            reply.error = untilConnected ? "the answer took too long" : "connecting took too long";
            break;
        // Work passes this code itself, for an exchange that was aborted or is cut off at the end.
        case CURLE_ABORTED_BY_CALLBACK:
            reply.outcome = Outcome::Aborted;
            break;
        case CURLE_WRITE_ERROR:
            reply.outcome = Outcome::TooLarge;
            reply.error = "the answer is longer than " + std::to_string(request.longest) + " bytes";
            break;
        case CURLE_UNSUPPORTED_PROTOCOL:
        case CURLE_URL_MALFORMAT:
            reply.outcome = Outcome::BadRequest;
            break;
        // Also a failed lookup, a refused certificate or too many redirects; the error keeps
        // libcurl's words for which it was.
        default:
            reply.outcome = Outcome::NoConnection;
    }
}

// One thread has all transfers under way at once, so that a slow server holds up nobody else.
void Http::Work() {
    std::vector<std::shared_ptr<Exchange>> running;
    const auto finish = [&](const std::shared_ptr<Exchange>& exchange) {
        const std::lock_guard guard(lock);
        finished.push_back(exchange);
        changed.notify_all();
    };
    const auto end = [&](const std::shared_ptr<Exchange>& exchange, CURLcode result) {
        // Before End, since a handle has to leave the multi handle before it is cleaned up.
        curl_multi_remove_handle(transfers, exchange->curl);
        exchange->End(result);
        finish(exchange);
    };
    while (!ending) {
        std::deque<std::shared_ptr<Exchange>> starting;
        {
            // Held only for the swap, so that Send never waits for the network.
            const std::lock_guard guard(lock);
            starting.swap(waiting);
        }
        for (const auto& exchange : starting)
            if (exchange->Begin()) {
                curl_multi_add_handle(transfers, exchange->curl);
                running.push_back(exchange);
            } else {
                finish(exchange);
            }
        int count = 0;
        curl_multi_perform(transfers, &count);
        while (const CURLMsg* message = curl_multi_info_read(transfers, &count)) {
            // Always found, as a handle is in running from when it is added until it is ended.
            const auto done = std::ranges::find(running, message->easy_handle, &Exchange::curl);
            // Copied first, because removing the handle makes the message invalid.
            const CURLcode result = message->data.result;
            end(*done, result);
            running.erase(done);
        }
        std::erase_if(running, [&](const auto& exchange) {
            // Read once: if the mark came between two reads, the exchange would leave running
            // without having been ended.
            const bool aborted = exchange->aborted;
            if (aborted) end(exchange, CURLE_ABORTED_BY_CALLBACK);
            return aborted;
        });
        // Returns early for a busy socket, a timer of libcurl's or a wakeup. A wakeup that comes
        // before the call is remembered, so a request sent since the swap does not lie waiting.
        curl_multi_poll(transfers, nullptr, 0, longTime, nullptr);
    }
    // The game closes at once, even while a name is looked up that nobody answers for.
    for (const auto& exchange : running) {
        // Keeps the cleanup in End from waiting for a lookup thread.
        curl_easy_setopt(exchange->curl, CURLOPT_QUICK_EXIT, 1L);
        end(exchange, CURLE_ABORTED_BY_CALLBACK);
    }
}

void Http::Tell() {
    std::unique_lock guard(lock);
    // A run that is to repeat itself hears its answers in the frame after it asked.
    if (world.waitsForLoads) changed.wait(guard, [this] { return finished.size() == underWay.size(); });
    std::vector<std::shared_ptr<Exchange>> answered(finished.begin(), finished.end());
    finished.clear();
    // Unlocked before anybody is told, since a listener may call Send, which takes the same lock
    // and would wait forever.
    guard.unlock();
    // Told in the order they were sent, whichever server was quicker.
    std::ranges::sort(answered, {}, [](const auto& exchange) { return exchange->number; });
    for (const auto& exchange : answered) {
        std::erase(underWay, exchange);
        if (!exchange->owner.IsOver())
            Guarded("in a server's answer", [&] { exchange->told(exchange->reply); });
    }
}

}  // namespace engine
