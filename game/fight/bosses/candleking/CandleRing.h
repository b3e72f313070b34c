#pragma once
// The ring in which the candles float: it stays around the Candle King and turns, until he sends it at the
// ship with all that burns in it. The objects below it are the candles' places.

#include <array>

#include "game/fight/bosses/candleking/Candle.h"

namespace game {

class CandleRing : public Component {
    COMPONENT(CandleRing, Component)
  public:
    static constexpr int size = 6;

    std::array<Spawned<Candle>, size> candles;
    float rotSpeed = 0;  // degrees a second; it turns in pauses too
    Ref<Object> centre;  // whom it stays around

    int Burning() const;
    int FirstEmpty() const;              // its number, or -1
    void Put(Candle& candle, int slot);  // it floats there

    // Ends when it has left the screen and is back.
    Routine FlyToPlayer(Ref<Object> ship, float speedMultiplierByLevel);

    void OnFrame() override;
    void OnStep() override;
    void OnReturned() override;

  private:
    Ref<HomingMissle> missile;
};

}  // namespace game
