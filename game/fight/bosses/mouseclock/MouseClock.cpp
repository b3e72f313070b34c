/*
 * Holds seven forms together as one boss. They are a binary tree in a list: form n lets out 2n+1
 * and 2n+2 when it breaks. The health list keeps a share from 0 to 1 for each form, let out or
 * not, and the boss's hit points are always summed up from it. Forms report what they lose through
 * OnHurt and ask for shots through ShootFrom; damage to the boss himself is dealt out to the forms
 * in order. He dies when a form breaks and the sum is 0.
 */
#include "game/fight/bosses/mouseclock/MouseClock.h"

#include <numeric>

#include "engine/motion/Tween.h"
#include "game/core/AudioManager.h"
#include "game/fight/bosses/base/IGunOfBossController.h"
#include "game/fight/bosses/mouseclock/ClockForm.h"
#include "game/fight/run/GamePlayManager.h"

namespace game {

DESCRIBE(MouseClock) { AUTHORED(forms, cogs, splinters, flash, core, chargeTime); }

MouseClock::MouseClock() = default;
MouseClock::~MouseClock() = default;

static constexpr float hpOfForm = 100;  // of the boss, whatever a form can take

void MouseClock::Install(int withHpLevel, int withAtkLevel, int withIndex) {
    IBossController::Install(withHpLevel, withAtkLevel, withIndex);
    // Whoever aims at enemies is to aim at his forms.
    if (GamePlayManager* run = GamePlayManager::Current()) run->enemyContainer.RemoveEnemy(*this);
    SetPosition({0, 10});
    health.assign(forms.size(), 1);
    live.assign(forms.size(), {});
    // After the base class, whose values this replaces: seven forms make 700 hit points, whatever
    // the level.
    hp = maxHp = hpOfForm * static_cast<float>(forms.size());
}

// ---- seven forms, one after the other

Routine MouseClock::Enter() {
    co_await NextStep();
    LetOut(0, Position());
    while (std::ranges::none_of(live, [](const auto& form) { return form && form->canBeDamaged; }))
        co_await NextFrame();
}

// Indexes past the end stop the descent: 0 leads to 1 and 2, 1 to 3 and 4, 2 to 5 and 6, and 3
// would lead to 7, which is none. A form that was used up before its turn is passed over, and its
// two successors come out in its stead.
void MouseClock::LetOut(size_t form, Vec2 from) {
    if (form >= forms.size()) return;
    if (health[form] <= 0) return LetOutNext(form, from);
    auto& out = Spawn<ClockForm>(forms[form].looks, from);
    live[form] = &out;
    out.clock = this;
    out.hpMultiplierFromWave = hpMultiplierFromWave;
    out.Install(hpLevel, atkLevel, static_cast<int>(form));
    // After Install, so that a form which lost a share while it was still inside comes out with
    // only the rest.
    out.hp *= health[form];
    out.callbackDie.Add(this, [this, form] { Break(form); });
    out.Run();
    out.StartFight(forms[form].place);
}

void MouseClock::LetOutNext(size_t broken, Vec2 from) {
    LetOut(2 * broken + 1, from);
    LetOut(2 * broken + 2, from);
}

// Runs while the broken form can still be reached, as its position is needed for the splinters and
// for those that follow.
void MouseClock::Break(size_t form) {
    const Vec2 at = live[form]->Position();
    splinters->FireRing(at, 4, 45);
    LetOutNext(form, at);
    if (hp > 0) return;
    SetPosition(at);
    SetUpDie();
}

Routine MouseClock::DoActionDie() {
    if (GamePlayManager* run = GamePlayManager::Current()) run->isBossDying = true;
    core->SetActive(true);
    core->SetLocalScale(0.2f);
    co_await ScaleTo(*core, 1.2f, 0.4f).Ease(Ease::OutBack);
    co_await Seconds(0.3f);
    co_await IBossController::DoActionDie();
}

// Unseen, he goes where the first of them is.
void MouseClock::OnStep() {
    const auto first = std::ranges::find_if(live, [](const auto& form) { return bool(form); });
    if (first != live.end()) SetPosition((*first)->Position());
}

// ---- one health bar

void MouseClock::OnHurt(const ClockForm& form, IBulletInfo* from) {
    // The killer is counted only for the hit that takes the sum to 0, not for later ones.
    const bool lived = hp > 0;
    health[form.index] = form.RatioCurrentHp();
    SumUp();
    if (lived && hp <= 0 && from) CountKiller(*from);
}

void MouseClock::SumUp() {
    hp = hpOfForm * std::accumulate(health.begin(), health.end(), 0.0f);
    ShowHealth();
}

// Damage of 150 is 1.5 forms: a full form 0 takes 1, and form 1 the remaining 0.5. One that is not
// out yet just has its share lowered; one that is out is hurt in its own hit points, and OnHurt
// notes the result.
void MouseClock::TakeDamage(IBulletInfo* from, float hpLost) {
    float lost = hpLost / hpOfForm;
    for (size_t i = 0; i < health.size() && lost > 0; ++i) {
        const float part = std::min(lost, health[i]);
        lost -= part;
        if (part <= 0) continue;
        if (!live[i]) {
            health[i] -= part;
            continue;
        }
        live[i]->Hurt(from, part * live[i]->maxHp);
        if (live[i]->hp <= 0) live[i]->SetUpDie();
    }
    SumUp();
}

void MouseClock::CountTotalEnemiesKilled(CollectionInfo& info) const {
    IBossController::CountTotalEnemiesKilled(info);
    // Adds one if any form suffered, and lowers the flag so that it is not counted twice.
    info.numMonstersPoisoned += std::exchange(info.boss06Poisoned, false);
}

// ---- one gun

void MouseClock::ShootFrom(Vec2 place) {
    const Object* target = Target();
    // The aim is fixed before the charge, so a ship that moves on meanwhile is missed. Each shot
    // is a routine of its own, and several forms can charge at once.
    if (target) StartRoutine(Shoot(place, AngleOf(target->Position() - place)));
}

Routine MouseClock::Shoot(Vec2 from, float heading) {
    flash->EmitAt(from);
    co_await Seconds(chargeTime / bulletSpeedMultiplierThisLevel);
    AudioManager::PlaySound("bossAtk");
    cogs->Fire(from, heading);
}

}  // namespace game
