#pragma once
// The second boss: a queen who has swallowed the moon. She shows it whenever she opens her mouth, and there
// she is weak. In turn she breathes waves of bubbles, drops anchors, and hides in one of three bubbles that
// change places: whoever watched well bursts hers.

#include "game/bosses/base/BossAnimationEvent.h"
#include "game/bosses/base/IBossController.h"

namespace game {

class Anchor;
class BossBulletController;
class Bubble;
class IGunOfBossController;

// Glides from side to side; at each stop a fan of shots that bend away.
struct BreatheWavesCommand {
    int times = 5;
    Range across{0.2f, 0.8f};  // of half the screen
    float moveDuration = 0.2f;
    int amount = 5;  // half as many more at the end
    float apart = 15, speed = 3, rotSpeed = 15;
    FIELDS(BreatheWavesCommand, times, across, moveDuration, amount, apart, speed, rotSpeed)
};
struct HideInBubbleCommand {
    float timeWait = 10;  // until she comes out by herself
    int count = 5;        // the bubbles swap once more than that
    float delay = 0.2f, duration = 0.15f;
    float daggerSpeed = 5;  // of what an empty one answers
    int daggerAmount = 5;
    float daggersApart = 20;
    float damageRate = 0.2f;  // of her hit points, when hers is burst
    FIELDS(HideInBubbleCommand, timeWait, count, delay, duration, daggerSpeed, daggerAmount, daggersApart,
           damageRate)
};
struct DropAnchorsCommand {
    int times = 3;
    float speedMoveNormal = 1.5f, speedMoveHit = 6, speedJet = 10;
    FIELDS(DropAnchorsCommand, times, speedMoveNormal, speedMoveHit, speedJet)
};
// Only when two thirds are lost: rain with a gap that wanders.
struct SpoutRainCommand {
    float duration = 5, pause = 0.07f;
    float gap = 1.5f;  // units
    FIELDS(SpoutRainCommand, duration, pause, gap)
};

class MoonWhale : public IBossController {
    COMPONENT(MoonWhale, IBossController)
  public:
    MoonWhale();
    ~MoonWhale() override;

    void Install(int hpLevel, int atkLevel, int index) override;

    void OnReturned() override;

  protected:
    Routine Enter() override;
    Routine Attack() override;
    void DestroyAll() override;

  private:
    Routine BreatheWaves();
    Routine DropAnchors();
    Routine DropRow();
    Routine HideInBubble();
    Routine SpoutRain();

    Routine Pose(Symbol clip);           // until it is played through
    Routine PoseUntilShot(Symbol clip);  // until it takes effect
    Routine Shuffle();
    Routine LetChoose(Spawned<Bubble> hers);
    Routine RideIn(Ref<Bubble> bubble);
    Routine Shrink();
    void ComeOut();
    void Fan(Vec2 from, int count, float apart, float speed, float rotSpeed);
    float Top() const;
    void PutAway();

    TemplateRef bubble, anchor, shot, jet;
    float belowTop = 2;  // where she glides
    float enterAt = 2.5f;
    BreatheWavesCommand breatheWaves;
    HideInBubbleCommand hideInBubble;
    DropAnchorsCommand dropAnchors;
    SpoutRainCommand spoutRain;
    Ref<BossAnimationEvent> pose;
    Ref<IGunOfBossController> rain;
    Ref<Object> moon;

    std::vector<Spawned<Bubble>> bubbles;  // from left to right
    std::vector<Spawned<Anchor>> anchors;
    std::vector<Spawned<BossBulletController>> shots;
    bool isHidden = false;  // in a bubble: nobody can aim at her
    bool isFound = false;   // hers was burst
    int emptyOnes = 0;      // were
    Vec2 fullSize;
};

}  // namespace game
