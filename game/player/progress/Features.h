#pragma once
// When something opens: the level of the player, the map of the story or the live event that each part of the
// game waits for. Whoever leads there asks here, and whoever is asked says why not in the same words. The
// numbers are a designer's, in assets/tables/gameInformation.json.
//
//     if (!Features::IsOpen(Feature::Tower))
//         return PopupManager::Instance().CreateToast(Features::WhyClosed(Feature::Tower));

#include <cstdint>
#include <string>

#include "game/Game.h"

namespace game {

enum class Feature : uint8_t {
    // ---- ways to play
    Endless,  // with the week's league
    ShipDungeon,
    Tower,
    Fireflies,  // this and the next while their events are on
    TourTheSky,
    // ---- around them
    LuckyWheel,
    ShipPatrol,
    TreasureHunt,
    StoryBook,
    StarterMissions,
    SeasonPass,  // with the missions of each day and week
    CloudCopy,   // the player is reminded of it
    Rating,      // is asked for
    // ---- what is sold
    SpecialOffers,
    SpecialOfferPopup,  // opens by itself
    PiggyBank,
    PiggyBankPopup,
    PremiumCards,
    ChapterPacks,
    Vip,  // its levels are mentioned: their points come with what is sold
};

namespace Features {

bool IsOpen(Feature feature);
std::string WhyClosed(Feature feature);  // for the player; empty for what is open

int LevelOf(Feature feature);      // of the player, who needs that much; 0: any
int MapOf(Feature feature);        // of the story: so many are cleared; 0: none has to be
std::string WhatToClear(int map);  // of the story, counted from 0, before something else opens

}  // namespace Features

}  // namespace game
