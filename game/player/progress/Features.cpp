/*
 * Decides from one table whether a feature is open, and puts into words what is lacking. A row may
 * ask for a level, a map of the story and a live event, and IsOpen wants all that it names.
 * WhyClosed goes through them in the same order and tells the first that is not met. The rows hold
 * functions instead of numbers, so the values are looked up whenever somebody asks and not when
 * the table is built.
 */
#include "game/player/progress/Features.h"

#include <algorithm>

#include "engine/base/Texts.h"
#include "game/catalogue/GameInformation.h"
#include "game/catalogue/remote/OfferConfig.h"
#include "game/catalogue/remote/RemoteConfig.h"
#include "game/player/progress/StoryModeData.h"
#include "game/player/progress/events/DungeonEventData.h"
#include "game/player/save/DataManager.h"
#include "game/player/save/PlayerData.h"

namespace game {

namespace {

using Number = int (*)();

// Makes a plain function out of a member of GameInformation. As the member is a template argument
// nothing has to be captured, and the result fits into Number and a constexpr table.
template <int GameInformation::* number>
int Told() {
    return GameInformation::Instance().*number;
}

struct Opening {
    Feature feature;
    // LevelOf and MapOf turn null into 0, so a row names just the conditions it has.
    Number level = nullptr, map = nullptr;  // null: any
    IEventData::Type event{};               // Unknown: always
};

// Of finds a row by the value of its feature, so a new feature needs its row at the same place as
// its name in the enum.
constexpr Opening openings[] = {
    {.feature = Feature::Endless, .map = [] { return DataManager::endlessUnlockStage; }},
    {.feature = Feature::ShipDungeon, .level = Told<&GameInformation::shipDungeonV2UnlockLevel>},
    {.feature = Feature::Tower, .level = Told<&GameInformation::towerOfTrialUnlockLevel>},
    {.feature = Feature::Fireflies,
     .level = Told<&GameInformation::firefliesUnlockLevel>,
     .event = IEventData::Type::DungeonEvent_00},
    {.feature = Feature::TourTheSky,
     .level = Told<&GameInformation::tourTheSkyUnlockLevel>,
     .event = IEventData::Type::DungeonEvent_03},
    {.feature = Feature::LuckyWheel, .level = Told<&GameInformation::luckyWheelUnlockLevel>},
    {.feature = Feature::ShipPatrol, .level = Told<&GameInformation::shipPatrolUnlockLevel>},
    {.feature = Feature::TreasureHunt, .level = Told<&GameInformation::treasureHuntUnlockLevel>},
    {.feature = Feature::StoryBook, .level = [] { return 2; }},
    {.feature = Feature::StarterMissions, .map = Told<&GameInformation::stageUnlockStarterMission>},
    {.feature = Feature::SeasonPass, .map = Told<&GameInformation::stageUnlockBattlePass>},
    {.feature = Feature::CloudCopy, .level = Told<&GameInformation::dataBackupUnlockLevel>},
    {.feature = Feature::Rating, .map = Told<&GameInformation::unlockRatingLevel>},
    {.feature = Feature::SpecialOffers, .map = Told<&GameInformation::specialOfferIconUnlockStage>},
    {.feature = Feature::SpecialOfferPopup, .map = Told<&GameInformation::specialOfferPopupUnlockStage>},
    {.feature = Feature::PiggyBank, .map = Told<&GameInformation::piggyBankIconUnlockStage>},
    {.feature = Feature::PiggyBankPopup, .map = Told<&GameInformation::piggyBankPopupUnlockStage>},
    {.feature = Feature::PremiumCards, .map = Told<&GameInformation::monthlyCardIconUnlockStage>},
    {.feature = Feature::ChapterPacks,
     .map = []() -> int { return RemoteConfig::Get<OfferConfig>().chapterPackFromStage; }},
    {.feature = Feature::Vip, .map = Told<&GameInformation::specialOfferIconUnlockStage>},
};

constexpr bool AreInTheirOrder() {
    for (size_t i = 0; i < std::size(openings); ++i)
        if (openings[i].feature != static_cast<Feature>(i)) return false;
    // Vip is taken for the last name. A feature added behind it would not be missed here, so new
    // ones go before it, or this line changes with them.
    return std::size(openings) == static_cast<size_t>(Feature::Vip) + 1;
}
static_assert(AreInTheirOrder(), "each feature has its row, in the order of their names");

// There is no check of the range: the assertion above makes sure that each named feature has a
// row.
const Opening& Of(Feature feature) { return openings[static_cast<size_t>(feature)]; }

bool IsOn(IEventData::Type event) {
    // One running event of this type is enough; when the list holds none, the feature is closed.
    return std::ranges::any_of(DataManager::Instance().listDungeonEventData,
                               [event](const auto& one) { return one->myType == event && one->IsOn(); });
}

}  // namespace

int Features::LevelOf(Feature feature) { return Of(feature).level ? Of(feature).level() : 0; }
int Features::MapOf(Feature feature) { return Of(feature).map ? Of(feature).map() : 0; }

std::string Features::WhatToClear(int map) {
    const auto [chapter, place] = StoryModeData::GetStageAndSubMapSelected(map);
    // Both are counted from 0 but shown from 1: with 15 maps in each chapter, map 16 is chapter 1,
    // place 1, and reads as 2 and 2.
    return Texts::Fill("Tutorial/ClearStage15", chapter + 1, place + 1);
}

bool Features::IsOpen(Feature feature) {
    const IEventData::Type event = Of(feature).event;
    // The current map is the next one to clear, counted from 0, so 5 means that maps 0 to 4 are
    // done.
    return Player().level >= LevelOf(feature) && Story().currentMap >= MapOf(feature) &&
           (event == IEventData::Type::Unknown || IsOn(event));
}

// What the player can do something about comes first.
std::string Features::WhyClosed(Feature feature) {
    if (IsOpen(feature)) return {};
    if (const int level = LevelOf(feature); Player().level < level)
        return Texts::Fill("TreasureHunt/Feature will unlock at level", level);
    // A feature that waits for 5 maps opens when the map with index 4 is cleared, hence one less.
    if (const int map = MapOf(feature); Story().currentMap < map) return WhatToClear(map - 1);
    // Level and map suffice by now, so it is the event that is missing.
    return Texts::Of("Events/NotOn");
}

}  // namespace game
