#pragma once
// A monster that flies in to the place where its wave has put it, and acts from there.

#include "engine/scene/EventList.h"
#include "game/fight/enemies/movement/MonsterWithSplineMoveController.h"

namespace game {

class MonsterWithIntroPathController : public MonsterWithSplineMoveController {
    COMPONENT(MonsterWithIntroPathController, MonsterWithSplineMoveController)
  public:
    void Install(int hpLevel, int atkLevel, int index) override;
    void StartMove() override;
    bool DidFinishIntroPath() const { return didFinishIntroPath; }

    void OnReturned() override;

  protected:
    virtual void OnIntroPathFinished() { onIntroPathFinished(); }
    Vec2 endPosition;

  private:
    EventList onIntroPathFinished;  // for the rest of its components
    bool didFinishIntroPath = false;
};

}  // namespace game
