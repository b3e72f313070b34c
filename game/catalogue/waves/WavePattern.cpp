#include "game/catalogue/waves/WavePattern.h"

#include "engine/base/Log.h"

namespace game {

static void Check(const WavePattern& pattern) {
    if (pattern.monsters.empty()) LogError("assets/tables/waves: there is a pattern without monsters");
    for (const WaveContainer& row : pattern.monsters) {
        if (!row.defaultPrefab == !row.pattern)
            LogError("assets/tables/waves: each row of monsters needs a defaultPrefab, or else a pattern");
        if (row.pattern) Check(*row.pattern);
    }
}
static const TablesAt<MonsterTypeInfo> types("waves/", [](const MonsterTypeInfo& type) {
    for (const WavePatternInfo& pattern : type.listWavePatternInfo) Check(pattern);
});

std::vector<const WavePatternInfo*> MonsterTypeInfo::GetValidPatternInfos(bool withNewPatterns) const {
    std::vector<const WavePatternInfo*> valid;
    for (const WavePatternInfo& info : listWavePatternInfo)
        if (withNewPatterns || !info.newPattern) valid.push_back(&info);
    return valid;
}

TypeEnemy MonsterTypeInfo::TypeOfMonster() const {
    if (listWavePatternInfo.empty() || listWavePatternInfo[0].monsters.empty()) return TypeEnemy::Unknown;
    const TemplateRef first = listWavePatternInfo[0].monsters[0].defaultPrefab;
    return first ? EnemyOf(*first) : TypeEnemy::Unknown;
}

static const TablesAt<MonsterTypeList> lists("monsterTypes");
const MonsterTypeList& MonsterTypeList::All() { return Table<MonsterTypeList>("monsterTypes"); }

}  // namespace game
