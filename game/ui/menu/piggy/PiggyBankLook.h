#pragma once
// A piggy bank as its page shows it, whichever of the two kinds it is: the one that the player's spending
// fills, level by level, or one of a new player, which is fed by flights.

#include <memory>
#include <string>
#include <vector>

#include "engine/base/Date.h"
#include "game/player/progress/events/IEventData.h"

namespace game {

struct PiggyBankLook {
    std::string title, description;
    int saved = 0, limit = 0;  // diamonds
    bool isFull = false;
    bool isFinished = false;  // nothing more can be saved or bought
    bool canBreak = false;    // there is something in it
    float worth = 0;          // how many times as much as usual for its price
    int vipPoints = 0;
    std::string packId;
    DateTime end;                      // by the game's clock
    int videosLeft = 0, perVideo = 0;  // today, and diamonds for each
    std::string placement;             // of its videos, for those who count

    static PiggyBankLook Of(const IEventData& bank);
};

namespace PiggyBanks {

using Bank = std::shared_ptr<IEventData>;
std::vector<Bank> ThatAreOn();               // the one that spending fills comes first
bool OnWatchedVideo(IEventData::Type bank);  // false when there were enough today

}  // namespace PiggyBanks

}  // namespace game
