#pragma once
// The second boss: a queen who has swallowed the moon. She breathes waves of drops, drops anchors that she
// spits at, and hides in one of three bubbles that change places: whoever watched well bursts hers, and that
// hurts her more than any shot.

#include "game/fight/bosses/base/IBossController.h"

namespace game {

class Anchor;
class Bubble;

// Glides from side to side; at each stop a fan of shots that bend away.
struct BreatheWavesCommand {
    int times = 5;
    float moveDuration = 0.2f;
    int amount = 5;  // half as many more at the end
    float speed = 3, rotSpeed = 15;
    Range aside{0.2f, 0.8f};  // how far she glides: a share of the way from the middle to the edge
    FIELDS(BreatheWavesCommand, times, moveDuration, amount, speed, rotSpeed, aside)
};
struct HideInBubbleCommand {
    float belowTop = 1;   // where she makes them
    float height = 0.5f;  // theirs: a share of the way from the middle to the top
    float rise = 2;       // when she comes out
    float timeWait = 10;  // until she comes out by herself
    int count = 5;        // the bubbles swap once more than that
    float delay = 0.2f, duration = 0.15f;
    float daggerSpeed = 5;  // of what an empty one answers
    int daggerAmount = 5;
    float damageRate = 0.2f;  // of her hit points, when hers is burst
    FIELDS(HideInBubbleCommand, belowTop, height, rise, timeWait, count, delay, duration, daggerSpeed,
           daggerAmount, damageRate)
};
struct DropAnchorsCommand {
    int times = 3;
    float speedMoveNormal = 1.5f, speedMoveHit = 6, speedJet = 10;
    FIELDS(DropAnchorsCommand, times, speedMoveNormal, speedMoveHit, speedJet)
};

class MoonWhale : public IBossController {
    COMPONENT(MoonWhale, IBossController)
  public:
    MoonWhale();
    ~MoonWhale() override;

    void Install(int hpLevel, int atkLevel, int index) override;

  protected:
    Routine Enter() override;
    Routine Attack() override;

  private:
    Routine BreatheWaves();
    Routine HideInBubble();
    Routine DropAnchors();

    // How a fan flies, in degrees and units.
    struct Fan {
        int count;
        float apart, speed, curve;
    };
    void ThrowFan(Vec2 from, Fan how);
    Routine DropRow();
    Routine Shrink();
    Routine RideIn(Ref<Bubble> bubble);
    Routine Shuffle();
    Routine LetChoose(Spawned<Bubble> hers);
    float Top() const;

    TemplateRef bubble, anchor, shot, jet;
    float belowTop = 2;  // where she glides
    float enterAt = 2.5f;
    BreatheWavesCommand breatheWaves;
    HideInBubbleCommand hideInBubble;
    DropAnchorsCommand dropAnchors;
    bool dropsAnchors = true;  // not while she is easy
    Ref<Object> moon;          // in her mouth, where shots come from

    std::vector<Spawned<Bubble>> bubbles;  // from left to right
    bool isFound = false;                  // hers was burst
    int emptyOnes = 0;                     // were
};

}  // namespace game
