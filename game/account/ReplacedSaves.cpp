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

std::string FileOf(const std::string& socialId) {
    return "replaced/" + (socialId.empty() ? "guest" : Md5(socialId)) + ".dat";
}

// Milestones are told once for each device, whoever plays.
bool BelongsToPlayer(const BaseUserStorage* side) { return side != &CountAdjustStorage::Current(); }

}  // namespace

bool ReplacedSaves::Keep() {
    ReplacedSave kept{.save = DataManager::Instance().GenerateDataJsonString()};
    for (const BaseUserStorage* side : StorageHelper::ListAllStorage())
        if (BelongsToPlayer(side)) kept.sides[side->fileName3] = side->ToText();
    return DataFolder::Write(FileOf(DataManager::Instance().playerData->socialId), Gzip(ToJson(kept)));
}

CloudSave::Copy ReplacedSaves::Find(const std::string& socialId) {
    CloudSave::Copy copy{.code = platform::CloudFiles::ObjectNotFound};
    const auto bytes = DataFolder::Read(FileOf(socialId));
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

void ReplacedSaves::Forget(const std::string& socialId) {
    if (DataFolder::Exists(FileOf(socialId))) DataFolder::Remove(FileOf(socialId));
}

}  // namespace game
