/*
 * Reads, writes and removes files over HTTP. Each call builds a request, and Begin adds address
 * and token, starts Transfer as a routine and returns at once. Transfer repeats the request with
 * growing pauses until a reply is final or the time is up, and then gives the caller the result.
 */
#include "platform/CloudFiles.h"

#include "engine/scene/Within.h"

namespace platform {

using namespace engine;

Request<CloudFiles::Reply> CloudFiles::Read(const std::string& name, const std::string& accessToken) {
    return Begin({}, name, accessToken);
}

Request<CloudFiles::Reply> CloudFiles::Write(const std::string& name, const std::string& accessToken,
                                             std::string bytes) {
    return Begin({.headers = {{"Content-Type", "application/octet-stream"}}, .put = std::move(bytes)}, name,
                 accessToken);
}

Request<CloudFiles::Reply> CloudFiles::Remove(const std::string& name, const std::string& accessToken) {
    return Begin({.remove = true}, name, accessToken);
}

Request<CloudFiles::Reply> CloudFiles::Begin(HttpRequest request, const std::string& name,
                                             const std::string& accessToken) {
    // A slash is added only where the address lacks one. The name goes in as it is, so it must
    // already be encoded.
    request.url = address + (address.ends_with('/') ? "" : "/") + name;
    request.headers["Authorization"] = "Bearer " + accessToken;
    const Answer<Reply> answer;
    world.routines.Start(Transfer(std::move(request), answer));
    return answer;
}

static bool IsWorthAnotherTry(const HttpReply& reply) {
    using Outcome = HttpReply::Outcome;
    // Server errors and 429, too many requests, may pass with time; other statuses, such as 403 or
    // 404, are taken as final.
    if (reply.outcome == Outcome::Answered) return reply.status >= 500 || reply.status == 429;
    return reply.outcome == Outcome::NoConnection || reply.outcome == Outcome::TimedOut;
}

// Without an answer the code stays at its default, Failure. A 404 gets a code of its own, so that
// a file that does not exist can be told from a transfer that failed.
static CloudFiles::Reply Understood(HttpReply heard) {
    if (heard.IsGood()) return {.code = CloudFiles::Success, .bytes = std::move(heard.body)};
    if (heard.outcome != HttpReply::Outcome::Answered)
        return {.error = heard.error.empty() ? "There was no answer." : heard.error};
    return {.code = heard.status == 404 ? CloudFiles::ObjectNotFound : heard.status,
            .error = "The server said " + std::to_string(heard.status) + "."};
}

Routine CloudFiles::Transfer(HttpRequest request, Answer<Reply> answer) {
    const double end = world.time.realNow + retryTime;
    // With 30 seconds and replies that fail at once, the tries come at 0, 1, 3, 7 and 15 seconds.
    // The next pause of 16 would end at 31, so the fifth reply is handed over as it is.
    for (double pause = 1;; pause *= 2) {
        const double left = end - world.time.realNow;
        request.timeout = static_cast<float>(left);
        // The request is copied, not moved, because the next round sends it again.
        HttpReply heard = co_await Within(left, send(request));
        if (!IsWorthAnotherTry(heard) || world.time.realNow + pause >= end)
            co_return answer(Understood(std::move(heard)));
        co_await RealSeconds(pause);
    }
}

}  // namespace platform
