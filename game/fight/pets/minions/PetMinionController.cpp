/*
 * Keeps a minion flying behind the one ahead of it and takes it away at its first hit. Join ties
 * it to a group and arms it, SetUpFollow tells it whom to follow, and OnLateFrame moves it there.
 * Contacts and particles both end in SetUpHit, which gives the object back; OnReturned undoes the
 * ties, so that the minion can join again.
 */
#include "game/fight/pets/minions/PetMinionController.h"

#include "engine/contact/Collider.h"
#include "engine/motion/Smooth.h"
#include "game/core/AudioManager.h"
#include "game/core/Names.h"
#include "game/fight/combat/contact/ParticleSystemCollider.h"
#include "game/fight/combat/effects/EffectManager.h"
#include "game/fight/guns/bullets/IBulletController.h"
#include "game/fight/pets/minions/PetMinionGroupController.h"

namespace game {

DESCRIBE(PetMinionController) { AUTHORED(effDiePrefab, look, seat); }

void PetMinionController::Join(PetMinionGroupController& group) {
    leader = &group;
    Know(group.petDetail);
    isInstalled = true;
    const CharactorParameterBonus& bonus = *group.parameterBonus;
    // Goes through pointers to members and copies only the fields listed. They are assigned, not
    // added, so joining again doesn't pile them up.
    for (const auto shared :
         {&CharactorParameterBonus::percentDamageBonus, &CharactorParameterBonus::criticalChanceBonus,
          &CharactorParameterBonus::percentCriticalDamageBonus,
          &CharactorParameterBonus::percentAtkSpeedBonus,
          &CharactorParameterBonus::percentDamageBonusWhenEnemyIsUnbenefitcal,
          &CharactorParameterBonus::percentDamageBonusWhenEnemyIsWeak,
          &CharactorParameterBonus::percentDamageBonusWhenEnemyHasElementalAbuse,
          &CharactorParameterBonus::percentStatusEffectTimeBonus})
        (*parameterBonus).*shared = bonus.*shared;
    // Comes after the bonuses, so that they are in place when the gun is installed.
    InstallGun();
}

void PetMinionController::SetUpFollow(Object& ahead, bool isFirst) {
    objFollow = &ahead;
    isFirstMinion = isFirst;
    // Set in both cases, because a minion can change between being first and not, and would keep
    // the old offset.
    look->SetLocalPosition(isFirst ? seat : Vec2());
}

void PetMinionController::OnReturned() {
    // Leaves the group while leader is still known; a minion that never joined has none.
    if (leader) leader->RemoveMinion(*this);
    leader = nullptr;
    objFollow = nullptr;
    ResetData();
    // Otherwise its next flight would begin with the speed of the last one.
    velocity = {};
}

// ---- with its leader

void PetMinionController::Show() {
    if (GetObject().IsSwitchedOn()) return SetUpFly();
    GetObject().SetActive(true);
    // Jumps only when it was switched off, so that it doesn't glide in from where it was hidden.
    JumpToSlot();
    SetUpRevive();
}

void PetMinionController::Hide() {
    HideAndWaitToRevive();
    GetObject().SetActive(false);
}

void PetMinionController::OnLateFrame() {
    if (!objFollow) return;
    if (isFirstMinion) return SetPosition(objFollow->Position());
    constexpr float framesBehind = 8;  // at any frame rate
    const Vec2 place = objFollow->Position() - Vec2(0, 0.5f);
    // The lag is eight frames, not a fixed time: about 0.13 seconds at 60 frames a second and 0.27
    // at 30.
    SetPosition(Smoothed(Position(), place, velocity, framesBehind * FrameDelta()));
}

// ---- its end

void PetMinionController::OnContactEnter(Collider& own, Collider& other) {
    static const Symbol enemy = Tag::enemy, bullet = Tag::bulletOfEnemy, explosion = Tag::explosion;
    IPetController::OnContactEnter(own, other);
    const Symbol tag = other.Tag();
    if (tag != enemy && tag != bullet && tag != explosion) return;
    auto* carrier = other.FindOwner<IBulletController>();
    // A body or an explosion without a bullet hits as well, with nothing to destroy.
    SetUpHit(carrier ? &carrier->bulletInfo : nullptr);
}

void PetMinionController::OnParticleTriggerEnter2D(ParticleSystemCollider& hit) { SetUpHit(&hit.bulletInfo); }

void PetMinionController::SetUpHit(IBulletInfo* by) {
    // Returns before the shot is touched, so a shot that meets the first minion isn't used up by
    // it.
    if (!isInstalled || !IsActive() || isFirstMinion) return;
    if (by && !by->canPenetrated) by->SelfDestruction();
    AudioManager::PlaySound("playerHit");
    EffectManager::CreateEffect(effDiePrefab, Position());
    // Comes last, as the effect above still needs the minion's position.
    GetObject().Return();
}

}  // namespace game
