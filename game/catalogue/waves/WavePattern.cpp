/*
 * Checks the tables of waves, tells which enemy a kind stands for, and lists the kinds that are
 * made of monsters. The first row of the first pattern speaks for the whole kind; where it has no
 * defaultPrefab, the type is Unknown and the kind stays off the list.
 */
#include "game/catalogue/waves/WavePattern.h"

#include "engine/base/Log.h"
#include "engine/files/AssetFile.h"

namespace game {

static void Check(const WavePattern& pattern) {
    if (pattern.monsters.empty()) LogError("assets/tables/waves: there is a pattern without monsters");
    for (const WaveContainer& row : pattern.monsters) {
        // The two are equal when both are set or both are missing, and either case is logged.
        if (!row.defaultPrefab == !row.pattern)
            LogError("assets/tables/waves: each row of monsters needs a defaultPrefab, or else a pattern");
        // A row's pattern has rows of its own, so the check goes down through them.
        if (row.pattern) Check(*row.pattern);
    }
}
static const TablesAt<MonsterTypeInfo> types("waves/", [](const MonsterTypeInfo& type) {
    for (const WavePatternInfo& pattern : type.listWavePatternInfo) Check(pattern);
});

// The pointers lead into listWavePatternInfo and hold as long as that vector is not changed.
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

static bool IsOfMonsters(const TableRef<MonsterTypeInfo>& kind) {
    if (!kind || kind->listWavePatternInfo.empty() || kind->listWavePatternInfo[0].monsters.empty())
        return false;
    const TemplateRef& first = kind->listWavePatternInfo[0].monsters[0].defaultPrefab;
    return first && first->path.starts_with("monsters/");
}

const MonsterTypeList& MonsterTypeList::All() {
    static const MonsterTypeList all = [] {
        MonsterTypeList list;
        const std::vector<std::string> names = AssetsIn("tables/waves/");
        // Two passes put the names that have a monster template of their own before the rest;
        // within each pass the order of AssetsIn stays.
        for (const bool isOneKind : {true, false})
            for (const std::string& name : names) {
                if (AssetExists("templates/monsters/" + name + ".xml") != isOneKind) continue;
                const TableRef<MonsterTypeInfo> kind("waves/" + name);
                if (IsOfMonsters(kind)) list.monsterTypes.push_back(kind);
            }
        return list;
    }();
    return all;
}

}  // namespace game
