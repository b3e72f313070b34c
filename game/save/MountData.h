#pragma once
// All ships of the game as the player has them, and the formation that flies.

#include <array>
#include <memory>
#include <vector>

#include "game/save/MountDetail.h"

namespace game {

struct MountData {
    bool isDirty = false;
    std::vector<std::shared_ptr<MountDetail>> listMountDetail;  // summoned or not
    MountType currentMountType{};                               // as in the formation's first place
    std::shared_ptr<MountDetail> borrowedMount;                 // flown for one map of the story; never saved
    MountType originalMountType{};                              // with which the player began
    std::array<MountType, 3> listSelectedMount{MountType::Tamblet_00, MountType::Tamblet_06,
                                               MountType::Tamblet_05};  // the first is the present ship
    FIELDS(MountData, Key(isDirty, "IsDirty"), listMountDetail, currentMountType, Unsaved(borrowedMount),
           originalMountType, Key(listSelectedMount, "_listSelectedMount"))
};

}  // namespace game
