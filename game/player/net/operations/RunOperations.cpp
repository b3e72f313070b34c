// What the service answers to a player who wants to fly.

#include "engine/base/Log.h"
#include "game/catalogue/maps/LentShips.h"
#include "game/core/DateTimeHelper.h"
#include "game/player/net/WebserviceHelper.h"
#include "game/player/net/replies/RunReplies.h"
#include "game/player/progress/StoryModeData.h"
#include "game/player/progress/events/DungeonEventData.h"
#include "game/player/save/DataManager.h"
#include "game/player/save/ships/MountData.h"

namespace game {

using StartOfRun = WebserviceHelper::StartOfRun;

static StartOfRun Agree(std::string gameId, std::shared_ptr<MountDetail> lent = {}) {
    return WSReply(WSStartGameResponse{.gameId = std::move(gameId), .lentShip = std::move(lent)});
}

// As good as the player's own; null for none.
static std::shared_ptr<MountDetail> Lend(MountType ship) {
    if (ship == MountType::None) return nullptr;
    const auto lent = Ships().CopyFromCurrentMountDetail(ship);
    if (lent) lent->ForcedSummon();  // it flies like the player's own
    return lent;
}

// Each is another one: who comes back is paid for the one that was cut short.
StartOfRun WebserviceHelper::StartGame() {
    return Agree("Endless " + std::to_string(DateTimeHelper::GetTimeNow().ticks));
}

StartOfRun WebserviceHelper::StartGameStoryMode(int currentMap, StoryDifficulty difficulty) {
    if (!StoryModeData::MapInfoOf(currentMap, difficulty)) {
        LogError("the story has no map " + std::to_string(currentMap) + " of that difficulty");
        return WSError{ErrorCode::serverError};
    }
    return Agree("StoryMode", Lend(LentShip::On(currentMap)));
}

StartOfRun WebserviceHelper::DemoGameStoryMode(MountType shipTrial) {
    const auto lent = Lend(shipTrial);
    if (lent) {
        lent->level = lent->LevelMax();
        lent->levelEvolution = MountData::levelEvolutionMax;
        lent->BuildSkills();
    }
    return Agree("StoryMode", lent);
}

StartOfRun WebserviceHelper::StartEventTowerOfTrials(const std::string&, int currentMap) {
    const auto& tower = DataManager::Instance().dungeonTowerOfTrialsData;
    if (!tower || currentMap != tower->currentMap || !tower->MapInfoSelected())
        return WSError{ErrorCode::serverError};
    return Agree("TowerOfTrials");
}

}  // namespace game
