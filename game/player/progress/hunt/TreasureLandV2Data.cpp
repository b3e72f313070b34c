// One land of the hunt: whom it asks for, and the team that is away there.

#include <algorithm>
#include <cmath>

#include "engine/base/Log.h"
#include "game/catalogue/GameInformation.h"
#include "game/catalogue/pets/IPetInfo.h"
#include "game/catalogue/ships/IMountInfo.h"
#include "game/core/Chance.h"
#include "game/core/DateTimeHelper.h"
#include "game/player/progress/hunt/TreasureHuntV2Data.h"
#include "game/player/progress/hunt/TreasureHuntV2Rules.h"
#include "game/player/save/pets/PetDetail.h"

namespace game {

LightweightDroneInfo::LightweightDroneInfo(const PetDetail& pet)
    : type(pet.petType), id(pet.id), level(pet.level), evolution(pet.levelEvolution) {
    // A pet without catalogue info keeps the element that the member starts with.
    if (const IPetInfo* info = pet.Info()) element = info->element;
}

// ---- what the places of a team ask for

bool HuntRequirementData::Compare(int ofPet, int asked, ComparisonOperator how) {
    switch (how) {
        case ComparisonOperator::GREATER:
            return ofPet > asked;
        case ComparisonOperator::GREATER_EQUAL:
            return ofPet >= asked;
        case ComparisonOperator::LESS:
            return ofPet < asked;
        case ComparisonOperator::LESS_EQUAL:
            return ofPet <= asked;
        case ComparisonOperator::EQUAL:
            return ofPet == asked;
        case ComparisonOperator::ALWAYS:
            return true;
    }
    // Reached only by a value outside the enumeration, which then no pet meets.
    return false;
}

bool HuntRequirementData::IsDroneMeetRequirement(const LightweightDroneInfo& pet) const {
    // A comparison that is switched off counts as met, so a place with both off takes any pet.
    return (!isCompareEvolution || Compare(pet.evolution, evolution, evolutionComparisonOperator)) &&
           (!isCompareElement ||
            Compare(static_cast<int>(pet.element), static_cast<int>(element), elementComparisonOperator));
}

// Some places ask for one star more than the others, some for the element of the land.
static std::vector<HuntRequirementData> DrawPlaces(TreasureHuntV2Difficulty difficulty, Element ofLand) {
    // The row is chosen by the number of the difficulty. {4, 2, 2, 4} means four places from two
    // stars up, two of them raised to three, and all four asking for the land's element.
    constexpr struct {
        int places, stars, withMoreStars, ofElement;
    } teams[] = {{2, 2, 0, 0}, {3, 0, 0, 3}, {3, 2, 0, 3}, {4, 2, 2, 4},
                 {5, 3, 2, 4}, {7, 3, 4, 5}, {8, 4, 2, 5}};
    // A difficulty beyond the last row gets the last row instead of reading past the array.
    const auto& team = teams[std::min(static_cast<size_t>(difficulty), std::size(teams) - 1)];
    HuntRequirementData each;
    // A row with 0 stars leaves the comparison off, and such a row raises no place either.
    each.isCompareEvolution = team.stars > 0;
    each.evolution = team.stars;
    std::vector places(static_cast<size_t>(team.places), each);
    for (const int place : PickEnd(team.places, team.withMoreStars))
        ++places[static_cast<size_t>(place)].evolution;
    const auto askForElement = [ofLand](HuntRequirementData& place) {
        place.isCompareElement = true;
        place.element = ofLand;
    };
    if (team.ofElement == team.places) std::ranges::for_each(places, askForElement);
    for (const int place : PickEnd(team.places, team.ofElement))
        askForElement(places[static_cast<size_t>(place)]);
    // False sorts before true, so places with an unknown element come first, and within both
    // groups those that ask for fewer stars.
    std::ranges::sort(places, {}, [](const HuntRequirementData& place) {
        return std::pair(place.element != Element::unknown, place.evolution);
    });
    return places;
}

// ---- the land

bool TreasureLandV2Data::Initialize(const TreasureHuntV2LocationData& location) {
    // Set before the checks, so a land that is refused has its location, while its state, duration
    // and requirements stay as they were.
    locationData = location;
    const auto& elements = location.poolShipParts;
    // This one draw decides which ships the parts can be of and, for a land without elements of
    // its own, what the places ask for.
    const Element ofShip = elements.empty() ? Element::unknown : PickOne(elements);
    const auto ships = DOListShip::GetListShipOfElement(ofShip);
    if (ofShip == Element::unknown || ships.empty()) {
        LogError("land " + std::to_string(location.id) + " has parts of no ship; nobody can hunt there");
        return false;
    }
    shipPartsType = ItemIdFromMountType(PickOne(ships)->mountType);
    const auto& lands = location.poolLandElements;
    requirementData = DrawPlaces(location.difficulty, lands.empty() ? ofShip : PickOne(lands));
    // Kept in the land, because StartHunt and CheckAndFixDateTimeBug both reckon with it later.
    duration = TreasureHuntV2Rules::Instance().DurationOf(location.difficulty);
    state = TreasureLandV2State::ReadyToHunt;
    return true;
}

// Works only from ReadyToHunt, so a team that is already away is not overwritten while its pets
// are still on the participating list.
bool TreasureLandV2Data::StartHunt(std::vector<LightweightDroneInfo> team) {
    if (state != TreasureLandV2State::ReadyToHunt) {
        LogError("Status must be TreasureHuntV2State.ReadyToHunt before any treasure hunt can be started!");
        return false;
    }
    state = TreasureLandV2State::Hunting;
    timeEnd = DateTimeHelper::GetTimeNow() + duration;
    drones = std::move(team);
    // Passes the member, not the parameter, whose content has just been moved away.
    Hunt().AddDronesToParticipatingList(drones);
    return true;
}

// The pets must leave the participating list before the team is cleared, because that list is told
// whom to remove by the team itself.
void TreasureLandV2Data::ComeHome(TreasureLandV2State then) {
    Hunt().RemoveDronesFromParticipatingList(drones);
    drones.clear();
    state = then;
}

void TreasureLandV2Data::StopHunt() {
    // The requirements and the duration stay, so the same land can be started again.
    if (state == TreasureLandV2State::Hunting) ComeHome(TreasureLandV2State::ReadyToHunt);
}

void TreasureLandV2Data::FinishHunt() {
    // Completed is let in too, for a land that got that state with its team still listed. After a
    // first call the team is empty, and a second one leaves the land as it is.
    if (state == TreasureLandV2State::Hunting || state == TreasureLandV2State::Completed)
        ComeHome(TreasureLandV2State::Completed);
}

int TreasureLandV2Data::GetRefreshCost() const {
    const GameInformation& info = GameInformation::Instance();
    const double minutes = (timeEnd - DateTimeHelper::GetTimeNow()).TotalSeconds() / 60;
    // Begun units count in full, and the divisor is at least 1, so a 0 in the settings can't
    // divide by zero. With 10 minutes for a diamond, 95 minutes left make 9.5 and cost 10. With a
    // threshold of 3, 25 minutes make 3, which is not above it, and are free.
    const int cost = static_cast<int>(std::ceil(minutes / std::max(info.timeFor1DiamondInTreasureHuntV2, 1)));
    return cost > info.costThresholdForFreeRefreshInTreasureHuntV2 ? cost : 0;
}

void TreasureLandV2Data::CheckAndFixDateTimeBug() {
    // A hunt can't have more time left than it takes in all. If the clock is set back a day during
    // a hunt of two hours, the end moves to two hours from now; an earlier end stays.
    timeEnd = std::min(timeEnd, DateTimeHelper::GetTimeNow() + duration);
}

}  // namespace game
