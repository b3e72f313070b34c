/*
 * Puts the running game onto a throwaway data folder and later takes it back. Begin first writes
 * the player's state to disk, then keeps it in memory as a string and side copies, and only then
 * changes folder and silences the event receivers. End goes back in much the same steps, and
 * rebuilds preferences and save from what was kept. isOn guards both, so a second Begin can't
 * overwrite the kept state and an End without a Begin does nothing.
 */
#include "game/app/developer/battle/TestSession.h"

#include <filesystem>
#include <utility>

#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/files/Background.h"
#include "engine/files/DataFolder.h"
#include "engine/files/Preferences.h"
#include "engine/net/Offline.h"
#include "game/core/DateTimeHelper.h"
#include "game/core/GameSetting.h"
#include "game/player/day/ServerDay.h"
#include "game/player/save/DataManager.h"

namespace game {

static constexpr const char *thrownAway = "/tried out", *preferencesFile = "preferences.json";

// What was given to be written before still goes where it belongs.
void TestSession::UseFolder(std::string path) {
    // Save and Finish must come before Use: a write still waiting would otherwise land in the new
    // folder.
    Preferences::Current().Save();
    Background::Current().Finish();
    DataFolder::Use(std::move(path));
}

// While a session is on, DataFolder::Path() names the throwaway folder, so the remembered one is
// given instead.
const std::string& TestSession::KeptFolder() const { return isOn ? folder : DataFolder::Path(); }

static void ThrowAway(const std::string& folder) {
    std::error_code ignored;
    std::filesystem::remove_all(folder + thrownAway, ignored);
}

void TestSession::Begin() {
    if (isOn) return;
    ThrowAway(DataFolder::Path());  // of a game that ended meanwhile
    DataManager::SaveNow();
    StorageHelper::SaveData();
    save = DataManager::Instance().GenerateDataJsonString();
    sides = StorageHelper::CopyThoseOfPlayer();
    day = DateTimeHelper::GetTimeNow().Date();
    folder = DataFolder::Path();
    UseFolder(folder + thrownAway);
    offline = Offline::Current().Take();
    auto& receivers = platform::Analytics::Current().receivers;
    // The exchange leaves an empty function behind; the receiver's place in the list is its place
    // in toldOfEvents, and End relies on that order.
    for (size_t i = 0; i < receivers.size(); ++i) toldOfEvents[i] = std::exchange(receivers[i].tell, {});
    GameSetting::Current().isTestMode = GameSetting::Current().isTestRun = isOn = true;
}

void TestSession::End() {
    if (!isOn) return;
    UseFolder(folder);
    // This has to follow UseFolder, which still writes the session's preferences into the folder
    // that is deleted here.
    ThrowAway(folder);
    GameSetting::Current().isTestMode = GameSetting::Current().isTestRun = isOn = false;
    auto& receivers = platform::Analytics::Current().receivers;
    for (size_t i = 0; i < receivers.size(); ++i) receivers[i].tell = std::move(toldOfEvents[i]);
    offline = {};

    Preferences& device = Preferences::Current();
    // The preferences in memory are those of the session; without clearing them, keys that were
    // first set during it would outlive it.
    device.Clear();
    if (const auto kept = DataFolder::Read(preferencesFile))
        Guarded("reading the preferences again", [&] {
            const JsonValue read = JsonValue::Parse(*kept);
            for (size_t i = 0; i < read.keys.size(); ++i) device.Set(read.keys[i], read.items[i].text);
        });
    auto root = DataManager::Load(std::exchange(save, {}));
    root->ValidateDataAfterLoading();
    DataManager::ChangeHands(std::move(root), std::exchange(sides, {}));
    if (DateTimeHelper::GetTimeNow().Date() != day) ServerDay::Current().Begin();  // midnight was thrown away
}

}  // namespace game
