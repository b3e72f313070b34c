/*
 * Fights with fans of shots, rows of anchors, and a game in which she hides in one of three
 * bubbles. Attack draws a step other than the last, and in phase 3 rain follows the fans.
 * PoseUntilShot stops at the moment in a clip at which something is to be released. While hidden
 * she is out of the enemy container, and ComeOut has to bring her back, whether the game ends or
 * she dies. What she sends out is kept in lists, so that PutAway can remove it.
 */
#include "game/bosses/moonwhale/MoonWhale.h"

#include "game/bosses/base/IGunOfBossController.h"
#include "game/bosses/moonwhale/Anchor.h"
#include "game/bosses/moonwhale/Bubble.h"
#include "game/bosses/moonwhale/WaterJet.h"
#include "game/combat/BattleArea.h"
#include "game/core/AudioManager.h"
#include "game/core/Chance.h"
#include "game/run/GamePlayManager.h"

namespace game {

DESCRIBE(MoonWhale) {
    AUTHORED(bubble, anchor, shot, jet, belowTop, enterAt, breatheWaves, hideInBubble, dropAnchors, spoutRain,
             pose, rain, moon);
}

MoonWhale::MoonWhale() = default;
MoonWhale::~MoonWhale() = default;

void MoonWhale::Install(int withHpLevel, int withAtkLevel, int withIndex) {
    IBossController::Install(withHpLevel, withAtkLevel, withIndex);
    SetPosition({0, 8});
    // Shrink scales from this size and ComeOut restores it.
    fullSize = GetObject().LocalScale();
    rain->Install(atkLevel, bulletSpeedMultiplierThisLevel);
}

float MoonWhale::Top() const { return BattleArea().max.y - belowTop; }

// ---- the fight

Routine MoonWhale::Enter() {
    canBeDamaged = false;
    co_await NextStep();
    co_await MoveIn(0.5f, {Position().x, enterAt});
    co_await Pose("ShowMoon");
}

Routine MoonWhale::Attack() {
    co_await NextStep();
    canBeDamaged = true;
    // The first step is the waves; after that it is drawn.
    for (int next = 0;;) {
        while (!PlayerShip()) co_await NextFrame();
        switch (next) {
            case 0:
                co_await BreatheWaves();
                if (phase == 3) co_await SpoutRain();
                co_await WaitForSeconds(1);
                break;
            case 1:
                co_await HideInBubble();
                break;
            case 2:
                co_await DropAnchors();
                break;
        }
        // Draws again until the step differs from the last.
        for (const int last = next; next == last;) next = DrawBelow(3);
        co_await NextFrame();
    }
}

Routine MoonWhale::Pose(Symbol clip) {
    myAnimator->Play(clip);
    co_await myAnimator->Played(clip);
}

Routine MoonWhale::PoseUntilShot(Symbol clip) {
    // Reset before the clip starts, so that the wait is for this clip's moment and not for an
    // earlier one.
    pose->ResetState();
    myAnimator->Play(clip);
    co_await pose->WaitUntilActivate();
}

// ---- waves out of her mouth

Routine MoonWhale::BreatheWaves() {
    const BreatheWavesCommand& how = breatheWaves;
    float side = Chance().Share() > 0.5f ? 1.0f : -1.0f;
    // The first side is drawn by chance, then she changes sides each time.
    for (int i = 0; i < how.times; ++i, side = -side) {
        co_await MoveIn(how.moveDuration, {how.across.Draw(Chance()) * BattleArea().max.x * side, Top()});
        co_await PoseUntilShot("Breathe");
        // Grows from 1 at full health towards 1.5: at half health it is 1.25, and an amount of 10
        // becomes 12, as the fraction is cut off.
        const float more = 1 + (1 - RatioCurrentHp()) * 0.5f;
        Fan(moon->Position(), static_cast<int>(more * static_cast<float>(how.amount)), how.apart, how.speed,
            how.rotSpeed);
        co_await WaitForSeconds(0.25f);
        // As many shots as the phase, closer together, faster and without a curve.
        Fan(moon->Position(), phase, how.apart / 3, how.speed * 1.35f, 0);  // after it, at the ship
        co_await pose->WaitUntilComplete();
    }
}

// Around the way to the ship, a little more to one side of it.
void MoonWhale::Fan(Vec2 from, int count, float apart, float speed, float rotSpeed) {
    AudioManager::PlaySound("bossAtk");
    const Object* ship = PlayerShip();
    // Without a ship there is nothing to aim at; the sound has been played all the same.
    if (!ship) return;
    std::erase_if(shots, [](const auto& one) { return !one; });
    const float aim = AngleOf(ship->Position() - from);
    for (int i = 0; i < count; ++i) {
        // Four shots lie at -2, -1, 0 and 1 steps, so one goes straight at the ship; three lie at
        // -1.5, -0.5 and 0.5, and pass it on both sides.
        const float heading = aim + (static_cast<float>(i) - static_cast<float>(count) / 2) * apart;
        auto& made = Pool::Named(PoolName::boss).Take(shot, from, heading).Get<BossBulletController>();
        made.speed = speed * bulletSpeedMultiplierThisLevel;
        made.curve = rotSpeed * bulletSpeedMultiplierThisLevel;
        made.Install(made.bulletInfo, from + Direction(heading) * 14);
        made.SetUpMove();
        shots.push_back(&made);
    }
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
    constexpr int size = 6;
    const DropAnchorsCommand& how = dropAnchors;
    co_await PoseUntilShot("Toss");
    AudioManager::PlaySound("bossSummon");
    std::vector<Spawned<Anchor>> row;
    for (int i = 0; i < size; ++i) {
        auto& made = Spawn<Anchor>(anchor, {static_cast<float>(i) - 2.5f, BattleArea().max.y * 0.6f});
        made.Install(hpLevel, atkLevel, 0);
        made.Run();
        made.MoveDown(how.speedMoveNormal * bulletSpeedMultiplierThisLevel);
        // The row keeps its order from left to right, even when anchors are lost, so an index
        // below still means a place. The member list only serves to clear up.
        row.emplace_back(&made);
    }
    std::erase_if(anchors, [](const auto& one) { return !one; });
    anchors.insert(anchors.end(), row.begin(), row.end());
    co_await pose->WaitUntilComplete();

    // The two on the left in between the others; one of those keeps its pace.
    const std::vector<int> others = PickSome(std::vector{2, 3, 4, 5}, 3),
                           left = PickSome(std::vector{0, 1}, 2);
    // If others is 4, 2, 5 and left is 1, 0, the jets go to 4, 1, 2, 0 and 5, and anchor 3 is
    // spared.
    for (const int next : {others[0], left[0], others[1], left[1], others[2]}) {
        if (!row[next]) continue;
        co_await PoseUntilShot("Spit");
        // Asked again, because the anchor may have been destroyed during the pose.
        if (!row[next]) continue;
        AudioManager::PlaySound("bossAtk");
        auto& spat = Pool::Named(PoolName::boss).Take(jet, moon->Position()).Get<WaterJet>();
        spat.ShootAt(*row[next], how.speedJet * bulletSpeedMultiplierThisLevel,
                     how.speedMoveHit * bulletSpeedMultiplierThisLevel);
        shots.emplace_back(&spat);
    }
}

// ---- the game with three bubbles

Routine MoonWhale::HideInBubble() {
    co_await MoveIn(0.5f, {0, Top() + 1});
    co_await PoseUntilShot("Toss");
    AudioManager::PlaySound("bossSummon");
    bubbles.clear();
    for (int i = 0; i < 3; ++i) {
        auto& made = Spawn<Bubble>(bubble, {static_cast<float>(i - 1) * 2, BattleArea().max.y / 2});
        made.Install(hpLevel, atkLevel, 0);
        made.Run();
        bubbles.emplace_back(&made);
    }
    co_await Seconds(1);

    // Kept as a handle of its own, since Shuffle changes the order of the list. She starts in the
    // middle one.
    const Spawned<Bubble> hers = bubbles[1];
    // Set together with the removal, so that ComeOut knows to add her again if the game is cut
    // short.
    isHidden = true;
    if (GamePlayManager* run = GamePlayManager::Current()) run->enemyContainer.RemoveEnemy(*this);
    co_await MoveIn(0.5f, hers->Position());
    co_await Shrink();
    // Keeps her on her bubble while Shuffle moves it, and is stopped before the choice begins.
    Routine ride = StartRoutine(RideIn(hers.Get()));
    co_await Shuffle();
    ride.Stop();
    SetPosition(hers->Position());
    co_await LetChoose(hers);
}

Routine MoonWhale::Shrink() {
    for (float size = 1; size > 0; co_await NextStep()) {
        // At a multiplier of 1 this takes 13 steps; the bound keeps the last one from going below
        // zero.
        size = std::max(size - 0.08f * moveSpeedMultiplierThisLevel, 0.0f);
        GetObject().SetLocalScale(fullSize * size);
    }
}

Routine MoonWhale::RideIn(Ref<Bubble> hers) {
    for (; hers; co_await NextStep()) SetPosition(hers->Position());
}

Routine MoonWhale::Shuffle() {
    const HideInBubbleCommand& how = hideInBubble;
    const auto place = [](int slot) { return static_cast<float>(slot - 1) * 2; };
    // Counts up to and including how.count, so 4 would mean five swaps.
    for (int i = 0; i <= how.count; ++i) {
        const std::vector<int> two = PickSome(std::vector{0, 1, 2}, 2);
        const int sign = Chance().Share() >= 0.5f ? 1 : -1;
        AudioManager::PlaySound("bossMove");
        // Opposite signs send the two past each other on different sides.
        const Routine over = bubbles[two[0]]->StartRoutine(
                          bubbles[two[0]]->Swap(place(two[1]), sign, how.duration)),
                      below = bubbles[two[1]]->StartRoutine(
                          bubbles[two[1]]->Swap(place(two[0]), -sign, how.duration));
        // Both have to arrive before the next swap, which may move either of them again.
        co_await over;
        co_await below;
        // Keeps index and place the same, on which the next round relies.
        std::swap(bubbles[two[0]], bubbles[two[1]]);
        co_await WaitForSeconds(how.delay);
    }
}

Routine MoonWhale::LetChoose(Spawned<Bubble> hers) {
    const HideInBubbleCommand& how = hideInBubble;
    isFound = false;
    emptyOnes = 0;
    for (const Spawned<Bubble>& one : bubbles) {
        one->canBeDamaged = true;
        // Whether it is hers is settled now, while the handle still holds the bubble. An empty one
        // answers with a fan of daggers from where it burst.
        one->onGone.Add(this, [this, burst = one.Get(), isHers = one == hers] {
            if (isHers) {
                isFound = true;
                return;
            }
            ++emptyOnes;
            Fan(burst->Position(), hideInBubble.daggerAmount, hideInBubble.daggersApart,
                hideInBubble.daggerSpeed, 0);
        });
    }
    // Ends when she is found, when both empty bubbles are burst, or when the time is up.
    for (float time = 0; time <= how.timeWait && !isFound && emptyOnes < 2; time += FrameTime::step)
        co_await NextStep();
    // Unhooked before the remaining bubbles are burst below, or they would count and fire daggers
    // too.
    for (const Spawned<Bubble>& one : bubbles)
        if (one) one->onGone.Clear();

    ComeOut();
    co_await MoveIn(0.1f, Position() + Vec2(0, 2));
    if (isFound) {
        // Costs a share of her full health: a rate of 0.1 with 1000 takes 100. As no shot is
        // named, it does not enter the kill counts.
        TakeDamage(nullptr, how.damageRate * maxHp);
        // Death is started by hand here, and the rest is skipped, since DestroyAll has already put
        // the bubbles away.
        if (hp <= 0) {
            SetUpDie();
            co_return;
        }
    }
    for (const Spawned<Bubble>& one : std::vector(bubbles))
        if (one) one->SetUpDie();
    co_await Pose(isFound ? "Dazed" : "Laugh");
}

void MoonWhale::ComeOut() {
    GetObject().SetLocalScale(fullSize);
    // Adds her only if she was hidden, so a second call does not enter her twice.
    if (!std::exchange(isHidden, false)) return;
    if (GamePlayManager* run = GamePlayManager::Current()) run->enemyContainer.AddEnemy(*this);
}

// ---- rain out of her spout

Routine MoonWhale::SpoutRain() {
    const SpoutRainCommand& how = spoutRain;
    co_await MoveIn(0.4f, {0, Top()});
    co_await PoseUntilShot("Spout");
    const Rect view = BattleArea();
    const Object* ship = PlayerShip();
    // The gap swings towards the other side first: from 1 it reaches about -0.8 after 1.2 seconds.
    // Without a ship it starts in the middle.
    const float start = ship ? ship->Position().x : 0;
    for (float time = 0; time < how.duration; time += how.pause) {
        // The gap begins where the ship is, and wanders to the middle and on.
        const float gapAt =
            std::clamp(start + 1.8f * std::sin(time * 1.3f) * (start > 0 ? -1.0f : 1.0f), -2.2f, 2.2f);
        // Drawn from the width without the gap, then moved over it. From -3 to 3 with a gap of 1.5
        // at 0, a draw of -1 stays, while 0 becomes 1.5, so nothing falls between -0.75 and 0.75.
        float x = Chance().Between(view.min.x, view.max.x - how.gap);
        if (x > gapAt - how.gap / 2) x += how.gap;
        rain->Fire({x, view.max.y + 0.4f}, 180);
        co_await WaitForSeconds(how.pause);
    }
    myAnimator->Play("Idle");
}

// ---- the end

void MoonWhale::DestroyAll() {
    // Has to come before PutAway, which clears isHidden without adding her to the container again.
    ComeOut();
    PutAway();
    IBossController::DestroyAll();
}

void MoonWhale::PutAway() {
    for (const Spawned<Anchor>& one : std::vector(anchors))
        if (one) one->DestroyEnemy();
    for (const Spawned<BossBulletController>& one : shots)
        if (one) one->SelfDestruction();
    for (const Spawned<Bubble>& one : std::vector(bubbles))
        if (one) {
            // Unhooked first, or a bubble that is put away would still fire its daggers.
            one->onGone.Clear();
            one->DestroyEnemy();
        }
    if (rain) rain->StartClearAllBullets();
    anchors.clear();
    shots.clear();
    bubbles.clear();
    isHidden = false;
}

void MoonWhale::OnReturned() {
    IBossController::OnReturned();
    PutAway();
}

}  // namespace game
