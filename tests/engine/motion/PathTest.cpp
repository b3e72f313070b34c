/*
 * Checks the measured line through a list of points and the PathFollower that moves an object
 * along it. Most numbers come from one path with three sides of 3 units, 9 in all, walked at 3
 * units a second: 180 frames, with waypoints at 0, 3, 6 and 9. A test sets the follower up, calls
 * Follow, then Listen, and runs frames. Follow drops the listeners of the way before, so Listen
 * has to come after it each time.
 */
#include <gtest/gtest.h>

#include "engine/motion/PathFollower.h"
#include "engine/scene/World.h"
#include "tests/engine/Allocations.h"

namespace engine {
namespace {

using Points = std::vector<Vec2>;

TEST(SplineTest, MeasuresAndMeetsItsPoints) {
    const Points square{{0, 0}, {0, 4}, {4, 4}, {4, 0}}, twice{{1, 1}, {1, 1}, {2, 2}, {2, 2}};
    // The square has sides of 4: 12 open and 16 closed. A rounded line through the same points
    // can't be shorter than the straight one, so that is its lower bound. Points given twice make
    // parts without length, which must not disturb the measuring.
    const struct {
        const char* what;
        Points points;
        PathCurve curve;
        bool closed;
        float shortest, longest;
    } cases[] = {
        {"nothing", {}, PathCurve::CatmullRom, false, 0, 0},
        {"one point", {{3, 4}}, PathCurve::CatmullRom, true, 0, 0},
        {"straight", square, PathCurve::Straight, false, 12, 12},
        {"straight and closed", square, PathCurve::Straight, true, 16, 16},
        {"two points", {{0, 0}, {3, 4}}, PathCurve::CatmullRom, false, 5, 5},
        {"rounded", square, PathCurve::CatmullRom, false, 12, 14},
        {"rounder", square, PathCurve::Bezier, true, 16, 18.5f},
        {"points twice", twice, PathCurve::CatmullRom, false, 1.4142f, 1.4143f},
    };
    for (const auto& [what, points, curve, closed, shortest, longest] : cases) {
        const Spline line(points, curve, closed);
        EXPECT_GE(line.Length(), shortest - 1e-4f) << what;
        EXPECT_LE(line.Length(), longest + 1e-4f) << what;
        for (size_t i = 0; i < points.size(); ++i)
            EXPECT_LT(Distance(line.At(line.DistanceOf(i)), points[i]), 1e-4f)
                << what << " misses point " << i;
        // A closed line ends where it began.
        if (closed && !points.empty()) EXPECT_LT(Distance(line.At(line.Length()), points[0]), 1e-4f) << what;
    }
}

TEST(SplineTest, KeepsAnEvenSpeed) {
    // Short and long gaps side by side: a line that gave each gap the same time would crawl in one
    // and race in the other. Steps of 0.1 may come out a little shorter where they cut a corner.
    const Points points{{0, 0}, {0.5f, 0.2f}, {6, 0}, {6, 8}, {6.5f, 8}};
    for (const PathCurve curve : {PathCurve::Straight, PathCurve::CatmullRom, PathCurve::Bezier}) {
        const Spline line(points, curve);
        for (float d = 0; d + 0.1f < line.Length(); d += 0.1f)
            EXPECT_NEAR(Distance(line.At(d), line.At(d + 0.1f)), 0.1f, 0.03f) << d;
        EXPECT_NEAR(line.Nearest(line.At(7.3f)), 7.3f, 0.05f);
    }
}

class PathFollowerTest : public testing::Test {
  protected:
    World world;
    PathFollower& follower = Object::Create("bee").Add<PathFollower>();
    const Points path{{0, 0}, {0, 3}, {3, 3}, {3, 0}};
    std::vector<int> told;

