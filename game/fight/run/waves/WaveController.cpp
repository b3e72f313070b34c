/*
 * Runs one pattern from its first entry to its last departure. Install writes the pattern out into
 * entries and fits them to the screen, Run starts the routine that sends each when its time has
 * come, and present tracks who is still there. Departures arrive through onFinished, or are
 * noticed in OnFrame when an object has gone without a word. The wave reports its own finish once
 * all are sent and present is empty.
 */
#include "game/fight/run/waves/WaveController.h"

#include "engine/motion/Smooth.h"
#include "engine/scene/Pool.h"
#include "game/core/Chance.h"
#include "game/core/Names.h"
#include "game/fight/combat/FightArea.h"
#include "game/fight/enemies/movement/IMonsterController.h"
#include "game/fight/run/waves/DialogDisplayerController.h"
#include "game/fight/run/waves/Formation.h"

namespace game {

DESCRIBE(WaveController) {}

WaveController& WaveController::Create(const WavePattern& pattern, Object& parent) {
    auto& wave = Object::Create("wave", &parent).Add<WaveController>();
    // Only the address is kept, so the pattern must outlive the wave.
    wave.pattern = &pattern;
    return wave;
}

// Its paths lie in the world from then on, also those that are written around its place.
static void FitToScreen(WaveContainer& one) {
    // The unfitted place is kept, because the paths are still in the pattern's own coordinates and
    // have to be shifted before they are fitted.
    const Vec2 written = std::exchange(one.place, OnThisScreen(one.place));
    if (one.destination) one.destination = OnThisScreen(*one.destination);
    if (!one.paths) return;
    FlightPaths& paths = *one.paths;
    std::vector<std::vector<Vec2>*> ways{&paths.introPath, &paths.movePath, &paths.idlePath};
    for (MovePathContainer& leg : paths.movePaths) ways.push_back(&leg.path);
    Vec2 carried;
    const auto first = std::ranges::find_if(ways, [](const auto* way) { return !way->empty(); });
    // Shifts relative paths so that the end of the intro, or without one the start of the first
    // path that has points, falls on the place. For a place of (2, 3) and an intro ending at (0,
    // 1) the shift is (2, 2). The flag is cleared because the points are absolute afterwards.
    if (std::exchange(paths.isRelativeMove, false) && first != ways.end())
        carried = written - (paths.introPath.empty() ? (*first)->front() : paths.introPath.back());
    // Added after the search, so the retreat path is shifted with the others but never serves as
    // their anchor.
    ways.push_back(&paths.retreatPath);
    for (auto* way : ways)
        for (Vec2& waypoint : *way) waypoint = OnThisScreen(waypoint + carried);
}

void WaveController::Install(int withHpLevel, int withAtkLevel, int withIndex) {
    hpLevel = withHpLevel;
    atkLevel = withAtkLevel;
    index = withIndex;
    entries = EachOf(*pattern);
    for (WaveContainer& one : entries) {
        // Scattered before the fitting, so that relative paths follow the scattered place.
        one.place += one.scatter * Vec2(Chance().Between(-1, 1), Chance().Between(-1, 1));
        FitToScreen(one);
    }
}

void WaveController::Run() {
    StartRoutine(Launch());
    for (const PlaceOfWarning& warning : pattern->monsterWarnings)
        After(warning.time, [this, &warning] {
            Template::Load("monsters/bases/warning")->Create(&GetObject(), OnThisScreen(warning.place));
        });
    // With a time of 0 or less the wave gives no order to retreat by itself.
    if (pattern->retreatTime > 0) After(pattern->retreatTime, [this] { Retreat(); });
}

Routine WaveController::Launch() {
    co_await Seconds(0.1);
    // Slightly above 0, so that entries with time 0 pass the strict comparison below.
    float clock = 0.001f;
    for (size_t next = 0; next < entries.size();) {
        // A pause stops the clock, not the loop: entries that are already due still go out.
        if (!isPaused) clock += FrameDelta();
        if (entries[next].time < clock) {
            Guarded("sending a monster", [&] { Send(entries[next], static_cast<int>(next)); });
            ++next;
        } else {
            co_await NextFrame();
        }
    }
    // Until now an empty field may just be a gap between two entries, so FinishIfEmpty waits for
    // this.
    areAllSent = true;
}

// An entry with a pattern becomes a child wave, which plays by its own places. Without one,
// defaultPrefab must be set.
Component& WaveController::Place(const WaveContainer& entry) {
    if (entry.pattern) return Create(*entry.pattern, GetObject());
    if (entry.defaultPrefab->Find<DialogDisplayerController>())
        return Pool::Named(PoolName::wave).Take(entry.defaultPrefab, {}).Get<DialogDisplayerController>();
    const auto* enemy = entry.defaultPrefab->Find<IEnemyController>();
    return Pool::Named(enemy && enemy->IsBoss() ? PoolName::boss : PoolName::monster)
        .Take(entry.defaultPrefab, entry.place)
        .Get<IEnemyController>();
}

void WaveController::Send(const WaveContainer& entry, int place) {
    Component& controller = Place(entry);
    // Used below without a check, so whatever Place returns has to be an IWaveController.
    auto* const act = dynamic_cast<IWaveController*>(&controller);
    if (auto* enemy = dynamic_cast<IEnemyController*>(&controller)) {
        enemy->hpMultiplierFromWave = pattern->monsterHpMultiplier;
        enemy->moveSpeedMultiplierFromWave = pattern->monsterMoveSpeedMultiplier;
        enemy->attackSpeedMulplierFromWave = pattern->monsterAttackSpeedMultiplier;
        enemy->bulletSpeedMultiplierFromWave = pattern->monsterBulletSpeedMultiplier;
    }
    auto* const monster = dynamic_cast<IMonsterController*>(&controller);
    if (monster && entry.paths) monster->SetPaths(*entry.paths);
    if (monster) monster->SetFall(entry.initialDirection, entry.initialMoveSpeed, entry.gravity);
    // Each monster is linked from the one sent before it. If that one is gone, the chain starts
    // anew here.
    if (monster && pattern->linkNextMonster) {
        if (Component* before = lastLinked.Get())
            static_cast<IMonsterController*>(before)->nextMonster = monster;
        lastLinked = monster;
    }
    // Assigned as a whole, so that an idleTween from an earlier use of a pooled object is reset
    // too.
    act->waveExtraData = {.delayRetreat = entry.delayRetreatTime, .destinationPos = entry.destination};
    act->SetLookAtTarget(entry.lookAtTarget);
    act->onReachedDestination.Clear();
    act->onReachedDestination.Add(this, [this, act](Object&) { OnArrived(*act); });
    // Registered before Install and Run, so that a finish reported during either is already heard.
    WaitFor(controller, *act, entry);
    isPaused = isPaused || entry.waitUntilThisWaveFinish;

    // A negative overideLevel means the attack level of the wave. For index 1 and place 2 a
    // monster gets 1000 - 20 - 100 = 880, anything else 30.
    act->Install(hpLevel, entry.overideLevel >= 0 ? entry.overideLevel : atkLevel,
                 monster ? 1000 - 10 * place - 100 * index : 10 * (index + place));
    act->Run();
    // Who comes after the order to retreat stays for as long as the others did.
    if (isRetreating) RetreatAfter(pattern->retreatTime, present.back());
}

// Also for whoever comes out of it.
void WaveController::WaitFor(Component& controller, IWaveController& act, const WaveContainer& entry) {
    // Points into entries, which must not change after Install.
    present.push_back({&controller, &act, &entry});
    act.onFinished.Add(this, [this](IWaveController& who) { OnGone(who); });
    auto* const monster = dynamic_cast<IMonsterController*>(&controller);
    if (!monster) return;
    // Whoever is brought shares the entry of its bringer, and with it the sway and the retreat
    // delay. The same handler is set on it, so what it brings in turn is tracked as well.
    monster->onBrought.Set(this, [this, &entry](IMonsterController& another) {
        WaitFor(another, another, entry);
        if (isRetreating) another.Retreat();
    });
}

void WaveController::RetreatAfter(float seconds, const Sent& one) const {
    // The delayed call captures act and not one, which may be an element of a list that is gone by
    // then.
    if (seconds > 0)
        one.controller->After(seconds, [act = one.act] { act->Retreat(); });
    else
        one.act->Retreat();
}

void WaveController::Retreat() {
    // Stays set, so that those sent or brought later are told to leave as well.
    isRetreating = true;
    const std::vector<Sent> ordered = present;  // some may be gone at once
    for (const Sent& one : ordered)
        if (one.controller) RetreatAfter(one.entry->delayRetreatTime, one);
}

void WaveController::OnArrived(const IWaveController& who) {
    // Whoever arrives must still be in present, as the result is used unchecked.
    std::ranges::find(present, &who, &Sent::act)->hasArrived = true;
    // The swaying starts when all who are present have arrived, so one still on its way holds up
    // the rest. Later arrivals come through here again, and the check for idleTween keeps a second
    // tween off those that already sway.
    if (!std::ranges::all_of(present, &Sent::hasArrived)) return;
    for (const Sent& one : present)
        if (one.entry->sway != Vec2() && !one.act->waveExtraData.idleTween)
            one.act->waveExtraData.idleTween =
                MoveBy(*one.controller, one.entry->sway, 1.5f).Ease(Ease::InOutSine).PingPong();
}

void WaveController::OnGone(const IWaveController& who) {
    // Any departure ends the pause, not just that of the entry that caused it.
    isPaused = false;
    std::erase_if(present, [&](const Sent& one) { return one.act == &who; });
    FinishIfEmpty();
}

// At once: the next wave counts from here.
void WaveController::FinishIfEmpty() {
    if (!areAllSent || !present.empty()) return;
    // Cleared before the report, so that another call before the object is destroyed does not
    // report twice.
    areAllSent = false;
    onFinished(*this);
    GetObject().Destroy();
}

void WaveController::OnFrame() {
    // Somebody else may have sent one back to its pool.
    if (std::erase_if(present, [](const Sent& one) { return !one.controller; })) isPaused = false;
    // Needed each frame, because the last one may leave before areAllSent is set, and then no
    // departure follows to trigger the finish.
    FinishIfEmpty();
}

}  // namespace game
