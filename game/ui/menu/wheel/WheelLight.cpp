/*
 * Runs a light round the places in three phases: it gathers speed for three seconds, keeps going
 * until it is exactly the wanted number of places before its destination, then slows with each
 * place and rests there. Run sets it off, and Step moves it on frame by frame.
 */
#include "game/ui/menu/wheel/WheelLight.h"

#include <algorithm>

namespace game {

static constexpr float usual = 18, gathers = 12;  // places a second, and how that grows
static constexpr float hurried = 4;               // times as fast

void WheelLight::RestAt(int place) {
    *this = {};
    position = static_cast<float>(place);
}

void WheelLight::Run(int ofPlaces, int toPlace, int slowPlaces) {
    phase = Phase::Running;
    places = std::max(ofPlaces, 1);
    // Has to lie from 0 to places - 1, or the remainder in Advance can't match it and the light
    // doesn't stop.
    destination = toPlace;
    slow = slowPlaces;
    speed = elapsed = 0;
    slowed = 0;
    isHurrying = false;
    position = static_cast<float>(std::clamp(Place(), 0, places - 1));
}

// Who taps twice to begin means nothing by the second tap.
bool WheelLight::Hurry() {
    constexpr float moment = 0.3f;
    if (!IsResting() && elapsed < moment) return false;
    return isHurrying = true;
}

// In steps so short that it never passes two places in one.
bool WheelLight::Step(float seconds) {
    // At full speed this is half a place.
    constexpr float longest = 0.5f / usual;
    const int before = Place();
    if (isHurrying) seconds *= hurried;
    for (; seconds > 0 && !IsResting(); seconds -= longest) Advance(std::min(seconds, longest));
    return Place() != before;
}

void WheelLight::Advance(float seconds) {
    elapsed += seconds;
    if (phase == Phase::Running) {
        constexpr float runFor = 3;
        speed = std::min(speed + gathers * seconds, usual);
        if (elapsed > runFor) phase = Phase::Approaching;
    }
    const int before = Place();
    position += speed * seconds;
    if (position >= static_cast<float>(places)) position -= static_cast<float>(places);
    if (Place() == before) return;
    if (phase == Phase::Slowing) {
        // With slow 32, the 16th place gives way 0.5 and speed 13.5; at the last one the light
        // rests.
        const float way = static_cast<float>(++slowed) / static_cast<float>(slow);
        speed = usual * (1 - way * way);
        if (slowed >= slow) RestAt(destination);
    } else if (phase == Phase::Approaching && (Place() + slow) % places == destination) {
        // With 8 places, slow 34 and destination 5, this begins at place 3, as 37 % 8 is 5.
        phase = Phase::Slowing;
        speed = usual;
    }
}

}  // namespace game
