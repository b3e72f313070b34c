#pragma once
// An item of a live event, in a bubble. The ship has to stay close until the bubble has opened; while it is
// away, the bubble closes again.

#include "engine/draw/Line.h"
#include "engine/draw/Sprite.h"
#include "engine/motion/Animator.h"
#include "game/fight/combat/items/ItemController.h"

namespace game {

class ItemEventController : public ItemController {
    COMPONENT(ItemEventController, ItemController)
  public:
    ItemEventController() { sound = "collectItemEvent"; }

    void OnReturned() override;

  protected:
    void LookForShip(GamePlayManager& run) override;
    void Give(GamePlayManager& run, IMountController& ship) override;
    void Disappear() override;

  private:
    void Show(const IMountController* near);

    TemplateRef effectBubbleBreak;
    float timeToCollectComplete = 1.5f, timeAwayToResetProgress = 3;  // seconds
    Ref<Animator> animator;
    Ref<Line> line;           // to the ship
    Ref<Sprite> progressBar;  // around the bubble

    float progress = 0;
};

}  // namespace game
