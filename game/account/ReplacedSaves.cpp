/*
 * Keeps up to two zipped games for each player on the device, in files named by the MD5 of the
 * social id, or "guest" without one. The "last" file holds what was replaced most recently, the
 * "further" one a game of a higher level. Writers compare levels through Read before they
 * overwrite anything, and Find hands out whatever can still be read.
 */
#include "game/account/ReplacedSaves.h"

#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/base/Md5.h"
#include "engine/files/DataFolder.h"
#include "engine/files/Gzip.h"
#include "game/save/DataManager.h"
#include "game/save/PlayerData.h"
#include "game/save/side/StorageHelper.h"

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
    const std::string player = "replaced/" + (socialId.empty() ? "guest" : Md5(socialId));
    return {player + ".dat", player + "-further.dat"};
}

}  // namespace

static CloudSave::Copy Read(const std::string& file) {
    CloudSave::Copy copy{.code = platform::CloudFiles::ObjectNotFound};
    const auto bytes = DataFolder::Read(file);
    if (!bytes) return copy;
    // The copy is filled only after loading and validation went through. Whatever throws before
    // leaves it as it began, without a save and with ObjectNotFound, so a damaged file counts as
    // none.
    Guarded("reading a game that was replaced", [&] {
        const auto kept = FromJson<ReplacedSave>(Gunzip(*bytes).value_or(""));
        auto save = DataManager::Load(kept.save);
        save->ValidateDataAfterLoading();
        copy.sides = kept.sides;
        copy.save = std::move(save);
        copy.code = platform::CloudFiles::Success;
    });
    return copy;
}

bool ReplacedSaves::Keep() {
    const PlayerData& player = *DataManager::Instance().playerData;
    const Files files = FilesOf(player.socialId);
    // A new beginning must not cost what the same player had reached before.
    const int before = Read(files.last).Level();
    // With 30 in the last file, 20 in the further one and a player at 5, the 30 moves to the
    // further file before the 5 is written. Were the further one at 40, the 30 would just be
    // overwritten.
    if (before > player.level && before > Read(files.further).Level())
        DataFolder::Rename(files.last, files.further);
    const ReplacedSave kept{DataManager::Instance().GenerateDataJsonString(),
                            StorageHelper::CopyThoseOfPlayer()};
    return DataFolder::Write(files.last, Gzip(ToJson(kept)));
}

void ReplacedSaves::KeepFurther(const std::string& socialId, const CloudSave::Copy& inCloud) {
    const std::string file = FilesOf(socialId).further;
    // An equal level doesn't replace the file either; what is there stays.
    if (inCloud.Level() <= Read(file).Level()) return;
    const ReplacedSave kept{inCloud.save->GenerateDataJsonString(), inCloud.sides};
    DataFolder::Write(file, Gzip(ToJson(kept)));
}

std::vector<CloudSave::Copy> ReplacedSaves::Find(const std::string& socialId) {
    std::vector<CloudSave::Copy> found;
    const Files files = FilesOf(socialId);
    for (const std::string& file : {files.last, files.further})
        if (CloudSave::Copy copy = Read(file); copy.save) found.push_back(std::move(copy));
    return found;
}

void ReplacedSaves::Forget(const std::string& socialId) {
    const Files files = FilesOf(socialId);
    for (const std::string& file : {files.last, files.further})
        if (DataFolder::Exists(file)) DataFolder::Remove(file);
}

}  // namespace game
