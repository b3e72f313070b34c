// A ball: it bounces off the sides of the sky before it leaves that.

#include <limits>

#include "game/fight/combat/BattleArea.h"
#include "game/fight/combat/Bounce.h"
#include "game/fight/guns/bullets/BulletController.h"

namespace game {

class BeachBall : public BulletController {
    COMPONENT(BeachBall, BulletController)
  public:
    void OnInstalled() override { left = bounces; }

    void OnStep() override {
        BulletController::OnStep();
        // With one bounce, the first side turns the ball and the second lets it out.
        if (GetState() != State::move || left <= 0) return;
        constexpr float everywhere = std::numeric_limits<float>::infinity();
        // Smaller by half the body's width, so that the ball turns when its edge meets the side,
        // not its middle.
        Rect walls = BattleArea().Grown(-bodyInfo.bodySize.x / 2);
        // Open above and below, so only the sides can turn it.
        walls.min.y = -everywhere, walls.max.y = everywhere;
        const Vec2 way = Direction(Compass().Angle()), next = Bounced(way, Position(), walls);
        // The same way as before means that no side was met, and no bounce is spent.
        if (next == way) return;
        --left;
        FlyTowards(AngleOf(next), beyondBattle);
    }

  private:
    int bounces = 1, left = 0;
};
DESCRIBE(BeachBall) { AUTHORED(bounces); }

}  // namespace game
