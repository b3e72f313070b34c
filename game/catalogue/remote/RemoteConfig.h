#pragma once
// Values that can be changed without a new version of the game: events, offers, how often there are ads. Each
// area has a record, in game/catalogue/remote or beside what it is about, whose members say what holds until
// something else is heard; their keys are the names that the values have outside.
//
//     const VideoConfig& videos = RemoteConfig::Get<VideoConfig>();
//     if (videos.canRevive) ...
//
// Records are as of the last time that values were fetched, while the game started. What comes from outside
// may be anything: a value that can't be read, or lies beyond the bounds that its member tells, counts as its
// default, and is logged.

#include <map>
#include <string>
#include <string_view>

#include "engine/base/Event.h"
#include "engine/base/Type.h"
#include "engine/scene/World.h"
#include "game/Game.h"

namespace game {

class RemoteConfig : public Module {
  public:
    explicit RemoteConfig(World&) {}
    static RemoteConfig& Current() { return World::Current().Get<RemoteConfig>(); }

    template <class T>
    static const T& Get() {
        auto& area = World::Current().Get<Area<T>>();
        const RemoteConfig& current = Current();
        if (area.heard != current.heard) {
            const T defaults;
            area.record = defaults;
            current.Fill(TypeOf<T>(), &area.record, &defaults);
            area.heard = current.heard;
        }
        return area.record;
    }

    // By its key: for who learns it from a template. Empty for an unknown one.
    static std::string Value(std::string_view key);
    static int Int(std::string_view key);

    // Asks for the latest values. As long as no service tells them, that is remoteConfig.json in the data
    // folder.
    void Fetch();
    bool IsLoaded() const { return isLoaded; }  // asked once, whatever came of it
    Event<> onLoaded;                           // each time

    void Set(std::string key, std::string value);  // for developers

  private:
    template <class T>
    struct Area : Module {
        explicit Area(World&) {}
        T record;
        int heard = 0;
    };
    void Fill(const Type& type, void* record, const void* defaults) const;
    static bool Read(const Type& type, void* value, std::string_view key, const std::string& text);

    std::map<std::string, std::string, std::less<>> values;
    int heard = 1;  // how often something new was
    bool isLoaded = false;
};

}  // namespace game
