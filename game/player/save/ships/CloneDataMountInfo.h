#pragma once
// What a list of ships shows of one. It stays as it was when the list was made.

#include "game/catalogue/ships/IMountInfo.h"
#include "game/player/save/ships/MountDetail.h"

namespace game {

struct CloneDataMountInfo {
    bool unlocked = false;  // the player owns it
    const Picture* mountSprite = nullptr;
    int mountStar = 1;
    Element mountElement = Element::unknown;

    CloneDataMountInfo() = default;
    explicit CloneDataMountInfo(const MountDetail& ship)
        : unlocked(ship.hasSummoned), mountStar(ship.levelEvolution) {
        const IMountInfo* info = ship.Info();
        if (!info) return;
        mountElement = info->element;
        if (const ModelInfo* model = info->Model(mountStar)) mountSprite = model->modelSprite;
    }
};

}  // namespace game
