/*
 * Turns finger movement into ship movement, frame by frame. OnFrame hands the fingers that belong
 * to the fight to Take, which raises the first touch, asks for the skill or drags the ship; Lean
 * then follows from how far the ship really went. ReportMoves runs beside that as a routine and
 * tells the run about larger moves. MayMove holds back both dragging and reports while the ship
 * isn't ready or time stands still.
 */
#include "game/fight/team/MountMovermentController.h"

#include "engine/draw/Camera.h"
#include "engine/ui/Interface.h"
#include "game/fight/combat/BattleArea.h"
#include "game/fight/combat/sky/BackgroundManager.h"
#include "game/fight/run/CheckLogicGamePlay.h"
#include "game/fight/run/GamePlayManager.h"
#include "game/fight/team/IMountController.h"
#include "game/player/save/DataManager.h"

namespace game {

DESCRIBE(MountMovermentController) { AUTHORED(animator); }

IMountController& MountMovermentController::Ship() const { return GetObject().Get<IMountController>(); }

bool MountMovermentController::MayMove() const {
    const IMountController& ship = Ship();
    return ship.isInstalled && ship.canTouch && World::Current().time.scale > 0;
}

void MountMovermentController::OnEnabled() { StartRoutine(ReportMoves()); }

void MountMovermentController::OnFrame() {
    const float before = Position().x;
    if (const GamePlayManager* run = GamePlayManager::Current(); run && MayMove())
        for (const Finger& finger : World::Current().Get<Input>().Fingers())
            if (finger.isNew ? CheckLogicGamePlay::CheckCanLetTouchDownInGame(*run, finger)
                             : !Interface::Current().IsTaken(finger.index))
                Take(finger);
    // Measured after the bounds were applied, so a ship held against the side levels out although
    // the finger moves on.
    Lean(Position().x - before);
}

void MountMovermentController::Take(const Finger& finger) {
    const DataManager& settings = DataManager::Instance();
    Event<>& onFirstTouch = Ship().myCallbackManager.onFirstTouch;
    const bool hasMoved = !(finger.place == finger.before);
    if (finger.isNew || hasMoved) {
        firstTouch = true;
        // While someone waits for the first touch, that touch does nothing else: no skill and no
        // drag.
        if (!onFirstTouch.Empty()) return RaiseOnce(onFirstTouch);
    }
    // A second finger counts only in the frame in which it comes down; pressure counts for as long
    // as it is held.
    const bool wantsSkill = (settings.canUseDoubleFinger && finger.isNew && finger.index > 0) ||
                            (settings.canUseForceTouchForIOS && finger.pressure >= hardPressure);
    if (wantsSkill && CheckLogicGamePlay::CanBeSetUpSkill(Ship()))
        GamePlayManager::Current()->callbackManager.onSkillWanted();
    if (finger.index == 0 && hasMoved)
        MoveBy((finger.place - finger.before) / Camera::Present().PixelsPerUnit() * settings.sensitivity);
}

void MountMovermentController::MoveBy(Vec2 distance) {
    const Range& bound = Ship().bound;
    // Used to both sides, so it takes the area to be centred on 0: an edge at 3 leaves -2.72 to
    // 2.72.
    const float reach = BattleArea().max.x - margin;
    SetPosition({std::clamp(Position().x + distance.x, -reach, reach),
                 std::clamp(Position().y + distance.y, bound.min, bound.max)});
    // Gets the distance asked for, even where the side has stopped the ship.
    if (const auto& background = GamePlayManager::Current()->backgroundManager)
        background->SetSpeedAtHorizontalAgain(distance.x);
}

// The clip "bank" holds the ship in every position between its two sides.
void MountMovermentController::Lean(float moved) {
    const float wanted = std::clamp(moved / 0.12f, -1.0f, 1.0f);
    // Leaning in is faster than levelling out: towards 1 it goes 0, 0.25, 0.44, but back from 1 it
    // goes 0.9, 0.81.
    lean += (wanted - lean) * (std::abs(wanted) > std::abs(lean) ? 0.25f : 0.1f);
    if (animator && World::Current().time.scale > 0) animator->Play("bank", 0.5f + lean * 0.5f);
}

Routine MountMovermentController::ReportMoves() {
    for (Vec2 reported = Position();;) {
        const bool isMoved = MayMove() && firstTouch && GamePlayManager::Current() && Ship().IsFlying();
        if (!isMoved) {
            co_await NextFrame();
            continue;
        }
        co_await Seconds(0.05);
        // The place is noted even if the move is too small to tell, so slow drifting doesn't add
        // up to a report.
        const Vec2 moved = Position() - std::exchange(reported, Position());
        if (std::abs(moved.x) > 0.05f || std::abs(moved.y) > 0.05f)
            GamePlayManager::Current()->callbackManager.callbackMountMoved(moved);
    }
}

}  // namespace game
