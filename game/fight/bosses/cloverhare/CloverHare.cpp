/*
 * Runs the hare's fight as nested routines: Enter brings her in, then Attack goes on drawing one
 * of four moves and awaits it to its end. The lists riding and leverets hold handles that turn
 * empty when their object is gone, and they decide which draws are open. Some things run on beside
 * the move that began them: a hatching egg, a flock that dances, the eggs that follow the wreath.
 * So a handle has to be tested again after a wait before it is used.
 */
#include "game/fight/bosses/cloverhare/CloverHare.h"

#include "game/core/AudioManager.h"
#include "game/core/Chance.h"
#include "game/fight/bosses/base/IGunOfBossController.h"
#include "game/fight/bosses/cloverhare/CharmLight.h"
#include "game/fight/bosses/cloverhare/CloverEgg.h"
#include "game/fight/bosses/cloverhare/Leveret.h"
#include "game/fight/bosses/cloverhare/Wreath.h"
#include "game/fight/combat/BattleArea.h"

namespace game {

DESCRIBE(CloverHare) {
    AUTHORED(egg, clovers, light, leveret, home, moveDuration, eggs, casting, flinging, dancing, wreath,
             charm);
}

CloverHare::CloverHare() = default;
CloverHare::~CloverHare() = default;

void CloverHare::Install(int withHpLevel, int withAtkLevel, int withIndex) {
    IBossController::Install(withHpLevel, withAtkLevel, withIndex);
    // High above home, so that Enter has a way to bring her down.
    SetPosition({0, 10});
    gun = &SpawnGun<IGunOfBossController>(clovers);
    // Handles from an earlier fight must not count as eggs or leverets of this one.
    riding.clear();
    leverets.clear();
}

static int DrawSide() { return Chance().Share() > 0.5f ? 1 : -1; }

// ---- the fight

Routine CloverHare::Enter() {
    myAnimator->Play("Folded");
    co_await NextStep();
    co_await MoveIn(moveDuration, home);
    co_await Pose("Unfold");
}

// Without eggs she lays new ones first; no flock comes while one of the last is still about.
Routine CloverHare::Attack() {
    // A draw whose condition fails costs no time; the loop just draws again. With three leverets
    // still dancing, a 2 or a 3 does nothing, while a 1 is open at all times.
    for (;;) {
        if (CountLeft(riding) == 0) co_await LayEggs();
        const int next = DrawBelow(4);
        if (next == 0 && CountLeft(riding) > 0) co_await HatchEggs();
        if (next == 1) co_await CastThreeTimes();
        if (next == 2 && CountLeft(leverets) == 0) co_await FlingFlocks();
        if (next == 3 && CountLeft(leverets) == 0) co_await DanceDown();
    }
}

// ---- seven eggs ride around her, until she lets them hatch

Routine CloverHare::LayEggs() {
    co_await PoseUntilShot("LayEggs");
    AudioManager::PlaySound("bossSummon");
    const Object& places = wreath->GetObject();
    for (size_t i = 0; i < places.ChildCount(); ++i) {
        CloverEgg& laid = Summon<CloverEgg>(egg, charm->Position());
        laid.StartRoutine(laid.Ride(&places.Child(i), eggs.glideDuration));
        riding.emplace_back(&laid);
    }
    co_await WaitForSeconds(0.2f);
    // The wreath starts turning only after the pause above, which is as long as the default glide,
    // so the eggs reach places that stand still.
    wreath->rotationSpeed = eggs.rotationSpeed * moveSpeedMultiplierThisLevel;
    co_await WaitForSeconds(1.2f);
}

Routine CloverHare::HatchEggs() {
    wreath->rotationSpeed = 0;
    while (CountLeft(riding) > 0) {
        const auto next = riding.begin() + DrawBelow(static_cast<int>(riding.size()));
        // Hatch gets its own copy of the handle, so the entry can be erased at once. With seven
        // eggs and a pause of 0.4 the last one starts 2.4 seconds after the first, and with a
        // warning of 0.8 it bursts after this routine has ended. By then riding is empty, and
        // Attack lays new eggs.
        StartRoutine(Hatch(*next));
        riding.erase(next);
        co_await WaitForSeconds(eggs.pause);
    }
}

// One that is shot down only now still bursts.
Routine CloverHare::Hatch(Spawned<CloverEgg> hatching) {
    // Read without a test, so the egg must be alive when Hatch starts. Later its last place is
    // kept, for the clovers to come out there even if the egg is gone.
    Vec2 at = hatching->Position();
    for (const Routine warning = hatching->StartRoutine(hatching->Warn(eggs.warnDuration)); warning;
         co_await NextFrame())
        if (hatching) at = hatching->Position();
    if (hatching) hatching->SetUpDie();
    AudioManager::PlaySound("explosionBomb");
    gun->FireRing(at, eggs.clovers);
}

// ---- she casts light out of her charm

Routine CloverHare::MoveAside() {
    co_await MoveIn(moveDuration, OnEitherSide(casting.aside, casting.height));
}

CharmLight& CloverHare::CastLight(bool turns) {
    auto& cast = Bring(light, {}).Get<CharmLight>();
    // Needs a target: both callers test for one right before, with no wait in between. The light
    // is brought at the origin because Shine takes places of the world.
    cast.Shine(charm->Position(), Target()->Position(), turns, attackSpeedMulplierThisLevel);
    return cast;
}

Routine CloverHare::CastThreeTimes() {
    co_await MoveAside();
    co_await Pose("RaiseCharm");
    for (int i = 0; i < casting.times; ++i) {
        co_await NextStep();
        // A cast without a target is skipped, but still counts as one of the times. The wait above
        // keeps the loop from running through without a pause.
        if (!Target()) continue;
        const Spawned<CharmLight> cast = &CastLight(false);
        while (cast && !cast->IsOut()) co_await NextFrame();
        co_await Pose("CastLight");
        while (cast) co_await NextFrame();
    }
    co_await Pose("LowerCharm");
}

Routine CloverHare::CastAndTurn() {
    co_await Pose("RaiseCharm");
    while (!Target()) co_await NextFrame();
    // She holds the charm up until the light is gone, whether it ran its course or was put out.
    const Spawned<CharmLight> cast = &CastLight(true);
    while (cast) co_await NextFrame();
    co_await Pose("LowerCharm");
}

// ---- a flock sits down on each of her wings, and she flings them, left and right

Routine CloverHare::FlingFlocks() {
    co_await MoveIn(0.4f, {0, flinging.positionY});
    for (const float side : {-1.0f, 1.0f}) {
        co_await PoseUntilShot(side < 0 ? "CallLeft" : "CallRight");
        co_await CallFlock(side);
        co_await FinishPose();
    }
    co_await FlingAll();
}

Routine CloverHare::CallFlock(float side) {
    const float outside = BattleArea().max.x + 2;
    for (int i = 0; i < flinging.amount; ++i) {
        CallLeveret({outside * side + Chance().Between(-0.5f, 0.5f), Position().y + Chance().Between(-1, 1)});
        co_await NextFrame();
    }
    co_await Seconds(1);
}

Routine CloverHare::FlingAll() {
    std::vector<Spawned<Leveret>> left, right;
    // Sorted by where they sit now, not by who was called first; the middle itself counts as left.
    for (const Spawned<Leveret>& one : leverets)
        if (one) (one->Position().x > 0 ? right : left).push_back(one);
    // The sides take turns from a drawn start. When one flock is used up, continue still flips the
    // side, so the other is flung without a gap.
    for (int side = DrawSide(); CountLeft(left) + CountLeft(right) > 0; side = -side) {
        std::vector<Spawned<Leveret>>& flock = side < 0 ? left : right;
        if (flock.empty()) continue;
        co_await PoseUntilShot(side < 0 ? "FlingLeft" : "FlingRight");
        const float flung = 1 - static_cast<float>(left.size()) / static_cast<float>(flinging.amount);
        // This one may have been shot down during the pose. Its entry goes either way, or the same
        // empty handle would come up again.
        if (flock.front())
            Fling(*flock.front(), Lerp(flinging.speed.min, flinging.speed.max, Clamp01(flung)));
        flock.erase(flock.begin());
        co_await FinishPose();
    }
    while (CountLeft(leverets) > 0) co_await NextFrame();
}

void CloverHare::Fling(Leveret& flung, float speed) {
    // Without a target it goes down, at most 45 degrees to either side.
    const Vec2 anywhere(Chance().Between(-1, 1), -1);
    const Vec2 way = Target() ? Target()->Position() - flung.Position() : anywhere;
    AudioManager::PlaySound("bossAtk");
    flung.StartShoot(way.Normalized(), speed);
}

// ---- or they come in rows, and dance down while she takes aim

Routine CloverHare::DanceDown() {
    co_await MoveIn(0.4f, {0, dancing.positionY});
    co_await PoseUntilShot("CallBoth");
    co_await CallRows();
    co_await FinishPose();
    const int side = DrawSide();
    for (const Spawned<Leveret>& one : leverets)
        if (one) one->StartMoveZigzag(side);
    // The dance goes on by itself while she moves and casts. This routine doesn't wait for its
    // end; Attack starts no new flock until the last dancer is gone.
    co_await MoveAside();
    co_await CastAndTurn();
}

Routine CloverHare::CallRows() {
    // Half a gap beyond the edge makes the two halves meet evenly. With an edge at 3 and gaps of
    // 0.8, the columns start at 3.4, 4.2, 5 and 5.8 and fly in by 3 to 0.4, 1.2, 2 and 2.8; the
    // mirrored ones end at -0.4 and so on, again 0.8 apart across the middle.
    const float outside = BattleArea().max.x + dancing.apart.x / 2;
    for (int row = 0; row < dancing.rows; ++row)
        for (int column = 0; column < dancing.columns; ++column) {
            const Vec2 place(outside + dancing.apart.x * static_cast<float>(column),
                             Position().y - dancing.below - dancing.apart.y * static_cast<float>(row));
            CallLeveret(place);
            CallLeveret({-place.x, place.y});
            co_await NextFrame();
        }
    co_await Seconds(1);
}

// It flies in by half the width of the screen.
void CloverHare::CallLeveret(Vec2 from) {
    Leveret& called = Summon<Leveret>(leveret, from, static_cast<int>(leverets.size()));
    called.GetObject().SetDepth(-0.05f * static_cast<float>(called.index));  // they sit close together
    leverets.emplace_back(&called);
    AudioManager::PlaySound("bossSummon");
    const float by = BattleArea().max.x;
    // copysign makes both sides fly inwards: with an edge at 3, one from 5 stops at 2, and one
    // from -5 at -2.
    called.StartRoutine(called.MoveIn(0.2f, {from.x - std::copysign(by, from.x), from.y}));
}

}  // namespace game
