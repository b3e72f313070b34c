#pragma once
// What the service has for the player from the leagues of its seasons: prizes of the last day and of a season
// that has ended, something for days away, and letters. All of it is the player's when the answer comes, in
// one save with the version that the next question tells; home shows afterwards how it went.
//
//     LeagueRewards::Current().Ask();

#include <vector>

#include "engine/base/Ref.h"
#include "engine/scene/Routine.h"
#include "engine/scene/World.h"
#include "game/player/progress/league/LeagueNews.h"

namespace game {

class LeagueRewards : public Module {
  public:
    explicit LeagueRewards(World&) {}
    static LeagueRewards& Current() { return World::Current().Get<LeagueRewards>(); }

    void Ask();  // once at a time, while the device is online
    bool IsAsking() const { return static_cast<bool>(asking); }

    // What the player was not shown yet. Whoever shows some of it forgets that.
    static LeagueNews& News();

    static std::vector<WSRewardData> PrizeOf(const WSDailyMatchResult& result);
    static std::vector<WSRewardData> PrizeFor(int daysAway);

  private:
    Routine Fetch();
    void Receive(const WSLeagueRewardResponse& told);

    Routine asking;
};

}  // namespace game
