#pragma once
// The program itself: which versions may still be played, and how it treats the device.

#include <optional>
#include <string>
#include <vector>

#include "engine/base/Type.h"
#include "game/Game.h"

namespace game {

struct VersionInfoData {
    std::string minimumRequiredVersion, newestVersion;
    std::vector<std::string> buggyVersions;
    FIELDS(VersionInfoData, minimumRequiredVersion, newestVersion, buggyVersions)
};

// What else the attribution service is to hear of: an event, when one of its parameters compares so.
struct AppsflyerEventConfig {
    std::string eventName, paramName, paramValue, appsflyerEventName, comparisonMethod;
    FIELDS(AppsflyerEventConfig, eventName, paramName, paramValue, appsflyerEventName, comparisonMethod)
};

struct ApplicationConfig {
    std::optional<VersionInfoData> version;
    bool neverSleepScreen = true;
    bool continuousSave = true;  // in the background, soon after each change
    std::vector<AppsflyerEventConfig> attributionEvents;
    FIELDS(ApplicationConfig, Key(version, "version_android"), neverSleepScreen, continuousSave,
           Key(attributionEvents, "AppsflyerAnalyticEvent"))
};

}  // namespace game
