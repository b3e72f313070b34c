#pragma once
// What ships on patrol have brought so far: a jar for each kind of thing, which fills by the hour up to its
// brim. It goes on while the game is closed, and has a file of its own. Who patrols, and how the player gets
// what is in the jars, is told by game/player/progress/patrol/ShipPatrolController.h.

#include <string>
#include <vector>

#include "engine/base/Date.h"
#include "game/catalogue/expeditions/DOShipPatrol.h"
#include "game/player/save/side/BaseUserStorage.h"

namespace game {

// One jar.
struct ShipPatrolItem {
    int fromQuantity = -1;           // before the last quick patrol, for whoever shows how it filled
    float fromTimeRemain = -1;       // seconds, likewise
    bool triggerQuickClaim = false;  // nobody has seen that yet
    int maxQuantity = 0;             // its brim
    float timeLeftForOneUnit = 0;    // seconds
    float timeForOneUnit = 0;        // seconds; 0: it hasn't begun to fill
    ItemID itemId = ItemID::none;
    int currentIntQuantity = 0;          // up to the brim
    float currentFloatQuantity = 0;      // of the next one
    int currentIntQuickClaimRemain = 0;  // what quick patrols brought beyond the brim
    FIELDS(ShipPatrolItem, fromQuantity, fromTimeRemain, triggerQuickClaim, maxQuantity, timeLeftForOneUnit,
           timeForOneUnit, Key(itemId, "itemID"), currentIntQuantity, currentFloatQuantity,
           currentIntQuickClaimRemain)

    int CurrentQuantity() const { return currentIntQuantity + currentIntQuickClaimRemain; }
    bool IsFull() const { return currentIntQuantity >= maxQuantity; }  // also before it has begun

    void StackItemToShipPatrol(const DOShipPatrolRewardData& row, float hours);
    void ReturnItemToShipPatrol(float value);  // what is above the brim is lost
    void QuickClaimItem(float seconds);        // here it isn't
    int TakeAll();                             // the jar is empty then, but for what had begun

  private:
    void TellTimeLeft();
};

struct ShipPatrolData {
    int currentStarsMount = 0;   // of all ships, when the level was found last
    int currentActiveLevel = 0;  // from 0
    DateTime lastUpdateTime;     // of the jars; LivedTime moves it when the clock has jumped
    std::vector<ShipPatrolItem> shipPatrolItem;
    bool isInit = false;
    bool unlockedStatusAccepted = false;  // the player was told that there are patrols
    int prevLevel = 0;                    // the last one that the player was congratulated on; -1: none
    int countQuickClaimPatrol = 0;        // today, for videos
    FIELDS(ShipPatrolData, Key(currentStarsMount, "CurrentStarsMount"),
           Key(currentActiveLevel, "CurrentActiveLevel"), lastUpdateTime, shipPatrolItem, isInit,
           unlockedStatusAccepted, prevLevel, countQuickClaimPatrol)

    void BeginPatrols();             // the first ones
    void DeleteAllShipPatrolData();  // while nobody may patrol

    // All that the ships have brought since the last time. A kind that is new has an empty jar at first.
    void AddItemToPool(const DOShipPatrolLevel& level);
    // The same for so many seconds at once. False when there is none left today.
    bool QuickClaimShipPatrol(const DOShipPatrolLevel& level, float seconds, bool minusTurn);
    static int QuickClaimPatrolLimit();  // a day, for videos; premium cards add to it
    int RemainingQuickClaimTime();       // of these

    ShipPatrolItem* GetItemWithId(ItemID id);  // null for none
    void ValidateShipPatrolDataAndFixInfomationBugs();

  private:
    float DeltaTimeInHours() const;
};

class ShipPatrolStorage final : public UserStorage<ShipPatrolData> {
  public:
    explicit ShipPatrolStorage(World&) : UserStorage("ShipPatrolData", "ShipPatrolDataV3", Owner::Player) {}
    static ShipPatrolStorage& Current() { return World::Current().Get<ShipPatrolStorage>(); }

    void ResetOnNewDay() override { data.countQuickClaimPatrol = 0; }
};

}  // namespace game
