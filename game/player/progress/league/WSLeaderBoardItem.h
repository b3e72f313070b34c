#pragma once
// A player on a board, with the team that flew: as the service tells of others, and as the device keeps the
// last ones and tells the service of its own.

#include <memory>
#include <string>
#include <vector>

#include "engine/base/Date.h"
#include "game/catalogue/progress/League.h"
#include "game/player/progress/shop/FrameData.h"
#include "game/player/save/PlayerData.h"

namespace game {

struct WSLeaderBoardItem {
    DateTime updatedAtTime;
    std::string name, avatar;  // avatar: the address of a picture
    int score = 0;
    std::string playerId;
    int level = 0;
    int tambletType = 1, tambletLevelEvolution = 1, tambletLevel = 1;
    int weaponType = -1, weaponRarity = -1, weaponLevel = -1;  // -1: without
    int hatType = -1, hatRarity = -1, hatLevel = -1;
    int jewelType = -1, jewelRarity = -1, jewelLevel = -1;
    int leftPetType = -1, leftPetLevelEvolution = -1, leftPetLevel = -1;
    int rightPetType = -1, rightPetLevelEvolution = -1, rightPetLevel = -1;
    std::vector<IAPTracker> listIAP;
    int rank = 0;

    // ---- what only replies tell, and boards work out
    int vipLevel = 0;
    FrameId frameId{};
    League currentSeasonLeague = League::Trainers_I;
    int trophies = 1000;
    DateTime frameExpireTimeLocal{9999, 12, 31, 23, 59, 59};
    std::string fbId;
    bool canReceiveStamina = false;
    bool isRankChanged = false;
    int rankChangedValue = 0;  // above 0: places lost
    bool canRequestHelp = false;
    std::string tambletDetail, leftPetDetail, rightPetDetail, weaponDetail, hatDetail, jewelDetail;
    std::string updatedAt, frameExpireTime;  // as texts, until UnderstandTimes
    FIELDS(WSLeaderBoardItem, updatedAtTime, name, avatar, score, playerId, level, tambletType,
           tambletLevelEvolution, tambletLevel, weaponType, weaponRarity, weaponLevel, hatType, hatRarity,
           hatLevel, jewelType, jewelRarity, jewelLevel, leftPetType, leftPetLevelEvolution, leftPetLevel,
           rightPetType, rightPetLevelEvolution, rightPetLevel, listIAP, rank, Unsaved(vipLevel),
           Unsaved(frameId), Unsaved(currentSeasonLeague), Unsaved(trophies), Unsaved(frameExpireTimeLocal),
           Unsaved(fbId), Unsaved(canReceiveStamina), Unsaved(isRankChanged), Unsaved(rankChangedValue),
           Unsaved(canRequestHelp), Unsaved(tambletDetail), Unsaved(leftPetDetail), Unsaved(rightPetDetail),
           Unsaved(weaponDetail), Unsaved(hatDetail), Unsaved(jewelDetail), Unsaved(updatedAt),
           Unsaved(frameExpireTime))

    bool IsMe() const;
    bool IsFrameAvailable() const;
    std::string NameShown() const;  // made-up players are called something, too
    void UnderstandTimes();         // one that makes no sense leaves what was known
};

// A team as that player's device wrote it; null, and a line in the log, for what can't be one.
std::shared_ptr<WSLeaderBoardItem> ReadTeam(const std::string& team);

}  // namespace game
