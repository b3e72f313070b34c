#pragma once
// Small settings that belong to the device rather than to the player's progress, by key. They survive
// restarts; a change is written in the background at the end of the frame in which it was made.

#include <map>
#include <string>
#include <string_view>

#include "engine/files/Background.h"

namespace engine {

class Preferences : public Module {
  public:
    explicit Preferences(World& world);
    ~Preferences() override { Save(); }
    static Preferences& Current() { return World::Current().Get<Preferences>(); }

    std::string Text(std::string_view key, std::string otherwise = {}) const;
    int Int(std::string_view key, int otherwise = 0) const;
    float Float(std::string_view key, float otherwise = 0) const;
    bool Has(std::string_view key) const { return values.contains(key); }

    void Set(std::string_view key, std::string value);
    void Set(std::string_view key, int value) { Set(key, std::to_string(value)); }
    void Set(std::string_view key, float value);
    void Remove(std::string_view key);
    void Clear();
    void Save();

  private:
    Background& background;  // which therefore outlives it, and writes what was changed last
    std::map<std::string, std::string, std::less<>> values;
    bool changed = false;
};

}  // namespace engine
