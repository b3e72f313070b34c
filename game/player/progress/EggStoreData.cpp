/*
 * Moves the eggs of the four nests from new to hatching to hatched, and works out what it costs
 * not to wait. A hatching egg keeps its end time, from which the seconds left are worked out
 * against the clock whenever they are asked for. Nothing becomes hatched by itself:
 * RecalculateHatchTime has to run before a status is relied on. Saving is left to the callers.
 */
#include "game/player/progress/EggStoreData.h"

#include <algorithm>
#include <cmath>

#include "game/catalogue/GameInformation.h"
#include "game/catalogue/items/ItemInfo.h"
#include "game/catalogue/offers/VipInfo.h"
#include "game/core/DateTimeHelper.h"
#include "game/player/save/PlayerData.h"

namespace game {

static TimeSpan HatchTime(ItemID egg) {
    const ItemInfo* info = DOListItem::GetItemInfo(egg);
    // A kind that the table does not know takes no time at all.
    return TimeSpan::Seconds(info ? info->hatchTime : 0);
}

void EggSlotData::SetTimeLeft(float seconds) {
    endTime = DateTimeHelper::GetTimeNow() + TimeSpan::Seconds(seconds);
}

int EggSlotData::SecondsLeft() const {
    const double left = (endTime - DateTimeHelper::GetTimeNow()).TotalSeconds();
    // Rounded up, so 0.2 seconds still show as 1, and never below 0.
    return std::max(static_cast<int>(std::ceil(left)), 0);
}

void EggSlotData::ResetData() {
    endTime = DateTimeHelper::GetTimeNow();
    status = EggStatus::Empty;
    mountType = MountType::None;
}

int EggStoreData::Count(EggStatus status) const {
    int count = 0;
    for (const EggSlotData* slot : {&slot1, &slot2, &slot3, &slot4}) count += slot->status == status;
    return count;
}

void EggStoreData::AddEgg(ItemID egg, MountType ship) {
    for (EggSlotData* slot : Slots())
        if (slot->status == EggStatus::Empty) {
            slot->egg = egg;
            slot->status = EggStatus::NewEgg;
            slot->mountType = ship;
            return;
        }
}

int EggStoreData::MaxNumberOfHatchingEgg() { return 1 + Vip().GetCurrentLevelInfo().hatchEggSlotBonus; }

bool EggStoreData::CanHatchEgg() const {
    return Count(EggStatus::Hatching) < MaxNumberOfHatchingEgg() && Count(EggStatus::NewEgg) > 0;
}

void EggStoreData::HatchEgg(int index) {
    // An index outside 0 to 3 throws, a negative one too, as it becomes huge.
    EggSlotData& slot = *Slots().at(static_cast<size_t>(index));
    if (slot.status != EggStatus::NewEgg) return;
    slot.status = EggStatus::Hatching;
    slot.endTime = DateTimeHelper::GetTimeNow() + HatchTime(slot.egg);
}

void EggStoreData::RecalculateHatchTime() {
    for (EggSlotData* slot : Slots())
        if (slot->status == EggStatus::Hatching && slot->endTime < DateTimeHelper::GetTimeNow())
            slot->status = EggStatus::Hatched;
}

void EggStoreData::CheckAndFixDateTimeBug() {
    // No egg may have longer to wait than its kind takes. If a 4 hour egg was begun while the
    // clock ran a day ahead, 28 hours would be left once the clock is right; this cuts them to 4.
    for (EggSlotData* slot : Slots())
        if (slot->status == EggStatus::Hatching)
            slot->endTime = std::min(slot->endTime, DateTimeHelper::GetTimeNow() + HatchTime(slot->egg));
}

int EggStoreData::PriceToOpenNow(int secondsLeft) {
    // At least 1, or a 0 in the table would divide by zero.
    const int each = std::max(GameInformation::Instance().timeFor1Diamond, 1);
    // Each part of a step costs a whole diamond: at 300 seconds for one, 600 seconds cost 2 and
    // 601 cost 3.
    return std::max((secondsLeft + each - 1) / each, 0);
}

}  // namespace game
