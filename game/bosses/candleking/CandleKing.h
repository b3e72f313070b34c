#pragma once
// The first boss: an owl with a crown of candles, and six more that burn around him. They drip fire, he
// throws them, and his crown blazes with as many arms as candles are alight: shoot them out before he raises
// it. When the last one is gone he has to call new ones, and stands there in the dark.

#include "game/bosses/base/IBossController.h"

namespace game {

class Candle;
class CandleRing;
class BossBulletController;
class IGunOfBossController;
class Lantern;

// Glides about; at each stop all candles drip, and he casts arcs of sparks.
struct MoveAndShootCommand {
    Vec2 positionMin{-2, 2}, positionMax{2, 3.5f};
    int moveCountMin = 2, moveCountMax = 5;  // one less at most
    Range ringRotation{6, 12};               // degrees a second
    float moveDuration = 0.5f, delay = 1;
    float speedFlame = 5;
    Range sparks{9, 13};
    float sparksApart = 14;  // degrees
    FIELDS(MoveAndShootCommand, positionMin, positionMax, moveCountMin, moveCountMax, ringRotation,
           moveDuration, delay, speedFlame, sparks, sparksApart)
};
// Gathers the candles in front of him and throws them in pairs.
struct ThrowCandlesCommand {
    float duration = 0.1f, positionY = 3.5f;
    Range repeatCount{2, 6};
    float gatherDuration = 0.4f;
    FIELDS(ThrowCandlesCommand, duration, positionY, repeatCount, gatherDuration)
};
struct ThrowRingCommand {
    float duration = 0.1f, positionY = 3.5f;
    Range ringRotation{6, 12};
    FIELDS(ThrowRingCommand, duration, positionY, ringRotation)
};
struct ThrowLanternCommand {
    float positionY = 1.5f;
    float above = 2.6f;  // him, while it is being lit
    Range repeatCount{1, 3};
    float speed = 10;
    FIELDS(ThrowLanternCommand, positionY, above, repeatCount, speed)
};
// From the second phase on: the beat of one wing sweeps the other side of the field with feathers.
struct BeatWingsCommand {
    int beats = 4, feathers = 7;
    Range headings{176, 246};  // of the left wing's
    FIELDS(BeatWingsCommand, beats, feathers, headings)
};
// In the last phase: his crown blazes, a flower of sparks opens around him, and every candle adds to it.
struct BlazeCommand {
    float duration = 3.2f, pause = 0.32f;
    float turn = 9;  // degrees from one ring of sparks to the next
    int petals = 10;
    FIELDS(BlazeCommand, duration, pause, turn, petals)
};

class CandleKing : public IBossController {
    COMPONENT(CandleKing, IBossController)
  public:
    CandleKing();
    ~CandleKing() override;

    void Install(int hpLevel, int atkLevel, int index) override;

    // ---- called by his clips, at the moment at which a pose takes effect
    void OnSummon(int slot);  // lights that candle, and the one across from it
    void OnGather(int slot);
    void OnThrow(int number);
    void OnBeat(int side);

    void OnReturned() override;

  protected:
    Routine Enter() override;
    Routine Attack() override;
    void DestroyAll() override;

  private:
    Routine MoveAndShoot();
    Routine ThrowCandles();
    Routine ThrowLantern();
    Routine ThrowRing();
    Routine BeatWings();
    Routine Blaze();

    Routine Pose(Symbol clip);  // until it is played through
    Routine FillRing();
    void LightCandle(int slot);
    Candle& CreateCandle(Vec2 position);
    void DripFire();
    Routine CastSparks(int arcs);
    void ThrowCandle(int side, bool isVeryLast);
    Routine SweepFeathers(int side);
    void Turn(Range rotation);
    void PutAway();

    TemplateRef candle, lantern, ring, flame;
    Vec2 home{0, 3};  // where he enters, and uses his own weapons
    MoveAndShootCommand moveAndShoot;
    ThrowCandlesCommand throwCandles;
    ThrowRingCommand throwRing;
    ThrowLanternCommand throwLantern;
    BeatWingsCommand beatWings;
    BlazeCommand blaze;
    Ref<IGunOfBossController> feathers, sparks;
    Ref<Object> wingL, wingR;

    Spawned<CandleRing> liveRing;
    std::vector<Spawned<Candle>> candles;  // all of them, wherever they are
    std::vector<Spawned<BossBulletController>> drops;

    // Those that he is about to throw, and where they wait.
    std::vector<Spawned<Candle>> gathered;
    Vec2 gatheredAt;
    bool isGathering = false, isThrowing = false, isLastVolley = false;
};

}  // namespace game
