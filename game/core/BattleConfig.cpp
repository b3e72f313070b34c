#include "game/core/BattleConfig.h"

#include <algorithm>

#include "engine/base/Strings.h"
#include "game/services/RemoteConfig.h"

namespace game {

BattleConfig BattleConfig::Read() {
    BattleConfig config;
    config.increaseLevelOfOtherGuns = RemoteConfig::Int("increaseLvlDiffGun") == 1;
    config.useNewWavePatterns = RemoteConfig::Int("levelDesignAug23") == 1;
    config.specialSkillStack = RemoteConfig::Int("numStackSpecialSkill");
    config.stageUnlockMixedWave = RemoteConfig::Int("stageUnlockMixedWave");
    const std::string enemies = RemoteConfig::Value("enemyDisableHPBar");
    for (const std::string_view type : Split(enemies, ','))
        if (int number = 0; ReadNumber(Trim(type), number)) config.enemiesWithoutHPBar.push_back(number);
    return config;
}

bool BattleConfig::IsDisableHPBar(int enemyType) const {
    return std::ranges::count(enemiesWithoutHPBar, enemyType) > 0;
}

}  // namespace game
