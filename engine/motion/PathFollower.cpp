/*
 * Moves an object along a measured line, pass by pass, and raises events at the waypoints it comes
 * to. Follow and GoOn set up a pass through BeginPass; OnFrame then advances `done`, turns it into
 * a distance, has TellWaypoints raise the events up to there and PlaceAt put the object there. A
 * pass is the bend leading to the line, then the stretch from `passStart` to `passEnd`, so
 * distances in a pass count the bend first. A handler may stop or restart the follower, which
 * TellWaypoints notices by the counter `follows`.
 */
#include "engine/motion/PathFollower.h"

#include <limits>

#include "engine/motion/Smooth.h"

namespace engine {

DESCRIBE(PathFollower) { AUTHORED(speed, speedIsDuration, curve, loop, ease, facesAhead, front); }

// ---- what the game asks

void PathFollower::Follow(std::span<const Vec2> path, From from) {
    Stop();
    ClearEvents();
    waypoints.assign(path.begin(), path.end());
    lastReached = -1;
    paused = false;
    if (waypoints.empty()) return;
    const bool closed = loop == PathLoop::Loop,
               meets = closed && waypoints.size() > 2 && waypoints.front() == waypoints.back();
    // A closed path whose last point repeats its first goes in without that point, or the closing
    // piece would have no length. `waypoints` keeps it, and DistanceOf places it at the full
    // length of the line.
    line.Set(std::span(waypoints).first(waypoints.size() - (meets ? 1 : 0)), curve, closed);
    direction = 1;
    moving = true;
    turned = from == From::Here;
    BeginPass(0, from == From::Here);
    if (from == From::FirstWaypoint) GetObject().JumpTo(waypoints.front() + offset);
}

void PathFollower::GoOn() {
    const int last = static_cast<int>(waypoints.size()) - 1;
    if (last < 0 || (loop == PathLoop::Once && next > last)) return;
    ++follows;
    moving = true;
    paused = false;
    BeginPass(next, true);
    // When the speed is a duration, the remaining way takes its share of it: 5 units to go on a
    // line of 10 make `part` 0.5, so 4 seconds become 2.
    if (line.Length() > 0) part = std::min(PassLength() / line.Length(), 1.0f);
}

void PathFollower::Stop() {
    ++follows;
    moving = false;
}

Event<>& PathFollower::Reached(size_t waypoint) {
    while (events.size() <= waypoint) events.emplace_back();
    return events[waypoint];
}

void PathFollower::ClearEvents() {
    for (Event<>& event : events) event.Clear();
}

void PathFollower::OnReturned() {
    Stop();
    ClearEvents();
    waypoints.clear();
    lastReached = -1;
    pace = 1;
    offset = {};
}

// ---- moving

void PathFollower::BeginPass(int firstWaypoint, bool fromHere) {
    next = firstWaypoint;
    done = 0;
    part = 1;
    passStart = line.DistanceOf(static_cast<size_t>(std::max(next, 0)));
    passEnd = direction > 0 ? line.Length() : 0;
    const Vec2 start = line.At(passStart), here = Position() - offset;
    // Without a start from here the bend runs from `start` to `start` and has length 0, so the
    // sums elsewhere need no special case.
    if (fromHere && here != start && curve != PathCurve::Straight)
        bend.SetBend(here, start, line.DirectionAt(passStart) * static_cast<float>(direction));
    else
        bend.Set(std::array{fromHere ? here : start, start}, PathCurve::Straight);
}

bool PathFollower::BeginNextPass() {
    // At a speed in units, a line of no length would end each pass without using up time, and the
    // loop in OnFrame would never finish.
    if (loop == PathLoop::Once || line.Length() < 0.001f) return false;
    if (loop == PathLoop::PingPong) direction = -direction;
    // The waypoint at which it turns has been told.
    const int last = static_cast<int>(waypoints.size()) - 1;
    BeginPass(direction < 0 ? last : 0, false);
    if (loop == PathLoop::PingPong || waypoints.front() == waypoints.back()) next += direction;
    return true;
}

float PathFollower::DistanceInPass(int waypoint) const {
    return bend.Length() + std::abs(line.DistanceOf(static_cast<size_t>(waypoint)) - passStart);
}

void PathFollower::PlaceAt(float distance) {
    const float onLine = distance - bend.Length();
    const float place = passStart + onLine * static_cast<float>(direction);
    SetPosition((onLine < 0 ? bend.At(distance) : line.At(place)) + offset);
    if (!facesAhead) return;
    const Vec2 ahead =
        onLine < 0 ? bend.DirectionAt(distance) : line.DirectionAt(place) * static_cast<float>(direction);
    if (ahead == Vec2()) return;
    const float angle = AngleOf(ahead) + front, before = GetObject().Angle();
    const float share =
        turned ? 1 - std::exp(-FrameDelta() * 15) : 1;  // corners are taken in a tenth of a second
    GetObject().SetAngle(before + AngleBetween(before, angle) * share);
    turned = true;
}

// Tells every waypoint up to there, with the object at it. False when somebody stopped, held or restarted it.
bool PathFollower::TellWaypoints(float distance) {
    const int count = static_cast<int>(waypoints.size());
    while (next >= 0 && next < count && DistanceInPass(next) <= distance) {
        const int waypoint = next;
        // `next`, `lastReached` and `moving` are settled before the event is raised, so a handler
        // can call GoOn or Follow and nothing here overwrites what they set.
        next += direction;
        lastReached = waypoint;
        if (loop == PathLoop::Once && next == count) moving = false;
        if (static_cast<size_t>(waypoint) >= events.size() || events[waypoint].Empty()) continue;
        const float place = DistanceInPass(waypoint);
        PlaceAt(place);
        const uint32_t before = follows;
        events[waypoint]();
        if (before != follows) return false;
        if (!paused) continue;
        if (ease == Ease::Linear && PassLength() > 0) done = place / PassLength();  // it goes on from there
        return false;
    }
    return true;
}

void PathFollower::OnFrame() {
    if (!IsMoving() || pace <= 0) return;
    constexpr float never = std::numeric_limits<float>::infinity();
    float left = FrameDelta() * pace;
    // Time left over at the end of a pass goes into the next: with 0.25 s to spend and 0.1 s of
    // the pass remaining, 0.15 s carry over.
    while (true) {
        const float length = PassLength();
        const float seconds = speed <= 0 ? never : speedIsDuration ? speed * part : length / speed;
        const float before = done;
        done = seconds > 0 ? std::min(done + left / seconds, 1.0f) : 1;
        left -= seconds < never ? (done - before) * seconds : left;
        // The clamp keeps an ease that swings beyond 0 or 1 on the path.
        const float distance = done < 1 ? length * Clamp01(Eased(ease, done)) : length;
        if (!TellWaypoints(distance)) return;
        if (done < 1 || !BeginNextPass()) return PlaceAt(distance);
        if (left <= 0) return PlaceAt(0);
    }
}

}  // namespace engine
