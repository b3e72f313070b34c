#pragma once
// Values that can be changed without a new version of the game: events, offers, how often there are ads. Each
// has a key and is a text; assets/tables/remoteConfig.json has what holds until something else is heard.
// Values that come from outside may be anything: one that can't be read counts as its default.
//
//     if (RemoteConfig::Int("enablePiggyRV") == 1) ...
//     if (const auto event = RemoteConfig::Record<PiggyBankValue>("ValueMetaEvent20_PiggyBank_Reworks")) ...

#include <map>
#include <optional>
#include <string>
#include <string_view>

#include "engine/base/Event.h"
#include "engine/base/Json.h"
#include "engine/scene/World.h"
#include "game/Game.h"

namespace game {

class RemoteConfig : public Module {
  public:
    explicit RemoteConfig(World&) {}
    static RemoteConfig& Current() { return World::Current().Get<RemoteConfig>(); }

    static std::string Value(std::string_view key);  // empty for an unknown key
    static int Int(std::string_view key);
    static float Float(std::string_view key);
    template <class T>
    static std::optional<T> Record(std::string_view key) {  // none when it is empty or makes no sense
        std::optional<T> record(std::in_place);
        return ReadRecord(key, TypeOf<T>(), &*record) ? std::move(record) : std::nullopt;
    }

    // Asks for the latest values. As long as no service tells them, that is remoteConfig.json in the data
    // folder.
    void Fetch();
    bool IsLoaded() const { return isLoaded; }  // asked once, whatever came of it
    Event<> onLoaded;                           // each time

    void Set(std::string key, std::string value) {
        fetched[std::move(key)] = std::move(value);
    }  // for developers

  private:
    static std::string Default(std::string_view key);
    static bool ReadRecord(std::string_view key, const Type& type, void* record);

    std::map<std::string, std::string, std::less<>> fetched;
    bool isLoaded = false;
};

}  // namespace game
