#pragma once
// The leagues of a season, which count trophies: their board, when the season ends, and what it brings, as
// the service tells. Nothing on the device answers for it.
//
//     co_await SeasonLeague::Current().Load();
//     Show(SeasonLeague::Current().Told());

#include <optional>
#include <string>
#include <vector>

#include "engine/base/Date.h"
#include "engine/base/Ref.h"
#include "engine/base/Request.h"
#include "engine/scene/World.h"
#include "game/catalogue/progress/LeagueInfo.h"
#include "game/player/net/replies/LeagueReplies.h"

namespace game {

class SeasonLeague : public Module {
  public:
    explicit SeasonLeague(World&) {}
    static SeasonLeague& Current() { return World::Current().Get<SeasonLeague>(); }

    // True once the service has answered; otherwise all stays as it was told before.
    Request<bool> Load();
    // What the leagues of this season bring and are called; asked for once in each season.
    Request<bool> LoadPrizes();

    const WSLeagueLeaderboardResponse* Told() const { return told ? &*told : nullptr; }
    const std::vector<LeagueSeasonPrizeItem>& Prizes() const;
    const LeagueSeasonPrizeItem* Reached(int trophies) const;  // null for none
    std::string SeasonName() const;
    League Own() const;  // the league of the player
    int Rank() const;    // the player's place; 999999 for none

    DateTime seasonEnds, nextSeasonBegins, nextPrize;  // by the game's clock

    void KeepBoard() const;  // for a run, which flies past those who are on it

  private:
    void Understand(WSLeagueLeaderboardResponse reply);
    void PutPlayerIn(WSLeagueLeaderboardResponse& reply) const;
    void TakePrizes(const WSLeagueSeasonPrizeResponse& reply);
    void PlaceInLeagues();
    void ForgetOthers();

    AnyRef toWhom;  // another player may have logged in since

    std::optional<WSLeagueLeaderboardResponse> told;
    std::vector<LeagueSeasonPrizeItem> prizes;  // of this season; empty: those of the table
    std::string name;
};

}  // namespace game
