#pragma once
// What the service answers about runs: whether they may begin, and what follows from the keys and floors of
// events. How a run ended is told by game/fight/run/end/PostedRun.h, for every kind of run.

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "game/catalogue/progress/EventPrizes.h"
#include "game/catalogue/rewards/WSRewardData.h"
#include "game/player/net/replies/WSError.h"
#include "game/player/progress/league/WSLeaderBoardItem.h"
#include "game/player/save/PlayerData.h"
#include "game/player/save/ships/MountDetail.h"

namespace game {

struct WSStartGameResponse : WSBaseDataResponse {
    std::string gameId;                        // handed back with the score
    std::optional<WSStaminaInfo> staminaInfo;  // this and the gold as a server has them
    int gold = 0;
    std::shared_ptr<MountDetail> lentShip;  // flies this run in place of the first one; null: nobody
    std::vector<WSLeaderBoardItem> tempoFriendLeaderboard;  // who may be asked for help on the way
    MORE_FIELDS(WSStartGameResponse, WSBaseDataResponse, gameId, staminaInfo, gold, lentShip,
                tempoFriendLeaderboard)
};

struct WSStartDungeonEventResponse : WSStartGameResponse {
    std::string team;  // that the event lends
    MORE_FIELDS(WSStartDungeonEventResponse, WSStartGameResponse, team)
};

struct WSResetTowerOfTrialsResponse : WSBaseDataResponse {
    std::vector<int> listIdMapInfo;  // of each floor
    std::vector<WSRewardData> currentRewards;
    int diamond = 0, currentKey = 0;
    int refreshMaxKeyTimeLeft = 0, refreshFreeTimeLeft = 0;  // seconds
    MORE_FIELDS(WSResetTowerOfTrialsResponse, WSBaseDataResponse, listIdMapInfo, currentRewards, diamond,
                currentKey, refreshMaxKeyTimeLeft, refreshFreeTimeLeft)
};

struct WSDungeonEventPrizeResponse : WSBaseDataResponse {
    std::vector<DungeonEventPrize> prizeBoard;
    MORE_FIELDS(WSDungeonEventPrizeResponse, WSBaseDataResponse, prizeBoard)
};

// The team of another player, each part as its own record's text.
struct WSGetPartnerInfoResponse : WSBaseDataResponse {
    std::string avatar, leftPetDetail, rightPetDetail, weaponDetail, hatDetail, jewelDetail;
    MORE_FIELDS(WSGetPartnerInfoResponse, WSBaseDataResponse, avatar, leftPetDetail, rightPetDetail,
                weaponDetail, hatDetail, jewelDetail)
};

struct WSFinishTutorialResponse : WSBaseDataResponse {
    std::string id;
    std::optional<WSPetDetail> pet;
    MORE_FIELDS(WSFinishTutorialResponse, WSBaseDataResponse, id, pet)
};

}  // namespace game
