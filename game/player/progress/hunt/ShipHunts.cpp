// Hunts for treasures as older versions of the game knew them.

#include <algorithm>
#include <cmath>

#include "game/catalogue/GameInformation.h"
#include "game/catalogue/ships/IMountInfo.h"
#include "game/core/DateTimeHelper.h"
#include "game/player/net/WebserviceHelper.h"
#include "game/player/progress/ProgressReports.h"
#include "game/player/progress/hunt/Hunts.h"
#include "game/player/progress/hunt/TreasureHuntData.h"
#include "game/player/progress/hunt/TreasureHuntInfo.h"
#include "game/player/save/Agreed.h"
#include "game/player/save/Wallet.h"
#include "game/player/save/ships/MountData.h"

namespace game {

using Status = HuntResult::Status;
using LandStatus = TreasureLandData::Status;

// The price comes back with a refusal as well as with a success, so the caller can say what is
// missing and how much was asked. Whatever isn't priced in gold is reported as NotEnoughDiamond.
static HuntResult Costs(const PriceInfo& price) {
    const Status missing =
        price.currency == PriceInfo::Currency::gold ? Status::NotEnoughGold : Status::NotEnoughDiamond;
    return {.status = CanBuyWithPrice(price) ? Status::Successful : missing, .price = price.price};
}

Request<HuntResult> ShipHunts::Refresh() {
    return Agreed([] { return Costs(TreasureHuntInfo::Instance().refreshPrice); }, {},
                  WebserviceHelper::RefreshTreasureHunt,
                  [](const auto&, const auto&) {
                      ConsumeCash(TreasureHuntInfo::Instance().refreshPrice);
                      // This swaps the lands whose status is New and leaves refreshTime alone, so
                      // paying for new lands doesn't put off the ones that come by the clock.
                      ShipHunt().RefreshNewTreasureLand();
                      DataManager::Save();
                  });
}

// By its place among them.
static PriceInfo PriceOf(const TreasureLandData& land) {
    // The index is the distance from the start of the vector, so the land must be a reference to
    // an element of treasureLandDatas. A copy of a land would give a meaningless index. The third
    // land has index 2 and costs the third price, or the last one if the table has fewer.
    return TreasureHuntInfo::Instance().GetUnlockPriceForLand(
        static_cast<int>(&land - ShipHunt().treasureLandDatas.data()));
}

Request<HuntResult> ShipHunts::Unlock(const std::string& landId) {
    const auto check = [=] {
        const TreasureLandData* land = ShipHunt().FindLand(landId);
        // A land that is already open gives Unknown just like one that doesn't exist, so it isn't
        // sold twice.
        return land && !land->isUnlocked ? Costs(PriceOf(*land)) : HuntResult{Status::Unknown};
    };
    return Agreed(
        check, {}, [=] { return WebserviceHelper::UnlockHuntingSlot(landId); },
        [=](const auto&, const auto&) {
            TreasureLandData& land = *ShipHunt().FindLand(landId);
            ConsumeCash(PriceOf(land));
            land.isUnlocked = true;
            DataManager::Save();
        });
}

// Grows with the ship's level, then is scaled by one factor for element and equipment. With a
// growth of 12.5 at level 10 and a winning element it is 1.3 * (125 + 100) = 292.5, rounded up to
// 293. An unknown land or ship gives 0.
int ShipHunts::MiningPower(const std::string& landId, MountType type) {
    const TreasureLandData* land = ShipHunt().FindLand(landId);
    const auto ship = Ships().GetMountDetail(type);
    if (!land || !ship || !ship->Info()) return 0;
    const Element element = land->LandElement();
    const bool isAtHomeAnywhere = type == MountType::Tamblet_09;
    // This ship gets on every land what others get where their element wins, and so never the 0.7
    // of a losing one.
    float factor =
        isAtHomeAnywhere ? 1.3f : 1 + TreasureHuntData::ElementBonus(ship->Info()->element, element);
    for (const EquipmentItemStatData& stat : ship->GetListStatFromEquipment()) {
        using enum EquipmentItemStatId;
        // Values are percentages and are added to the factor, not multiplied with it: a stat of 15
        // turns 1.3 into 1.45. Ice lands count as water here, since LandElement translates them.
        const bool helps = stat.id == IncreaseMiningPowerOnEveryLand ||
                           (stat.id == IncreaseMiningPowerOnFireLand && element == Element::fire) ||
                           (stat.id == IncreaseMiningPowerOnWaterLand && element == Element::water) ||
                           (stat.id == IncreaseMiningPowerOnWoodLand && element == Element::wood);
        if (helps) factor += stat.value / 100;
    }
    // Rounded up here and once more after the factor. The 100 is a base that even a ship without
    // growth brings along.
    const float growth = std::ceil(ship->GrowthValue() * static_cast<float>(ship->level));
    return static_cast<int>(std::ceil(factor * (growth + 100)));
}

std::vector<std::shared_ptr<MountDetail>> ShipHunts::IdleShips() {
    // This is a copy of the list, so erasing from it takes nothing from the player. The ships
    // themselves are still shared with the save.
    auto ships = Ships().listMountDetail;
    std::erase_if(ships, [](const auto& ship) {
        // A ship that is back but whose treasures weren't fetched counts as hunting too, so it
        // isn't idle before its land is claimed.
        return !ship->hasSummoned || !ship->Info() || ShipHunt().IsTambletHunting(ship->mountType);
    });
    return ships;
}

Request<HuntResult> ShipHunts::Start(const std::string& landId, MountType ship) {
    const auto check = [=] {
        const TreasureLandData* land = ShipHunt().FindLand(landId);
        // The land is judged before the ship: a closed or used land gives Unknown whatever the
        // ship, then a ship that isn't owned gives WrongTeam, and one on another land IsBusy.
        if (!land || !land->isUnlocked || land->status != LandStatus::New) return HuntResult{Status::Unknown};
        const auto owned = Ships().GetMountDetail(ship);
        if (!owned || !owned->hasSummoned) return HuntResult{Status::WrongTeam};
        return HuntResult{ShipHunt().IsTambletHunting(ship) ? Status::IsBusy : Status::Successful};
    };
    return Agreed(
        check, {}, [=] { return WebserviceHelper::StartHunting(landId, ship); },
        [=](const auto&, const auto&) {
            // Power and duration are worked out now and kept in the land. Equipment that changes
            // during the hunt alters neither what it finds nor when it ends.
            ShipHunt().FindLand(landId)->StartHunting(ship, MiningPower(landId, ship),
                                                      ShipHunt().GetTimeTimeMining(landId, ship));
            ProgressReports::Current().onMissionValue(MissionValueType::StartTreasureHunt, 1);
            DataManager::Save();
        });
}

// A new land takes the place of the old one.
static void ComeHome(const std::string& landId, HuntResult& home) {
    TreasureLandData& land = *ShipHunt().FindLand(landId);
    // The treasures have to be drawn before the next line, which overwrites the rewards and the
    // mining power they depend on. The new land has a new id, so landId finds nothing afterwards.
    // It is open by default, so the place stays unlocked.
    const auto found = land.DrawTreasures();
    land = ShipHunt().GenerateLand();
    home.rewards = ReceiveReward(found);
    ProgressReports::Current().onMissionValue(MissionValueType::FinishTreasureHunt, 1);
    DataManager::Save();
}

Request<HuntResult> ShipHunts::Claim(const std::string& landId) {
    const auto check = [=] {
        // Status doesn't follow the clock by itself. Without this call a hunt whose time is up
        // would still read Hunting and be turned away as StillHunting.
        ShipHunt().RefreshTreasureLand();
        const TreasureLandData* land = ShipHunt().FindLand(landId);
        if (land && land->status == LandStatus::Hunting) return HuntResult{Status::StillHunting};
        const bool isHome = land && land->status == LandStatus::FinishHunting;
        return HuntResult{isHome ? Status::Successful : Status::Unknown};
    };
    return Agreed(
        check, {}, [=] { return WebserviceHelper::ClaimHuntingReward(landId); },
        [=](HuntResult& home, const auto&) { ComeHome(landId, home); });
}

int ShipHunts::PriceToFinish(const std::string& landId) {
    const TreasureLandData* land = ShipHunt().FindLand(landId);
    if (!land || land->status != LandStatus::Hunting) return 0;
    const double left = std::floor((land->endTime - DateTimeHelper::GetTimeNow()).TotalSeconds());
    // A setting of 0 or less counts as 1, which keeps the division below valid. With 60 seconds
    // for a diamond, 125 seconds left cost ceil(125 / 60) = 3 diamonds, and a hunt that is already
    // over costs 0.
    const int forOne = std::max(GameInformation::Instance().timeFor1DiamondInTreasureHunt, 1);
    return static_cast<int>(std::ceil(std::max(left, 0.0) / forOne));
}

Request<HuntResult> ShipHunts::FinishNow(const std::string& landId, std::optional<int> agreedPrice) {
    const auto check = [=] {
        const TreasureLandData* land = ShipHunt().FindLand(landId);
        if (!land || land->status != LandStatus::Hunting) return HuntResult{Status::Unknown};
        // A price agreed earlier goes before the current one, which falls while the seconds run.
        // Below 0 it counts as 0, so finishing can't pay the player.
        return Costs(Diamonds(std::max(agreedPrice.value_or(PriceToFinish(landId)), 0)));
    };
    return Agreed(
        check, {}, [=] { return WebserviceHelper::FinishHuntingNow(landId); },
        [=](HuntResult& home, const auto&) {
            // Charges the price that the result carries. Asking PriceToFinish again could give
            // another number, as time has passed since.
            ConsumeCash(Diamonds(home.price));
            ComeHome(landId, home);
        });
}

}  // namespace game
