/*
 * Keeps the lands of the older hunt: it makes them from the catalogue, sends ships to them and
 * draws what the ships find. A land starts as New, StartHunting makes it Hunting, and
 * RefreshTreasureLand makes it FinishHunting once its end has passed, so that call has to come
 * before the status is trusted. GenerateLand supplies the replacements, each with the next id from
 * idCount. FindLand returns pointers into the vector, which InitData invalidates when it rebuilds
 * the list.
 */
#include "game/player/progress/hunt/TreasureHuntData.h"

#include <algorithm>

#include "engine/base/Log.h"
#include "engine/base/Strings.h"
#include "game/catalogue/items/EquipmentItemData.h"
#include "game/catalogue/rewards/WSRewardData.h"
#include "game/core/Chance.h"
#include "game/core/DateTimeHelper.h"
#include "game/player/progress/Features.h"
#include "game/player/progress/hunt/TreasureHuntInfo.h"
#include "game/player/save/PlayerData.h"
#include "game/player/save/ships/MountData.h"

namespace game {

using Status = TreasureLandData::Status;

static DateTime In(int seconds) { return DateTimeHelper::GetTimeNow() + TimeSpan::Seconds(seconds); }

// ---- a land

const TreasureLandInfo* TreasureLandData::Info() const {
    const auto& lands = TreasureHuntInfo::Instance().treasureLands;
    const auto found = std::ranges::find(lands, type, &TreasureLandInfo::type);
    return found == lands.end() ? nullptr : &*found;
}

Element TreasureLandData::LandElement() const {
    // Whatever is neither wood nor ice counts as fire.
    return type == TreasureLandType::wood  ? Element::wood
           : type == TreasureLandType::ice ? Element::water
                                           : Element::fire;
}

bool TreasureLandData::StartHunting(MountType ship, int withPower, int seconds) {
    // Refused before a field is touched, so a hunt under way keeps its ship, its power and its
    // end.
    if (status != Status::New) {
        LogError("Status must be New before Start Treasure Land");
        return false;
    }
    status = Status::Hunting;
    miningPower = withPower;
    endTime = In(seconds);
    mountType = ship;
    return true;
}

std::vector<WSRewardData> TreasureLandData::DrawTreasures() const {
    const auto power = static_cast<float>(miningPower);
    // The ranges go with the rewards by position. A power of 1200 draws 2 to 3 of the first, 240
    // to 600 of the second and 0.4 to 2.2 of the third, before rounding. With little power an
    // amount can round to 0, and that reward is then left out.
    const Range amounts[] = {
        {power / 600, power / 400}, {power / 5, power / 2}, {power / 3000, power / 1000 + 1}};
    std::vector<WSRewardData> found;
    for (size_t i = 0; i < std::size(amounts); ++i) {
        const int amount = RoundToInt(Chance().Between(amounts[i].min, amounts[i].max));
        if (amount > 0 && i < rewards.size()) found.emplace_back(rewards[i], amount);
    }
    return found;
}

void TreasureLandData::CheckAndFixDateTimeBug() {
    // A hunt can't have more left than a full one takes from now. If the end lies three days ahead
    // after the clock was changed, and a hunt takes an hour, one hour remains. A land whose type
    // the catalogue lacks keeps its end.
    if (const TreasureLandInfo* info = Info()) endTime = std::min(endTime, In(info->time));
}

// ---- all lands

bool TreasureHuntData::IsFeatureUnlocked() { return Features::IsOpen(Feature::TreasureHunt); }

void TreasureHuntData::InitData() {
    const TreasureHuntInfo& info = TreasureHuntInfo::Instance();
    // Ids start again at 1, which is fine because the old lands are cleared below before new ones
    // are made.
    idCount = 0;
    refreshTime = In(info.refreshTime);
    treasureLandDatas.clear();
    for (int i = 0; i < info.maxNumberOfLand; ++i) {
        treasureLandDatas.push_back(GenerateLand());
        treasureLandDatas.back().isUnlocked = i == 0;
    }
}

TreasureLandData TreasureHuntData::GenerateLand() {
    TreasureLandData land;
    land.id = std::to_string(++idCount);
    const auto& kinds = TreasureHuntInfo::Instance().treasureLands;
    // Without kinds in the catalogue the land still has its own id, but the default type and no
    // rewards.
    if (kinds.empty()) return land;
    const TreasureLandInfo& kind = PickOne(kinds);
    land.type = kind.type;
    // The item is drawn now and stored, so a land can show what it holds before the hunt; the
    // amounts follow from the power later. Rows that draw nothing are skipped.
    for (const TreasureLandRewardInfo& row : kind.defaultReward)
        if (const ItemID item = row.GetItemType(); item != ItemID::none) land.rewards.push_back(item);
    return land;
}

void TreasureHuntData::RefreshData() {
    if (refreshTime == zeroTime) return InitData();
    const DateTime now = DateTimeHelper::GetTimeNow();
    if (refreshTime >= now) return;
    // They keep their rhythm, however long the player was away.
    const int period = std::max(TreasureHuntInfo::Instance().refreshTime, 1);
    const auto since = static_cast<int64_t>((now - refreshTime).TotalSeconds());
    // With a period of 3600 seconds, a refresh due at 10:00 and a return at 12:30, 9000 seconds
    // have passed. 9000 % 3600 is 1800, so the next one is 1800 seconds away, at 13:00. On an
    // exact multiple a full period is added, so the new time lies after now.
    refreshTime = now + TimeSpan::Seconds(static_cast<double>(period - since % period));
    RefreshNewTreasureLand();
}

void TreasureHuntData::RefreshNewTreasureLand() {
    for (TreasureLandData& land : treasureLandDatas) {
        if (land.status != Status::New) continue;
        // GenerateLand returns an open land, so without this a closed place would be unlocked for
        // nothing.
        const bool wasUnlocked = land.isUnlocked;
        land = GenerateLand();
        land.isUnlocked = wasUnlocked;
    }
}

void TreasureHuntData::RefreshTreasureLand() {
    for (TreasureLandData& land : treasureLandDatas)
        if (land.status == Status::Hunting && land.endTime <= DateTimeHelper::GetTimeNow())
            land.status = Status::FinishHunting;
}

TreasureLandData* TreasureHuntData::FindLand(std::string_view landId) {
    const auto found = std::ranges::find(treasureLandDatas, landId, &TreasureLandData::id);
    return found == treasureLandDatas.end() ? nullptr : &*found;
}

bool TreasureHuntData::IsTambletHunting(MountType ship) const {
    return std::ranges::any_of(treasureLandDatas, [ship](const TreasureLandData& land) {
        // A land without a hunt holds the default mountType, so comparing ships isn't enough: that
        // ship would seem to be away.
        return land.mountType == ship &&
               (land.status == Status::Hunting || land.status == Status::FinishHunting);
    });
}

int TreasureHuntData::GetTimeTimeMining(std::string_view landId, MountType ship) {
    constexpr int aDay = 24 * 60 * 60;
    const TreasureLandData* land = FindLand(landId);
    const TreasureLandInfo* info = land ? land->Info() : nullptr;
    // A land that isn't found, or whose type the catalogue lacks, counts as a full day.
    if (!info) return aDay;
    float saved = 0;
    if (const auto mount = Ships().GetMountDetail(ship))
        for (const EquipmentItemStatData& stat : mount->GetListStatFromEquipment()) {
            if (stat.id == EquipmentItemStatId::DecreaseMiningTimeByMinune) saved += stat.value * 60;
            // The percentage is taken from the full time, not from what the minutes leave. For
            // 7200 seconds, 10 minutes and 20 percent save 600 + 1440, so 5160 remain. Savings
            // beyond the whole time give 0, and the hunt ends at once.
            if (stat.id == EquipmentItemStatId::DecreaseMiningTimeByPercent)
                saved += stat.value / 100 * static_cast<float>(info->time);
        }
    return std::max(info->time - static_cast<int>(saved), 0);
}

float TreasureHuntData::ElementBonus(Element of, Element against) {
    return Beats(of, against) ? 0.3f : Beats(against, of) ? -0.3f : 0;
}

void TreasureHuntData::CheckAndFixDateTimeBug() {
    // Brings a refresh that lies too far ahead back to one period from now. An earlier one is left
    // as it is.
    if (refreshTime != zeroTime)
        refreshTime = std::min(refreshTime, In(TreasureHuntInfo::Instance().refreshTime));
    for (TreasureLandData& land : treasureLandDatas) land.CheckAndFixDateTimeBug();
}

}  // namespace game
