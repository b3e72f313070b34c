/*
 * Moves a panel of the run in and out and fades it over whatever flies below. Show and Hide both
 * go through Bring, which leads `there` between 0 and 1, while OnFrame leads `paleness`. Place
 * turns the two into opacity and offset, so it has to run after either changes.
 */
#include "game/ui/run/RunPanel.h"

#include "engine/motion/Smooth.h"
#include "engine/scene/World.h"
#include "engine/ui/Box.h"
#include "game/fight/enemies/base/IEnemyController.h"
#include "game/fight/pets/IPetController.h"
#include "game/fight/run/GamePlayManager.h"
#include "game/fight/team/IMountController.h"

namespace game {

DESCRIBE(RunPanel) { AUTHORED(group, away, growsPale, palest); }

void RunPanel::OnCreated() {
    // The authored offset is where the panel belongs when shown; Place then puts it away, as
    // `there` starts at 0.
    place = GetObject().Get<Box>().Offset();
    group->usable = group->blocksTouches = false;
    Place();
}

void RunPanel::MoveTo(Vec2 newPlace) {
    place = newPlace;
    Place();
}

void RunPanel::SetDisableForever() {
    // Has to come before the flag is set, since Bring refuses everything afterwards and the
    // listeners of broughtIn would not hear that it left.
    Hide(true);
    disableForever = true;
    GetObject().SetActive(false);
}

void RunPanel::Bring(bool in, bool setNow) {
    if (!IsActive() || disableForever || !CanBeShown()) return;
    isShown = in;
    group->usable = group->blocksTouches = in;
    OnShown(in);
    broughtIn(in);
    // Two movements would fight over `there`. The new one starts from where the old one stopped,
    // so a panel turned back halfway doesn't jump.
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
    // The last moments of a run are slow, and belong to the ship alone; for a partner all stands still.
    const GamePlayManager* run = GamePlayManager::Current();
    if (run && (run->currentState == GamePlayManager::State::endgame ||
                run->currentSubState == GamePlayManager::SubState::changeMount))
        coming.RealTime();
}

void RunPanel::Place() {
    // With palest at 0.35, a panel in its place keeps 0.65 of its opacity when fully pale.
    group->opacity = there * (1 - palest * paleness);
    GetObject().Get<Box>().SetOffset(place + away * (1 - there));
}

void RunPanel::OnFrame() {
    if (!growsPale || there == 0) return;
    const float to = IsSomebodyBelow() ? 1.0f : 0.0f;
    if (paleness == to) return;
    paleness = Towards(paleness, to, FrameTime::realFrame * 6);
    Place();
}

bool RunPanel::IsSomebodyBelow() const {
    const GamePlayManager* run = GamePlayManager::Current();
    // While a partner is announced all stands still, and the name is what matters.
    if (!run || run->currentSubState == GamePlayManager::SubState::changeMount) return false;
    constexpr Vec2 near{50, 50};  // design pixels
    const Rect area = GetObject().Get<Box>().Area();
    const Affine here = GetObject().Place();
    // Widened by `near` on every side, so the panel starts to fade before somebody is quite below
    // it.
    const Rect covered{here * (area.min - near), here * (area.max + near)};
    const auto isBelow = [&](const auto& who) {
        return who && who->IsActive() && covered.Contains(who->Position());
    };
    const IMountController* ship = run->Ship();
    return isBelow(ship) || (ship && std::ranges::any_of(ship->myPets, isBelow)) ||
           std::ranges::any_of(run->enemyContainer.listEnemies, isBelow);
}

}  // namespace game
