#pragma once
// A part of the progress with a file of its own beside the save, and a copy of its own in the cloud. What is
// the player's is written into the save as well, together with all that it was paid for with. Whoever changes
// it has it saved; at the latest it is when the player leaves.
//
//     class ShipDungeonV2Storage final : public UserStorage<ShipDungeonV2Data> { ... };
//     ShipDungeonV2Storage::Current().data.hasOpened = true;
//     ShipDungeonV2Storage::Current().Save();

#include <string>
#include <string_view>

#include "engine/base/Json.h"
#include "engine/scene/World.h"
#include "game/Game.h"

namespace game {

class BaseUserStorage : public Module {
  public:
    const char* const fileName;   // of the game's first version, and only read
    const char* const fileName3;  // today's

    // What is the player's changes hands with the save; what is the device's stays, whoever plays.
    enum class Owner { Player, Device };
    const Owner owner;

    void Save();  // in the background; nothing while the file is as new as the record

    virtual void ResetToDefaultValue() = 0;  // as for a new player
    virtual void ResetOnNewDay() {}

    virtual std::string ToText() const = 0;
    virtual void OnLoadDataJson(std::string_view json) = 0;  // throws when it is no such record

  protected:
    BaseUserStorage(const char* ofFirstVersion, const char* ofToday, Owner of);
    void Load();

  private:
    std::string lastText;  // that was written, or is about to be
};

template <class Data>
class UserStorage : public BaseUserStorage {
  public:
    Data data;

    void ResetToDefaultValue() override {
        data = {};
        if constexpr (requires { data.InitData(); }) data.InitData();
    }
    std::string ToText() const final { return ToJson(data); }
    void OnLoadDataJson(std::string_view json) final { data = FromJson<Data>(json); }

  protected:
    UserStorage(const char* ofFirstVersion, const char* ofToday, Owner of)
        : BaseUserStorage(ofFirstVersion, ofToday, of) {
        Load();
    }
};

}  // namespace game
