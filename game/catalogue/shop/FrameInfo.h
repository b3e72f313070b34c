#pragma once
// Frames for the player's picture: how each looks, and what it costs for a while or for good. The table is
// assets/tables/shop/frames.json, in the order of the shop.

#include <string>
#include <vector>

#include "engine/base/Texts.h"
#include "engine/draw/pictures/Picture.h"
#include "game/catalogue/PriceInfo.h"
#include "game/core/Table.h"

namespace game {

enum class FrameId : int32_t {
    None,
    Gold,
    Platinum,
    Gothic,
    Ice,
    Coffin,
    Toilet,
    ColdSteel,
    DragonScale,
    IceDragon,
    Meoterious,
    Hero,
    Legendary,
};
ENUM_NAMES(FrameId, None, Gold, Platinum, Gothic, Ice, Coffin, Toilet, ColdSteel, DragonScale, IceDragon,
           Meoterious, Hero, Legendary)

struct FrameItemInfo {
    FrameId id{};
    Term nameTerm;
    const Picture* sprFrame = nullptr;
    const Picture* sprBackground = nullptr;  // behind the face; none: the usual one
    PriceInfo hirePrice, buyPrice;
    bool enabled = true;  // offered to who doesn't have it
    FIELDS(FrameItemInfo, id, nameTerm, sprFrame, sprBackground, hirePrice, buyPrice, enabled)
};

struct FrameInfo {
    std::vector<FrameItemInfo> frames;
    int hireDuration = 604800;  // seconds
    FIELDS(FrameInfo, frames, hireDuration)

    static const FrameInfo& Instance() { return Table<FrameInfo>("shop/frames"); }
    const FrameItemInfo* GetFrameInfoWithId(FrameId id) const;  // null for none
};

}  // namespace game