    PathFollowerTest() {
        follower.curve = PathCurve::Straight;
        follower.speed = 3;
    }
    void Frames(int count) {
        for (int i = 0; i < count; ++i) world.Frame(false);
    }
    void Listen() {
        for (int i = 0; i < 4; ++i)
            follower.Reached(i).Add([this, i] {
                // Also holds when one frame passes several waypoints: the follower has to stand on
                // each of them while it is told, not where the frame ends.
                EXPECT_LT(Distance(follower.Position(), path[i] + follower.offset), 1e-4f);
                told.push_back(i);
            });
    }
    int FramesToArrive() {
        int frames = 0;
        // The limit keeps a follower that never arrives from hanging the test.
        for (; follower.IsMoving() && frames < 1000; ++frames) Frames(1);
        return frames;
    }
};

TEST_F(PathFollowerTest, ArrivesInTimeAndTellsEachWaypointOnce) {
    // 9 units at speed 3 take 3 s, or 180 frames. As a duration, speed 2 means 2 s, or 120 frames,
    // whatever the length. Half the pace doubles either. At speed 1000 a frame covers 16.7 units,
    // so all four waypoints are told within it.
    const struct {
        const char* what;
        std::function<void()> prepare;
        int frames;
    } cases[] = {
        {"by speed", [] {}, 180},
        {"by duration", [&] { follower.speed = 2, follower.speedIsDuration = true; }, 120},
        {"eased", [&] { follower.ease = Ease::InOutSine; }, 180},
        {"slowed", [&] { follower.pace = 0.5f; }, 360},
        {"slowed, by duration",
         [&] { follower.speed = 2, follower.speedIsDuration = true, follower.pace = 0.5f; }, 240},
        {"in one frame", [&] { follower.speed = 1000; }, 1},
        {"carried elsewhere", [&] { follower.offset = {5, 5}; }, 180},
        {"curved",
         [&] { follower.curve = PathCurve::CatmullRom, follower.speed = 2, follower.speedIsDuration = true; },
         120},
    };
    for (const auto& [what, prepare, frames] : cases) {
        // The cases share one follower, so what the last one changed is undone before prepare sets
        // its own.
        follower.speed = 3, follower.pace = 1, follower.speedIsDuration = false;
        follower.ease = Ease::Linear, follower.offset = {}, follower.curve = PathCurve::Straight;
        prepare();
        told.clear();
        follower.Follow(path);
        Listen();
        EXPECT_NEAR(FramesToArrive(), frames, 1) << what;
        EXPECT_EQ(told, (std::vector{0, 1, 2, 3})) << what;
        EXPECT_EQ(follower.Position(), path.back() + follower.offset) << what;
    }
}

TEST_F(PathFollowerTest, LoopsTellEachWaypointOnceInEachPass) {
    const struct {
        PathLoop loop;
        std::vector<int> told;
    } cases[] = {
        {PathLoop::Loop, {0, 1, 2, 3, 0, 1, 2, 3, 0}},      // 12 units round
        {PathLoop::PingPong, {0, 1, 2, 3, 2, 1, 0, 1, 2}},  // 9 units there
    };
    for (const float speed : {1.5f, 90.0f})
        for (const auto& [loop, expected] : cases) {
            told.clear();
            follower.speed = speed;
            follower.loop = loop;
            follower.Follow(path);
            Listen();
            // Enough frames for 24.5 units, just past the ninth waypoint at 24 and short of the
            // next at 27. At speed 90 that is 16.3, rounded up to 17 frames or 25.5 units. The
            // ends of the ping-pong, at 9 and 18, are told once although the follower turns there.
            Frames(static_cast<int>(std::ceil(24.5f / speed * 60)));
            EXPECT_EQ(told, expected) << "loop " << static_cast<int>(loop) << " at speed " << speed;
        }
}

TEST_F(PathFollowerTest, WhatIsLeftOfAWayTakesItsPartOfTheDuration) {
    follower.speed = 2;
    follower.speedIsDuration = true;
    follower.Follow(path);
    Frames(80);  // two thirds
    follower.Pause();
    // GoOn sets out anew from here. With a third of the way left it gets a third of the 120
    // frames, not the full two seconds again.
    follower.GoOn();
    EXPECT_NEAR(FramesToArrive(), 40, 2);
}

TEST_F(PathFollowerTest, SpeedChangesWhileItMoves) {
    follower.Follow(path);
    Frames(30);
    EXPECT_NEAR(follower.Position().y, 1.5f, 1e-3f);
    follower.speed = 0;
    Frames(30);
    EXPECT_NEAR(follower.Position().y, 1.5f, 1e-3f);
    // Half a second at half the speed adds 0.75 to the 1.5, and after the pause another 0.75
    // reaches 3.
    follower.speed = 1.5f;
    Frames(30);
    EXPECT_NEAR(follower.Position().y, 2.25f, 1e-3f);
    follower.Pause();
    Frames(30);
    EXPECT_FALSE(follower.IsMoving());
    follower.Resume();
    Frames(30);
    EXPECT_NEAR(follower.Position().y, 3, 1e-3f);
}

TEST_F(PathFollowerTest, GoesOnFromWhereItWasPushedTo) {
    follower.Follow(path);
    Listen();
    Frames(90);  // between 1 and 2
    follower.Pause();
    // Puts it behind the start, after waypoints 0 and 1 were told. They must not be told a second
    // time on the way to 2.
    follower.SetPosition({0, -1});
    follower.GoOn();
    Frames(1);
    EXPECT_LT(Distance(follower.Position(), {0, -1}), 0.06f);  // no jump
    FramesToArrive();
    EXPECT_EQ(told, (std::vector{0, 1, 2, 3}));
    EXPECT_EQ(follower.Position(), path.back());
}

TEST_F(PathFollowerTest, FliesToItsPathFromHere) {
    for (const PathCurve curve : {PathCurve::Straight, PathCurve::CatmullRom}) {
        follower.curve = curve;
        follower.SetPosition({-6, 0});
        told.clear();
        // The 6 units from here to the first point become part of the way, so waypoint 0 is told
        // on arrival there. A step is 3 / 60 = 0.05 units, and a larger one would be a jump.
        follower.Follow(path, PathFollower::From::Here);
        Listen();
        for (Vec2 last = follower.Position(); follower.IsMoving(); last = follower.Position()) {
            Frames(1);
            EXPECT_LT(Distance(last, follower.Position()), 0.06f);
        }
        EXPECT_EQ(told, (std::vector{0, 1, 2, 3}));
    }
}

TEST_F(PathFollowerTest, MayBeRestartedStoppedAndHeldFromInsideAnEvent) {
    follower.speed = 200;  // the whole path fits in three frames
    int rounds = 0;
    std::function<void()> again = [&] {
        if (++rounds == 5) return;
        // Runs from inside Arrived, so the listeners are replaced while one of them is being
        // called. Four ways of three frames fit into the 20 below.
        follower.Follow(path);
        follower.Reached(40);  // room for more, while one is being told
        follower.Arrived().Add(again);
    };
    again();
    Frames(20);
    EXPECT_EQ(rounds, 5);
    EXPECT_FALSE(follower.IsMoving());

    follower.Follow(path);
    Listen();
    // A frame covers 3.3 units and would carry it past waypoint 1 at 3. Pausing must hold it
    // exactly there, and the same goes for Stop at 2, after which 3 is never told.
    follower.Reached(1).Add([&] { follower.Pause(); });
    follower.Reached(2).Add([&] { follower.Stop(); });
    Frames(5);
    EXPECT_EQ(follower.Position(), path[1]);
    follower.Resume();
    Frames(5);
    EXPECT_EQ(follower.Position(), path[2]);
    EXPECT_EQ(told, (std::vector{0, 1, 2}));

    follower.Follow(path);
    follower.Arrived().Add([&] { follower.GetObject().Destroy(); });
    // The plain reference must not be used once the object is gone, while the Ref turns false.
    const Ref<PathFollower> watched = &follower;
    Frames(5);
    EXPECT_FALSE(watched);
}

TEST_F(PathFollowerTest, FacesWhereItGoes) {
    follower.facesAhead = true;
    follower.Follow(path);
    Frames(1);
    EXPECT_NEAR(std::abs(AngleBetween(follower.GetObject().Angle(), 180)), 0,
                0.1f);  // up, and monsters look down
    // 91 frames are 4.55 units, well into the second side.
    Frames(90);
    EXPECT_NEAR(AngleBetween(follower.GetObject().Angle(), 90), 0, 1);  // to the right
}

TEST_F(PathFollowerTest, PathsWithoutAWayHarmNobody) {
    follower.loop = PathLoop::Loop;
    follower.Follow({});
    EXPECT_FALSE(follower.IsMoving());
    follower.GoOn();
    // A loop without length could arrive without end in a single frame, but it arrives once and
    // stays.
    follower.Follow(Points{{2, 2}});
    int arrivals = 0;
    follower.Arrived().Add([&] { ++arrivals; });
    Frames(5);
    EXPECT_EQ(arrivals, 1);
    EXPECT_EQ(follower.Position(), Vec2(2, 2));
}

TEST_F(PathFollowerTest, AllocatesNothingWhileFollowing) {
    follower.curve = PathCurve::Bezier;
    follower.loop = PathLoop::PingPong;
    follower.Follow(path);
    Listen();
    // The first 600 frames, about 30 units there and back, may still allocate. After them neither
    // moving on nor a new Follow may.
    Frames(600);
    told.reserve(1000);
    EXPECT_EQ(AllocationsIn([&] {
                  Frames(600);
                  follower.Follow(path);
                  Frames(10);
              }),
              0u);
}

}  // namespace
}  // namespace engine
