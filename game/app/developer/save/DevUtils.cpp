/*
 * Fetches players' copies from the cloud and puts the played save in the place of one. Each
 * request passes MayReach, then starts a routine that does its transfers one after another and
 * reports through an Answer. Fetch reads the main copy first and the side files after it; Put
 * writes them the other way round.
 */
#include "game/app/developer/save/DevUtils.h"

#include <cstdlib>

#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/files/DataFolder.h"
#include "engine/files/Gzip.h"
#include "game/player/account/CloudCopies.h"
#include "game/player/account/CloudSave.h"
#include "game/player/save/DataManager.h"
#include "game/player/save/PlayerData.h"
#include "game/player/save/side/BaseUserStorage.h"
#include "game/player/save/side/StorageHelper.h"

namespace game {

using namespace CloudCopies;
using platform::CloudFiles;

// An unset variable gives null, from which no string may be built; it becomes an empty token,
// which IsAllowed turns down.
static std::string Token() {
    const char* token = std::getenv("VANTARIL_DEVELOPER_TOKEN");
    return token ? token : "";
}

bool DevUtils::IsAllowed() { return !Token().empty() && CloudSave::Current().HasCloud(); }

// False, and the log says why, for who may not and for no id.
static bool MayReach(const std::string& id) {
    if (!DevUtils::IsAllowed())
        LogError(
            "copies of players need VANTARIL_DEVELOPER_TOKEN in the environment, and cloudFiles in "
            "deployment.json");
    else if (id.empty())
        LogError("whose copy? Say the id that the sign-in service has for the player");
    else
        return true;
    return false;
}

// A refusal is answered at once with null and starts no routine.
Request<std::shared_ptr<DataManager>> DevUtils::GetUserData(std::string userSocialId) {
    if (!MayReach(userSocialId)) return std::shared_ptr<DataManager>();
    const Answer<std::shared_ptr<DataManager>> answer;
    world.routines.Start(Fetch(std::move(userSocialId), answer));
    return answer;
}

// The parameters are values, so they live in the routine's own frame and last beyond the call that
// started it.
Routine DevUtils::Fetch(std::string id, Answer<std::shared_ptr<DataManager>> answer) {
    CloudFiles::Reply reply;
    co_await ReadText(PackedName(id), PlainName(id), Token(), &reply);
    std::shared_ptr<DataManager> save;
    // A read that fails and a copy that Load can't take both leave save null.
    if (reply.code == CloudFiles::Success)
        Guarded("reading a player's copy", [&] { save = DataManager::Load(reply.bytes); });
    else
        LogError("the copy can't be had: " + reply.error);
    if (save) save->SaveForDebug();
    // The side files are fetched even if the main copy failed, and the answer waits for them.
    co_await Current().DownloadFromFirebaseStorage(id);
    answer(save);
}

Request<int> DevUtils::DownloadFromFirebaseStorage(std::string userId) {
    if (!MayReach(userId)) return 0;
    const Answer<int> answer;
    world.routines.Start(FetchSides(std::move(userId), answer));
    return answer;
}

Routine DevUtils::FetchSides(std::string id, Answer<int> answer) {
    int found = 0;
    for (const BaseUserStorage* side : StorageHelper::ListAllStorage()) {
        CloudFiles::Reply reply;
        co_await ReadText(SideName(id, side->fileName3), SideName(id, side->fileName), Token(), &reply);
        // A missing side file is passed over and not counted: with two of five missing the answer
        // is 3.
        if (reply.code != CloudFiles::Success) continue;
        DataFolder::Write(Format("debug-{0}.json", side->fileName3), reply.bytes);
        ++found;
    }
    answer(found);
}

Request<bool> DevUtils::SaveToFirebaseStorage(std::string userId) {
    if (!MayReach(userId)) return false;
    const Answer<bool> answer;
    world.routines.Start(Put(std::move(userId), answer));
    return answer;
}

// The copy says whose it is; the save on this device still says that it is its own player's.
Routine DevUtils::Put(std::string id, Answer<bool> answer) {
    CloudFiles& files = CloudFiles::Current();
    // Going through JSON gives a separate object. Setting the id on the played save itself would
    // change whose it is on this device.
    const auto copy = DataManager::Load(DataManager::Instance().GenerateDataJsonString());
    copy->playerData->socialId = id;
    // All texts are made before the first write, so the copy shows one moment even if the save
    // changes while the writes are awaited.
    std::vector<std::pair<std::string, std::string>> all;
    for (const BaseUserStorage* side : StorageHelper::ListAllStorage())
        all.emplace_back(SideName(id, side->fileName3), side->ToText());
    all.emplace_back(PackedName(id), copy->GenerateDataJsonString());  // the last: with it the copy is whole
    for (const auto& [name, text] : all) {
        const CloudFiles::Reply reply = co_await files.Write(name, Token(), Gzip(text));
        if (reply.code == CloudFiles::Success) continue;
        LogError("the copy can't be written: " + reply.error);
        // The first failure ends it. The main copy is last in the list, so it is not written after
        // a side file has failed; what went up before stays there.
        co_return answer(false);
    }
    LogInfo("On success!!!");
    answer(true);
}

// The log shows the sentence unchanged when packing and unpacking agree.
void DevUtils::TestGZipCompressor() {
    constexpr const char* text = "A narwhal, a lantern and a sky full of cross little creatures.";
    LogInfo("decompressed: " + Gunzip(Gzip(text)).value_or("(damaged)"));
}

}  // namespace game
