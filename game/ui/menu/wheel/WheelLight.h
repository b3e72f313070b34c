#pragma once
// The light that runs round the wheel of luck: it gathers speed, runs for three seconds, and comes to rest on
// the place that was drawn before it began. It does so however long a frame takes.
//
//     light.Run(places, spun.place, 35);
//     while (!light.IsResting()) { co_await NextFrame(); light.Step(FrameTime::realFrame); }

namespace game {

class WheelLight {
  public:
    void RestAt(int place);
    void Run(int ofPlaces, int toPlace, int slowPlaces);  // it slows down over so many
    bool Hurry();                                         // false when it has only just begun

    bool Step(float seconds);  // true when it has moved on to another place
    int Place() const { return static_cast<int>(position); }
    bool IsResting() const { return phase == Phase::Resting; }

  private:
    enum class Phase { Resting, Running, Approaching, Slowing };
    void Advance(float seconds);

    Phase phase = Phase::Resting;
    float position = 0, speed = 0;  // in places, and places a second
    int places = 1, destination = 0;
    int slow = 0, slowed = 0;  // places over which it slows down, and those that it has passed of them
    float elapsed = 0;
    bool isHurrying = false;
};

}  // namespace game
