#pragma once
// Something that was dropped for the ship: it flies to its first point or is thrown, falls out of view, and
// is taken by the ship that touches it. A magnet draws it in. Kinds of items say what they give.

#include <optional>
#include <string>

#include "engine/base/Texts.h"
#include "engine/scene/Template.h"
#include "game/fight/combat/items/MyCollider2D.h"

namespace game {

class GamePlayManager;
class IMountController;
struct ItemContainerController;

class ItemController : public Component {
    COMPONENT(ItemController, Component)
  public:
    // Once in each life. Until it has reached its first point nobody can take it.
    virtual void Install(std::optional<Vec2> firstPoint = {});
    virtual bool CanAddForce() const { return false; }  // it jumps out of what dropped it
    void AddForce(Vec2 speed) { velocity = speed; }
    void SetUpAbsorbed(Object& by);  // from now on it flies there
    void StopFalling() { falls = false; }
    void GlideTo(Vec2 place, float seconds);  // wherever it was on its way to; there it can be taken
    // The ship takes it, if that is allowed now. False leaves everything as it was.
    bool Collect(IMountController& ship);
    void SelfDestruction() { GetObject().Return(); }

    Rect Area() const { return Rect::Around(Position() + centre, size); }
    TemplateRef EffectCollected() const { return effectCollectedPrefab; }

    bool canBeCollected = false;

    void OnEnabled() override { velocity = baseVelocity; }
    void OnFrame() override;
    void OnReturned() override;

  protected:
    virtual ItemContainerController& Container(GamePlayManager& run) const;
    virtual void LookForShip(GamePlayManager& run);  // in each frame in which it can be taken
    virtual void Give(GamePlayManager& /*run*/, IMountController& /*ship*/) {}
    virtual void Disappear() { SelfDestruction(); }
    bool Enter(GamePlayManager* run);  // false when it was there before
    void StartFalling() { isMoving = true; }

    TemplateRef effectCollectedPrefab, notification;
    Term says;  // in the notification
    std::string sound = "collectItem";
    float gravity = 1;

  private:
    void Move(float seconds);

    Vec2 centre, size{0.5f, 0.5f};
    float mass = 1;
    Vec2 baseVelocity;

    bool isInstalled = false, isMoving = false, falls = true;
    Vec2 velocity;
    std::optional<Spawned<Object>> absorbedBy;  // reads as none when that has gone
};

}  // namespace game
