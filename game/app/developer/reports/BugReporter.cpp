/*
 * Keeps the latest log messages for a console page and sends chosen ones to cloud storage. Log
 * calls reach Hear through the listener, which stores them under a lock; Draw works on a copy and
 * filters it. A line's button has Describe wrap the text with the player's records, and the upload
 * then runs as a routine that answers true or false.
 */
#include "game/app/developer/reports/BugReporter.h"

#include <imgui/imgui.h>
#include <imgui/imgui_stdlib.h>

#include "engine/app/AtStart.h"
#include "engine/base/Format.h"
#include "engine/base/Json.h"
#include "engine/base/Strings.h"
#include "engine/net/Http.h"
#include "game/app/developer/console/Console.h"
#include "game/catalogue/Terms.h"
#include "game/core/DateTimeHelper.h"
#include "game/player/account/SocialSignIn.h"
#include "game/player/save/PlayerData.h"
#include "platform/CloudFiles.h"

namespace game {

using platform::CloudFiles;

// ---- to the cloud

static Routine Put(std::string path, std::string json, std::string whenFinished, Answer<bool> isThere) {
    // Each way out answers isThere, since whoever asked waits for it. The strings are taken by
    // value because the routine lives on after its caller has returned.
    const SocialUser* user = SocialSignIn::User(SocialSignIn::LastLogin());
    if (!user || CloudFiles::Current().address.empty()) co_return isThere(false);
    const CloudFiles::Reply reply = co_await CloudFiles::Current().Write(path, user->accessToken, json);
    LogInfo(reply.code == CloudFiles::Success ? whenFinished : reply.error);
    isThere(reply.code == CloudFiles::Success);
}

Request<bool> UploadReport(std::string path, std::string json, std::string_view whenFinished) {
    const Answer<bool> isThere;
    World::Current().routines.Start(
        Put(std::move(path), std::move(json), std::string(whenFinished), isThere));
    return isThere;
}

// The season and mission records are those at the moment of the call, not of the time when the
// message was logged.
BugDetail BugReporter::Describe(std::string title, std::string stackTrace) {
    return {std::move(title), Player().socialId, std::move(stackTrace), Season(), Missions()};
}

Request<bool> BugReporter::UploadToFirebaseStorage(const BugDetail& report, BugType type, int bugID) {
    // The id is part of the file's name, so a report without one is refused before anything is
    // sent.
    if (report.userID.empty()) return false;
    const std::string name = Format("{0}_{1}_{2}_{3:dd-MM-yyyy}", report.userID, report.title, NameOf(type),
                                    DateTimeHelper::GetTimeNow());
    return UploadReport(Format("BugReport/{0}/{1}", bugID, Http::Encode(name)), ToJson(report),
                        "Finish Bug Report");
}

void BugReporter::PostBug(std::string_view exception, BugType type, int bugID) {
    // Only logs; nothing is uploaded from here.
    LogError(Format("{0} {1}: {2}", NameOf(type), bugID, exception));
}

// ---- the log

BugReporter::BugReporter(World&)
    : listener([this](LogLevel level, std::string_view message) { Hear(level, message); }) {}

// The lock is needed because messages may come from other threads while the page is drawn.
void BugReporter::Hear(LogLevel level, std::string_view message) {
    constexpr size_t most = 300, longest = 2000;
    const std::lock_guard guard(lock);
    // Cut before the comparison, so that a repeated message of 2500 characters still equals its
    // stored 2000.
    message = message.substr(0, longest);
    // Only a repeat directly after its like is counted: A, A, B, A makes three lines, the first
    // with times 2. The level of the first one stays.
    if (!lines.empty() && lines.back().text == message) {
        ++lines.back().times;
        return;
    }
    if (lines.size() == most) lines.pop_front();
    lines.push_back({level, std::string(message)});
}

std::deque<BugReporter::Line> BugReporter::Lines() const {
    const std::lock_guard guard(lock);
    return lines;
}

void BugReporter::Draw() {
    ImGui::Checkbox("only errors", &onlyErrors);
    ImGui::SameLine();
    ImGui::SetNextItemWidth(-1);
    ImGui::InputTextWithHint("##find", "find", &filter);
    if (!told.empty()) ImGui::TextWrapped("%s", told.c_str());
    // A copy, so that the lock is not held while drawing. Anything logged in the loop below calls
    // Hear, which would otherwise lock the same mutex again on this thread.
    const std::deque<Line> all = Lines();
    const std::string wanted = ToLower(filter);
    // Runs from the newest to the oldest. The test comes before the decrement, so the unsigned
    // index ends at 0 without wrapping round.
    for (size_t i = all.size(); i-- > 0;) {
        const Line& line = all[i];
        if ((onlyErrors && line.level != LogLevel::Error) ||
            ToLower(line.text).find(wanted) == std::string::npos)
            continue;
        // Gives each line's "Send" button an identity of its own, as they all bear the same label.
        ImGui::PushID(static_cast<int>(i));
        if (line.level == LogLevel::Error) {
            if (ImGui::Button("Send"))
                UploadToFirebaseStorage(Describe("Log", line.text), BugType::None, 0)
                    .Then(&life, [this](bool isThere) {
                        told = isThere ? "It was sent." : "Nobody is signed in, or there is no cloud.";
                    });
            ImGui::SameLine();
        }
        const ImVec4 color = line.level == LogLevel::Error     ? ImVec4(1, 0.5f, 0.45f, 1)
                             : line.level == LogLevel::Warning ? ImVec4(1, 0.85f, 0.4f, 1)
                                                               : ImVec4(0.8f, 0.8f, 0.9f, 1);
        ImGui::PushStyleColor(ImGuiCol_Text, color);
        // The text goes in through %s, so a percent sign in a message is not taken for a format.
        ImGui::TextWrapped("%s%s", line.times > 1 ? Format("{0} x ", line.times).c_str() : "",
                           line.text.c_str());
        ImGui::PopStyleColor();
        ImGui::PopID();
    }
}

static const ConsolePage page("Log", [] { BugReporter::Instance().Draw(); });
// The first use creates the module, so listening starts with the game and not when the page is
// first opened.
static const AtStart listening([] { BugReporter::Instance(); });

}  // namespace game
