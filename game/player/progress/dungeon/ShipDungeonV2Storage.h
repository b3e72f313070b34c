#pragma once
// What the player has done in the ship's dungeons: stars and scores, how many stages may still be won today,
// and who comes and what is won there today. It has a file of its own.
//
//     ShipDungeonV2Data& dungeons = ShipDungeonV2Storage::Current().data;

#include <string>
#include <vector>

#include "engine/base/Date.h"
#include "game/player/save/side/BaseUserStorage.h"

namespace game {

struct DOShipDungeonV2DungeonTypeInfo;
struct DOShipDungeonV2StageDetail;

struct ShipDungeonV2DungeonStageData {
    int star = 0, highScore = 0;
    // Drawn anew each day, as places in the lists of the table: of each group of monsters those who come, and
    // of each reward what it is.
    std::vector<std::vector<int>> listMonsterTypeIndexGenerated;
    std::vector<int> listRewardIndexGenerated;
    FIELDS(ShipDungeonV2DungeonStageData, Key(star, "_star"), Key(highScore, "_highScore"),
           Key(listMonsterTypeIndexGenerated, "_listMonsterTypeIndexGenerated"),
           Key(listRewardIndexGenerated, "_listRewardIndexGenerated"))
};

struct ShipDungeonV2DungeonData {
    int currentClearedStageIndex = 0;  // the first stage that is not cleared yet, and the last that is open
    std::vector<ShipDungeonV2DungeonStageData> listStage;
    FIELDS(ShipDungeonV2DungeonData, Key(currentClearedStageIndex, "_currentClearedStageIndex"),
           Key(listStage, "_listStage"))
};

struct ShipDungeonV2Data {
    std::vector<ShipDungeonV2DungeonData> listDungeon;  // like those of the table
    bool hasOpened = false;                             // its screen was seen
    bool hasUnlocked = false;
    int todayAttempt = 0;     // see TodayAttempt
    std::string lastRefresh;  // see LastRefresh
    int lastDungeonPlayedIndex = 0, lastDungeonStagePlayedIndex = 0;
    int currentDungeonIndex = 0, currentDungeonStageIndex = 0;  // chosen on the screen
    FIELDS(ShipDungeonV2Data, Key(listDungeon, "_listDungeon"), Key(hasOpened, "_hasOpened"),
           Key(hasUnlocked, "_hasUnlocked"), Key(todayAttempt, "_todayAttempt"),
           Key(lastRefresh, "_lastRefresh"), Key(lastDungeonPlayedIndex, "_lastDungeonPlayedIndex"),
           Key(lastDungeonStagePlayedIndex, "_lastDungeonStagePlayedIndex"),
           Key(currentDungeonIndex, "CurrentDungeonIndex"),
           Key(currentDungeonStageIndex, "CurrentDungeonStageIndex"))

    void InitData();  // for a new player

    // ---- stages that may still be won today
    int TotalAttempt() const;  // each day
    int TodayAttempt() const { return todayAttempt; }
    void SetTodayAttempt(int attempts);  // never more than in total

    // ---- the day. Each begins with the first look at the screen: that is when this is called.
    void CheckForRefreshDungeonOnNewDay();
    DateTime LastRefresh() const;   // never, when its text can't be read
    static DateTime NextRefresh();  // the next midnight

    // ---- what is chosen; null when the table, or the record, has no such stage
    const DOShipDungeonV2DungeonTypeInfo* CurrentDungeonInfo() const;
    const DOShipDungeonV2StageDetail* CurrentStageDetail() const;
    ShipDungeonV2DungeonData* CurrentShipDungeonV2DungeonData();
    ShipDungeonV2DungeonStageData* CurrentShipDungeonV2DungeonStageData();

  private:
    void ValidateDungeonData();
    void RefreshDungeon(DateTime day);
};

class ShipDungeonV2Storage final : public UserStorage<ShipDungeonV2Data> {
  public:
    explicit ShipDungeonV2Storage(World&);
    static ShipDungeonV2Storage& Current() { return World::Current().Get<ShipDungeonV2Storage>(); }

    void AddAttempts(int more);  // for today, from a higher VIP level
};

}  // namespace game
