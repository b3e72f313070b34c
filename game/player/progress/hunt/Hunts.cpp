/*
 * Carries out what the player does on a hunt with a team of pets: start, claim, finish at once or
 * stop. All but Stop give Agreed a check, a call to the service and a step that changes the save.
 * The check finds the reason for a refusal and its result reaches the last step, while Claim and
 * FinishNow share ComeHome for the rewards. Lands are looked up by id again in each step.
 */
#include "game/player/progress/hunt/Hunts.h"

#include <algorithm>

#include "game/player/net/WebserviceHelper.h"
#include "game/player/progress/ProgressReports.h"
#include "game/player/progress/hunt/TreasureHuntV2Data.h"
#include "game/player/save/Agreed.h"
#include "game/player/save/Wallet.h"
#include "game/player/save/pets/PetData.h"

namespace game {

using Status = HuntResult::Status;
using Land = TreasureHuntV2Data::Land;
using Team = std::vector<std::shared_ptr<PetDetail>>;

// Compares addresses, so a copy of a pet is refused even if its id is the player's.
bool Hunts::MayHunt(const PetDetail& pet) {
    const PetData& pets = OwnPets();
    return pets.GetPetDetail(pet.id).get() == &pet && !pet.isLocked && !Hunt().IsAway(pet.id) &&
           pet.id != pets.petOnLeftId && pet.id != pets.petOnRightId;
}

// Members count by position: team[i] has to meet requirementData[i]. An empty place, or the same
// pet twice, makes a wrong team, and the null test has to come before the pet is dereferenced.
static Status Check(const Land& land, const Team& team) {
    if (!land || land->state != TreasureLandV2State::ReadyToHunt) return Status::Unknown;
    if (team.size() != land->requirementData.size()) return Status::WrongTeam;
    for (size_t i = 0; i < team.size(); ++i) {
        if (!team[i] || std::count(team.begin(), team.end(), team[i]) > 1 ||
            !land->requirementData[i].IsDroneMeetRequirement(*team[i]))
            return Status::WrongTeam;
        if (!Hunts::MayHunt(*team[i])) return Status::IsBusy;
    }
    return Status::Successful;
}

Request<HuntResult> Hunts::Start(int landId, const Team& team) {
    return Agreed([=] { return HuntResult{Check(Hunt().FindLand(landId), team)}; }, {},
                  [=] { return WebserviceHelper::StartHuntingV2(landId); },
                  [=](const auto&, const auto&) {
                      // The captured team holds the pets by shared_ptr, so they still exist when
                      // this step runs. The land gets records made from them.
                      std::vector<LightweightDroneInfo> leaving;
                      for (const auto& pet : team) leaving.emplace_back(*pet);
                      Hunt().FindLand(landId)->StartHunt(std::move(leaving));
                      ProgressReports::Current().onMissionValue(MissionValueType::StartTreasureHunt, 1);
                      DataManager::Save();
                  });
}

// The team is free, its land makes room, and all that it found is the player's, in one save.
static void ComeHome(int landId, HuntResult& home) {
    const Land land = Hunt().FindLand(landId);
    const TreasureHuntV2LocationRewardData& found = land->locationData.rewards;
    // Gathered before FinishHunt and LeaveLand, because found refers to data inside the land.
    // Amounts of zero are left out, so they aren't shown as rewards.
    std::vector<WSRewardData> rewards;
    for (const auto& [item, quantity] : {std::pair(ItemID::diamond, found.diamonds),
                                         {ItemID::gold, found.gold},
                                         {land->shipPartsType, found.shipParts}})
        if (quantity > 0) rewards.emplace_back(item, quantity);
    land->FinishHunt();
    Hunt().LeaveLand(landId);
    home.rewards = ReceiveReward(rewards);
    ProgressReports::Current().onMissionValue(MissionValueType::FinishTreasureHunt, 1);
    DataManager::Save();
}

Request<HuntResult> Hunts::Claim(int landId) {
    const auto check = [=] {
        // Comes before the look at the state, which decides between StillHunting, success and
        // Unknown.
        Hunt().RefreshData();
        const Land land = Hunt().FindLand(landId);
        if (land && land->state == TreasureLandV2State::Hunting) return HuntResult{Status::StillHunting};
        const bool isHome = land && land->state == TreasureLandV2State::Completed;
        return HuntResult{isHome ? Status::Successful : Status::Unknown};
    };
    return Agreed(
        check, {}, [=] { return WebserviceHelper::ClaimHuntingRewardV2(landId); },
        [=](HuntResult& home, const auto&) { ComeHome(landId, home); });
}

// Done without the service, and neither rewards nor a mission follow. False means that no team was
// hunting there, and nothing has changed.
bool Hunts::Stop(int landId) {
    const Land land = Hunt().FindLand(landId);
    if (!land || land->state != TreasureLandV2State::Hunting) return false;
    land->StopHunt();
    DataManager::Save();
    return true;
}

Request<HuntResult> Hunts::FinishNow(int landId, std::optional<int> agreedPrice) {
    const auto check = [=] {
        const Land land = Hunt().FindLand(landId);
        if (!land || land->state != TreasureLandV2State::Hunting) return HuntResult{Status::Unknown};
        // The price the player agreed to wins over the present one, and anything below zero
        // becomes 0. It travels in the result, so what was checked is also what is paid.
        const int price = std::max(agreedPrice.value_or(land->GetRefreshCost()), 0);
        return HuntResult{
            .status = CanBuyWithPrice(Diamonds(price)) ? Status::Successful : Status::NotEnoughDiamond,
            .price = price};
    };
    return Agreed(
        check, {}, [=] { return WebserviceHelper::FinishHuntingNowV2(landId); },
        [=](HuntResult& home, const auto&) {
            // Paid before ComeHome, which saves at its end, so that the price and the rewards are
            // in the same save.
            ConsumeCash(Diamonds(home.price));
            ComeHome(landId, home);
        });
}

}  // namespace game
