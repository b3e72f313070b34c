/*
 * Puts a boss at the end of a map and finds its portrait. SendBoss sets the wave and lists its
 * monsters as enemies of the map, with what PortraitOfBoss finds for each.
 */
#include "game/catalogue/maps/MapBoss.h"

#include "engine/draw/Sprite.h"
#include "engine/draw/pictures/Pictures.h"

namespace game {

const Picture* PortraitOfBoss(const Template& boss) {
    if (const Picture* own = Pictures::Get().Find(boss.path)) return own;
    const Object* figure = boss.Original().FindDescendant("figure");
    const Sprite* part = figure ? figure->FindBelow<Sprite>() : nullptr;
    if (!part || !part->picture) return nullptr;
    const std::string& name = part->picture->name;
    // A part named a/b/head leads to the drawing a/b; a name without a folder is looked up as it
    // is.
    return Pictures::Get().Find(name.substr(0, name.rfind('/')));
}

void SendBoss(MapInfo& map, const Kinds& bosses, int turn) {
    const TableRef<MonsterTypeInfo> waves = WavesInTurn(bosses, turn);
    map.mapDetail.listStagesInfo[0].waveBoss = waves;
    if (!waves || waves->listWavePatternInfo.empty()) return;
    // Only the first pattern is listed.
    for (const WaveContainer& one : waves->listWavePatternInfo[0].monsters)
        if (one.defaultPrefab)
            map.listEnemyInfo.push_back(
                {waves->TypeOfMonster(), PortraitOfBoss(*one.defaultPrefab), one.defaultPrefab});
}

}  // namespace game
