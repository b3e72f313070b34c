#pragma once
// What is tried out leaves no trace. From Begin to End nothing is saved, nobody outside hears anything, and
// whatever the game writes goes into a folder that is thrown away; then the player has everything again as it
// was, down to the last coin. Should the game end meanwhile, that is what lies on the disk.
//
// No scene may hold records of the save when it ends: runs that are tried out lead back to TESTGAMEPLAY,
// which has none.

#include <array>
#include <functional>
#include <string>

#include "engine/base/Date.h"
#include "engine/base/Hold.h"
#include "engine/scene/World.h"
#include "game/player/save/side/StorageHelper.h"
#include "platform/Analytics.h"

namespace game {

class TestSession : public Module {
  public:
    explicit TestSession(World&) {}
    static TestSession& Current() { return World::Current().Get<TestSession>(); }

    void Begin();  // once there is a save; nothing happens when it has begun already
    void End();
    bool IsOn() const { return isOn; }
    const std::string& KeptFolder() const;  // the data folder of what stays

  private:
    void UseFolder(std::string path);

    bool isOn = false;
    std::string save, folder;  // what to go back to
    DateTime day;              // on which it began
    StorageHelper::Copies sides;
    Hold offline;
    using Tell = std::function<void(const platform::Analytics::Logged&)>;
    std::array<Tell, 4> toldOfEvents;
};

}  // namespace game
