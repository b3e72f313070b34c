/*
 * Carries one question to the service and turns the text that comes back into an outcome and a
 * filled record. AskService starts Exchange as a routine and returns at once with an answer that
 * the routine completes later. Exchange builds a request, sends it, may let the player decide on
 * another try, and hands the body to Understand, which reads the envelope first and the record
 * second. Addresses, token and timeouts come from the current WebserviceHelper at the moment of
 * each send, so they have to be set before a question is asked.
 */
#include "game/player/net/WebserviceTransport.h"

#include <algorithm>

#include "engine/base/Log.h"
#include "engine/base/Strings.h"
#include "engine/base/Texts.h"
#include "engine/net/Gate.h"
#include "game/core/DateTimeHelper.h"
#include "game/core/LogEvent.h"
#include "game/player/net/TryAgain.h"
#include "game/player/net/WebserviceHelper.h"
#include "game/shell/LoadingCanvas.h"

namespace game {

using Outcome = HttpReply::Outcome;

// ---- the question

namespace {

// Kept for the whole exchange, because each further try builds a new request from it.
struct Question {
    std::string uri;
    std::optional<WSForm> fields;  // posted, if only an empty form
    WSAsking how;
};

// What may be logged of an address: the player is known by what follows.
std::string Page(const std::string& address) { return address.substr(0, address.find('?')); }

HttpRequest RequestFor(const Question& question) {
    const WebserviceHelper& service = WebserviceHelper::Current();
    HttpRequest request{.url = question.uri,
                        .headers = {{"hl", std::string(Texts::Language())}},
                        .connectTimeout = service.connectTimeout,
                        .timeout = service.timeout,
                        .longest = 2 << 20};
    // A token given with the question wins even when it is empty, and its header is then sent all
    // the same. Without one the service's own token is used, and an empty one leaves the header
    // out.
    const std::string token = question.how.accessToken.value_or(service.accessToken);
    if (question.how.accessToken || !token.empty()) request.headers["accessToken"] = token;
    if (!service.server.empty()) request.headers["server"] = service.server;
    if (!service.qv.empty()) request.headers["qv"] = service.qv;
    if (question.fields) {
        request.post = true;
        request.form = *question.fields;
        // The token goes into the form whether or not it is empty, and it replaces a field of the
        // same name.
        request.form["accessToken"] = token;
    } else {  // nobody on the way may answer with what was true before
        // "/a" becomes "/a?t=5" and "/a?b=1" becomes "/a?b=1&t=5". The time makes each address a
        // new one for any cache.
        request.url += question.uri.find('?') == question.uri.npos ? "?t=" : "&t=";
        request.url += std::to_string(DateTimeHelper::GetTimeNow().ticks);
    }
    return request;
}

// ---- the reply

// Also one that was written as a text.
int WholeNumber(const JsonValue* value) {
    int number = 0;
    // Both 200 and "200" are read as 200. A missing value throws, so whoever calls this for an
    // optional key has to ask Told first.
    if (!value || !ReadNumber(value->kind == JsonValue::Kind::Text ? value->text : ToJson(*value), number))
        throw JsonError("there is no number where one belongs");
    return number;
}

// A key that is missing and one that is null count as the same: nothing was told.
const JsonValue* Told(const JsonValue& reply, std::string_view key) {
    const JsonValue* value = reply.Find(key);
    return value && value->kind != JsonValue::Kind::Null ? value : nullptr;
}

}  // namespace

WSRootResponse WSRootResponse::Read(std::string_view text) {
    const JsonValue reply = JsonValue::Parse(text);
    // The service's 200 becomes 1 and any other number 0. Without an "s" the text is no envelope,
    // and WholeNumber throws.
    WSRootResponse root{.status = WholeNumber(reply.Find("s")) == 200 ? 1 : 0};
    // The error depends on "code" alone and not on the status, so the two are read independently
    // of each other.
    if (const JsonValue* code = Told(reply, "code")) {
        root.error = WSError{WholeNumber(code)};
        root.error->banReason = reply.TextOr("banReason");
        if (const JsonValue* left = Told(reply, "timeLeft")) root.error->timeLeft = WholeNumber(left);
    }
    if (const JsonValue* data = Told(reply, "data")) root.data = *data;
    return root;
}

namespace {

// Whatever goes wrong is told to those who make the game; what was said stays between player and service.
WSError Trouble(int code, const char* event, const Question& question, const std::string& reason) {
    LogWarning("the service at " + Page(question.uri) + ": " + reason);
    LogEvent(event);
    return {code};
}

WSOutcome Understand(const Question& question, std::string text, const Type& type, void* record) {
    // This works on the raw text, before parsing, and matches only when there is no space after
    // the colon. Replies to posted forms are left as they came.
    if (!question.fields) {  // some of its tables are older than the game
        text = Replace(std::move(text), "\"quantity\":null", "\"quantity\":1");
        text = Replace(std::move(text), "\"infoId\":\"300\"", "\"infoId\":300");
    }
    WSRootResponse root;
    try {
        root = WSRootResponse::Read(text);
    } catch (const std::exception& error) {
        return {.error = Trouble(ErrorCode::serverError, "bug_9002_server_error", question, error.what())};
    }
    try {
        // A reply without data is still a good one: the record then keeps the values it was made
        // with.
        if (root.data.kind != JsonValue::Kind::Null) ReadJson(root.data, type, record);
    } catch (const std::exception&) {  // whose words may hold what the player alone should know
        const std::string reason = std::string("what it says is no ") + type.name;
        return {.error = Trouble(ErrorCode::serverError, "bug_9003_data_error", question, reason)};
    }
    // A reply that reports a failure can still bring a record, so hasRecord doesn't mean success;
    // isSuccess comes from the status in the envelope.
    return {.isSuccess = root.IsSuccess(), .hasRecord = true, .error = std::move(root.error)};
}

// The parameters are taken by value because the routine outlives the call that starts it;
// references to the caller's variables would dangle after the first co_await. The type is only
// pointed to, so it has to live longer than the exchange.
Routine Exchange(Question question, const Type* type, std::shared_ptr<void> record,
                 Answer<WSOutcome> answer) {
    LogInfo("REQUEST: " + Page(question.uri));
    HttpReply heard = co_await WebserviceHelper::Current().send(RequestFor(question));
    // A reply that was too large did arrive, so it is not asked for again but goes on to
    // Understand.
    while (heard.outcome != Outcome::Answered && heard.outcome != Outcome::TooLarge) {
        if (!question.how.enableRetry) {
            const std::string reason = heard.error.empty() ? "there was no answer" : heard.error;
            const WSError error =
                Trouble(ErrorCode::cantConnectToServer, "bug_9001_connection_error", question, reason);
            co_return answer({.error = error});
        }
        Hold aside = LoadingCanvas::StepAside();  // the busy sign of whoever waits gives way to the question
        const bool triesAgain = co_await AskToTryAgain(WSError{ErrorCode::cantConnectToServer});
        aside = {};
        // The player has just been asked and said no; isTold lets the caller know that no further
        // message is needed.
        if (!triesAgain)
            co_return answer({.error = WSError{.code = ErrorCode::cantConnectToServer, .isTold = true}});
        question.how = {.enableRetry = true};
        heard = co_await WebserviceHelper::Current().send(RequestFor(question));
    }
    WSOutcome outcome = Understand(question, std::move(heard.body), *type, record.get());
    // The order matters: CheckValidForGeneralError puts up a popup, so it may only run when there
    // is an error and the question wants it handled here.
    const bool endsSession = outcome.error && question.how.handleDefaultError &&
                             !WebserviceHelper::CheckValidForGeneralError(*outcome.error);
    if (endsSession) {
        // The record is withheld as well, so that nobody goes on with the data of a session that
        // is about to end.
        outcome.isSuccess = outcome.hasRecord = false;
        outcome.error->isTold = true;
    }
    answer(std::move(outcome));
}

}  // namespace

Request<WSOutcome> AskService(std::string uri, std::optional<WSForm> fields, WSAsking how, const Type& type,
                              std::shared_ptr<void> record) {
    // Nothing is sent in this case. A default outcome is already a failure with
    // cantConnectToServer.
    if (!IsPrivate(uri)) return WSOutcome();  // no service, or none that can be trusted
    const Answer<WSOutcome> answer;
    // The routine gets a copy of the answer that is returned below; what it puts into its copy
    // reaches whoever holds the returned one.
    World::Current().routines.Start(
        Exchange({std::move(uri), std::move(fields), std::move(how)}, &type, std::move(record), answer));
    return answer;
}

}  // namespace game
