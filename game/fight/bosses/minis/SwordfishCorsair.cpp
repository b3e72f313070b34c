// A swordfish who has turned corsair. He dives from the top of the sky with his sabre at the ship, swings
// around below it, comes up at it from there, swings around above, and so on until he is beaten: when his
// wave retreats, he doesn't.

#include "game/core/Chance.h"
#include "game/fight/combat/BattleArea.h"
#include "game/fight/combat/FindTargetController.h"
#include "game/fight/enemies/movement/MonsterWithSplineMoveController.h"

namespace game {

class SwordfishCorsair : public MonsterWithSplineMoveController {
    COMPONENT(SwordfishCorsair, MonsterWithSplineMoveController)
  public:
    void SetPaths(const FlightPaths&) override {}  // he makes his own, and always looks ahead
    void SetLookAtTarget(bool) override {}

    void Install(int withHpLevel, int withAtkLevel, int withIndex) override {
        MonsterWithSplineMoveController::Install(withHpLevel, withAtkLevel, withIndex);
        isFirstDive = true;
        const float unseen = BattleArea().max.y + bodyCharInfo.sizeOnCamera.y / 2 - bodyCharInfo.centerPos.y;
        GetObject().JumpTo({static_cast<float>(DrawBelow(6) - 3), std::max(unseen, 6.0f)});
    }

    // One way after the other, each from where the last one has ended.
    void StartMove() override {
        const Vec2 at = Position();
        const float side = at.y > 0 ? 1.0f : -1.0f;
        way.assign({at});
        const bool isFirst = std::exchange(isFirstDive, false);
        if (!isFirst) SwingAround(side);
        const Vec2 from = way.back();
        way.push_back({AimAcross(from, -side * reach, isFirst ? at.x : 0), -side * reach});
        heading = way.back() - from;
        PlayClip(side > 0 ? "Dive" : "Rise");
        Follow(way, PathFollower::From::FirstWaypoint).Add(this, [this] { StartMove(); });
    }

    void OnFrame() override { IMonsterController::OnFrame(); }  // he is never on his way out

  protected:
    void OnRetreat() override {}

  private:
    static constexpr float reach = 3, turn = 4, deepest = 5;  // from the middle, up and down
    static constexpr float widest = 2.5f;

    // On along his way, and over to the far side.
    void SwingAround(float side) {
        const Vec2 at = Position();
        const float out = at.x + (heading.y != 0 ? heading.x / heading.y * (side * turn - at.y) : 0);
        const float back = Chance().Between(2, widest) * (out > 0 ? -1.0f : 1.0f);
        way.insert(way.end(), {{out, side * turn}, {(out + back) / 2, side * deepest}, {back, side * turn}});
    }

    // Where a line from there through the ship comes to that height.
    static float AimAcross(Vec2 from, float height, float withoutShip) {
        const Object* ship = FindTargetController::FindPlayer();
        if (!ship) return withoutShip;
        constexpr float least = 0.2f;  // a ship at his own height would send him anywhere
        const float share = std::max((ship->Position().y - from.y) / (height - from.y), least);
        return std::clamp(from.x + (ship->Position().x - from.x) / share, -widest, widest);
    }

    std::vector<Vec2> way;
    Vec2 heading;  // at the end of the last one
    bool isFirstDive = true;
};
DESCRIBE(SwordfishCorsair) {}

}  // namespace game
