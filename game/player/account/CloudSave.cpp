/*
 * Packs the save and its side files into the cloud, reads them back as a Copy, and removes them.
 * The public requests start private routines and hand back an Answer that the routine fills.
 * Uploading and deleting go through FindOwner, so files are touched only when the player of this
 * save is the one signed in. Restore signs in and then relies on Download, which builds the save
 * aside; it is played only once somebody calls Install on the Copy.
 */
#include "game/player/account/CloudSave.h"

#include <stdexcept>

#include "engine/base/Texts.h"
#include "engine/files/Gzip.h"
#include "engine/net/Http.h"
#include "game/core/DateTimeHelper.h"
#include "game/core/Deployment.h"
#include "game/core/LogEvent.h"
#include "game/player/account/CloudCopies.h"
#include "game/player/account/SocialSignIn.h"
#include "game/player/net/CheckInternet.h"
#include "game/player/progress/ProgressReports.h"
#include "game/player/save/DataManager.h"
#include "game/player/save/PlayerData.h"
#include "game/player/save/side/BaseUserStorage.h"
#include "game/player/save/side/StorageHelper.h"
#include "game/shell/LoadingCanvas.h"
#include "game/shell/popups/PopupManager.h"

namespace game {

using platform::CloudFiles;
using namespace CloudCopies;

static void Say(const char* title, const std::string& message) {
    PopupManager::Instance().CreatePopupMessage(Texts::Of(title), message);
}

// For the id 42 the names are SaveData/42, SaveData/42_V3 and, for a side file, SaveData/42/ with
// the file's name behind it. Changing the pattern would leave copies that already lie in the cloud
// unfound.
std::string CloudCopies::PlainName(const std::string& id) { return "SaveData/" + Http::Encode(id); }
std::string CloudCopies::PackedName(const std::string& id) { return PlainName(id) + "_V3"; }
std::string CloudCopies::SideName(const std::string& id, const char* file) {
    return PlainName(id) + "/" + file;
}

CloudSave::CloudSave(World& ofWorld) : world(ofWorld), files(CloudFiles::Current()) {
    // An empty address means that there is no cloud. ReadText fetches the same shared CloudFiles
    // by itself, so it depends on what is set here.
    files.address = Deployment::Get().cloudFiles;
}

// ---- up

Request<bool> CloudSave::Upload() {
    const Answer<bool> isKept;
    world.routines.Start(TakeUp(isKept));
    return isKept;
}

// The save says whose it is, but only the service knows who is there. Nobody, when they differ.
static Routine FindOwner(std::optional<SocialUser>* owner) {
    const LoginType login = SocialSignIn::LastLogin();
    co_await SocialSignIn::Current().Login(login, true);
    const SocialUser* user = SocialSignIn::User(login);
    // Copied out, so that the caller has id and token at hand through its own waits. An empty
    // owner stands for a failed login as well as for another player.
    if (user && user->id == Player().socialId) *owner = *user;
}

Routine CloudSave::TakeUp(Answer<bool> isKept) {
    const Hold busy = LoadingCanvas::Show();
    if (Player().IsGuest() || !HasCloud())
        co_return Say("UI/Error", Texts::Of("Setting/Setting_SaveFailedDescription"));
    const bool isOnline = co_await CheckInternet::IsOnline();
    if (!isOnline) co_return Say("UI/Error", Texts::Of("Setting/Setting_SaveFailedNoInternet"));

    std::optional<SocialUser> owner;
    co_await FindOwner(&owner);
    if (!owner) co_return Say("UI/Error", Texts::Of("Setting/Setting_SaveFailedDescription"));
    const SocialUser& user = *owner;

    CloudFiles::Reply reply;
    // The side files go up before the save. When one of them fails, the save in the cloud is still
    // the former one, though side files written until then stay replaced.
    for (const BaseUserStorage* side : StorageHelper::ListAllStorage()) {
        reply =
            co_await files.Write(SideName(user.id, side->fileName3), user.accessToken, Gzip(side->ToText()));
        if (reply.code != CloudFiles::Success) co_return Say("UI/Error", reply.error);
    }
    // Set before the text is made, so that the copy can carry it.
    DataManager::Instance().lastDateOnline = DateTimeHelper::GetTimeNow();
    reply = co_await files.Write(PackedName(user.id), user.accessToken,
                                 Gzip(DataManager::Instance().GenerateDataJsonString()));
    if (reply.code != CloudFiles::Success) co_return Say("UI/Error", reply.error);
    // Set only after success; the text that was just written is older than this.
    DataManager::Instance().lastSaveTime = DateTimeHelper::GetTimeNow();
    DataManager::MarkChanged();
    ProgressReports::Current().onMissionValue(MissionValueType::BackupData, 1);
    Say("Setting/Setting_SaveSuccessTitle", Texts::Of("Setting/Setting_SaveSuccessDescription"));
    isKept(true);
}

// ---- away

Request<bool> CloudSave::Delete() {
    if (Player().IsGuest() || !HasCloud()) return true;
    const Answer<bool> isGone;
    world.routines.Start(TakeAway(isGone));
    return isGone;
}

Routine CloudSave::TakeAway(Answer<bool> isGone) {
    const Hold busy = LoadingCanvas::Show();
    std::optional<SocialUser> owner;
    co_await FindOwner(&owner);
    if (!owner) co_return Say("UI/Error", Texts::Of("Setting/CantDeleteCopy"));
    // Without the save nobody finds the rest, so it goes first; the plain one, which is found in its place,
    // before it.
    std::vector<std::string> names{PlainName(owner->id), PackedName(owner->id)};
    // Both names of a side file are listed: three storages make 2 + 3 * 2 = 8 names.
    for (const BaseUserStorage* side : StorageHelper::ListAllStorage())
        names.insert(names.end(),
                     {SideName(owner->id, side->fileName), SideName(owner->id, side->fileName3)});
    for (const std::string& name : names) {
        const CloudFiles::Reply reply = co_await files.Remove(name, owner->accessToken);
        // A missing file counts as removed, so a second attempt after a failure half-way can start
        // from the top and pass over what is gone already.
        if (reply.code != CloudFiles::Success && reply.code != CloudFiles::ObjectNotFound)
            co_return Say("UI/Error", Texts::Of("Setting/CantDeleteCopy"));
    }
    isGone(true);
}

// ---- down

Routine CloudCopies::ReadText(std::string packed, std::string plain, std::string token,
                              CloudFiles::Reply* reply) {
    CloudFiles& files = CloudFiles::Current();
    *reply = co_await files.Read(packed, token);
    // Only a missing packed copy leads to the plain one. Other failures, a damaged packed copy
    // among them, are passed on as they are instead of falling back on a text that may be older.
    if (reply->code == CloudFiles::ObjectNotFound) {
        *reply = co_await files.Read(plain, token);
    } else if (reply->code == CloudFiles::Success) {
        const auto text = Gunzip(reply->bytes);
        *reply = text ? CloudFiles::Reply{.code = CloudFiles::Success, .bytes = *text}
                      : CloudFiles::Reply{.code = damaged, .error = "The copy is damaged."};
    }
}

static std::unique_ptr<DataManager> SaveIn(const std::string& text) {
    // Throws for a text without a player; BringDown turns that into a failed copy.
    auto save = DataManager::Load(text);
    if (!save->playerData.Exists()) throw std::runtime_error("The copy belongs to no player.");
    save->ValidateDataAfterLoading();
    return save;
}

Request<CloudSave::Copy> CloudSave::Download(LoginType from) {
    const Answer<Copy> answer;
    world.routines.Start(BringDown(from, answer));
    return answer;
}

Routine CloudSave::BringDown(LoginType from, Answer<Copy> answer) {
    if (!SocialSignIn::User(from)) co_return;
    if (files.address.empty()) co_return answer({.code = CloudFiles::ObjectNotFound});
    const Hold busy = LoadingCanvas::Show();
    const SocialUser user = *SocialSignIn::User(from);
    CloudFiles::Reply reply;
    co_await ReadText(PackedName(user.id), PlainName(user.id), user.accessToken, &reply);

    Copy copy{.code = reply.code};
    // A text that can't be used turns Success into Failure and leaves its reason in reply.error,
    // which the message further down shows.
    if (copy.code == CloudFiles::Success) try {
            copy.save = SaveIn(reply.bytes);
        } catch (const std::exception& error) {
            copy.code = CloudFiles::Failure;
            reply.error = error.what();
        }
    // Side files are fetched only for a usable save. A missing one is passed over silently, a
    // damaged one is logged and left out, and any other failure drops the save too.
    if (copy.save)
        for (const BaseUserStorage* side : StorageHelper::ThoseOfPlayer()) {
            co_await ReadText(SideName(user.id, side->fileName3), SideName(user.id, side->fileName),
                              user.accessToken, &reply);
            if (reply.code == CloudFiles::Success) {
                copy.sides[side->fileName3] = std::move(reply.bytes);
            } else if (reply.code == damaged) {
                LogError(std::string("the copy of ") + side->fileName3 + " can't be used: " + reply.error);
            } else if (reply.code != CloudFiles::ObjectNotFound) {
                // Played without it, the game would soon take the place of the whole copy.
                copy = {.code = reply.code};
                break;
            }
        }
    // ObjectNotFound stays quiet here; BringBack tells the player about it in words of its own.
    if (!copy.save && copy.code != CloudFiles::ObjectNotFound) {
        LogError("the copy in the cloud can't be used: " + reply.error);
        Say("UI/Error", Texts::Fill("Setting/CantLoadSavedData", reply.error));
    }
    answer(std::move(copy));
}

int CloudSave::Copy::Level() const { return save ? save->playerData->level : 0; }

// Moves the save out, so a Copy can be installed only once; afterwards its Level is 0.
void CloudSave::Copy::Install() { DataManager::ChangeHands(std::move(save), sides); }

Request<CloudSave::Copy> CloudSave::Restore(LoginType from) {
    const Answer<Copy> answer;
    world.routines.Start(BringBack(from, answer));
    return answer;
}

Routine CloudSave::BringBack(LoginType from, Answer<Copy> answer) {
    const Hold busy = LoadingCanvas::Show();
    const SignInResult login = co_await SocialSignIn::Current().Login(from);
    if (login.outcome != SignInResult::SignedIn) co_return SocialSignIn::ShowFailure(from, login);
    LogEvent("data_restore_start");
    Copy copy = co_await Download(from);
    const bool isNone = copy.code == CloudFiles::ObjectNotFound;
    // BringDown has told the player about a failed download already.
    if (!copy.save && !isNone) co_return;
    LogEvent("data_restore_complete");
    if (isNone) Say("UI/Error", Texts::Of("Error/SavedFileIsNotExist"));
    // A missing copy is answered too, with ObjectNotFound and no save, so whoever asked can tell
    // it from a failure.
    answer(std::move(copy));
}

}  // namespace game
