/*
 * Runs the fight as a chain of routines: she enters, then Attack waits for a target and plays one
 * of three attacks to its end before it picks the next. Waves and empty bubbles share ThrowFan;
 * anchors get a jet each, which speeds them up. The bubble game has a strict order: make the
 * bubbles, leave the enemy list, shrink, ride along while they swap, then let the player choose.
 * isFound and emptyOnes carry that choice from the bubbles' callbacks to the waiting routine.
 */
#include "game/fight/bosses/moonwhale/MoonWhale.h"

#include "game/core/AudioManager.h"
#include "game/core/Chance.h"
#include "game/fight/bosses/moonwhale/Anchor.h"
#include "game/fight/bosses/moonwhale/Bubble.h"
#include "game/fight/bosses/moonwhale/WaterJet.h"
#include "game/fight/combat/BattleArea.h"
#include "game/fight/run/GamePlayManager.h"

namespace game {

DESCRIBE(MoonWhale) {
    AUTHORED(bubble, anchor, shot, jet, belowTop, enterAt, breatheWaves, hideInBubble, dropAnchors,
             dropsAnchors, moon);
}

MoonWhale::MoonWhale() = default;
MoonWhale::~MoonWhale() = default;

void MoonWhale::Install(int withHpLevel, int withAtkLevel, int withIndex) {
    IBossController::Install(withHpLevel, withAtkLevel, withIndex);
    SetPosition({0, 8});
}

float MoonWhale::Top() const { return BattleArea().max.y - belowTop; }

// ---- the fight

Routine MoonWhale::Enter() {
    co_await NextStep();
    co_await MoveIn(0.5f, {Position().x, enterAt});
    co_await Pose("ShowMoon");
}

Routine MoonWhale::Attack() {
    static constexpr Routine (MoonWhale::* attacks[])() = {&MoonWhale::BreatheWaves, &MoonWhale::HideInBubble,
                                                           &MoonWhale::DropAnchors};
    // Waves come first. The anchors stand last in the table, so a bound of 2 is enough to leave
    // them out.
    for (int next = 0;; next = AnyBut(next, dropsAnchors ? 3 : 2)) {
        while (!Target()) co_await NextFrame();
        co_await (this->*attacks[next])();
        co_await NextFrame();
    }
}

// ---- waves out of her mouth

Routine MoonWhale::BreatheWaves() {
    const BreatheWavesCommand& how = breatheWaves;
    float side = Chance().Share() > 0.5f ? 1.0f : -1.0f;
    // Chance decides only about the first side; after that the sides take turns, also when a stop
    // is skipped for want of a target.
    for (int i = 0; i < how.times; ++i, side = -side) {
        const float across = how.aside.Draw(Chance()) * BattleArea().max.x;
        co_await MoveIn(how.moveDuration, {across * side, Top()});
        co_await PoseUntilShot("Breathe");
        if (!Target()) continue;
        // With half of her hit points lost this is 1.25, and an amount of 5 becomes 6.25, cut to 6
        // shots.
        const float more = 1 + ShareLost() / 2;
        ThrowFan(moon->Position(),
                 {static_cast<int>(more * static_cast<float>(how.amount)), 15, how.speed, how.rotSpeed});
    }
    co_await WaitForSeconds(1);
}

// Around the way to the ship, a little more to one side of it. Without one it hangs in place.
void MoonWhale::ThrowFan(Vec2 from, Fan how) {
    AudioManager::PlaySound("bossAtk");
    const Object* target = Target();
    const float aim = target ? AngleOf(target->Position() - from) : 0;
    // Five shots that are 15 degrees apart leave at -37.5, -22.5, -7.5, 7.5 and 22.5 from the aim,
    // so none goes straight at the ship. With an even count one does.
    for (int i = 0; i < how.count; ++i)
        Throw(shot, from, aim + (static_cast<float>(i) - static_cast<float>(how.count) / 2) * how.apart,
              target ? how.speed : 0, how.curve);
}

// ---- anchors off her crown

Routine MoonWhale::DropAnchors() {
    co_await MoveIn(0.2f, {0, Top()});
    for (int i = 0; i < dropAnchors.times; ++i) {
        co_await DropRow();
        co_await WaitForSeconds(1);
    }
}

Routine MoonWhale::DropRow() {
    const DropAnchorsCommand& how = dropAnchors;
    co_await PoseUntilShot("Toss");
    AudioManager::PlaySound("bossSummon");
    // The index in this row is also the place from left to right, so the numbers picked below hold
    // even when some anchors are gone.
    std::vector<Spawned<Anchor>> row;
    for (int i = 0; i < 6; ++i) {
        const Vec2 place(static_cast<float>(i) - 2.5f, BattleArea().max.y * 0.6f);
        row.emplace_back(&Summon<Anchor>(anchor, place));
        row.back()->MoveDown(how.speedMoveNormal * bulletSpeedMultiplierThisLevel);
    }
    co_await FinishPose();

    // The two on the left in between the others; one of those keeps its pace.
    const std::vector<int> others = PickSome(std::vector{2, 3, 4, 5}, 3),
                           left = PickSome(std::vector{0, 1}, 2);
    for (const int next : {others[0], left[0], others[1], left[1], others[2]}) {
        // Whatever has been broken already costs her no spit.
        if (!row[next]) continue;
        co_await PoseUntilShot("Spit");
        // Asked again, since the anchor can be broken while she winds up, and ShootAt needs one
        // that is there.
        if (!row[next]) continue;
        AudioManager::PlaySound("bossAtk");
        Bring(jet, moon->Position())
            .Get<WaterJet>()
            .ShootAt(*row[next], how.speedJet * bulletSpeedMultiplierThisLevel,
                     how.speedMoveHit * bulletSpeedMultiplierThisLevel);
    }
}

// ---- the game with three bubbles

static float PlaceOf(int slot) { return static_cast<float>(slot - 1) * 2; }

Routine MoonWhale::HideInBubble() {
    const float top = BattleArea().max.y, height = top * hideInBubble.height;
    co_await MoveIn(0.5f, {0, top - hideInBubble.belowTop});
    co_await PoseUntilShot("Toss");
    AudioManager::PlaySound("bossSummon");
    bubbles.clear();
    // The slots 0, 1 and 2 lie at -2, 0 and 2. Hers starts as the middle one.
    for (int slot = 0; slot < 3; ++slot)
        bubbles.emplace_back(&Summon<Bubble>(bubble, {PlaceOf(slot), height}));
    co_await Seconds(1);

    // From now on nobody can aim at her.
    const Spawned<Bubble> hers = bubbles[1];
    // LetChoose puts her back at its end. A new way out of this attack has to do the same, or
    // nobody can aim at her any more.
    GamePlayManager::Current()->enemyContainer.RemoveEnemy(*this);
    co_await MoveIn(0.5f, {PlaceOf(1), height});
    co_await Shrink();
    // Runs beside the shuffle and sets her position at each step, so it has to be stopped before
    // she moves by herself again. It ends early if her bubble is gone.
    Routine ride = StartRoutine(RideIn(hers.Get()));
    co_await Shuffle();
    ride.Stop();
    co_await LetChoose(hers);
}

Routine MoonWhale::Shrink() {
    const Vec2 full = GetObject().LocalScale();
    for (float size = 1; size > 0; co_await NextStep()) {
        // At a multiplier of 1 she is gone after about five steps. Each step scales the full size,
        // not what the last one left, so her proportions stay.
        size = std::max(size - 0.2f * moveSpeedMultiplierThisLevel, 0.0f);
        GetObject().SetLocalScale(full * size);
    }
}

Routine MoonWhale::RideIn(Ref<Bubble> hers) {
    for (; hers; co_await NextStep()) SetPosition(hers->Position());
}

Routine MoonWhale::Shuffle() {
    const HideInBubbleCommand& how = hideInBubble;
    for (int i = 0; i <= how.count; ++i) {
        if (CountLeft(bubbles) < 3) co_return;  // somebody has cleared the sky
        AudioManager::PlaySound("bossAtk");
        const std::vector<int> two = PickSome(std::vector{0, 1, 2}, 2);
        const int sign = Chance().Share() >= 0.5f ? 1 : -1;
        // Both are references into the list, so the swap below changes the list itself.
        Spawned<Bubble>&one = bubbles[two[0]], &other = bubbles[two[1]];
        // If 0 and 2 are picked, one flies from -2 to 2 and the other from 2 to -2. The opposite
        // signs keep them apart, one above and one below. Both take equally long, so it does not
        // matter which is awaited first.
        const Routine over = one->StartRoutine(one->Swap(PlaceOf(two[1]), sign, how.duration)),
                      below = other->StartRoutine(other->Swap(PlaceOf(two[0]), -sign, how.duration));
        co_await over;
        co_await below;
        // Keeps the list in order from left to right, as the next round takes the index for the
        // place. The handle to her own bubble is a copy and still names the same one.
        std::swap(one, other);
        co_await WaitForSeconds(how.delay);
    }
}

// She comes out when hers bursts, at the second mistake, or when she is tired of waiting.
Routine MoonWhale::LetChoose(Spawned<Bubble> hers) {
    const HideInBubbleCommand& how = hideInBubble;
    isFound = false;
    emptyOnes = 0;
    // Called for what it does to the list, not for its result: the loop below uses each handle
    // unchecked, so none may be empty by then.
    CountLeft(bubbles);
    for (const Spawned<Bubble>& one : bubbles) {
        one->canBeDamaged = true;
        // Whether it is hers is settled now and copied, so the callback need not compare handles
        // once the bubble is bursting.
        one->onGone.Add(this, [this, burst = one.Get(), isHers = one == hers] {
            if (isHers) {
                isFound = true;
                return;
            }
            ++emptyOnes;
            ThrowFan(burst->Position(), {hideInBubble.daggerAmount, 20, hideInBubble.daggerSpeed, 0});
        });
    }
    // If hers was lost during the shuffle already, this ends at once with isFound still false: she
    // comes out unhurt and laughs.
    for (float time = 0; time <= how.timeWait && hers && emptyOnes < 2; time += FrameTime::step)
        co_await NextStep();
    // Must come before the leftover bubbles are made to burst below, or those would count as
    // mistakes and throw daggers too.
    for (const Spawned<Bubble>& one : bubbles)
        if (one) one->onGone.Clear();

    TakeShape();
    co_await MoveIn(0.1f, Position() + Vec2(0, how.rise));
    if (isFound) {
        // A share of the full hit points, not of what is left: with 1000 at most and a rate of 0.2
        // she loses 200. If that is the end of her, she does not return to the enemy list.
        TakeDamage(nullptr, how.damageRate * maxHp);
        if (hp <= 0) {
            SetUpDie();
            co_return;
        }
    }
    for (const Spawned<Bubble>& one : bubbles)
        if (one) one->SetUpDie();
    GamePlayManager::Current()->enemyContainer.AddEnemy(*this);
    co_await Pose(isFound ? "Dazed" : "Laugh");
}

}  // namespace game
