#pragma once
// The eighth boss: a peacock whose tail is in bloom, and whose dances leave flowers of petals in the sky. He
// opens them in rings, turns them, throws them off his two fans, or folds his tail and dives at the ship.

#include <vector>

#include "engine/particles/ParticleEmitter.h"
#include "game/fight/bosses/base/IBossController.h"

namespace game {

class IGunOfBossController;

// Where he dances: any place so far to one side of the middle, and so high.
struct Stage {
    Range aside{0.25f, 1}, height{1, 3};
    FIELDS(Stage, aside, height)
};
struct RingsCommand {  // a slow one, and a fast one that flies through its gaps
    Stage stage;
    int times = 2;
    Range petals = 16;
    float delay = 0.5f;  // between the two
    FIELDS(RingsCommand, stage, times, petals, delay)
};
struct FansCommand {
    Stage stage{.aside = {1, 2}, .height = {2, 3}};
    int petals = 7;
    float apart = 25, delay = 0.03f;  // degrees and seconds from one to the next
    FIELDS(FansCommand, stage, petals, apart, delay)
};
struct BloomCommand {  // flowers that turn from one side to the other, and back
    Stage stage;
    int flowers = 10, petals = 9;
    float maxAngle = 90, duration = 2;
    FIELDS(BloomCommand, stage, flowers, petals, maxAngle, duration)
};
struct SweepCommand {  // both hands close in on a place, then hold it
    Stage stage;
    int times = 2, pairs = 10;
    float widest = 60, narrowest = 5, held = 3;  // degrees to each side
    float delay = 0.08f;
    float recoil = 0.5f;  // units a second
    FIELDS(SweepCommand, stage, times, pairs, widest, narrowest, held, delay, recoil)
};
struct DiveCommand {
    Stage stage{.aside = {1, 2.5f}, .height = {1, 2.5f}};
    Range times = 6;
    Range duration{1, 2};  // of the last and the first
    float gather = 0.6f, turn = 0.4f, distance = 10;
    FIELDS(DiveCommand, stage, times, duration, gather, turn, distance)
};
struct TossCommand {
    Stage stage{.aside = {1, 2.5f}, .height = {1.5f, 3.5f}};
    int times = 2;
    float depth = 4;  // how far down a fan flies when nobody is there
    FIELDS(TossCommand, stage, times, depth)
};
struct BraidsCommand {
    Stage stage{.aside = {1, 2.5f}, .height = {1, 3}};
    int times = 2;
    float hop = 1, hopDuration = 0.2f;
    FIELDS(BraidsCommand, stage, times, hop, hopDuration)
};

class BlossomPeacock : public IBossController {
    COMPONENT(BlossomPeacock, IBossController)
  public:
    enum class Dance { Rings, Toss, Braids, Fans, Bloom, Sweep, Dive };
    MEMBER_ENUM_NAMES(Dance, Rings, Toss, Braids, Fans, Bloom, Sweep, Dive)

    BlossomPeacock();
    ~BlossomPeacock() override;

    void Install(int hpLevel, int atkLevel, int index) override;
    void SetAction(Dance dance);  // tries one out, also one that he doesn't dance by himself

    // ---- called by his clips, at the moment at which a pose takes effect
    void OnSwing();  // of one fan, then of the other
    void OnToss();

  protected:
    Routine Enter() override;
    Routine Attack() override;

  private:
    Routine Perform(Dance dance);
    Routine Rings();
    Routine Toss();
    Routine Braids();
    Routine Fans();
    Routine Bloom();
    Routine Sweep();
    Routine Dive();

    Routine GoTo(const Stage& stage);
    Routine ThrowPetals(Vec2 from, float aim, float side);
    Routine TurnFlowers(float from, float to);
    Routine CloseIn(float aim);
    Routine SinkBack();
    Routine Gather();
    Routine Rush(float duration);
    Routine FlyRound(Vec2 way, float speed);
    float AimFrom(Vec2 place) const;  // straight down without a ship

    std::vector<Dance> dances;  // those that he draws from
    Ref<IGunOfBossController> slowRing, fastRing, petals, flowers, braids;
    TemplateRef thrownFan;
    Ref<Object> view;  // faces left or right
    Ref<Object> fanL, fanR;
    Ref<ParticleEmitter> gathering, wake;
    Vec2 home{0, 2};
    float moveDuration = 0.4f;
    float rim = 0;  // how far from his middle petals leave that fly all around
    RingsCommand rings;
    TossCommand toss;
    BraidsCommand braiding;
    FansCommand fans;
    BloomCommand bloom;
    SweepCommand sweep;
    DiveCommand dive;

    bool isRightNext = false;  // of his fans
};

}  // namespace game
