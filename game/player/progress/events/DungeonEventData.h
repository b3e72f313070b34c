#pragma once
// Events that are entered with keys, which come back over time. The tower of trials is the one that is always
// there.

#include <vector>

#include "game/catalogue/rewards/WSRewardData.h"
#include "game/player/progress/events/IEventData.h"
#include "game/player/save/pets/PetDetail.h"
#include "game/player/save/ships/MountDetail.h"

namespace game {

struct MapInfo;

// What the player has done in a score event, by the days of the service.
struct ScoreOfPlayer {
    int best = 0;
    int bestOfDay = 0;    // where each day counts by itself
    DateTime day;         // that one
    DateTime began;       // the last flight
    int shipLevel = 0;    // of the player's best ship at first: made-up players are as good as that
    bool isTold = false;  // how it ended; it pays no more
    int unfinished = 0;   // of a flight from which the player may not come back
    FIELDS(ScoreOfPlayer, best, bestOfDay, day, began, shipLevel, isTold, unfinished)
};

struct DungeonEventData : IEventData {
    std::string myName, myDescription, mySlogan;
    int currentKey = 0, maxCurrentKey = 0;
    int timeFor1Key = 0;  // seconds
    int staminaCost = 0;
    DateTime timeToRegainKey = never;
    int diamondNeedToRestoreFullKey = 0;
    std::vector<int> diamondForRevive;  // of the first one, the second ...
    bool isLocked = true;               // the player's level is too low, or ships are missing
    ScoreOfPlayer flown;
    MORE_FIELDS(DungeonEventData, IEventData, myName, myDescription, mySlogan, currentKey, maxCurrentKey,
                timeFor1Key, staminaCost, timeToRegainKey, diamondNeedToRestoreFullKey, diamondForRevive,
                isLocked, flown)
    const engine::Type& RuntimeType() const override { return TypeOf<DungeonEventData>(); }

    static inline const DateTime never{9999, 12, 31, 23, 59, 59};

    // An empty record of this kind, one of those with keys.
    static std::shared_ptr<DungeonEventData> Of(Type kind);

    virtual int LevelUnlocked() const;  // of the player
    virtual int ShipsNeeded() const { return 1; }
    std::string WhyLocked() const;  // for the player; empty: it is open
    void CheckUnLockAgain();
    bool CountsDaily() const { return myType == Type::DungeonEvent_03; }
    int Best() const;                    // that a flight has to beat now
    bool Counts() const;                 // a flight that ends now
    virtual void RecalculateEventKey();  // gives those that have come back by now
    void SpendKey();
    bool RestoreFullKey();               // for diamonds; false when the player can't pay
    std::string GetDungeonName() const;  // for those who make the game

    // A clock that goes back to one whose prizes were given finds it over.
    bool IsStillActive() const override { return !flown.isTold && IEventData::IsStillActive(); }
    void InitData(const WSEventData& event) override;

  protected:
    void InitDataFromJsonString() override;
};

// A night without guns: whoever dodges longest is the best.
struct SurvivalDodgingDungeon : DungeonEventData {
    MORE_FIELDS(SurvivalDodgingDungeon, DungeonEventData)
    const engine::Type& RuntimeType() const override { return TypeOf<SurvivalDodgingDungeon>(); }
};

// Ships take over from each other on the way; the player chooses them before.
struct InterChangeDungeon : DungeonEventData {
    std::vector<std::shared_ptr<MountDetail>> listMountInterChange;
    MORE_FIELDS(InterChangeDungeon, DungeonEventData, listMountInterChange)
    const engine::Type& RuntimeType() const override { return TypeOf<InterChangeDungeon>(); }

    int ShipsNeeded() const override { return 3; }
};

// A land of one element, with monsters and rules of its own.
struct ElementLandDungeon : DungeonEventData {
    enum class ElementLand : int32_t { Fire, Wood, Water };
    MEMBER_ENUM_NAMES(ElementLand, Fire, Wood, Water)
    ElementLand elementalLand{};
    MORE_FIELDS(ElementLandDungeon, DungeonEventData, elementalLand)
    const engine::Type& RuntimeType() const override { return TypeOf<ElementLandDungeon>(); }
};

// A tour of the sky, with a team that is lent to everybody.
struct TourDeSkyDungeon : DungeonEventData {
    std::shared_ptr<MountDetail> mount;
    std::shared_ptr<PetDetail> leftPet, rightPet;  // null for nobody
    int teamId = 0;
    MORE_FIELDS(TourDeSkyDungeon, DungeonEventData, mount, leftPet, rightPet, teamId)
    const engine::Type& RuntimeType() const override { return TypeOf<TourDeSkyDungeon>(); }

    int LevelUnlocked() const override;

  protected:
    void InitDataFromJsonString() override;
};

// The tower of trials. Its floors are maps of the catalogue, drawn when a climb begins; the device keeps it
// by itself, and gives three keys for another climb each Monday.
struct TowerOfTrials : DungeonEventData {
    std::vector<int> listMapId;  // of each floor
    int currentMap = 0;          // the next floor
    std::vector<WSRewardData> currentRewards;
    int timeForMaxKey = 604800;  // seconds
    DateTime timeToRegainMaxKey = never;
    int diamondNeedToRefresh = 0;
    bool canRefreshFree = false;
    bool isTest = false;
    bool offlineMode = false;
    int highScore = 0;  // on the present floor
    MORE_FIELDS(TowerOfTrials, DungeonEventData, listMapId, currentMap, currentRewards, timeForMaxKey,
                timeToRegainMaxKey, diamondNeedToRefresh, canRefreshFree, Key(isTest, "_isTest"), offlineMode,
                highScore)
    const engine::Type& RuntimeType() const override { return TypeOf<TowerOfTrials>(); }

    // The player's tower, built when somebody first asks for it.
    static std::shared_ptr<TowerOfTrials> Current();

    const MapInfo* MapInfoSelected() const;  // of the next floor; null when there is none
    void GoToFloor(int floor);  // with its rewards, and a score that nobody has beaten; there may be none

    // ---- another climb, from the first floor
    bool CanReset() const { return currentKey > 0 || canRefreshFree; }
    int PriceOfReset() const { return canRefreshFree ? 0 : diamondNeedToRefresh; }  // diamonds
    void Reset();                                                                   // once that was paid

    void CheckWhenLogin();   // what the catalogue no longer has is drawn anew
    void CheckTimeRegain();  // all keys, and the free climb, on Mondays
    static TimeSpan TimeUntilKeys();

    int LevelUnlocked() const override;
    void RecalculateEventKey() override { CheckTimeRegain(); }
    void InitData(const WSEventData&) override {}  // no service knows it

  private:
    void InitOfflineData();
    void TakeTexts();
    void DrawFloors();
};

}  // namespace game
