#pragma once

#include <gtest/gtest.h>

#include "game/fight/guns/base/IGunController.h"
#include "tests/game/WrittenTemplates.h"

namespace game {

// Each gun that a ship may carry, firing; it is gone after its trial.
template <class Trial>
void TryEachShipGun(Trial&& trial) {
    for (const std::string& name : WrittenTemplates<IGunController>("guns/ship")) {
        if (name == "base") continue;
        SCOPED_TRACE(name);
        auto& gun = Template::Load("guns/ship/" + name)->Create(nullptr, Vec2(0, -3)).Get<IGunController>();
        gun.Install(nullptr, 1);
        gun.SetUpShot();
        trial(gun);
        gun.GetObject().Destroy();
    }
}

}  // namespace game
