// Beams that hurt nobody.

#include "game/fight/combat/BattleArea.h"
#include "game/fight/guns/beams/Laser.h"
#include "game/fight/guns/beams/LazerController.h"
#include "tests/game/fight/guns/GunRange.h"

namespace game {

using Sights = GunRange;

// Lets two beams shine and reads the points of the line they draw, since what they meet shows
// there and not in damage. The sight depends on an order of calls: installed it stays dark, run it
// draws, paused it empties its line. The other beam draws without such calls.
TEST_F(Sights, MarkTheFirstAheadUntilThatIsGone) {
    auto& sight = Make<LazerController>(R"(<object name="sight"><LazerController layerMaskOfTarget="Enemy"/>
        <object name="line"><Line inWorld="true"/></object><object name="end anchor"/></object>)");
    const Line& line = *sight.GetObject().FindBelow<Line>();
    const auto end = [&] { return line.points.empty() ? Vec2() : line.points.back(); };
    sight.Install();
    Pass(0.1);
    EXPECT_TRUE(line.points.empty());
    sight.Run();
    Pass(0.5);
    EXPECT_NEAR(end().y, BattleArea().max.y + 1, 0.05f) << "nobody ahead";
    Dummy &first = Enemy({0.2f, 2}), &beside = Enemy({3, 0});
    Pass(0.1);
    EXPECT_EQ(sight.target.Get(), &first.GetObject());
    // At -90 it faces along x, towards the second dummy at (3, 0), yet the line must still end at
    // the first.
    sight.GetObject().SetAngle(-90);
    Pass(0.1);
    EXPECT_EQ(end(), Vec2(0.2f, 2)) << "it keeps whom it has marked";
    first.GetObject().SetActive(false);
    Pass(0.1);
    EXPECT_EQ(sight.target.Get(), &beside.GetObject());
    sight.Pause();
    Pass(0.3);
    EXPECT_TRUE(line.points.empty());
    EXPECT_EQ(first.hits + beside.hits, 0);
}

TEST_F(Sights, ShowTheWayOfAShot) {
    auto& way = Make<Laser>(
        R"(<object name="way"><Laser maxDistance="5" lineLaser="line"/><object name="line"><Line inWorld="true"/></object></object>)");
    const Line& line = *way.GetObject().FindBelow<Line>();
    Pass(0.05);
    EXPECT_EQ(line.points, (std::vector<Vec2>{{0, 0}, {0, 5}}));
    Enemy({0, 3});
    Pass(0.05);
    // The dummy's edge is half a unit before its centre, so the line stops at 3 - 0.5 = 2.5
    // instead of 5.
    EXPECT_NEAR(line.points.back().y, 2.5f, 0.01f) << "as far as its skin";
}

}  // namespace game
