/*
 * Names the fields that a template fills in and works out the size of effects on a fighter.
 */
#include "game/fight/team/ICharacterController.h"

namespace game {

DESCRIBE(ICharacterController) {
    AUTHORED(element, bodyCharInfo, baseHp, listPrefabNeedToCreateInPool, shakeCameraInfo,
             Key(sizeEffectDependOnBodySize, "sizeEffect"));
}

float ICharacterController::SizeEffectDependOnBodySize() const {
    // A body of 2 by 3 stores 3; later changes to the body go unseen.
    if (sizeEffectDependOnBodySize == 0)
        sizeEffectDependOnBodySize = std::max(bodyCharInfo.bodySize.x, bodyCharInfo.bodySize.y);
    return sizeEffectDependOnBodySize;
}

}  // namespace game
