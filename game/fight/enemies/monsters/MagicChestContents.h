#pragma once
// What this run puts into its magic chests, besides what is always in them. Whoever directs the run decides
// before the first one comes.

#include <functional>
#include <optional>

#include "engine/base/Event.h"
#include "game/catalogue/waves/GunItemDrops.h"

namespace game {

struct MagicChestContents {
    int numberOfChests = 0;                     // that have come so far
    std::function<TemplateRef()> scriptedItem;  // of a run that teaches the game; none: like any other

    std::optional<int> chestWithEgg;  // counted from 0
    TemplateRef eggItem;

    int rewardNotBefore = 0;             // and not in this one either
    std::function<bool()> offersReward;  // asked for each chest after that, until one has dropped it
    TemplateRef additionalRewardChestItem;
    bool hasDroppedReward = false;

    Event<Vec2> onOrdinaryDrop;  // where a chest without egg or reward was broken

    GunItemDrops gunItems;
    struct {
        int index = 0, level = 0;  // level 0: guns are not to be had from chests yet
    } gunOfShip;
};

}  // namespace game
