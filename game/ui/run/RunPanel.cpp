#include "game/ui/run/RunPanel.h"

#include "engine/motion/Smooth.h"
#include "engine/scene/World.h"
#include "engine/ui/Box.h"
#include "game/run/GamePlayManager.h"

namespace game {

DESCRIBE(RunPanel) { AUTHORED(group, away, growsPale); }

void RunPanel::OnCreated() {
    place = GetObject().Get<Box>().Offset();
    group->usable = group->blocksTouches = false;
    Place();
}

void RunPanel::MoveTo(Vec2 newPlace) {
    place = newPlace;
    Place();
}

void RunPanel::SetDisableForever() {
    Hide(true);
    disableForever = true;
    GetObject().SetActive(false);
}

void RunPanel::Bring(bool in, bool setNow) {
    if (!IsActive() || disableForever || !CanBeShown()) return;
    isShown = in;
    group->usable = group->blocksTouches = in;
    OnShown(in);
    coming.Kill();
    const float to = in ? 1.0f : 0.0f;
    if (setNow) {
        there = to;
        return Place();
    }
    constexpr float timeToShowOrHidePanel = 0.2f;
    coming = Count(this, there, to, timeToShowOrHidePanel, [this](double share) {
        there = static_cast<float>(share);
        Place();
    });
}

void RunPanel::Place() {
    constexpr float palest = 0.6f;  // of it is lost while the ship is below
    group->opacity = there * (1 - palest * paleness);
    GetObject().Get<Box>().SetOffset(place + away * (1 - there));
}

void RunPanel::OnFrame() {
    if (!growsPale || there == 0) return;
    const float to = IsShipBelow() ? 1.0f : 0.0f;
    if (paleness == to) return;
    paleness = Towards(paleness, to, FrameTime::realFrame * 6);
    Place();
}

bool RunPanel::IsShipBelow() const {
    const GamePlayManager* run = GamePlayManager::Current();
    if (!run || !run->ship) return false;
    constexpr float near = 50;  // design pixels
    const Vec2 ship = GetObject().Place().Inverse() * run->ship->Position();
    const Rect area = GetObject().Get<Box>().Area();
    return ship.x > area.min.x - near && ship.x < area.max.x + near && ship.y > area.min.y - near &&
           ship.y < area.max.y + near;
}

}  // namespace game
