#pragma once
// How far the player is in one mission: a starter mission (ids below 2000), a daily one (from 2000) or a
// weekly one (from 3000) of the season pass. What it asks for stands in the catalogue, DOListMission.

#include <string>
#include <vector>

#include "engine/base/Type.h"
#include "game/Game.h"
#include "game/catalogue/progress/ValueTypes.h"
#include "game/catalogue/waves/TypeEnemy.h"

namespace game {

struct MissionInfomation;

struct WSOrderedMissionDetail {
    int week = 0;
    int missionId = 0;
    bool isClaimedReward = false;
    int currentValue = 0;                 // what has been gathered
    int targetValue = 0;                  // as it is shown
    int underlyingTargetValue = 0;        // of a mission that shows many as one
    int currentTargetValue = 0;           // the best so far, of a mission that counts a high score
    int fixedTargetValue = -1;            // -1: not worked out yet
    std::vector<TypeEnemy> typeMonsters;  // the kinds beaten so far
    FIELDS(WSOrderedMissionDetail, week, missionId, isClaimedReward, currentValue, targetValue,
           underlyingTargetValue, currentTargetValue, Key(fixedTargetValue, "_fixedTargetValue"),
           typeMonsters)

    WSOrderedMissionDetail() = default;
    explicit WSOrderedMissionDetail(int id) : missionId(id) {}

    const MissionInfomation* GetMissionInfo() const;  // null for one that is no longer in the game
    bool AsksFor(MissionValueType type) const;
    // How much it takes. That is settled when it is first asked for, and stays so when the player's level
    // grows.
    int GetRealTargetValue();
    bool IsCompleted();
    bool IsOfSeason() const;  // not a starter mission

    // So much more of what it asks for; not additive: it stands at that now. Of one that counts a high score
    // the best stays, of one that counts kinds of monsters each kind is counted once.
    void Count(int value, const std::vector<TypeEnemy>& monsters, bool additive);
    void Complete() { currentValue = currentTargetValue = GetRealTargetValue(); }
    void Reset();

    // ---- as it is shown
    struct Requirement {
        int progress, target;
    };
    Requirement GetRequirement();
    std::string GetLocalizedDesc();
};

}  // namespace game
