#include "game/account/ReplacedSaves.h"

#include <map>

#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/base/Md5.h"
#include "engine/files/DataFolder.h"
#include "engine/files/Gzip.h"
#include "game/save/DataManager.h"
#include "game/save/PlayerData.h"
#include "game/save/side/StorageHelper.h"
#include "game/services/CountAdjustStorage.h"

namespace game {

namespace {

struct ReplacedSave {
    std::string save;
    std::map<std::string, std::string> sides;  // by the names of their files
    FIELDS(ReplacedSave, save, sides)
};

struct Files {
    std::string last, further;
};
Files FilesOf(const std::string& socialId) {
    const std::string player = "replaced/" + (socialId.empty() ? "guest" : Md5(socialId));
    return {player + ".dat", player + "-further.dat"};
}

// Milestones are told once for each device, whoever plays.
bool BelongsToPlayer(const BaseUserStorage* side) { return side != &CountAdjustStorage::Current(); }

}  // namespace

static CloudSave::Copy Read(const std::string& file) {
    CloudSave::Copy copy{.code = platform::CloudFiles::ObjectNotFound};
    const auto bytes = DataFolder::Read(file);
    if (!bytes) return copy;
    Guarded("reading a game that was replaced", [&] {
        const auto kept = FromJson<ReplacedSave>(Gunzip(*bytes).value_or(""));
        auto save = DataManager::Load(kept.save);
        save->ValidateDataAfterLoading();
        for (BaseUserStorage* side : StorageHelper::ListAllStorage())
            if (const auto text = kept.sides.find(side->fileName3); text != kept.sides.end())
                copy.sides.push_back({side, text->second});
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
    if (before > player.level && before > Read(files.further).Level())
        DataFolder::Rename(files.last, files.further);
    ReplacedSave kept{.save = DataManager::Instance().GenerateDataJsonString()};
    for (const BaseUserStorage* side : StorageHelper::ListAllStorage())
        if (BelongsToPlayer(side)) kept.sides[side->fileName3] = side->ToText();
    return DataFolder::Write(files.last, Gzip(ToJson(kept)));
}

void ReplacedSaves::KeepFurther(const std::string& socialId, const CloudSave::Copy& inCloud) {
    const std::string file = FilesOf(socialId).further;
    if (inCloud.Level() <= Read(file).Level()) return;
    ReplacedSave kept{.save = inCloud.save->GenerateDataJsonString()};
    for (const CloudSave::Copy::Side& side : inCloud.sides)
        if (BelongsToPlayer(side.storage)) kept.sides[side.storage->fileName3] = side.text;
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
