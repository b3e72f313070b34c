#pragma once
// Who waits at the end of a map: makers of maps send somebody there, and whoever shows the map can tell.

#include "game/catalogue/maps/MapTheme.h"

namespace game {

// One of them, in turns, from 0. Nobody for no kinds.
void SendBoss(MapInfo& map, const Kinds& bosses, int turn);

// The drawing of its name, or the whole one that the parts of its figure are cut out of; null without any.
const Picture* PortraitOfBoss(const Template& boss);

inline bool IsBoss(const MapInfo::EnemyInfo& enemy) {
    return enemy.prefab && enemy.prefab->path.starts_with("bosses/");
}

}  // namespace game
