#pragma once
// The player's own levels: the experience that each takes, what it gives, and how much stamina there is. Each
// also has a picture of the story book, four to a page. The table is assets/tables/playerLevels.json.

#include <vector>

#include "engine/base/Texts.h"
#include "engine/draw/pictures/Picture.h"
#include "game/catalogue/items/ItemData.h"
#include "game/core/Kinds.h"
#include "game/core/Table.h"

namespace game {

struct StoryPage {
    Term storyTerm;
    std::vector<const Picture*> pieces;
    FIELDS(StoryPage, storyTerm, pieces)
};

struct LevelUpInfo {
    struct LevelInfo {  // the first leads from level 1 to 2
        int expNeededToNextLevel = 0;
        std::vector<StackableItemData> rewards;
        FIELDS(LevelInfo, expNeededToNextLevel, rewards)
    };
    int maxStamina = 10, maxStaminaIncreasePerLevel = 1;
    int timeFor1Stamina = 0;  // seconds
    std::vector<StoryPage> storyPages;
    Term storyPieceNameTerm, storyPieceDescriptionTerm;
    std::vector<LevelInfo> levelInfos;
    FIELDS(LevelUpInfo, maxStamina, maxStaminaIncreasePerLevel, timeFor1Stamina, storyPages,
           storyPieceNameTerm, storyPieceDescriptionTerm, levelInfos)

    static const LevelUpInfo& Instance();

    int MaxLevel() const { return static_cast<int>(levelInfos.size()) + 1; }
    bool IsLevelMaxed(int level) const { return level >= MaxLevel(); }
    int GetExpForLevel(int level) const;  // to leave it; beyond the last one it stays

    // For having reached a level. Soul stones of "any ship" and of "the first ship" become those of one.
    std::vector<StackableItemData> GenerateLevelUpReward(int newLevel, MountType originalMountType) const;

    // ---- the story book: level 2 brings the first picture
    static constexpr int piecesOfPage = 4;
    static int LatestPieceIndexForLevel(int level) { return (level - 2) % piecesOfPage; }
    int LatestPageIndexForLevel(int level) const;
    const Picture* GetUnlockedStoryPiece(int page, int piece) const;  // null for one that isn't there
    const Picture* GetUnlockedStoryPieceForLevel(int level) const;
    static constexpr bool IsPieceUnlocked(int level, int page, int piece) {
        return level - 2 >= page * piecesOfPage + piece;
    }
};

}  // namespace game
