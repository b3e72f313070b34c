/*
 * Looks up remote values by key: what was fetched or set comes first, then the table of defaults,
 * then an empty text. Int, Float and ReadRecord turn that text into what the caller needs and fall
 * back when it can't be read. Fetch reads a file in the background and lays its values over those
 * already held, then tells the listeners.
 */
#include "game/services/RemoteConfig.h"

#include "engine/base/Log.h"
#include "engine/base/Strings.h"
#include "engine/files/Background.h"
#include "engine/files/DataFolder.h"
#include "game/core/Table.h"

namespace game {

using Values = std::map<std::string, std::string>;
static const TablesAt<Values> tables("remoteConfig");

std::string RemoteConfig::Default(std::string_view key) {
    const auto& defaults = Table<Values>("remoteConfig");
    const auto found = defaults.find(std::string(key));
    return found == defaults.end() ? std::string() : found->second;
}

// A fetched value wins even when it is empty; only a missing key leads to the default.
std::string RemoteConfig::Value(std::string_view key) {
    const auto& fetched = Current().fetched;
    const auto found = fetched.find(key);
    return found == fetched.end() ? Default(key) : found->second;
}

// With the value "abc" and the default "3" this gives 3; if the default is no number either, it
// gives 0.
template <class T>
static T NumberFrom(std::string_view key, const std::string& value, const std::string& otherwise) {
    T number{};
    if (ReadNumber(value, number)) return number;
    LogWarning("the remote value " + std::string(key) + " is no such number; its default is used");
    return NumberOr(otherwise, T{});
}

int RemoteConfig::Int(std::string_view key) { return NumberFrom<int>(key, Value(key), Default(key)); }
float RemoteConfig::Float(std::string_view key) { return NumberFrom<float>(key, Value(key), Default(key)); }

// An empty text means that there is no record and is not reported. After a failure the record may
// be half filled, so Record throws it away.
bool RemoteConfig::ReadRecord(std::string_view key, const Type& type, void* record) {
    const std::string json = Value(key);
    return !json.empty() && Guarded("reading the remote value " + std::string(key),
                                    [&] { ReadJson(JsonValue::Parse(json), type, record); });
}

void RemoteConfig::Fetch() {
    // Shared by both functions below: the first fills it, the second takes from it, and Fetch
    // itself has returned by then.
    const auto read = std::make_shared<std::optional<std::string>>();
    constexpr size_t longest = 1 << 20;
    Background::Current().Run([read] { *read = DataFolder::Read("remoteConfig.json", longest); },
                              [this, read] {
                                  // Without a file the held values stay as they are, but loading
                                  // still counts as done and the listeners are told.
                                  if (*read)
                                      Guarded("reading the remote values", [&] {
                                          // The whole text is parsed before the first value is
                                          // stored, so a broken file changes nothing. Keys that it
                                          // lacks keep what they had.
                                          for (auto& [key, value] : FromJson<Values>(**read))
                                              fetched[key] = value;
                                      });
                                  // Set before the event, so that listeners who ask IsLoaded get
                                  // true.
                                  isLoaded = true;
                                  onLoaded();
                              });
}

}  // namespace game
