#pragma once
// A monster that drags a trail behind it. Skills blow some of them away; they are back a second after the
// last hit.

#include "game/fight/enemies/movement/IMonsterController.h"
#include "game/fight/enemies/tricks/TrailController.h"

namespace game {

class DragsTrail : public Component {
    COMPONENT(DragsTrail, Component)
  public:
    void OnEnabled() override;
    void OnFrame() override;
    void OnReturned() override;

  private:
    void OnStruck(const IBulletInfo& shot);

    Ref<IMonsterController> monster;
    TemplateRef trailPrefab;
    Ref<Object> trailPlaceHolder;
    bool fearsSkills = false;
    Spawned<TrailController> trail;
    float timeCheckAction = 0;  // seconds until it may come back
};

}  // namespace game
