#include "game/player/save/SaveKeeper.h"

#include "engine/base/Log.h"
#include "engine/files/Background.h"
#include "game/core/GameSetting.h"
#include "game/player/save/DataManager.h"
#include "game/player/save/LivedTime.h"
#include "game/player/save/SaveFile.h"

namespace game {

SaveKeeper::SaveKeeper(World& ofWorld) : file(std::make_shared<SaveFile>()), world(ofWorld) {
    Background::Current();  // outlives this one then, and with it what is still being written
    // Not before: a price and what was paid for, or a gift and its mark, are on the disk together.
    world.Join(Moment::EndOfFrame, [this] {
        if (isAsked && world.time.realNow - lastSaveTime > 1) Save();
    });
}

SaveKeeper::~SaveKeeper() = default;

Session& Session::Current() { return SaveKeeper::Current().session; }

void SaveKeeper::MarkChanged(bool saveAnyway) {
    ++changes;
    isAsked = isAsked || continuousSave || saveAnyway;
}

// Parts of the progress have files of their own, which are written later. Whoever is interrupted in between
// goes by what is in here, where each gift and its mark are together.
void SaveKeeper::WriteTo(std::string& json) {
    root->livedTime->Remember();
    root->sides = StorageHelper::CopyThoseOfPlayer();
    root->WriteTo(json);
}

void SaveKeeper::Save() {
    if (!root || GameSetting::Current().isTestRun) return;
    isAsked = false;
    lastSaveTime = world.time.realNow;
    struct Job {
        std::string json;
        bool successfully = false;
    };
    const auto job = std::make_shared<Job>(std::move(spare));
    WriteTo(job->json);
    Background::Current().Run(
        [job, to = file, number = ++lastNumber] { job->successfully = to->Write(job->json, number); },
        [this, job, with = changes] {
            spare = std::move(job->json);
            Written(job->successfully, with);
        });
}

bool SaveKeeper::SaveNow() {
    if (!root) return false;
    if (GameSetting::Current().isTestRun) {
        LogError("Note: Is testing. Skip saving.");
        return false;
    }
    isAsked = false;
    lastSaveTime = world.time.realNow;
    WriteTo(spare);
    const bool successfully = file->Write(spare, ++lastNumber);
    Written(successfully, changes);
    return successfully;
}

// A phone may end the game before it is seen again.
Hold SaveKeeper::HoldSaving() {
    if (IsSaveDue()) SaveNow();
    return held.Take();
}

void SaveKeeper::Written(bool successfully, uint64_t withChanges) {
    if (successfully)
        savedChanges = std::max(savedChanges, withChanges);
    else
        onFailed();
}

}  // namespace game
