#pragma once
// Carries its object along waypoints in the world: monsters into the screen, around their place and out
// again. Each follower has a copy of its waypoints. What it is told may change while it moves; speed, pace,
// offset and facing take effect at once.
//
//     follower->Follow(movePath);
//     follower->Arrived().Add(this, [this] { follower->Follow(idlePath, PathFollower::From::Here); });

#include <deque>
#include <span>
#include <vector>

#include "engine/base/Event.h"
#include "engine/motion/Ease.h"
#include "engine/motion/Spline.h"
#include "engine/scene/Component.h"

namespace engine {

enum class PathLoop : uint8_t {
    Once,
    Loop,      // from the last waypoint on to the first
    PingPong,  // there and back
};
ENUM_NAMES(PathLoop, Once, Loop, PingPong)

class PathFollower : public Component {
    COMPONENT(PathFollower, Component)
  public:
    float speed = 3;               // units a second; 0 holds it
    bool speedIsDuration = false;  // then it is the seconds for the whole way, for each pass of a loop
    float pace = 1;  // slows and holds it, whatever the speed means: 0.6 for a slow of 40%, 0 when frozen
    PathCurve curve = PathCurve::CatmullRom;
    PathLoop loop = PathLoop::Once;
    Ease ease = Ease::Linear;  // of each pass
    Vec2 offset;               // carries the whole path somewhere else
    bool facesAhead = false;   // turns to where it goes
    float front = 180;         // the angle of what looks ahead, in its drawing: monsters look down

    enum class From { FirstWaypoint, Here };
    // Forgets the events of the path before. From here it flies to the first waypoint, otherwise it is there
    // at once.
    void Follow(std::span<const Vec2> path, From from = From::FirstWaypoint);
    // Goes on from wherever the object is now to the first waypoint that it has not reached yet.
    void GoOn();
    void Stop();
    void Pause() { paused = true; }
    void Resume() { paused = false; }
    bool IsMoving() const { return moving && !paused; }

    // Told when the object is at a waypoint, once on each pass. Anything may be done from there.
    Event<>& Reached(size_t waypoint);
    Event<>& Arrived() { return Reached(waypoints.empty() ? 0 : waypoints.size() - 1); }
    void ClearEvents();

    const std::vector<Vec2>& Waypoints() const { return waypoints; }
    int LastReached() const { return lastReached; }  // -1 for none yet

    void OnFrame() override;
    void OnReturned() override;

  private:
    void BeginPass(int firstWaypoint, bool fromHere);
    bool BeginNextPass();
    float PassLength() const { return bend.Length() + std::abs(passEnd - passStart); }
    float DistanceInPass(int waypoint) const;
    void PlaceAt(float distanceInPass);
    bool TellWaypoints(float distanceInPass);

    std::vector<Vec2> waypoints;
    std::deque<Event<>> events;  // their places never change: one may be raised while more are added
    Spline line;
    Spline bend;                       // from where the object was to the line
    float passStart = 0, passEnd = 0;  // on the line
    float done = 0;                    // share of the pass
    float part = 1;                    // of its duration that the pass takes
    int direction = 1, next = 0, lastReached = -1;
    uint32_t follows = 0;  // counts new starts, to notice one from inside an event
    bool moving = false, paused = false, turned = false;
};

}  // namespace engine
