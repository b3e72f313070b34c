#pragma once
// What the leagues are called, how they are reached, and what they bring: each day, each season, and each
// week of the present ones. The table is assets/tables/progress/leagues.json.

#include <string>
#include <vector>

#include "engine/base/Texts.h"
#include "engine/draw/pictures/Picture.h"
#include "game/catalogue/progress/League.h"
#include "game/catalogue/rewards/WSRewardData.h"
#include "game/core/Table.h"

namespace game {

struct LeagueDailyPrizeitem {
    int rank = 0;  // exactly this one
    std::vector<StackableItemData> rewards;
    FIELDS(LeagueDailyPrizeitem, rank, rewards)
};

struct LeagueDailyInfo {
    League currentLeague = League::Noob;
    std::vector<LeagueDailyPrizeitem> prizes;
    FIELDS(LeagueDailyInfo, currentLeague, prizes)
};

struct LeagueDailyPrizeInfo {
    std::vector<LeagueDailyInfo> leagues;
    FIELDS(LeagueDailyPrizeInfo, leagues)
};

struct LeagueSeasonPrizeItem {
    League id = League::Noob;
    Term nameTerm;
    std::vector<WSRewardData> rewards;
    int minTrophy = 0;
    const Picture* icon = nullptr;
    FIELDS(LeagueSeasonPrizeItem, id, nameTerm, rewards, minTrophy, icon)

    std::string MyName() const { return Texts::Of(nameTerm.text); }
};

struct LeagueSeasonPrizesInfo {
    Term seasonName;  // until the service tells another one
    std::vector<LeagueSeasonPrizeItem> prizes;
    FIELDS(LeagueSeasonPrizesInfo, seasonName, prizes)
};

struct SeasonV2PrizeItem {
    LeagueV2 id = LeagueV2::Noob;
    Term nameTerm;
    std::vector<WSRewardData> rewards;
    int minScore = 0;
    const Picture* icon = nullptr;
    FIELDS(SeasonV2PrizeItem, id, nameTerm, rewards, minScore, icon)

    std::string MyName() const { return Texts::Of(nameTerm.text); }
};

struct SeasonV2PrizeInfos {
    std::vector<SeasonV2PrizeItem> prizes;  // the lowest league first
    FIELDS(SeasonV2PrizeInfos, prizes)

    const SeasonV2PrizeItem* Reached(int score) const;  // null without any leagues
};

struct LeagueInfo {
    LeagueDailyPrizeInfo dailyPrizeInfo;
    LeagueSeasonPrizesInfo seasonPrizeInfo;
    SeasonV2PrizeInfos seasonV2PrizeInfos;
    FIELDS(LeagueInfo, dailyPrizeInfo, seasonPrizeInfo, seasonV2PrizeInfos)

    static const LeagueInfo& Instance();
};

}  // namespace game
