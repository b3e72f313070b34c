#pragma once
// One map of the story, of the tower or of a dungeon: its stages, how fast its monsters grow, and what is
// special about them. Nobody writes maps one by one: see MapTheme.

#include <vector>

#include "engine/scene/Template.h"
#include "game/catalogue/Element.h"
#include "game/catalogue/rewards/WSRewardData.h"
#include "game/catalogue/waves/StageInfo.h"
#include "game/catalogue/waves/TypeEnemy.h"
#include "game/shell/dialogues/DialogueList.h"

namespace game {

// Rises from min towards max with each wave, fast at first.
struct WaveCurve {
    float min = 0, max = 0;
    float k = 0;  // how fast
    float At(int indexWave) const;
    int LevelAt(int indexWave) const;  // the nearest whole number, at least 1
    FIELDS(WaveCurve, min, max, k)
};

struct MapDetail {
    WaveCurve hpLevelGenerator, atkLevelGenerator, weightLimitGenerator;
    std::vector<LimitedStageInfo> listStagesInfo;
    std::vector<ItemTypeDrop> listPowerUpCanDropFromMagicChest;
    FIELDS(MapDetail, hpLevelGenerator, atkLevelGenerator, weightLimitGenerator, listStagesInfo,
           listPowerUpCanDropFromMagicChest)

    const LimitedStageInfo* Stage(int index) const {  // null outside the list
        return index >= 0 && index < static_cast<int>(listStagesInfo.size()) ? &listStagesInfo[index]
                                                                             : nullptr;
    }
};

// What all enemies of a map have in addition.
struct MapTrials {
    bool armoredMonster = false, boostElemental = false, increaseResistanceCold = false,
         increasePoisonResistance = false;
    FIELDS(MapTrials, armoredMonster, boostElemental, increaseResistanceCold, increasePoisonResistance)

    MapTrials operator|(const MapTrials& more) const {
        return {armoredMonster || more.armoredMonster, boostElemental || more.boostElemental,
                increaseResistanceCold || more.increaseResistanceCold,
                increasePoisonResistance || more.increasePoisonResistance};
    }
};

struct MapInfo : MapTrials {
    enum class StyleMap { Normal, BurningLife };  // where the ship can't shoot, and lives as long as it burns
    MEMBER_ENUM_NAMES(StyleMap, Normal, BurningLife)
    struct EnemyInfo {
        TypeEnemy monsterType = TypeEnemy::Unknown;
        const Picture* avatar = nullptr;
        TemplateRef prefab;  // none for one that is only seen
        FIELDS(EnemyInfo, monsterType, avatar, prefab)
    };

    int number = 0;  // its place in its list, from 1
    StyleMap styleMap = StyleMap::Normal;
    int staminaCost = 1;
    int recommendedShipLevel = 1;          // on easy; other difficulties are for better pilots
    Element smallFry = Element::unknown;   // of all with ColoursOfPlace; unknown: their own
    std::vector<EnemyInfo> listEnemyInfo;  // whom the player will meet
    MapDetail mapDetail;
    TableRef<DialogueList> dialogueFirstTimePlayGeme;
    std::vector<WSRewardData> rewards;  // for the first time
    MORE_FIELDS(MapInfo, MapTrials, number, styleMap, staminaCost, recommendedShipLevel, smallFry,
                listEnemyInfo, mapDetail, dialogueFirstTimePlayGeme, rewards)
};

}  // namespace game
