#pragma once
// The first boss: an owl with a crown of candles, and six more that burn around him. They drip fire at each
// of his stops, and he throws them in pairs; once he is furious, he throws lanterns as well, and the whole
// ring. When the last candle is out he has to call new ones.

#include "game/fight/bosses/base/IBossController.h"

namespace game {

class Candle;
class CandleRing;
class Lantern;

struct MoveAndShootCommand {
    Vec2 positionMin{-2, 2}, positionMax{2, 3.5f};
    int moveCountMin = 2, moveCountMax = 5;  // one less at most
    Range ringRotation{6, 12};               // degrees a second
    float moveDuration = 0.5f, delay = 1;
    float speedFlame = 5;
    FIELDS(MoveAndShootCommand, positionMin, positionMax, moveCountMin, moveCountMax, ringRotation,
           moveDuration, delay, speedFlame)
};
struct ThrowCandlesCommand {
    float duration = 0.1f, positionY = 3.5f;
    Range repeatCount{2, 6};
    float gatherDuration = 0.4f;
    FIELDS(ThrowCandlesCommand, duration, positionY, repeatCount, gatherDuration)
};
struct ThrowLanternCommand {
    float positionY = 1.5f;
    float above = 2.6f;  // him, while it is being lit
    Range repeatCount{1, 3};
    float speed = 10;
    FIELDS(ThrowLanternCommand, positionY, above, repeatCount, speed)
};
struct ThrowRingCommand {
    float duration = 0.1f, positionY = 3.5f;
    Range ringRotation{6, 12};
    FIELDS(ThrowRingCommand, duration, positionY, ringRotation)
};

class CandleKing : public IBossController {
    COMPONENT(CandleKing, IBossController)
  public:
    CandleKing();
    ~CandleKing() override;

    void Install(int hpLevel, int atkLevel, int index) override;

    // ---- called by his clips, at the moment at which a pose takes effect
    void OnSummon(int slot);  // of the ring; and the one across from it
    void OnGather(int slot);
    void OnThrow(int number);  // in this volley, from 0 to 2

  protected:
    Routine Enter() override;
    Routine Attack() override;

  private:
    Routine MoveAndShoot();
    Routine ThrowCandles();
    Routine ThrowLantern();
    Routine ThrowRing();

    Routine FillRing();
    Candle& LightCandle(Vec2 position);
    void DripFire();
    void ThrowCandle(int side);

    TemplateRef candle, lantern, ring, flame;
    Vec2 home{0, 3};  // where he enters
    MoveAndShootCommand moveAndShoot;
    ThrowCandlesCommand throwCandles;
    ThrowLanternCommand throwLantern;
    ThrowRingCommand throwRing;

    Spawned<CandleRing> liveRing;
    // Those that he is about to throw, and where they wait for it.
    std::vector<Spawned<Candle>> gathered;
    Vec2 gatheredAt;
    int volleysLeft = 0;
};

}  // namespace game
