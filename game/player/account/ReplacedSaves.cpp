/*
 * Keeps games that gave way to others as packed files on the device and finds them again by social
 * id. An account has two files, one for the game replaced last and one for a further one; a
 * guest's game has a single file. Writing, finding and forgetting share these names, and Read
 * gives a Copy without a save when a file is missing or can't be used.
 */
#include "game/player/account/ReplacedSaves.h"

#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/base/Md5.h"
#include "engine/files/DataFolder.h"
#include "engine/files/Gzip.h"
#include "game/player/save/DataManager.h"
#include "game/player/save/PlayerData.h"
#include "game/player/save/side/StorageHelper.h"

namespace game {

namespace {

struct ReplacedSave {
    std::string save;
    StorageHelper::Copies sides;
    FIELDS(ReplacedSave, save, sides)
};

struct Files {
    std::string last, further;
};
Files FilesOf(const std::string& socialId) {
    const std::string player = "replaced/" + Md5(socialId);
    return {player + ".dat", player + "-further.dat"};
}

// Nobody knows one guest from the next: each of their games has a file of its own, by when it began.
constexpr std::string_view guest = "guest";
std::string FileOfGuest(const PlayerData& player) {
    // Counted in whole seconds. The same first login gives the same name, so a guest's game that
    // is replaced twice overwrites its own file.
    return "replaced/guest-" + std::to_string(player.firstLoginTime.ticks / TimeSpan::Seconds(1).ticks) +
           ".dat";
}

std::vector<std::string> AllFilesOf(const std::string& socialId) {
    if (!socialId.empty()) return {FilesOf(socialId).last, FilesOf(socialId).further};
    std::vector<std::string> files;
    for (const std::string& name : DataFolder::List("replaced"))
        if (name.starts_with(guest)) files.push_back("replaced/" + name);
    return files;
}

}  // namespace

static CloudSave::Copy Read(const std::string& file) {
    CloudSave::Copy copy{.code = platform::CloudFiles::ObjectNotFound};
    const auto bytes = DataFolder::Read(file);
    if (!bytes) return copy;
    Guarded("reading a game that was replaced", [&] {
        const auto kept = FromJson<ReplacedSave>(Gunzip(*bytes).value_or(""));
        auto save = DataManager::Load(kept.save);
        save->ValidateDataAfterLoading();
        copy.sides = kept.sides;
        // Handed over only after loading and validation, so a throw on the way leaves a Copy
        // without a save and with ObjectNotFound.
        copy.save = std::move(save);
        copy.code = platform::CloudFiles::Success;
    });
    return copy;
}

bool ReplacedSaves::Keep() {
    const PlayerData& player = Player();
    const ReplacedSave kept{DataManager::Instance().GenerateDataJsonString(),
                            StorageHelper::CopyThoseOfPlayer()};
    if (player.IsGuest()) return DataFolder::Write(FileOfGuest(player), Gzip(ToJson(kept)));
    const Files files = FilesOf(player.socialId);
    // A new beginning must not cost what the same player had reached before.
    const int before = Read(files.last).Level();
    // With level 30 in the last file, 5 played now and 20 in the further file, the 30 moves to
    // further. Were 40 there already, the 30 would be overwritten below.
    if (before > player.level && before > Read(files.further).Level())
        DataFolder::Rename(files.last, files.further);
    if (!DataFolder::Write(files.last, Gzip(ToJson(kept)))) return false;
    // It may have begun as a guest's: that one has gone on under the account, and isn't there twice.
    if (const std::string begun = FileOfGuest(player); DataFolder::Exists(begun)) DataFolder::Remove(begun);
    return true;
}

void ReplacedSaves::KeepFurther(const std::string& socialId, const CloudSave::Copy& inCloud) {
    const std::string file = FilesOf(socialId).further;
    // A copy without a save has level 0 and ends here even when there is no file, so the save can
    // be dereferenced below. On a tie the file stays.
    if (inCloud.Level() <= Read(file).Level()) return;
    const ReplacedSave kept{inCloud.save->GenerateDataJsonString(), inCloud.sides};
    DataFolder::Write(file, Gzip(ToJson(kept)));
}

std::vector<CloudSave::Copy> ReplacedSaves::Find(const std::string& socialId) {
    std::vector<CloudSave::Copy> found;
    for (const std::string& file : AllFilesOf(socialId))
        if (CloudSave::Copy copy = Read(file); copy.save) found.push_back(std::move(copy));
    return found;
}

void ReplacedSaves::Forget(const std::string& socialId) {
    // An empty id means the games of all guests on this device.
    for (const std::string& file : AllFilesOf(socialId))
        if (DataFolder::Exists(file)) DataFolder::Remove(file);
}

}  // namespace game
