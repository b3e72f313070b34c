#pragma once
// Where a ship can be in the next second, and how good that is at each moment of it. Going through it from
// its end tells the best way from here, round whatever comes.

#include <array>
#include <vector>

#include "game/Game.h"
#include "game/app/pilot/Lookout.h"

namespace game {

class Chart {
  public:
    static constexpr float moment = 1.0f / 15;  // seconds from one to the next
    static constexpr int mostMoments = 16;
    static constexpr float cell = 0.16f;

    // How many moments ahead it looks, and how far the ship gets in each, in cells.
    Chart(int momentsAhead, int cellsEach) : moments(momentsAhead), reach(cellsEach) {}

    void Draw(const Lookout& seen);
    Vec2 BestFrom(Vec2 place) const;                                    // where to be in the next moment
    float DangerAt(Vec2 place) const { return worst[IndexOf(place)]; }  // 1: hit for sure

  private:
    static constexpr int columns = 33, rows = 36;
    static constexpr Vec2 corner{-2.56f, -4.4f};
    using Layer = std::array<float, static_cast<size_t>(columns* rows)>;

    static size_t IndexOf(Vec2 place);
    static Vec2 PlaceOf(int column, int row) {
        return corner + Vec2(static_cast<float>(column), static_cast<float>(row)) * cell;
    }
    template <class Call>
    static void ForEachNear(const Rect& area, float distance, Call&& call);
    void AddWishes(const Lookout& seen);
    void AddThreat(const Sight& threat);
    void AddItem(const Sight& item);
    void SpreadBest(const Layer& from, Layer& to) const;

    int moments, reach;
    std::array<Layer, mostMoments> costs;
    Layer wishes, best, worst;
};

}  // namespace game
