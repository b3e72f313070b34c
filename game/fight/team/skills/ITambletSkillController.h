#pragma once
// A skill at work in a run: an object of its own that a ship's skill has made, such as its special skill or a
// companion. The ship tells it when the shooting begins, pauses and ends; kinds say what they do then.

#include <functional>
#include <vector>

#include "engine/scene/Component.h"
#include "game/fight/combat/PrefabNeedToCreateInPool.h"

namespace game {

class ITambletSkillController : public Component {
    COMPONENT(ITambletSkillController, Component)
  public:
    std::function<void()> onFinished;  // of whoever started it; called once, when it is over
    bool isInstalled = false;          // until then it does nothing
    float cooldown = 0;                // seconds that it takes to come back, for kinds that do

    virtual void SetUpShot() {}
    virtual void SetUpStopShot() {}  // for good
    virtual void SetUpPauseShot() {}
    virtual void SetUpResumeShot() {}

    // Makes what it will throw about ahead, so that its first use stalls no frame. None when it needs
    // nothing.
    virtual Routine CreatePrefabInPoolFirst();

  private:
    std::vector<PrefabNeedToCreateInPool> listPrefabNeedToCreateInPool;
};

}  // namespace game
