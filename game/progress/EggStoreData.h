#pragma once
// Four nests on the home screen: an egg waits in one, hatches for hours, and is opened. The inventory keeps
// them.

#include <array>

#include "engine/base/Date.h"
#include "game/core/ItemID.h"

namespace game {

enum class EggStatus : int32_t { Empty, NewEgg, Hatching, Hatched };
ENUM_NAMES(EggStatus, Empty, NewEgg, Hatching, Hatched)

struct EggSlotData {
    EggStatus status = EggStatus::Empty;
    ItemID egg{};
    MountType mountType{};  // the ship that found it, whose soul stones it may hold
    DateTime endTime;       // of hatching
    FIELDS(EggSlotData, status, egg, mountType, endTime)

    void SetTimeLeft(float seconds);
    int SecondsLeft() const;  // of hatching
    void ResetData();
};

struct EggStoreData {
    EggSlotData slot1, slot2, slot3, slot4;
    FIELDS(EggStoreData, slot1, slot2, slot3, slot4)

    std::array<EggSlotData*, 4> Slots() { return {&slot1, &slot2, &slot3, &slot4}; }
    int Count(EggStatus status) const;
    int NumberOfEggs() const { return 4 - Count(EggStatus::Empty); }

    bool CanAddEgg(int quantity = 1) const { return Count(EggStatus::Empty) >= quantity; }
    void AddEgg(ItemID egg, MountType ship);  // nothing happens when all are full

    static int MaxNumberOfHatchingEgg();  // at once
    bool CanHatchEgg() const;
    void HatchEgg(int index);
    void RecalculateHatchTime();  // those whose time is over have hatched
    void CheckAndFixDateTimeBug();

    static int PriceToOpenNow(int secondsLeft);  // in diamonds, as events have it today
};

}  // namespace game
