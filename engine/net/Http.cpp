#include "engine/net/Http.h"

#include <curl/curl.h>

#include <algorithm>
#include <atomic>

#include "engine/base/Log.h"
#include "engine/base/Ref.h"

namespace engine {

struct Http::Exchange {
    uint64_t number;
    HttpRequest request;
    HttpReply reply;
    OwnerLife owner;
    Told told;
    std::atomic<bool> aborted = false;
};

namespace {

size_t TakeBytes(char* bytes, size_t size, size_t count, void* data) {
    auto& [reply, longest, tooLarge] = *static_cast<std::tuple<HttpReply&, size_t, bool&>*>(data);
    if (reply.body.size() + size * count > longest) {
        tooLarge = true;
        return 0;
    }
    reply.body.append(bytes, size * count);
    return size * count;
}

int GoesOn(void* data, curl_off_t, curl_off_t, curl_off_t, curl_off_t) {
    return *static_cast<std::atomic<bool>*>(data) ? 1 : 0;
}

bool HasLineBreak(const std::string& text) {
    return text.find_first_of(std::string_view("\r\n\0", 3)) != text.npos;
}

}  // namespace

Http::Http(World& ofWorld) : world(ofWorld) {
    static const bool ready = (curl_global_init(CURL_GLOBAL_DEFAULT), true);
    (void)ready;
    for (std::thread& thread : threads) thread = std::thread([this] { Work(); });
    world.Join(Moment::Input, [this] { Tell(); });
}

Http::~Http() {
    {
        std::lock_guard guard(lock);
        ending = true;
        waiting.clear();
        for (const auto& exchange : underWay) exchange->aborted = true;
    }
    changed.notify_all();
    for (std::thread& thread : threads) thread.join();
}

uint64_t Http::Send(const Referable* owner, HttpRequest request, Told told) {
    auto exchange = std::make_shared<Exchange>();
    exchange->number = ++last;
    exchange->request = std::move(request);
    exchange->owner = OwnerLife(owner);
    exchange->told = std::move(told);
    underWay.push_back(exchange);
    {
        std::lock_guard guard(lock);
        waiting.push_back(exchange);
    }
    changed.notify_all();
    return last;
}

void Http::Abort(uint64_t number) {
    for (const auto& exchange : underWay)
        if (exchange->number == number) exchange->aborted = true;
}

std::string Http::Encode(std::string_view text) {
    constexpr char digits[] = "0123456789ABCDEF";
    std::string encoded;
    for (const char c : text) {
        const auto byte = static_cast<uint8_t>(c);
        if ((c >= 'a' && c <= 'z') || (c >= 'A' && c <= 'Z') || (c >= '0' && c <= '9') ||
            std::string_view("-_.~").find(c) != std::string_view::npos)
            encoded += c;
        else
            encoded += {'%', digits[byte >> 4], digits[byte & 15]};
    }
    return encoded;
}

std::string Http::EncodeForm(const std::map<std::string, std::string>& form) {
    std::string encoded;
    for (const auto& [key, value] : form) {
        if (!encoded.empty()) encoded += '&';
        encoded += Encode(key) + '=' + Encode(value);
    }
    return encoded;
}

static HttpReply Perform(const HttpRequest& request, std::atomic<bool>& aborted) {
    HttpReply reply;
    curl_slist* headers = nullptr;
    for (const auto& [name, value] : request.headers) {
        if (HasLineBreak(name) || HasLineBreak(value)) {  // it would start a header of its own
            curl_slist_free_all(headers);
            reply.outcome = HttpReply::Outcome::BadRequest;
            reply.error = "header " + name + " holds a line break";
            return reply;
        }
        headers = curl_slist_append(headers, (name + ": " + value).c_str());
    }
    CURL* curl = curl_easy_init();
    bool tooLarge = false;
    std::tuple<HttpReply&, size_t, bool&> taking{reply, request.longest, tooLarge};
    curl_easy_setopt(curl, CURLOPT_URL, request.url.c_str());
    curl_easy_setopt(curl, CURLOPT_PROTOCOLS_STR, "http,https");
    curl_easy_setopt(curl, CURLOPT_REDIR_PROTOCOLS_STR, "http,https");
    curl_easy_setopt(curl, CURLOPT_FOLLOWLOCATION, 1L);
    curl_easy_setopt(curl, CURLOPT_MAXREDIRS, 5L);
    curl_easy_setopt(curl, CURLOPT_HTTPHEADER, headers);
    curl_easy_setopt(curl, CURLOPT_CONNECTTIMEOUT_MS, static_cast<long>(request.connectTimeout * 1000));
    curl_easy_setopt(curl, CURLOPT_TIMEOUT_MS, static_cast<long>(request.timeout * 1000));
    curl_easy_setopt(curl, CURLOPT_NOSIGNAL, 1L);
    curl_easy_setopt(curl, CURLOPT_WRITEFUNCTION, &TakeBytes);
    curl_easy_setopt(curl, CURLOPT_WRITEDATA, &taking);
    curl_easy_setopt(curl, CURLOPT_NOPROGRESS, 0L);
    curl_easy_setopt(curl, CURLOPT_XFERINFOFUNCTION, &GoesOn);
    curl_easy_setopt(curl, CURLOPT_XFERINFODATA, &aborted);
    const std::string form = Http::EncodeForm(request.form);
    if (request.post || !form.empty()) {
        curl_easy_setopt(curl, CURLOPT_POSTFIELDSIZE, static_cast<long>(form.size()));
        curl_easy_setopt(curl, CURLOPT_POSTFIELDS, form.c_str());
    }
    const CURLcode result = curl_easy_perform(curl);
    long status = 0;
    curl_easy_getinfo(curl, CURLINFO_RESPONSE_CODE, &status);
    curl_header* date = nullptr;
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
            break;
        case CURLE_ABORTED_BY_CALLBACK:
            reply.outcome = Outcome::Aborted;
            break;
        case CURLE_UNSUPPORTED_PROTOCOL:
        case CURLE_URL_MALFORMAT:
            reply.outcome = Outcome::BadRequest;
            break;
        default:
            reply.outcome = tooLarge ? Outcome::TooLarge : Outcome::NoConnection;
    }
    return reply;
}

void Http::Work() {
    std::unique_lock guard(lock);
    while (true) {
        changed.wait(guard, [this] { return !waiting.empty() || ending; });
        if (ending) return;
        const std::shared_ptr<Exchange> exchange = std::move(waiting.front());
        waiting.pop_front();
        guard.unlock();
        exchange->reply = Perform(exchange->request, exchange->aborted);
        guard.lock();
        finished.push_back(exchange);
        changed.notify_all();
    }
}

void Http::Tell() {
    std::unique_lock guard(lock);
    // A run that is to repeat itself hears its answers in the frame after it asked.
    if (world.waitsForLoads) changed.wait(guard, [this] { return finished.size() == underWay.size(); });
    std::vector<std::shared_ptr<Exchange>> answered(finished.begin(), finished.end());
    finished.clear();
    guard.unlock();
    std::ranges::sort(answered, {}, [](const auto& exchange) { return exchange->number; });
    for (const auto& exchange : answered) {
        std::erase(underWay, exchange);
        if (!exchange->owner.IsOver())
            Guarded("in a server's answer", [&] { exchange->told(exchange->reply); });
    }
}

}  // namespace engine
