/*
 * Looks up the token of a milestone and sends it to the attribution service; Reach first builds
 * the milestone's name from a word and a count.
 */
#include "game/player/services/TokenAdjust.h"

#include "game/core/GameSetting.h"
#include "game/core/LogEvent.h"
#include "game/core/Table.h"
#include "platform/Attribution.h"

namespace game {

static const TablesAt<std::map<std::string, std::string>> tables("attribution");

TokenAdjust::TokenAdjust(World&) : tokens(Table<std::map<std::string, std::string>>("attribution")) {}

bool TokenAdjust::Track(const std::string& milestone) const {
    if (GameSetting::Current().isTestRun) return false;
    const auto found = tokens.find(milestone);
    // An empty token in the table counts as none.
    if (found == tokens.end() || found->second.empty()) return false;
    platform::Attribution::Current().TrackEvent(found->second);
    return true;
}

void TokenAdjust::Reach(std::string_view what, int count) const {
    const std::string milestone = std::string(what) + "_" + std::to_string(count);
    // Logged only if it was tracked, so a test run logs no milestone here.
    if (Track(milestone)) LogEvent(milestone);
}

}  // namespace game
