#pragma once
// A shield that stands around the ship and turns with its flight. It breaks with the first shot of an enemy
// that touches it, until whoever has put it there raises it again.

#include "engine/base/Event.h"
#include "engine/scene/Component.h"
#include "engine/scene/Template.h"
#include "game/Game.h"

namespace game {

class IMountController;

class BulletproofShieldController : public Component {
    COMPONENT(BulletproofShieldController, Component)
  public:
    Event<> callbackBreakShield;

    void Install(IMountController& ship);  // once; it stands from now on
    void ResetData();
    void SetUpTurnAround();
    void StopTurnAroundAndResetTransform();  // out of sight
    void SetUpCreateShield();                // it stands again
    void SetUpBreakShield();

    void OnCreated() override { Show(false); }
    void OnContactEnter(Collider& own, Collider& other) override;

  private:
    bool IsInstalled() const;
    void Show(bool on);
    Routine TurnAround();

    Ref<Object> mainCollider, mySprite;  // are there while it stands
    TemplateRef effHitPrefab;
    float rotSpeed = 360;  // degrees a second

    bool isInstalled = false;
    Routine actionTurnAround;
};

}  // namespace game
