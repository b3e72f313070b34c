/*
 * Plays one cast of light as a single routine. Cast fades in the mark, then grows the ray by
 * moving its head away from the source, lets Swing turn it if asked, and makes it run off by
 * moving its tail up to the head. Lay keeps a drawn line and its edge collider on the same two
 * points, and Show moves the glow along with the ray's tail. OnReturned hides both lines again and
 * clears isOut.
 */
#include "game/fight/bosses/cloverhare/CharmLight.h"

#include <optional>

#include "engine/contact/Collider.h"
#include "engine/motion/Tween.h"
#include "game/core/AudioManager.h"
#include "game/fight/combat/FindTargetController.h"

namespace game {

DESCRIBE(CharmLight) {
    AUTHORED(laserLength, maxAngle, warningDuration, delayAfterWarn, startDuration, delay, sweepDuration,
             endDuration, mark, ray, source);
}

// Without a length it strikes nobody.
static void Lay(Line& line, Vec2 tail, Vec2 head) {
    line.points = {tail, Lerp(tail, head, 0.9f), head};
    auto& edge = line.GetObject().Get<EdgeCollider>();
    edge.from = tail;
    edge.to = head;
    line.GetObject().SetActive(tail != head);
}

void CharmLight::Shine(Vec2 from, Vec2 to, bool turns, float pace) {
    Install(bulletInfo, to);
    StartRoutine(Cast(from, to, turns, pace));
}

Routine CharmLight::Cast(Vec2 from, Vec2 to, bool turns, float pace) {
    const float heading = AngleOf(to - from);
    Vec2 head = from + Direction(heading) * laserLength;
    Lay(*mark, from, head);
    co_await Count(this, 1, 0, warningDuration / pace, [this](double alpha) {
        mark->color.a = static_cast<float>(alpha);
    }).Ease(Ease::Linear);
    co_await Seconds(delayAfterWarn / pace);

    Lay(*mark, {}, {});
    isOut = true;
    if (!turns) AudioManager::PlaySound("bossChargeEnergy");
    co_await Blend<Vec2>(this, from, head, startDuration / pace, [=, this](Vec2 at) {
        Show(from, at);
    }).Ease(Ease::Linear);
    std::optional<AudioManager::Lasting> hum;
    if (turns) {
        co_await Seconds(delay / pace);
        hum.emplace("laser");
        co_await Swing(from, heading, pace);
        // The swing has moved the far end; with the old head the ray would jump back to its first
        // heading as it runs off.
        head = ray->points.back();
    }
    co_await Blend<Vec2>(this, from, head, endDuration / pace, [=, this](Vec2 at) {
        Show(at, head);
    }).Ease(Ease::Linear);
    hum.reset();
    SelfDestruction();
}

// Always as far; where the ship is says only to which side.
Routine CharmLight::Swing(Vec2 from, float heading, float pace) {
    const Object* target = FindTargetController::FindPlayerOrDecoy(from);
    const Vec2 aim = target ? target->Position() : Vec2();
    // With a maxAngle of 15, a ship 3 degrees off gets the same swing as one 40 degrees off; one
    // dead ahead counts as the positive side.
    const float by = AngleBetween(heading, AngleOf(aim - from)) < 0 ? -maxAngle : maxAngle;
    co_await Count(this, heading, heading + by, sweepDuration / pace, [=, this](double angle) {
        Show(from, from + Direction(static_cast<float>(angle)) * laserLength);
    }).Ease(Ease::Smooth);
}

void CharmLight::Show(Vec2 tail, Vec2 head) {
    Lay(*ray, tail, head);
    source->SetPosition(tail);
    source->SetActive(tail != head);
}

void CharmLight::OnReturned() {
    BossBulletController::OnReturned();
    Lay(*mark, {}, {});
    Show({}, {});
    isOut = false;
}

}  // namespace game
