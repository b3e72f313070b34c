/*
 * Answers what a player's level costs, what it pays, and which story picture it brings. Levels
 * count from 1 and rows from 0, and the first reward and picture belong to level 2, hence the
 * shifts by 1 and 2. Rewards are completed when they are asked for, as some name a ship that
 * depends on the player or on chance.
 */
#include "game/catalogue/progress/LevelUpInfo.h"

#include <algorithm>

#include "engine/base/Log.h"
#include "game/catalogue/ships/IMountInfo.h"
#include "game/core/Chance.h"

namespace game {

static const TablesAt<LevelUpInfo> table("playerLevels", [](const LevelUpInfo& levels) {
    if (levels.levelInfos.empty()) LogError("assets/tables/playerLevels.json: there are no levels");
    for (const StoryPage& page : levels.storyPages)
        if (page.pieces.size() != LevelUpInfo::piecesOfPage)
            LogError("assets/tables/playerLevels.json: " + page.storyTerm.text + " needs four pieces");
});
const LevelUpInfo& LevelUpInfo::Instance() { return Table<LevelUpInfo>("playerLevels"); }

int LevelUpInfo::GetExpForLevel(int level) const {
    if (level < 1 || levelInfos.empty()) return 0;
    // With three rows, level 3 and every level above it read the third.
    return levelInfos[std::min(level, static_cast<int>(levelInfos.size())) - 1].expNeededToNextLevel;
}

std::vector<StackableItemData> LevelUpInfo::GenerateLevelUpReward(int newLevel,
                                                                  MountType originalMountType) const {
    if (newLevel < 2 || newLevel > MaxLevel()) return {};
    // A copy, so that the ids replaced below don't change the table. Level 2 takes row 0.
    std::vector<StackableItemData> rewards = levelInfos[newLevel - 2].rewards;
    for (StackableItemData& reward : rewards) {
        if (reward.infoId == ItemID::originalMountSoulStone)
            reward.infoId = ItemIdFromMountType(originalMountType);
        // The draw is made anew for each such reward, so two of them may become stones of
        // different ships.
        if (reward.infoId != ItemID::RandomSoultone) continue;
        std::vector<MountType> ships;
        for (const auto& ship : DOListShip::Instance().listShip)
            if (ship && ship->canEnable) ships.push_back(ship->mountType);
        // Without a ship to pick from, the reward keeps its general id.
        if (!ships.empty()) reward.infoId = ItemIdFromMountType(PickOne(ships));
    }
    return rewards;
}

int LevelUpInfo::LatestPageIndexForLevel(int level) const {
    // Levels 2 to 5 give page 0 and level 6 page 1. Levels past the book stay on its last page; a
    // book without pages gives -1.
    return std::min(static_cast<int>(storyPages.size()) - 1, (level - 2) / piecesOfPage);
}

const Picture* LevelUpInfo::GetUnlockedStoryPiece(int page, int piece) const {
    if (page < 0 || page >= static_cast<int>(storyPages.size())) return nullptr;
    const auto& pieces = storyPages[page].pieces;
    return piece >= 0 && piece < static_cast<int>(pieces.size()) ? pieces[piece] : nullptr;
}

const Picture* LevelUpInfo::GetUnlockedStoryPieceForLevel(int level) const {
    // Here the page isn't held to the last one, so a level past the book gives null instead of an
    // old picture. Level 7 gives page 1, piece 1; level 1 gives piece -1 and thus null.
    return GetUnlockedStoryPiece((level - 2) / piecesOfPage, LatestPieceIndexForLevel(level));
}

}  // namespace game
