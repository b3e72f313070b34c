#include "game/player/progress/league/WSLeaderBoardItem.h"

#include <cstdio>

#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/base/Strings.h"
#include "engine/base/Texts.h"
#include "game/core/DateTimeHelper.h"
#include "game/player/net/PlainLine.h"

namespace game {

bool WSLeaderBoardItem::IsMe() const { return playerId == Player().UserId(); }

std::string WSLeaderBoardItem::NameShown() const {
    const std::string term = "Names/" + playerId;
    return name == playerId && Texts::Has(term) ? Texts::Of(term) : name;
}

bool WSLeaderBoardItem::IsFrameAvailable() const {
    return frameId != FrameId::None && frameExpireTimeLocal > DateTimeHelper::GetTimeNow();
}

// "2026-12-24T10:00:00.250+07:00"; it is UTC where no zone follows.
static void ReadTime(std::string_view text, DateTime& time) {
    constexpr size_t lengthOfTime = 19;
    text = Trim(text);
    DateTime read;
    if (!ValueText<DateTime>::FromText(read, text.substr(0, lengthOfTime))) return;
    std::string zone(text.substr(std::min(text.size(), lengthOfTime)));
    if (zone.starts_with('.')) zone.erase(0, std::min(zone.size(), zone.find_first_not_of("0123456789", 1)));
    int hours = 0, minutes = 0, end = 0;
    const bool isUtc = zone.empty() || zone == "Z";
    if (!isUtc && (std::sscanf(zone.c_str(), "%3d:%2d%n", &hours, &minutes, &end) != 2 || zone[end])) return;
    time = read - TimeSpan::Minutes(hours * 60 + (zone.starts_with('-') ? -minutes : minutes));
}

void WSLeaderBoardItem::UnderstandTimes() {
    ReadTime(updatedAt, updatedAtTime);
    ReadTime(frameExpireTime, frameExpireTimeLocal);
}

std::shared_ptr<WSLeaderBoardItem> ReadTeam(const std::string& team) {
    constexpr size_t longestTeam = 64 << 10, longestName = 30, longestId = 100, longestAddress = 2000;
    std::shared_ptr<WSLeaderBoardItem> player;
    if (team.empty() || team.size() > longestTeam) return player;
    Guarded("reading a player of the league", [&] {
        auto read = std::make_shared<WSLeaderBoardItem>(FromJson<WSLeaderBoardItem>(team));
        if (read->playerId.empty()) throw JsonError("a player without an id");
        if (read->playerId.size() > longestId) throw JsonError("a player whose id is none");
        read->name = PlainLine(read->name, longestName);
        if (read->avatar.size() > longestAddress) read->avatar.clear();
        read->listIAP.clear();  // what others buy is no business of this save
        player = std::move(read);
    });
    return player;
}

}  // namespace game
